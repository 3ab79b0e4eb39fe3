namespace MORV.Client;

/// <summary>One skill of a fighter in its health bar: lit while it is ready, else with the turns that it still rests.</summary>
public sealed class SkillPip : Component
{
    private readonly SceneObject m_ready = null!;
    private readonly Label m_cooldownText = null!;

    private int m_shown = -1;

    /// <param name="turnsLeft">0: it is ready.</param>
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
