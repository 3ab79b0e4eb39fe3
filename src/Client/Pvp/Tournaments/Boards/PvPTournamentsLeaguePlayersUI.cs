namespace MORV.Client;

/// <summary>Those of a league whom the player knows or plays near: guild mates and others, each with their place among all of the host's.</summary>
public sealed class PvPTournamentsLeaguePlayersUI : TournamentPlayerListScreen
{
    private readonly Label m_playerScoreText = null!, m_groupNameText = null!;
    private readonly Image m_groupIcon = null!;

    private PvPTournamentLeagueInfo? m_leagueInfo;
    private TournamentDisplayInfo? m_displayInfo;

    public static PvPTournamentsLeaguePlayersUI? OpenUI(PvPTournamentLeagueInfo league, TournamentDisplayInfo displayInfo)
    {
        var screen = UIManager.OpenTracked<PvPTournamentsLeaguePlayersUI>(MORVUISettings.Instance.m_pvpTournamentsLeaguePlayersUITID);
        screen?.Initialize(league, displayInfo);
        return screen;
    }

    public void Initialize(PvPTournamentLeagueInfo league, TournamentDisplayInfo displayInfo)
    {
        (m_leagueInfo, m_displayInfo) = (league, displayInfo);
        m_playerScoreText.SetMadlibArgs("AMT", displayInfo.LocalPlayerInfo.Score);
        m_groupNameText.SetMadlibArgs("LEAGUENAME", league.LeagueTemplate.Appearance?.Name);
        m_groupIcon.ApplySprite(league.LeagueTemplate.SpriteTID);
        RecreatePlayerEntries();
    }

    /// <summary>The service has told anew who is there.</summary>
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
        (m_leagueInfo, m_displayInfo) = (null, null);
    }

    private void CreatePlayerEntries(PvPTournamentLeagueInfo league, TournamentDisplayInfo displayInfo)
    {
        var others = displayInfo.GuildPlayers.Concat(displayInfo.ExtraDivisionPlayers)
            .Where(player => player?.PlayerID != displayInfo.LocalPlayerInfo.PlayerID);
        var ranked = others.Prepend(displayInfo.LocalPlayerInfo).Where(league.CheckIfPlayerInLeague)
            .OrderByDescending(player => player.Score).ThenBy(player => player.LeaderboardIndex);
        foreach (var player in ranked)
            AddEntry(player.PlayerID, rowTID => new(rowTID, league, player, team: null, player.LeaderboardIndex + 1));
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
    }
}
