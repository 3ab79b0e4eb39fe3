namespace MORV.Client;

/// <summary>A dot in the health bar for one skill: lit if it's ready, otherwise with the remaining cooldown in turns.</summary>
public sealed class SkillPip : Component
{
    [FromLayout] private readonly SceneObject m_ready = null!;
    [FromLayout] private readonly Label m_cooldownText = null!;

    private int m_shown = -1;

    /// <param name="turnsLeft">0 if the skill is ready.</param>
    public void Show(int turnsLeft)
    {
        if (m_shown == turnsLeft)
            return;
        m_shown = turnsLeft;
        m_ready.IsActive = turnsLeft == 0;
        m_cooldownText.Owner.IsActive = turnsLeft > 0;
        m_cooldownText.SetMadlibArgs("AMT", turnsLeft);
    }
}
