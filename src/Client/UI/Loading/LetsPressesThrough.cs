namespace MORV.Client;

/// <summary>
/// Sits on the cover that blocks clicks while the game waits for the service, and lets clicks through to everything that
/// <see cref="WorksWhileWaiting"/>. On a slow machine the wait takes seconds, and the clicks would be lost without any feedback.
/// </summary>
public sealed class LetsPressesThrough : Component, IHitFilter
{
    private readonly List<UiHit> m_beneath = [];
    private bool m_looksBeneath;

    bool IHitFilter.IsHit(Vector2 screenPoint, Camera camera)
    {
        // The search below also calls this method.
        if (m_looksBeneath)
            return false;

        m_looksBeneath = true;
        Ui.HitsAt(screenPoint, m_beneath);
        m_looksBeneath = false;
        return m_beneath is not [var topmost, ..] || topmost.Object.GetAbove<WorksWhileWaiting>() is null;
    }
}
