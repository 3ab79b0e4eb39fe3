namespace MORV.Client;

/// <summary>The board's HUD at the lagoon: the goblins in place of the quests, and how much more their goods are worth by now.</summary>
public sealed class LootLagoonBoardHUDUI : BoardHUDUI
{
    private readonly List<LootLagoonGoblinEntry> m_goblinEntries = [];
    private readonly Label? m_rewardMultiplierText;

    private LootLagoonActivityTemplate? m_activityTemplate;

    private static BoardGameInstance? BoardGame => (GameManager.Instance.CurrentGamePhase as BoardGamePhase)?.BoardGame;

    /// <summary>The one that fell last is marked when its goods have flown off.</summary>
    public void RefreshGoblinsDisplay()
    {
        var data = Session.ActivitySaveData;
        LootLagoonGoblinEntry.UpdateGoblinStatus(m_goblinEntries, data.LootLagoonDefeatedGoblinIndexes);
        m_rewardMultiplierText?.SetMadlibArgs(
            "AMT", (int)MathF.Round(m_activityTemplate?.GetLootScaler(data.LootLagoonDefeatedGoblinCount) ?? 1, MidpointRounding.ToEven));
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
        Listen(typeof(ActivityManager), nameof(ActivityManager.OnActivitiesUpdated), OnActivitiesUpdated);
    }

    private void OnActivitiesUpdated()
    {
        RefreshGoblinsDisplay();

        // The lagoon has shut between two turns: no turn will end that could tell of it.
        if (!Session.ActivitySaveData.LootLagoonSessionOpen && CanRoll && !HasPendingUI && !UIManager.Instance.IsOpen<LootLagoonCompleteUI>())
            BoardGame?.NotifyEndTurn();
    }

    private void OnGoblinClicked(LootLagoonGoblinEntry goblin) =>
        BoardGame?.QueueAction(new PanToLootLagoonGoblinAction(LootLagoonHelpers.NodeOf(goblin.GoblinIndex)));
}
