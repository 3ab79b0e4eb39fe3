namespace MORV.Client;

// When a season ends, and what then happens to the player.
public sealed partial class PvPManager
{
    private const int PVP_POLL_INTERVAL = 60;
    private const string SEASON_POLL = "CheckForSeasonUpdate";

    /// <summary>The service is asked only while the change of seasons is this near, or has been.</summary>
    private static readonly TimeSpan sm_seasonUpdateCheckPreWindow = TimeSpan.FromMinutes(5);

    private static readonly TimeSpan sm_seasonUpdateCheckPostWindow = TimeSpan.FromMinutes(60);

    private DateTime? m_nextSeasonResetTime;

    /// <summary>The scores are being counted, and nobody can play.</summary>
    public event Action? OnSeasonUpdateInProgress;

    /// <summary>A new season has begun, the player has left the leagues, or the end of the season has moved.</summary>
    public event Action? OnSeasonUpdated;

    /// <summary>The result of a season can be claimed.</summary>
    public event Action? OnSeasonCompletePending;

    /// <summary>The service said so, until it tells of a new season.</summary>
    public bool SeasonUpdateInProgress { get; set; }

    public DateTime NextSeasonResetTime => m_nextSeasonResetTime ?? Settings.GetNextSeasonChange(Session.UtcNow);

    /// <summary>Also from the moment at which the new season is due until the service has told of it.</summary>
    public bool IsSeasonUpdateInProgress => SeasonUpdateInProgress || Session.UtcNow >= NextSeasonResetTime;

    /// <summary>Each full load tells it anew.</summary>
    public void OnSeasonReported(bool isChanging)
    {
        SeasonUpdateInProgress = false;
        if (isChanging)
            NotifySeasonUpdateInProgress(showSeasonUpdateDialog: false);
    }

    /// <summary>Closes the league's screens. Who stood before one of them is told in any case.</summary>
    public void NotifySeasonUpdateInProgress(bool showSeasonUpdateDialog)
    {
        SeasonUpdateInProgress = true;
        var hasClosed = CloseLeagueScreens();
        if (showSeasonUpdateDialog || hasClosed)
            ShowErrorMessage(PvPErrorCode.SeasonUpdateInProgress);
        OnSeasonUpdateInProgress?.Invoke();
    }

    public bool ShouldCheckForSeasonUpdate()
    {
        if (!IsPvPAvailable())
            return false;
        var now = Session.UtcNow;
        var sinceStart = now - Settings.m_seasonSchedule.GetStartTime(now);

        // A game that slept through the hour after the change would else wait for ever.
        return IsSeasonUpdateInProgress
            || NextSeasonResetTime - now < sm_seasonUpdateCheckPreWindow
            || (sinceStart > TimeSpan.Zero && sinceStart < sm_seasonUpdateCheckPostWindow);
    }

    public bool OnReceivedSeasonUpdateResponse(CheckForSeasonUpdateResponseMessage answer)
    {
        if (HandlePvPError(answer.ErrorCode, answer.SeasonID, notifyErrorListeners: false))
            return false;

        var (knownResetTime, seasonID) = (m_nextSeasonResetTime, Pvp.m_seasonID);
        if (answer.SeasonUpdateTime > 0)
            m_nextSeasonResetTime = TimeHelpers.DateTimeForUnixSeconds(answer.SeasonUpdateTime);
        if (!Apply(answer, new(SEASON_POLL)))
            return false;
        if (answer.SeasonCompleteInfo is not null)
            AnnounceResult();

        // Who is still kept waiting gets no such answer.
        SeasonUpdateInProgress = false;
        if (Pvp.m_seasonID == seasonID && (answer.LeagueTID == tid.NULL || m_nextSeasonResetTime != knownResetTime))
            OnSeasonUpdated?.Invoke();
        return true;
    }

    /// <summary>What they show no longer holds.</summary>
    /// <returns>Whether the player was there.</returns>
    public static bool CloseLeagueScreens()
    {
        if (!UIManager.IsUsable)
            return false;
        var lowest = UIManager.Instance.GetUI<PvPUI>() ?? (Component?)UIManager.Instance.GetUI<PvPLeaderboardUI>();
        if (lowest is not null)
            UIManager.CloseWithAllAbove(lowest);
        return CloseTeamSelection() || lowest is not null;
    }

    /// <summary>The opponent that it was opened for is known by their place in a list that no longer holds.</summary>
    /// <returns>Whether the player was choosing a team for the league.</returns>
    private static bool CloseTeamSelection()
    {
        var selection = UIManager.Instance.GetUI<CharacterSelectionUI>();
        if (selection is not { IsForLeague: true })
            return false;
        UIManager.CloseUI(selection);
        return true;
    }

    /// <summary>After each full load: another player may have come.</summary>
    private void OnPlayerDataLoaded()
    {
        m_nextSeasonResetTime = Settings.GetNextSeasonChange(Session.UtcNow);
        if (!Session.EnablePvP)
            return;
        PlayerDataManager.Instance.StartPoll(new ServicePollingItem(
            PVP_POLL_INTERVAL, SEASON_POLL, CheckForSeasonUpdateResponseHandler, ShouldCheckForSeasonUpdate, IsPvPAvailable()));
        if (Pvp.m_seasonCompleteInfo is not null)
            AnnounceResult();
    }

    private bool CheckForSeasonUpdateResponseHandler(object? request, object? response) =>
        response is CheckForSeasonUpdateResponseMessage answer && OnReceivedSeasonUpdateResponse(answer);

    /// <param name="isFirst">The player has joined, and nothing has ended.</param>
    private void OnNewSeason(bool isFirst)
    {
        SeasonUpdateInProgress = false;
        if (!isFirst && CloseTeamSelection())
            MessageBox.OK("LEAGUE_NEW_SEASON");
        OnSeasonUpdated?.Invoke();
    }

    private void AnnounceResult()
    {
        HomeUI.QueuePopUp(PopUpRank.SeasonRewards);
        OnSeasonCompletePending?.Invoke();
    }
}
