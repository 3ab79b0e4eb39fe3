namespace MORV.Client;

/// <summary>Beside a scroll view: tells its screen when the player takes hold of it, and lets go.</summary>
public sealed class ScrollDragEvents : Component, IDrag
{
    public event Action? Began, Ended;

    public void OnBeginDrag(PointerEvent e) => Began?.Invoke();

    public void OnDrag(PointerEvent e)
    {
    }

    public void OnEndDrag(PointerEvent e) => Ended?.Invoke();
}
