namespace MORV.Client;

/// <summary>The board of the season, on which the trophies of all hosts count. The player's own row is always in view.</summary>
public sealed class PvPTournamentsGlobalLeaderboardUI : TournamentLeaderboardScreen
{
    /// <summary>Outside the list.</summary>
    private readonly PvPTournamentPlayerEntry? m_playerEntry;

    private readonly Label m_noPlaceText = null!;

    /// <inheritdoc cref="TournamentLeaderboardScreen.Initialize"/>
    public static PvPTournamentsGlobalLeaderboardUI? OpenUI(PvPTournamentLeagueInfo? league, TournamentLeaderboardContainer? data)
    {
        var screen = UIManager.OpenTracked<PvPTournamentsGlobalLeaderboardUI>(MORVUISettings.Instance.m_pvpTournamentsGlobalLeaderboardUITID);
        screen?.Initialize(league, data);
        return screen;
    }

    protected override void BeginAnew()
    {
        m_playerEntry?.Owner.IsActive = false;
        m_noPlaceText.Owner.IsActive = false;
    }

    protected override void Show(TournamentLeaderboardContainer data)
    {
        CreateEntries(m_currentLeagueInfo, data.GlobalLeaderboard);
        var own = data.GlobalLeaderboard.Entries.FindIndex(entry => entry?.PlayerID == MORVUserManager.LocalPlayerHandleID);
        m_playerEntry?.Owner.IsActive = own >= 0;
        m_noPlaceText.Owner.IsActive = own < 0;
        if (own >= 0)
            m_playerEntry?.Initialize(m_currentLeagueInfo, data.GlobalLeaderboard.Entries[own], GetPosition(data.GlobalLeaderboard, own));
    }

    private void OnInfoButtonClicked() => PvPTournamentsLeaderboardRewardsUI.OpenUI(
        Session.TournamentSettings.m_endOfSeasonRewards.m_rewardClasses, HostTID, isLegend: false);

    private void OnLegendsButtonClicked()
    {
        CloseUI();
        PvPTournamentsLegendsLeaderboardUI.OpenUI(m_currentLeagueInfo, m_tournamentData);
    }
}
