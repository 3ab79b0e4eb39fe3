namespace MORV.Client;

/// <summary>Reports a finished battle once, and shows its summary when the service has answered.</summary>
internal sealed class BattleConclusion
{
    private readonly CombatInstance m_battle;

    public BattleConclusion(CombatInstance battle)
    {
        m_battle = battle;
        if (battle.InitInfo is { Owner: { } owner and not DebugEncounterOwner, EncounterCard: { } card })
            Report(card.TID, owner, battle.CreateSummary());
        else
            Show(new EncounterOutcome(battle.GetResult(), [], ValidationPassed: true));
    }

    public bool PlayerWentOn { get; private set; }

    private void Report(int encounterTID, EncounterOwner owner, CombatSummary summary) =>
        PlayerDataManager.Instance.ProcessEncounterResults(
            encounterTID, m_battle.GetResult(), owner, summary, Show,
            new AlwaysReloadNetworkErrorHandler(() => Report(encounterTID, owner, summary)));

    private void Show(EncounterOutcome outcome)
    {
        // The player may have left the phase before the answer arrived.
        if (m_battle.CurrentStep != m_battle.ShowSummary)
            return;
        var won = outcome.Result.IsVictory();
        CombatSummaryUI.OpenUI(
            outcome.Rewards, outcome.TalentModifications, m_battle, m_battle.InitInfo.Owner,
            won ? CombatSummaryUI.CreateDungeonInitInfo(m_battle.InitInfo, 1) : null, won, outcome.ValidationPassed, GoOn);
    }

    private void GoOn()
    {
        PlayerWentOn = true;
        LoadingScreen.Show();
    }
}
