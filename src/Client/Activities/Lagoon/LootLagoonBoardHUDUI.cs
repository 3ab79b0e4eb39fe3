namespace MORV.Client;

/// <summary>The board's HUD at the lagoon: the goblins in place of the quests, and how much more their goods are worth by now.</summary>
public sealed class LootLagoonBoardHUDUI : EventBoardHUDUI
{
    private readonly List<LootLagoonGoblinEntry> m_goblinEntries = [];
    private readonly Label? m_rewardMultiplierText;
    [TemplateIDField] private readonly int m_requirementsFailedUITID;

    private LootLagoonActivityTemplate? m_activityTemplate;

    protected override bool IsVisitOpen => Session.ActivitySaveData.LootLagoonSessionOpen;

    protected override bool IsLeaving => UIManager.Instance.IsOpen<LootLagoonCompleteUI>();

    protected override bool CanStillFight => true;

    /// <summary>The one that fell last is marked when its goods have flown off.</summary>
    public void RefreshGoblinsDisplay()
    {
        var data = Session.ActivitySaveData;
        LootLagoonGoblinEntry.UpdateGoblinStatus(m_goblinEntries, data.LootLagoonDefeatedGoblinIndexes);
        m_rewardMultiplierText?.SetMadlibArgs("AMT", m_activityTemplate?.GetLootScaler(data.LootLagoonDefeatedGoblinCount) ?? 1);
    }

    /// <summary>Whoever came in for another must suit the boatman, too. If not, a screen shows what he wants.</summary>
    public bool CanFight(CombatTeam? team)
    {
        var (party, requirements) = (team?.CombatantIDs ?? [], Session.ActivitySaveData.LootLagoonRequirements);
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

    private void OnGoblinClicked(LootLagoonGoblinEntry goblin)
    {
        if (BoardGame is not { } game || m_activityTemplate is null)
            return;

        var node = LootLagoonHelpers.NodeOf(goblin.GoblinIndex);
        if (!UIManager.Instance.IsOpen<TurnstileArrowsUI>())
        {
            game.QueueAction(new PanToLootLagoonGoblinAction(node));
            return;
        }

        // At a signpost the queue waits, and the camera is the player's, who may want to see first where the goblin is.
        game.Visual?.Camera.SetScrollFollowTarget(NamedObject.GetNamedObject(node), snapToIdealPosition: true);
        ShowGoblinRewardChangeStep.ShowRewardMultiplier(m_activityTemplate, node);
    }
}
