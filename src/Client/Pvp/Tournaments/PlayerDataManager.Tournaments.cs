namespace MORV.Client;

// Requests for tournaments, and the two polls that follow their schedule.
public sealed partial class PlayerDataManager
{
    private const int TOURNAMENT_POLL_INTERVAL = 2;
    private const string CARD_LIMIT_POLL = "CheckForFightCardRefreshLimitResetPoll", STATUS_POLL = "CheckForTournamentStatusUpdatePoll";

    /// <summary>How many seconds before the limit is reset the game starts polling for it.</summary>
    private const float CARD_LIMIT_LEAD = 15;

    /// <summary>How long before a host's next phase the game starts polling for it.</summary>
    private static readonly TimeSpan sm_phaseLead = TimeSpan.FromSeconds(20);

    /// <summary>The polling interval while no change is due.</summary>
    private static readonly TimeSpan sm_statusInterval = TimeSpan.FromSeconds(60);

    private DateTime m_lastTournamentStatusUpdatePollTime;

    public void GetTournamentDisplayInfo(int hostTID, Action<GetTournamentDisplayInfoResponse>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(TOURNAMENT_SERVICE, nameof(GetTournamentDisplayInfo), new GetTournamentDisplayInfoRequest(hostTID), errorHandler, onSuccess);

    /// <summary>Buys a new fight card.</summary>
    /// <param name="useCardRefreshCost">Whether to pay the price for players who can't afford the entry fee.</param>
    public void GetTournamentOpponents(
        int hostTID, bool useCardRefreshCost, Action<IReadOnlyList<TournamentOpponentData>>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply<GetTournamentOpponentsResponse>(
            TOURNAMENT_SERVICE, "GetOpponents", new GetTournamentOpponentsRequest(hostTID, useCardRefreshCost), errorHandler,
            answer => onSuccess?.Invoke(answer.RequestedOpponents));

    /// <param name="combatants">The heroes' inventory ids, beginning with this team's first place. They may also fill the teams after it.</param>
    public void SetTournamentDefenseTeam(
        int hostTID, int teamIndex, List<string> combatants, Action? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply<SetTournamentDefenseTeamResponse>(
            TOURNAMENT_SERVICE, nameof(SetTournamentDefenseTeam), new SetTournamentDefenseTeamRequest(hostTID, teamIndex, combatants), errorHandler,
            _ => onSuccess?.Invoke());

    /// <param name="combatants">The heroes' inventory ids, in the order of their places across all teams.</param>
    public void AttackTournamentOpponent(
        int hostTID, int opponentIndex, List<string> combatants, Action? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply<SetTournamentDefenseTeamResponse>(
            TOURNAMENT_SERVICE, nameof(AttackTournamentOpponent), new AttackTournamentOpponentRequest(hostTID, opponentIndex, combatants), errorHandler,
            _ => onSuccess?.Invoke());

    /// <param name="onSuccess">Receives the player's combat records. Not called if there are none.</param>
    /// <param name="onNone">Called if the player has no combat records.</param>
    public void GetTournamentCombatRecords(
        Action<IReadOnlyList<TournamentCombatRecord>>? onSuccess, NetworkErrorHandler errorHandler, Action? onNone = null) =>
        RequestAndApply<GetTournamentCombatRecordsResponse>(TOURNAMENT_SERVICE, nameof(GetTournamentCombatRecords), null, errorHandler, answer =>
        {
            if (answer.CombatContainer?.CombatRecords is { Count: > 0 } records)
                onSuccess?.Invoke(records);
            else
                onNone?.Invoke();
        });

    public void GetTournamentLeaderboard(int hostTID, Action<TournamentLeaderboardContainer>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply<GetTournamentLeaderboardResponse>(
            TOURNAMENT_SERVICE, nameof(GetTournamentLeaderboard), new GetTournamentLeaderboardRequest(hostTID), errorHandler, answer =>
        {
            if (answer.Leaderboard is { } leaderboard)
                onSuccess?.Invoke(leaderboard);
        });

    /// <summary>
    /// Collects the rewards. An error is only shown if the response was lost, because otherwise the rewards can be collected next time.
    /// </summary>
    /// <param name="onComplete">Receives null if the request failed.</param>
    public void CollectTournamentRewards(Action<CollectTournamentRewardsResponse?> onComplete) =>
        RequestAndApply<CollectTournamentRewardsResponse>(
            TOURNAMENT_SERVICE, nameof(CollectTournamentRewards), null, new SilentGiftNetworkErrorHandler(), onComplete,
            _ => onComplete(null), onNotSent: () => onComplete(null));

    public void GetOpponentDefenseTeamForHost(
        string playerID, int hostTID, Action<GetOpponentDefenseTeamForHostResponse>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply<GetOpponentDefenseTeamForHostResponse>(
            TOURNAMENT_SERVICE, "GetOpponentDefenseTeamFOrHost", new GetOpponentDefenseTeamForHostRequest(playerID, hostTID), errorHandler,
            onSuccess);

    public void GetPlayerScoresForAllHosts(
        string playerID, Action<IReadOnlyList<TournamentPlayerScoreInfo>>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply<GetPlayerScoresForAllHostsResponse>(
            TOURNAMENT_SERVICE, nameof(GetPlayerScoresForAllHosts), new GetPlayerScoresForAllHostsRequest(playerID), errorHandler,
            answer => onSuccess?.Invoke(answer.Scores));

    public void StartTournamentFightCardRefreshLimitPoll() => StartPoll(new(
        TOURNAMENT_POLL_INTERVAL, CARD_LIMIT_POLL, TournamentFightCardRefreshLimitPollResponseHandler, ShouldSendTournamentFightCardRefreshLimitPoll));

    [PublicAPI]
    public void StopTournamentFightCardRefreshLimitPoll() => StopPoll(CARD_LIMIT_POLL);

    public void RestartTournamentFightCardRefreshLimitPoll() => StartTournamentFightCardRefreshLimitPoll();

    public void StartTournamentStatusUpdatePoll() => StartPoll(new(
        TOURNAMENT_POLL_INTERVAL, STATUS_POLL, TournamentStatusUpdatePollResponseHandler, ShouldSendTournamentStatusUpdatePoll));

    [PublicAPI]
    public void StopTournamentStatusUpdatePoll() => StopPoll(STATUS_POLL);

    public void RestartTournamentStatusUpdatePoll() => StartTournamentStatusUpdatePoll();

    public static bool ShouldSendTournamentFightCardRefreshLimitPoll() =>
        CanPollTournaments && Session.TournamentSaveData.IsTournamentActive
            && (Session.SecondsUntilTournamentFightCardRefreshLimitReset < CARD_LIMIT_LEAD || ClockBounds.IsAhead(
                Session.TournamentSaveData.CardRefreshLimitResetTime, Session.UtcNow + Session.TournamentSettings.CardRefreshResetTime));

    public bool ShouldSendTournamentStatusUpdatePoll() =>
        CanPollTournaments && ((Session.TournamentSaveData.IsTournamentActive && Session.NextTournamentPhaseChangeTime <= sm_phaseLead)
            || Session.UtcNow - m_lastTournamentStatusUpdatePollTime > sm_statusInterval
            || ClockBounds.IsAhead(m_lastTournamentStatusUpdatePollTime, Session.UtcNow));

    public bool TournamentFightCardRefreshLimitPollResponseHandler(object? request, object? response)
    {
        var isApplied = ApplyTournamentPoll<TournamentFightCardRefreshLimitResetPollResponse>(CARD_LIMIT_POLL, response);
        UIManager.Instance.GetUI<PvPTournamentsOpponentSelectionUI>()?.UpdateRefreshButton();
        return isApplied;
    }

    public bool TournamentStatusUpdatePollResponseHandler(object? request, object? response)
    {
        m_lastTournamentStatusUpdatePollTime = Session.UtcNow;
        return ApplyTournamentPoll<TournamentStatusUpdatePollResponse>(STATUS_POLL, response);
    }

    private static bool CanPollTournaments =>
        MORVPersistManager.Instance is { IsReady: true } && Session.CMAControlledFeatures.EnableTournaments && Session.HasUnlockedTournaments;

    [StartsWithGame]
    private void AddTournamentPolls()
    {
        OnPollsStart += RestartTournamentFightCardRefreshLimitPoll;
        OnPollsStart += RestartTournamentStatusUpdatePoll;
    }

    private bool ApplyTournamentPoll<T>(string function, object? response) where T : PlayerDataResponseMessage
    {
        if (response is T { Status: PlayerDataResponseStatus.None } answer)
            return TryApply(function, () => answer.Apply(Session, new(function)));
        ServiceManager.LogError(PlayerDataResponseStatus.SendError, $"Error Sending {function} Message to server", function);
        return false;
    }
}
