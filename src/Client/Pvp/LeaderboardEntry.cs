namespace MORV.Client;

/// <summary>A player's row on a leaderboard: position, team and score.</summary>
public sealed class LeaderboardEntry : Component
{
    [FromLayout] private readonly PublicPlayerDataPanel m_playerDataPanel = null!;
    [FromLayout] private readonly Label m_scoreText = null!, m_positionText = null!;
    [FromLayout] private readonly SceneObject? m_firstPlaceRoot;
    [FromLayout] private readonly TeamDisplay? m_teamDisplay;

    public void Initialize(Leaderboard.Entry entry, GetPvPLeaderboardResponseMessage? response, int index) =>
        Initialize(entry.PlayerID, entry.Score, response?.GetTeamForEntry(entry), index);

    /// <param name="team">Null if it isn't known.</param>
    /// <param name="index">The position, counted from 0.</param>
    public void Initialize(string playerID, long score, CombatTeam? team, int index)
    {
        m_playerDataPanel.Initialize(playerID, team);
        m_scoreText.SetNumber(score);
        m_positionText.SetNumber(index + 1);
        m_firstPlaceRoot?.IsActive = index == 0;

        // The leaderboard's teams don't include items. For the player's own team, they are added here.
        var isOwn = playerID == MORVUserManager.LocalPlayerHandleID;
        m_teamDisplay?.Initialize(isOwn && team is not null ? WithGear(team) : team, waveCount: 1, isPvP: false, onlyFaces: !isOwn);
    }

    private static CombatTeam WithGear(CombatTeam faces)
    {
        var team = faces.Copy();
        foreach (var (position, face) in faces.Combatants.Index())
            team.Place(Session.GetOwnedHero(face?.CombatantTID ?? tid.NULL), position);
        team.RefreshInventory(Session);
        return team;
    }
}
