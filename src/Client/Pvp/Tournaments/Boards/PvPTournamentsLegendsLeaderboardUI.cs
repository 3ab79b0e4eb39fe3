namespace MORV.Client;

/// <summary>A host's own leaderboard, with the time until it is final.</summary>
public sealed class PvPTournamentsLegendsLeaderboardUI : TournamentLeaderboardScreen
{
    [FromLayout] private readonly Label? m_titleText;
    [FromLayout] private readonly SceneObject m_timerRoot = null!;
    [FromLayout] private readonly CountdownTimer m_timer = null!;

    /// <inheritdoc cref="TournamentLeaderboardScreen.Initialize"/>
    public static PvPTournamentsLegendsLeaderboardUI? OpenUI(PvPTournamentLeagueInfo? league, TournamentLeaderboardContainer? data)
    {
        var screen = UIManager.OpenTracked<PvPTournamentsLegendsLeaderboardUI>(MORVUISettings.Instance.PvPTournamentsLegendsLeaderboardUITID);
        screen?.Initialize(league, data);
        return screen;
    }

    protected override void ResetDisplay()
    {
        m_timerRoot.IsActive = false;
        if (Session.Loader.LoadAsset<TournamentHostTemplate>(HostTID) is { } host
            && Session.Loader.LoadAsset<FactionDescriptorTemplate>(host.FactionTID) is { } faction)
            m_titleText.SetMadlibArgs("Faction", faction.DisplayName);
    }

    protected override void Show(TournamentLeaderboardContainer data)
    {
        UpdateCloseTime();
        CreateEntries(m_currentLeagueInfo, data.HostLeaderboard);
    }

    private void UpdateCloseTime()
    {
        var tournaments = Session.TournamentSaveData;
        var host = tournaments.IsTournamentActive ? tournaments.TournamentStatus!.FindHost(HostTID) : null;
        m_timerRoot.IsActive = host is { CurrentPhase: TournamentHostPhase.Available };
        if (m_timerRoot.IsActive)
            m_timer.SetEndTime(host!.PhaseEndTime);
    }

    [FromLayout]
    private void OnInfoButtonClicked() => PvPTournamentsLeaderboardRewardsUI.OpenLegendRewards(HostTID);

    [FromLayout]
    private void OnGlobalButtonClicked()
    {
        CloseUI();
        PvPTournamentsGlobalLeaderboardUI.OpenUI(m_currentLeagueInfo, m_tournamentData);
    }
}
