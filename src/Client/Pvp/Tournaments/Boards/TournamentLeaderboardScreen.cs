namespace MORV.Client;

/// <summary>One of the two boards that a host's players compete on. Each leads to the other, and hands on what was loaded.</summary>
public abstract class TournamentLeaderboardScreen : TournamentPlayerListScreen
{
    protected PvPTournamentLeagueInfo? m_currentLeagueInfo;
    protected TournamentLeaderboardContainer? m_tournamentData;

    protected int HostTID => m_currentLeagueInfo?.HostTID ?? tid.NULL;

    /// <param name="data">Null: it is asked for.</param>
    public void Initialize(PvPTournamentLeagueInfo? league, TournamentLeaderboardContainer? data)
    {
        (m_currentLeagueInfo, m_tournamentData) = (league, null);
        ClearEntries();
        BeginAnew();
        if (data is null)
            LoadLeaderboard();
        else
            ShowLeaderboard(data);
    }

    /// <summary>What stands around the list, before the players are known.</summary>
    protected abstract void BeginAnew();

    protected abstract void Show(TournamentLeaderboardContainer data);

    private void LoadLeaderboard() => PlayerDataManager.Instance.GetTournamentLeaderboard(
        HostTID, ShowLeaderboard, new OnCancelOnlyReloadNetworkErrorHandler(LoadLeaderboard));

    private void ShowLeaderboard(TournamentLeaderboardContainer data)
    {
        if (!IsLive)
            return;
        m_tournamentData = data;
        Show(data);
    }
}
