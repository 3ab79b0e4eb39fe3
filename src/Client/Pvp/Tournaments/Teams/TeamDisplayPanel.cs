namespace MORV.Client;

/// <summary>A part of a screen that shows a player's team.</summary>
public class TeamDisplayPanel : Component
{
    [FromLayout] private readonly TeamDisplay m_teamDisplay = null!;

    public TeamDisplay TeamDisplay => m_teamDisplay;

    /// <param name="allowedTeamCount">How many teams there is room for.</param>
    public virtual void Initialize(CombatTeam? team, int allowedTeamCount, CombatPhaseInitInfo? initInfo = null) =>
        m_teamDisplay.Initialize(team, allowedTeamCount, isPvP: false);
}
