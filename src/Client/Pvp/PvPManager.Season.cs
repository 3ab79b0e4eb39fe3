namespace MORV.Client;

// Detects the end of a season, and updates the player's league data.
public sealed partial class PvPManager
{
    /// <summary>In seconds.</summary>
    public const int PVP_POLL_INTERVAL = 60;

    private const string SEASON_POLL = "CheckForSeasonUpdate";

    private DateTime? m_nextSeasonResetTime;

    /// <summary>Raised when the scores are being counted, so that nobody can play.</summary>
    public event Action? OnSeasonUpdateInProgress;

    /// <summary>Raised when a new season has begun, the player has left the leagues, or the end of the season has changed.</summary>
    public event Action? OnSeasonUpdated;

    /// <summary>Raised when the result of a season can be claimed.</summary>
    public event Action? OnSeasonCompletePending;

    /// <summary>How long before a change of season the game begins to ask the service for it.</summary>
    public static TimeSpan SeasonUpdateCheckPreWindow => TimeSpan.FromMinutes(5);

    /// <summary>How long after a change of season the game still asks.</summary>
    public static TimeSpan SeasonUpdateCheckPostWindow => TimeSpan.FromMinutes(60);

    /// <summary>Whether the service has reported that the season is changing. Reset when it reports the new season.</summary>
    public bool SeasonUpdateInProgress { get; set; }

    public DateTime NextSeasonResetTime => m_nextSeasonResetTime ?? Settings.GetNextSeasonChange(Session.UtcNow);

    /// <summary>Whether the season is changing. Also true if the new season is due and the service hasn't reported it yet.</summary>
    public bool IsSeasonUpdateInProgress => SeasonUpdateInProgress || Session.UtcNow >= NextSeasonResetTime;

    /// <summary>Called after each full load, which also reports whether the season is changing.</summary>
    public void OnSeasonReported(bool isChanging)
    {
        SeasonUpdateInProgress = false;
        if (isChanging)
            NotifySeasonUpdateInProgress(showSeasonUpdateDialog: false);
    }

    /// <summary>Closes the league's screens.</summary>
    public void NotifySeasonUpdateInProgress(bool showSeasonUpdateDialog)
    {
        SeasonUpdateInProgress = true;
        CloseLeagueScreens();
        if (showSeasonUpdateDialog)
            ShowErrorMessage(PvPErrorCode.SeasonUpdateInProgress);
        OnSeasonUpdateInProgress?.Invoke();
    }

    public bool ShouldCheckForSeasonUpdate()
    {
        if (!IsPvPAvailable())
            return false;
        var now = Session.UtcNow;
        var sinceStart = now - Settings.SeasonSchedule.GetStartTime(now);

        // The first condition is needed for a game that was asleep for the hour after the change: otherwise it would wait forever.
        return IsSeasonUpdateInProgress
            || NextSeasonResetTime - now < SeasonUpdateCheckPreWindow
            || ClockBounds.IsAhead(NextSeasonResetTime, Settings.GetNextSeasonChange(now))
            || (sinceStart > TimeSpan.Zero && sinceStart < SeasonUpdateCheckPostWindow);
    }

    public bool OnReceivedSeasonUpdateResponse(CheckForSeasonUpdateResponseMessage answer)
    {
        if (HandlePvPError(answer.ErrorCode, answer.SeasonID, notifyErrorListeners: false))
            return false;

        var knownResetTime = m_nextSeasonResetTime;
        var seasonID = Pvp.SeasonID;
        if (answer.SeasonUpdateTime > 0)
            m_nextSeasonResetTime = TimeHelpers.DateTimeForUnixSeconds(answer.SeasonUpdateTime);
        if (!Apply(answer, new(SEASON_POLL)))
            return false;
        if (answer.SeasonCompleteInfo is not null)
            OnSeasonCompletePending?.Invoke();

        // The service only sends such a response when the season has finished changing.
        SeasonUpdateInProgress = false;
        if (Pvp.SeasonID == seasonID && (answer.LeagueTID == tid.NULL || m_nextSeasonResetTime != knownResetTime))
            OnSeasonUpdated?.Invoke();
        return true;
    }

    /// <summary>Closes the screens whose data is out of date. Others that were opened from them stay open.</summary>
    public static void CloseLeagueScreens()
    {
        if (!GameManager.IsUsable || GameManager.Instance.CurrentGamePhase is not { } phase)
            return;
        phase.CloseTrackedUIsByType<PvPUI>();
        phase.CloseTrackedUIsByType<PvPLeaderboardUI>();
    }

    public bool CheckForSeasonUpdateResponseHandler(object? request, object? response) =>
        response is CheckForSeasonUpdateResponseMessage answer && OnReceivedSeasonUpdateResponse(answer);

    /// <summary>Closes the team selection for a league fight. The opponent is identified by an index into a list that is out of date.</summary>
    /// <returns>Whether it was open.</returns>
    private static bool CloseTeamSelection()
    {
        var selection = UIManager.Instance.GetUI<CharacterSelectionUI>();
        if (selection is not { IsForLeague: true })
            return false;
        UIManager.CloseUI(selection);
        return true;
    }

    /// <summary>Called after each full load, because another player may have logged in.</summary>
    private void OnPlayerDataLoaded()
    {
        m_nextSeasonResetTime = Settings.GetNextSeasonChange(Session.UtcNow);
        if (!Session.EnablePvP)
            return;
        PlayerDataManager.Instance.StartPoll(new ServicePollingItem(
            PVP_POLL_INTERVAL, SEASON_POLL, CheckForSeasonUpdateResponseHandler, ShouldCheckForSeasonUpdate, IsPvPAvailable()));
        if (Pvp.SeasonCompleteInfo is not null)
            OnSeasonCompletePending?.Invoke();
    }

    /// <param name="keepsOpponents">
    /// Whether the opponents are the same as before. If they are, no season has ended: the game has only learned which one it is.
    /// </param>
    private void OnNewSeason(bool keepsOpponents)
    {
        SeasonUpdateInProgress = false;
        if (!keepsOpponents && CloseTeamSelection())
            MessageBox.OK("LEAGUE_NEW_SEASON");
        OnSeasonUpdated?.Invoke();
    }
}
