namespace MORV.Client;

// Tournament requests for the developers' commands.
public sealed partial class PlayerDataManager
{
    public void CSRStartTournamentSeason(Action? onSuccess, NetworkErrorHandler errorHandler) => RequestAndApply<PlayerDataResponseMessage>(
        TOURNAMENT_SERVICE, nameof(CSRStartTournamentSeason), null, errorHandler, _ => onSuccess?.Invoke());

    public void CSRStopTournamentSeason(Action? onSuccess, NetworkErrorHandler errorHandler) => RequestAndApply<CSRStopTournamentSeasonResponse>(
        TOURNAMENT_SERVICE, nameof(CSRStopTournamentSeason), null, errorHandler, _ => onSuccess?.Invoke());

    public void CSRSetTournamentTrophyCount(int hostTID, long trophyCount, NetworkErrorHandler errorHandler) =>
        RequestAndApply<CSRSetTournamentTrophyCountResponse>(
            TOURNAMENT_SERVICE, "CSRSetTrophyCount", new CSRSetTournamentTrophyCountRequest(hostTID, trophyCount), errorHandler);
}
