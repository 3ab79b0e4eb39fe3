namespace MORV.Client;

/// <summary>The board's HUD at the lagoon. It shows the goblins instead of the quests, and the current reward multiplier.</summary>
public sealed class LootLagoonBoardHUDUI : EventBoardHUDUI
{
    [FromLayout] private readonly List<LootLagoonGoblinEntry> m_goblinEntries = [];
    [FromLayout] private readonly Label? m_rewardMultiplierText;
    [FromLayout, TemplateIDField] private readonly int m_requirementsFailedUITID;

    private LootLagoonActivityTemplate? m_activityTemplate;

    protected override bool IsVisitOpen => Session.ActivitySaveData.LootLagoonSessionOpen;

    protected override bool IsLeaving => UIManager.Instance.IsOpen<LootLagoonCompleteUI>();

    protected override bool CanStillFight => true;

    /// <summary>Updates which goblins are defeated. The latest one is only marked after the board has shown its reward.</summary>
    public void RefreshGoblinsDisplay()
    {
        var data = Session.ActivitySaveData;
        LootLagoonGoblinEntry.UpdateGoblinStatus(m_goblinEntries, data.LootLagoonDefeatedGoblinIndexes);
        m_rewardMultiplierText?.SetMadlibArgs("AMT", m_activityTemplate?.GetLootScaler(data.LootLagoonDefeatedGoblinCount) ?? 1);
    }

    /// <summary>Returns whether the team still meets the lagoon's requirements after replacing heroes. If not, a screen shows them.</summary>
    public bool CanFight(CombatTeam? team)
    {
        var party = team?.CombatantIDs ?? [];
        var requirements = Session.ActivitySaveData.LootLagoonRequirements;
        if (LootLagoonActivityTemplate.MeetsPartyRequirements(Session, party, requirements))
            return true;
        UIManager.OpenTracked<LootLagoonRequirementsFailedUI>(m_requirementsFailedUITID)?.Initialize(
            requirements, party, Enum.GetValues<LootLagoonRequirementEntry.SortOrder>());
        return false;
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        m_activityTemplate = Session.CurrentGameMode as LootLagoonActivityTemplate;
        if (m_activityTemplate is null)
            return;
        LootLagoonGoblinEntry.InitializeGoblins(
            m_goblinEntries, m_activityTemplate.GoblinEncounters, Session.ActivitySaveData.LootLagoonRewards, OnGoblinClicked);
        RefreshGoblinsDisplay();
    }

    protected override void RefreshVisit() => RefreshGoblinsDisplay();

    private void OnGoblinClicked(LootLagoonGoblinEntry goblin) =>
        BoardGame?.QueueAction(new PanToLootLagoonGoblinAction(LootLagoonHelpers.NodeOf(goblin.GoblinIndex)));
}
