namespace MORV.Client;

/// <summary>Sits on the object of a scroll view, and reports when the player starts and stops dragging it.</summary>
public sealed class ScrollDragEvents : Component, IDrag
{
    [PublicAPI("for layouts")] public event Action? Began, Ended;

    public void OnBeginDrag(PointerEvent e) => Began?.Invoke();

    public void OnDrag(PointerEvent e)
    {
    }

    public void OnEndDrag(PointerEvent e) => Ended?.Invoke();
}
