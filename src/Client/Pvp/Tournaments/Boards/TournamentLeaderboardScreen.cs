namespace MORV.Client;

/// <summary>One of the two leaderboards: the season's, or a host's own. Each can open the other, and passes on the loaded data.</summary>
public abstract class TournamentLeaderboardScreen : TournamentPlayerListScreen
{
    protected PvPTournamentLeagueInfo? m_currentLeagueInfo;
    protected TournamentLeaderboardContainer? m_tournamentData;

    protected int HostTID => m_currentLeagueInfo?.HostTID ?? tid.NULL;

    /// <param name="data">If null, it is loaded.</param>
    public void Initialize(PvPTournamentLeagueInfo? league, TournamentLeaderboardContainer? data)
    {
        m_currentLeagueInfo = league;
        m_tournamentData = null;
        ClearEntries();
        ResetDisplay();
        if (data is null)
            LoadLeaderboard();
        else
            ShowLeaderboard(data);
    }

    /// <summary>Shows everything around the list, before the players are loaded.</summary>
    protected abstract void ResetDisplay();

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
