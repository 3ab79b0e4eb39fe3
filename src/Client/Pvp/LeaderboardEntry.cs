namespace MORV.Client;

/// <summary>The row of one player on a board: their place, their team and their score.</summary>
public sealed class LeaderboardEntry : Component
{
    private readonly PublicPlayerDataPanel m_playerDataPanel = null!;
    private readonly Label m_scoreText = null!, m_positionText = null!;
    private readonly SceneObject? m_firstPlaceRoot;
    private readonly TeamDisplay? m_teamDisplay;

    public void Initialize(Leaderboard.Entry entry, GetPvPLeaderboardResponseMessage? response, int index) =>
        Initialize(entry.m_playerID, entry.m_score, response?.GetTeamForEntry(entry), index);

    /// <param name="team">Null: it isn't known.</param>
    /// <param name="index">The place, from 0.</param>
    public void Initialize(string playerID, long score, CombatTeam? team, int index)
    {
        m_playerDataPanel.Initialize(playerID, team);
        m_scoreText.SetNumber(score);
        m_positionText.SetNumber(index + 1);
        m_firstPlaceRoot?.IsActive = index == 0;
        m_teamDisplay?.Initialize(team, waveCount: 1, isPvP: false);
    }
}
