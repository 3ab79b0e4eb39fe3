namespace MORV.Client;

// For developers. The service rejects these requests from anyone else.
public sealed partial class PvPManager
{
    public void CSRClearRequestedOpponents() => SendCSR<PvPResponse>(nameof(CSRClearRequestedOpponents));

    public void CSRSetPvPLeague(int leagueTID) => SendCSR<CSRSetPvPLeagueResponseMessage>(
        nameof(CSRSetPvPLeague), new CSRSetPvPLeagueRequestMessage(leagueTID), answer =>
        {
            if (!answer.SaysNothingNew)
                CloseLeagueScreens();
        });

    public void CSRSetPvPLeaderboard(string? leaderboardID) =>
        SendCSR<PvPResponse>(nameof(CSRSetPvPLeaderboard), new CSRSetPvPLeaderboardRequestMessage(leaderboardID));

    public void CSRSetPvPRankPoints(long newRankPoints) =>
        SendCSR<PvPResponse>(nameof(CSRSetPvPRankPoints), new CSRSetPvPRankPointsRequestMessage(newRankPoints));

    public void CSRRemoveFromPvP() => SendCSR<PvPResponse>(nameof(CSRRemoveFromPvP), null, _ => CloseLeagueScreens());

    /// <param name="handleID">The player to use as the opponent. Null for a generated team.</param>
    public void CSRForcePvPOpponent(string? handleID, PvPDifficultyGroup difficulty)
    {
        if (Pvp.LeagueTID != tid.NULL)
            SendCSR<CSRForcePvPOpponentResponseMessage>(nameof(CSRForcePvPOpponent), new CSRForcePvPOpponentRequestMessage(handleID, difficulty));
    }

    public void CSRVerifyEnemyTeamGeneration(Action<CSRVerifyEnemyTeamGenerationResponseMessage> callback) =>
        SendCSR(nameof(CSRVerifyEnemyTeamGeneration), null, callback);

    public void CSRVerifyTournamentEnemyTeamGeneration(int factionTID, Action<CSRVerifyTournamentEnemyTeamGenerationResponseMessage> callback)
    {
        if (factionTID != tid.NULL)
            SendCSR(nameof(CSRVerifyTournamentEnemyTeamGeneration), new VerifyTournamentEnemyTeamGenerationRequestMessage(factionTID), callback);
    }

    private void SendCSR<T>(string call, object? message = null, Action<T>? successHandler = null) where T : PvPResponse =>
        SendCGSRequest(call, message, successHandler, isCSR: true);
}
