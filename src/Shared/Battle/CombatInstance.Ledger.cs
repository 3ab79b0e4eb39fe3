namespace MORV.Shared;

// Reports battles to the analytics, except for simulations.
public sealed partial class CombatInstance
{
    /// <summary>Null in a simulation.</summary>
    public AnalyticsReporting.BattleAnalyticLedger? BattleLedger { get; private set; }

    /// <summary>Reports the next change, because it results from this battle. Later changes aren't reported.</summary>
    public void ListenForRankPointsChange()
    {
        StopListeningForRankPointsChange();
        GameSession.PvPSaveData.OnRankPointsChanged += OnRankPointsChanged;
    }

    public void StopListeningForRankPointsChange() => GameSession.PvPSaveData.OnRankPointsChanged -= OnRankPointsChanged;

    /// <inheritdoc cref="ListenForRankPointsChange"/>
    public void ListenForTrophyCountChange()
    {
        StopListeningForTrophyCountChange();
        GameSession.OnTrophyCountChanged += OnTrophyCountChanged;
    }

    public void StopListeningForTrophyCountChange() => GameSession.OnTrophyCountChanged -= OnTrophyCountChanged;

    public void OnTrophyCountChanged(long delta, long total, int hostTID)
    {
        StopListeningForTrophyCountChange();
        BattleLedger?.SendTournamentTrophyCountChange(delta, total, hostTID);
    }

    private void OpenLedger()
    {
        if (IsSimulation)
            return;
        var power = CurrentEnemyTeam?.GetTeamPower(GameSession) ?? 0;
        BattleLedger = new(InitInfo.EncounterCard?.TID ?? 0, InitInfo.Owner?.GetAnalyticCombatType() ?? "", GameSession);
        BattleLedger.SetOpponentPower(power, InitInfo.ExpectedOpponentPower == -1 || InitInfo.ExpectedOpponentPower == power);
        ListenForRankPointsChange();
        ListenForTrophyCountChange();
    }

    /// <summary>Reports the start of the battle, once both teams are in place.</summary>
    private void ReportStart()
    {
        if (BattleLedger is null)
            return;
        var expected = InitInfo.ExpectedPlayerPower;
        BattleLedger.SetPowerMatch(expected == -1 || expected == CurrentPlayerTeam?.GetTeamPower(GameSession));
        BattleLedger.SendCombatStart();
    }

    private void CloseLedger()
    {
        if (BattleLedger is null)
            return;
        StopListeningForRankPointsChange();
        StopListeningForTrophyCountChange();
    }

    private void OnRankPointsChanged(long delta, long total)
    {
        StopListeningForRankPointsChange();
        BattleLedger?.SendRankPointsChange(delta, total);
    }
}
