namespace MORV.Client;

/// <summary>
/// On the cover that keeps clicks away while the game waits for the service. A button that needs no answer is pressed through it: on a
/// slow machine that wait takes seconds, and the click would be lost without a sign.
/// </summary>
public sealed class LetsPressesThrough : Component, IPointerDown
{
    void IPointerDown.OnPointerDown(PointerEvent e)
    {
        var hits = new List<UiHit>();
        Ui.HitsAt(e.Position, hits);
        hits.RemoveAll(hit => hit.Object.GetAbove<LetsPressesThrough>() is not null);
        if (hits is [var topmost, ..] && topmost.Object.GetAbove<CoreButton>() is { WorksWhileWaiting: true } button)
            button.Press();
    }
}
