namespace MORV.Client;

/// <summary>The board of the season, on which the trophies of all hosts count. The player's own row is always in view.</summary>
public sealed class PvPTournamentsGlobalLeaderboardUI : TournamentBoard
{
    /// <summary>Outside the list.</summary>
    private readonly PvPTournamentPlayerEntry? m_playerEntry;

    private PvPTournamentLeagueInfo? m_currentLeagueInfo;
    private TournamentLeaderboardContainer? m_tournamentData;

    /// <inheritdoc cref="PvPTournamentsLegendsLeaderboardUI.OpenUI"/>
    public static PvPTournamentsGlobalLeaderboardUI? OpenUI(PvPTournamentLeagueInfo? league, TournamentLeaderboardContainer? data)
    {
        var screen = UIManager.OpenTracked<PvPTournamentsGlobalLeaderboardUI>(MORVUISettings.Instance.m_pvpTournamentsGlobalLeaderboardUITID);
        screen?.Initialize(league, data);
        return screen;
    }

    public void Initialize(PvPTournamentLeagueInfo? league, TournamentLeaderboardContainer? data)
    {
        (m_currentLeagueInfo, m_tournamentData) = (league, null);
        m_playerEntry?.Owner.IsActive = false;
        ClearEntries();
        if (data is null)
            LoadLeaderboard();
        else
            ShowLeaderboard(data);
    }

    private void LoadLeaderboard() => PlayerDataManager.Instance.GetTournamentLeaderboard(
        m_currentLeagueInfo?.HostTID ?? tid.NULL, ShowLeaderboard, new OnCancelOnlyReloadNetworkErrorHandler(LoadLeaderboard));

    private void ShowLeaderboard(TournamentLeaderboardContainer data)
    {
        if (!IsLive)
            return;
        m_tournamentData = data;
        CreateEntries(m_currentLeagueInfo, data.GlobalLeaderboard);
        int own = data.GlobalLeaderboard.Entries.FindIndex(entry => entry?.PlayerID == MORVUserManager.LocalPlayerHandleID);
        m_playerEntry?.Owner.IsActive = own >= 0;
        if (own >= 0)
            m_playerEntry?.Initialize(m_currentLeagueInfo, data.GlobalLeaderboard.Entries[own], own + 1);
    }

    private void OnInfoButtonClicked() => PvPTournamentsLeaderboardRewardsUI.OpenUI(
        Session.TournamentSettings.m_endOfSeasonRewards.m_rewardClasses, m_currentLeagueInfo?.HostTID ?? tid.NULL, isLegend: false);

    private void OnLegendsButtonClicked()
    {
        CloseUI();
        PvPTournamentsLegendsLeaderboardUI.OpenUI(m_currentLeagueInfo, m_tournamentData);
    }
}
