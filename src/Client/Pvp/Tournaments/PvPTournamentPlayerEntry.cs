namespace MORV.Client;

/// <summary>
/// A player in a tournament. Depending on the layout, it is an avatar on a league's track, a leaderboard row, or one side of a fight.
/// </summary>
public sealed class PvPTournamentPlayerEntry : Component
{
    /// <summary>As a <see cref="TeamPower"/>, leaves the shown value unchanged.</summary>
    internal const int UNKNOWN_POWER = -1;

    [FromLayout] private readonly PublicPlayerDataPanel m_playerDataPanel = null!;
    [FromLayout] private readonly Label? m_scoreText, m_teamPowerText, m_positionText;
    [FromLayout] private readonly PvPTournamentTeamDisplayPanel? m_teamDisplayPanel;
    [FromLayout] private readonly CoreButton? m_breakdownButton;

    /// <summary>The leaderboard entry that the row was created from. Null elsewhere.</summary>
    private TournamentLeaderboardInfo.Entry? m_playerData;

    public PvPTournamentLeagueInfo? LeagueInfo { get; private set; }
    public string PlayerID { get; private set; } = "";
    public long Score { get; private set; }
    public int TeamPower { get; private set; }
    public int Position { get; private set; }

    [PublicAPI] public Box? ObjectTransform => Owner.Box;

    /// <summary>The player's team. Null if it isn't known.</summary>
    public CombatTeam? CombatTeam => m_playerDataPanel.CombatTeam;

    public TeamDisplay? TeamDisplay => m_teamDisplayPanel?.TeamDisplay;

    /// <param name="initInfo">The fight whose runes are shown next to the teams.</param>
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
            leagueInfo, null, opponent.PlayerID, opponent.TrophyCount, opponent.Team, position, opponent.OpponentTeamPower, initInfo);

    /// <inheritdoc cref="Initialize(PvPTournamentPlayerEntry, CombatPhaseInitInfo?)"/>
    public void Initialize(
        PvPTournamentLeagueInfo? leagueInfo, TournamentLeaderboardInfo.Entry player, int position = 0, CombatPhaseInitInfo? initInfo = null) =>
        Initialize(leagueInfo, player, player.PlayerID, player.TrophyCount, null, position, player.TeamPower, initInfo);

    /// <param name="position">Counted from 1. 0 if it isn't shown.</param>
    /// <param name="teamPower">-1 to leave the shown value unchanged.</param>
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

    /// <summary>Shows the player's defence teams. The local player can change them there.</summary>
    [FromLayout]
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

    public void OnOtherTeamInfoResponse(GetOpponentDefenseTeamForHostResponse answer)
    {
        if (IsLive && LeagueInfo is not null)
            PvPTournamentsDefenseFormationUI.OpenUI(
                PvPTournamentLeagueInfo.Of(Session, LeagueInfo.HostTID, answer.Player), answer.Player, answer.Team);
    }

    /// <summary>Shows where the trophies come from. Only on a leaderboard, where they may come from several hosts.</summary>
    [FromLayout]
    public void OnScoreBreakdownButtonClicked()
    {
        if (m_playerData is not null)
            PvPTournamentsScoreBreakdownUI.OpenUI(PlayerID);
    }

    /// <summary>Opens the player's own defence teams. Their number depends on the player's own league, not on the league that is shown.</summary>
    private static void OpenOwnDefense(PvPTournamentLeagueInfo shownLeague) =>
        PvPTournamentsDefenseFormationUI.OpenUI(UIManager.Instance.GetUI<PvPTournamentsUI>()?.CurrentLeagueInfo ?? shownLeague);

    /// <summary>Shows an opponent's teams from the fight card. Their number depends on the player's own league, not on the opponent's.</summary>
    private void OpenDefenseOnCard(PvPTournamentLeagueInfo fightLeague, CombatTeam team)
    {
        var division = Session.TournamentSettings.GetDivisionForTrophyCount(Session, Score).TID;
        var opponent = new TournamentPlayerInfo { PlayerID = PlayerID, Score = Score, Division = division, TeamPower = TeamPower };
        PvPTournamentsDefenseFormationUI.OpenUI(
            PvPTournamentLeagueInfo.Of(Session, fightLeague.HostTID, opponent, fightLeague.TeamCount), opponent, team);
    }
}

/// <summary>A player's row in a long list.</summary>
/// <param name="rowTID">The row's layout.</param>
/// <param name="position">Counted from 1.</param>
/// <param name="teamPower">-1 to leave the shown value unchanged.</param>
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
        : this(rowTID, leagueInfo, opponent.PlayerID, opponent.TrophyCount, opponent.Team, position, opponent.OpponentTeamPower)
    {
    }

    public PvPTournamentPlayerEntryCullNodeData(
        int rowTID, PvPTournamentLeagueInfo? leagueInfo, TournamentLeaderboardInfo.Entry player, int position)
        : this(rowTID, leagueInfo, player.PlayerID, player.TrophyCount, team: null, position, player.TeamPower) => PlayerInfo = player;

    public PvPTournamentLeagueInfo? LeagueInfo { get; set; } = leagueInfo;

    /// <summary>The leaderboard entry that the row was created from. Null elsewhere.</summary>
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
