namespace MORV.Client;

/// <summary>
/// On the cover that keeps clicks away while the game waits for the service. For what <see cref="WorksWhileWaiting"/> it isn't there: on a
/// slow machine that wait takes seconds, and the click would be lost without a sign.
/// </summary>
public sealed class LetsPressesThrough : Component, IHitFilter
{
    private readonly List<UiHit> m_beneath = [];
    private bool m_looksBeneath;

    bool IHitFilter.IsHit(Vector2 screenPoint, Camera camera)
    {
        // Its own search comes by here, too.
        if (m_looksBeneath)
            return false;

        m_looksBeneath = true;
        Ui.HitsAt(screenPoint, m_beneath);
        m_looksBeneath = false;
        return m_beneath is not [var topmost, ..] || topmost.Object.GetAbove<WorksWhileWaiting>() is null;
    }
}
