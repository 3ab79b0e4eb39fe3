namespace MORV.Client;

/// <summary>The season's leaderboard, which counts the trophies from all hosts. The player's own row is always visible.</summary>
public sealed class PvPTournamentsGlobalLeaderboardUI : TournamentLeaderboardScreen
{
    /// <summary>The player's own row, outside the list.</summary>
    [FromLayout] private readonly PvPTournamentPlayerEntry? m_playerEntry;

    [FromLayout] private readonly Label m_noPlaceText = null!;

    /// <inheritdoc cref="TournamentLeaderboardScreen.Initialize"/>
    public static PvPTournamentsGlobalLeaderboardUI? OpenUI(PvPTournamentLeagueInfo? league, TournamentLeaderboardContainer? data)
    {
        var screen = UIManager.OpenTracked<PvPTournamentsGlobalLeaderboardUI>(MORVUISettings.Instance.PvPTournamentsGlobalLeaderboardUITID);
        screen?.Initialize(league, data);
        return screen;
    }

    protected override void ResetDisplay()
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

    [FromLayout]
    private void OnInfoButtonClicked() => PvPTournamentsLeaderboardRewardsUI.OpenUI(
        Session.TournamentSettings.EndOfSeasonRewards.m_rewardClasses, HostTID, isLegend: false);

    [FromLayout]
    private void OnLegendsButtonClicked()
    {
        CloseUI();
        PvPTournamentsLegendsLeaderboardUI.OpenUI(m_currentLeagueInfo, m_tournamentData);
    }
}
