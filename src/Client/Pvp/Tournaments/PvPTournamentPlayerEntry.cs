namespace MORV.Client;

/// <summary>One player of a tournament: a face on a league's track, a row of a board, or a side of a fight. Its layout decides.</summary>
public sealed class PvPTournamentPlayerEntry : Component
{
    /// <summary>For <see cref="TeamPower"/>: the text keeps what it shows.</summary>
    internal const int UNKNOWN_POWER = -1;

    private readonly PublicPlayerDataPanel m_playerDataPanel = null!;
    private readonly Label? m_scoreText, m_teamPowerText, m_positionText;
    private readonly PvPTournamentTeamDisplayPanel? m_teamDisplayPanel;
    private readonly CoreButton? m_breakdownButton;

    /// <summary>The entry of a board that the row was made from; else null.</summary>
    private TournamentLeaderboardInfo.Entry? m_playerData;

    public PvPTournamentLeagueInfo? LeagueInfo { get; private set; }
    public string PlayerID { get; private set; } = "";
    public long Score { get; private set; }
    public int TeamPower { get; private set; }
    public int Position { get; private set; }

    /// <summary>Who fights for the player, as far as it is known.</summary>
    public CombatTeam? CombatTeam => m_playerDataPanel.CombatTeam;

    public TeamDisplay? TeamDisplay => m_teamDisplayPanel?.TeamDisplay;

    /// <param name="initInfo">For the host's runes beside the teams.</param>
    public void Initialize(PvPTournamentPlayerEntry other, CombatPhaseInitInfo? initInfo = null) =>
        Initialize(other.LeagueInfo, null, other.PlayerID, other.Score, other.CombatTeam, other.Position, other.TeamPower, initInfo);

    /// <inheritdoc cref="Initialize(PvPTournamentPlayerEntry, CombatPhaseInitInfo?)"/>
    public void Initialize(
        PvPTournamentLeagueInfo? leagueInfo, TournamentPlayerInfo player, CombatTeam? team = null, int position = 0,
        CombatPhaseInitInfo? initInfo = null) =>
        Initialize(leagueInfo, null, player.PlayerID, player.Score, team, position, player.TeamPower, initInfo);

    /// <inheritdoc cref="Initialize(PvPTournamentPlayerEntry, CombatPhaseInitInfo?)"/>
    public void Initialize(
        PvPTournamentLeagueInfo? leagueInfo, TournamentOpponentData opponent, int position = 0, CombatPhaseInitInfo? initInfo = null) =>
        Initialize(
            leagueInfo, null, opponent.m_playerID, opponent.m_trophyCount, opponent.m_team, position, opponent.OpponentTeamPower, initInfo);

    /// <inheritdoc cref="Initialize(PvPTournamentPlayerEntry, CombatPhaseInitInfo?)"/>
    public void Initialize(
        PvPTournamentLeagueInfo? leagueInfo, TournamentLeaderboardInfo.Entry player, int position = 0, CombatPhaseInitInfo? initInfo = null) =>
        Initialize(leagueInfo, player, player.PlayerID, player.TrophyCount, null, position, player.TeamPower, initInfo);

    /// <param name="position">From 1; 0: it isn't told.</param>
    /// <param name="teamPower">-1: it stays what it is.</param>
    public void Initialize(
        PvPTournamentLeagueInfo? leagueInfo, TournamentLeaderboardInfo.Entry? playerData, string playerID, long score, CombatTeam? team,
        int position = 0, int teamPower = UNKNOWN_POWER, CombatPhaseInitInfo? initInfo = null)
    {
        LeagueInfo = leagueInfo;
        m_playerData = playerData;
        PlayerID = playerID;
        Score = score;
        Position = position;
        m_scoreText.SetMadlibArgs("AMT", score);
        m_breakdownButton?.Enabled = playerData is not null;
        m_positionText.SetMadlibArgs("LVL", position);
        m_positionText?.Owner.IsActive = position > 0;
        if (teamPower != UNKNOWN_POWER)
        {
            TeamPower = teamPower;
            m_teamPowerText.SetMadlibArgs("AMT", teamPower);
        }
        m_playerDataPanel.Initialize(playerID, team);
        m_teamDisplayPanel?.Initialize(team, leagueInfo?.TeamCount ?? 1, initInfo);
    }

    /// <summary>Shows who defends that player; the local one can change it there.</summary>
    public void OnTeamsButtonClicked()
    {
        if (LeagueInfo is null)
            return;
        if (PlayerID == MORVUserManager.LocalPlayerHandleID)
            OpenOwnDefense(LeagueInfo);
        else if (CombatTeam is { } team)
            OpenDefenseOnCard(LeagueInfo, team);
        else
            PlayerDataManager.Instance.GetOpponentDefenseTeamForHost(
                PlayerID, LeagueInfo.HostTID, OnOtherTeamInfoResponse, new OnCancelOnlyReloadNetworkErrorHandler(OnTeamsButtonClicked));
    }

    /// <summary>
    /// It lies with the host's screen, so a board would hide it. Whatever league the board is of, the player's own says how many teams
    /// they have.
    /// </summary>
    private void OpenOwnDefense(PvPTournamentLeagueInfo shownLeague)
    {
        PvPTournamentsDefenseFormationUI.OpenUI(UIManager.Instance.GetUI<PvPTournamentsUI>()?.CurrentLeagueInfo ?? shownLeague);
        UIManager.CloseUI(Owner.GetAbove<TournamentPlayerListScreen>());
    }

    /// <summary>An opponent fights with what stands on the card: as many teams as the player's own league has, whatever theirs is.</summary>
    private void OpenDefenseOnCard(PvPTournamentLeagueInfo fightLeague, CombatTeam team)
    {
        var division = Session.TournamentSettings.GetDivisionForTrophyCount(Session, Score).TID;
        var opponent = new TournamentPlayerInfo { PlayerID = PlayerID, Score = Score, Division = division, TeamPower = TeamPower };
        PvPTournamentsDefenseFormationUI.OpenUI(PvPTournamentLeagueInfo.Of(fightLeague.HostTID, opponent, fightLeague.TeamCount), opponent, team);
    }

    private void OnOtherTeamInfoResponse(GetOpponentDefenseTeamForHostResponse answer)
    {
        if (IsLive && LeagueInfo is not null)
            PvPTournamentsDefenseFormationUI.OpenUI(PvPTournamentLeagueInfo.Of(LeagueInfo.HostTID, answer.Player), answer.Player, answer.Team);
    }

    /// <summary>Only on a board: there the trophies may come from several hosts.</summary>
    private void OnScoreBreakdownButtonClicked()
    {
        if (m_playerData is not null)
            PvPTournamentsScoreBreakdownUI.OpenUI(PlayerID);
    }
}

/// <summary>The place of a player in a long list.</summary>
/// <param name="rowTID">The layout of its row.</param>
/// <param name="position">From 1.</param>
/// <param name="teamPower">-1: the row keeps what it shows.</param>
public sealed class PvPTournamentPlayerEntryCullNodeData(
    int rowTID, PvPTournamentLeagueInfo? leagueInfo, string playerID, long score, CombatTeam? team, int position,
    int teamPower = PvPTournamentPlayerEntry.UNKNOWN_POWER) : PoolCullNodeData<PvPTournamentPlayerEntry>(rowTID)
{
    public PvPTournamentPlayerEntryCullNodeData(
        int rowTID, PvPTournamentLeagueInfo? leagueInfo, TournamentPlayerInfo player, CombatTeam? team, int position)
        : this(rowTID, leagueInfo, player.PlayerID, player.Score, team, position, player.TeamPower)
    {
    }

    public PvPTournamentPlayerEntryCullNodeData(int rowTID, PvPTournamentLeagueInfo? leagueInfo, TournamentOpponentData opponent, int position)
        : this(rowTID, leagueInfo, opponent.m_playerID, opponent.m_trophyCount, opponent.m_team, position, opponent.OpponentTeamPower)
    {
    }

    public PvPTournamentPlayerEntryCullNodeData(
        int rowTID, PvPTournamentLeagueInfo? leagueInfo, TournamentLeaderboardInfo.Entry player, int position)
        : this(rowTID, leagueInfo, player.PlayerID, player.TrophyCount, team: null, position, player.TeamPower) => PlayerInfo = player;

    public PvPTournamentLeagueInfo? LeagueInfo { get; set; } = leagueInfo;

    /// <summary>The entry of a board that it was made from; else null.</summary>
    public TournamentLeaderboardInfo.Entry? PlayerInfo { get; set; }

    public string PlayerID { get; set; } = playerID;
    public long Score { get; set; } = score;
    public CombatTeam? CombatTeam { get; set; } = team;
    public int Position { get; set; } = position;
    public int TeamPower { get; set; } = teamPower;

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(LeagueInfo, PlayerInfo, PlayerID, Score, CombatTeam, Position, TeamPower);
    }
}
