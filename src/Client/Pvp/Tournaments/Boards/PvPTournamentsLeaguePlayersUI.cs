namespace MORV.Client;

/// <summary>Lists players of a league by their trophies: guild members and others of the player's division.</summary>
public sealed class PvPTournamentsLeaguePlayersUI : TournamentPlayerListScreen
{
    [FromLayout] private readonly Label m_playerScoreText = null!, m_groupNameText = null!;
    [FromLayout] private readonly Image m_groupIcon = null!;
    [FromLayout] private readonly SceneObject m_emptyAnchor = null!;

    private PvPTournamentLeagueInfo? m_leagueInfo;
    private TournamentDisplayInfo? m_displayInfo;

    public static PvPTournamentsLeaguePlayersUI? OpenUI(PvPTournamentLeagueInfo league, TournamentDisplayInfo displayInfo)
    {
        var screen = UIManager.OpenTracked<PvPTournamentsLeaguePlayersUI>(MORVUISettings.Instance.PvPTournamentsLeaguePlayersUITID);
        screen?.Initialize(league, displayInfo);
        return screen;
    }

    public void Initialize(PvPTournamentLeagueInfo league, TournamentDisplayInfo displayInfo)
    {
        m_leagueInfo = league;
        m_displayInfo = displayInfo;
        m_playerScoreText.SetMadlibArgs("AMT", displayInfo.LocalPlayerInfo.Score);
        m_groupNameText.SetMadlibArgs("LEAGUENAME", league.LeagueTemplate.Appearance?.Name);
        m_groupIcon.ApplySprite(league.LeagueTemplate.SpriteTID);
        RecreatePlayerEntries();
    }

    /// <summary>Shows the players of a newer answer.</summary>
    [PublicAPI]
    public void UpdatePlayerEntries(GetTournamentDisplayInfoResponse answer)
    {
        m_displayInfo = answer.DisplayInfo;
        RecreatePlayerEntries();
    }

    public void RecreatePlayerEntries()
    {
        ClearEntries();
        if (m_leagueInfo is not null && m_displayInfo is not null)
            CreatePlayerEntries(m_leagueInfo, m_displayInfo);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_leagueInfo = null;
        m_displayInfo = null;
    }

    private void CreatePlayerEntries(PvPTournamentLeagueInfo league, TournamentDisplayInfo displayInfo)
    {
        var others = displayInfo.GuildPlayers.Concat(displayInfo.ExtraDivisionPlayers)
            .Where(player => player?.PlayerID != displayInfo.LocalPlayerInfo.PlayerID);
        var ranked = others.Prepend(displayInfo.LocalPlayerInfo).Where(player => league.CheckIfPlayerInLeague(Session, player))
            .OrderByDescending(player => player.Score).ThenBy(player => player.LeaderboardIndex).ToList();
        foreach (var (index, player) in ranked.Index())
            AddEntry(player.PlayerID, rowTID => new(rowTID, league, player, team: null, index + 1));
        m_emptyAnchor.IsActive = ranked.Count == 0;
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
    }
}
