namespace Engine;

/// <summary>Follows one pointer over the UI, from press to release.</summary>
internal sealed class PointerTracker(int id)
{
    /// <summary>The id for clicks that don't come from a real pointer.</summary>
    public const int NoPointer = -1;

    /// <summary>How many seconds a control that appears under a resting pointer can't be pressed, because the player hasn't seen it yet.</summary>
    private const double Unseen = 0.3;

    /// <summary>
    /// How many seconds a control with a price can't be pressed after it has appeared under a resting pointer, or its price has changed.
    /// Players who quickly click away several pages must not buy anything below.
    /// </summary>
    private const double PriceUnseen = 2;

    /// <summary>How many seconds players have to pause after pressing a new price too soon. Those who keep clicking haven't read it.</summary>
    private const double ClicksOn = 1.6;

    /// <summary>A position far away from everything that can be pressed.</summary>
    private static readonly Vector2 Nowhere = new(-10_000);

    private readonly PointerEvent m_event = new(id) { Position = Nowhere };

    // The objects that receive the events after a press. They are kept even if they are deactivated meanwhile.
    private SceneObject? m_hovered, m_down, m_clickable, m_draggable;
    private bool m_isDragging;

    /// <summary>The object that receives the events under the pointer in this frame.</summary>
    private SceneObject? m_taker;

    /// <summary>The control that the player sees under the pointer, even if an invisible cover blocks it.</summary>
    private SceneObject? m_beneath;

    /// <summary>The pointer's position when <c>m_beneath</c> came under it.</summary>
    private Vector2 m_cameAt;

    private double m_unseenUntil, m_liftedAt;

    /// <summary>The last time at which an invisible cover was under the pointer. If frames are slow, a press on it may arrive later.</summary>
    private double m_coveredAt;

    /// <summary>Whether the player can't have read the price under the pointer: it has changed, or came after a press on another page.</summary>
    private bool m_isNewPrice;

    /// <summary>The last control that was pressed, with its page and its price. Null once the pointer has moved away.</summary>
    private (SceneObject Control, SceneObject? Page, (string, int)? Price)? m_pressed;

    public int Id => id;

    /// <summary>The topmost object under the pointer in this frame.</summary>
    public SceneObject? Over { get; private set; }

    public bool IsPressedOnWidget { get; private set; }

    public bool IsPriceUnread(SceneObject control) => m_isNewPrice && control == m_beneath && Clock.RealNow < m_unseenUntil;

    /// <summary>How many pixels a resting pointer may move. Double clicks stay within this; players who move further are aiming.</summary>
    private float Jitter => id == 0 ? 3 : 24;

    public void Follow(Pointer pointer)
    {
        // Move first, so that a press begins at its own position, however the pointer got there.
        Move(pointer.Position);
        switch (pointer.Phase)
        {
            case PointerPhase.Began: Press(); break;
            case PointerPhase.Moved: Drag(); break;
            case PointerPhase.Ended: Drag(); Release(isClick: true); break;
            case PointerPhase.Cancelled: Release(isClick: false); break;
        }
    }

    public void Move(Vector2 position)
    {
        m_liftedAt = Clock.RealNow;
        Look(position);
        Hover(Handlers.Above<IPointerHover>(m_taker));
    }

    /// <summary>Called while the finger is off the screen. For a moment it counts as resting there, because a double tap lifts it too.</summary>
    /// <returns>False once that moment is over.</returns>
    public bool Rest()
    {
        Hover(null);
        Look(m_event.Position);
        return Clock.RealNow < Math.Max(m_liftedAt + Unseen, m_unseenUntil);
    }

    private void Look(Vector2 position)
    {
        var before = m_event.Position;
        m_event.Delta = position - before;
        m_event.Position = position;
        Over = HitTest.Topmost(position);
        m_taker = HitTest.FindReceiver(position, Over);
        var visible = HitTest.FindVisible(position, m_taker);
        if (visible != m_taker) m_coveredAt = Clock.RealNow;
        if (Handlers.Above<IPointerClick>(visible) is var beneath && beneath != m_beneath)
        {
            // Has the control appeared under the pointer, or has the pointer moved onto it?
            var hasCome = m_event.Delta.Length() <= Jitter && VisibleControlAt(before) == beneath;
            m_beneath = beneath;
            m_cameAt = position;
            m_isNewPrice = hasCome && m_pressed is { } press && PageOf(beneath) != press.Page && PriceOf(beneath) != null;
            m_unseenUntil = hasCome ? Clock.RealNow + (m_isNewPrice ? PriceUnseen : Unseen) : 0;
        }
        if (m_pressed is { } last && last.Control == m_beneath && PriceOf(m_beneath) is { } price && price != last.Price)
        {
            m_pressed = null;
            m_isNewPrice = true;
            m_unseenUntil = Clock.RealNow + PriceUnseen;
        }
        if (Vector2.Distance(position, m_event.PressPosition) > Jitter) m_pressed = null;
        if (Vector2.Distance(position, m_cameAt) > Jitter) m_unseenUntil = 0;
    }

    private static SceneObject? PageOf(SceneObject? control) => Handlers.Above<IPage>(control);

    private static (string Currency, int Amount)? PriceOf(SceneObject? control) =>
        control?.GetBelow<IPrice>() is { Currency: { } currency } price ? (currency, price.Amount) : null;

    private static SceneObject? ReceiverAt(Vector2 position) => HitTest.FindReceiver(position, HitTest.Topmost(position));

    private static SceneObject? VisibleControlAt(Vector2 position) =>
        Handlers.Above<IPointerClick>(HitTest.FindVisible(position, ReceiverAt(position)));

    private void Hover(SceneObject? next)
    {
        if (next == m_hovered) return;
        var before = m_hovered;
        m_hovered = next;
        Handlers.Tell<IPointerHover>(before, m_event, static (it, e) => it.OnPointerExit(e));
        Handlers.Tell<IPointerHover>(next, m_event, static (it, e) => it.OnPointerEnter(e));
    }

    private void Press()
    {
        if (Ui.Focus != m_taker?.GetAbove<TextField>()?.Owner) Ui.Focus = null;

        var madeAfter = id == NoPointer ? Clock.RealNow : App.Current.Input.PressedAfter;
        m_event.PressedAfter = madeAfter;
        m_event.IsTooSoon = madeAfter < Math.Max(m_unseenUntil, m_coveredAt);
        m_clickable = m_event.IsTooSoon ? null : Handlers.Above<IPointerClick>(m_taker);
        if (m_clickable != null) m_pressed = (m_clickable, PageOf(m_clickable), PriceOf(m_clickable));

        if (m_isNewPrice && madeAfter < m_unseenUntil) m_unseenUntil = Math.Max(m_unseenUntil, Clock.RealNow + ClicksOn);
        m_draggable = Handlers.Above<IDrag>(m_taker);
        m_down = Handlers.Above<IPointerDown>(m_taker) ?? Handlers.Above<IPointerUp>(m_taker);
        m_event.Pressed = m_down ?? m_clickable;
        m_event.PressPosition = m_event.Position;
        m_event.Delta = Vector2.Zero;
        m_event.PressCamera = Over == null ? null : Canvas.Above(Over)?.Camera;
        IsPressedOnWidget = Over != null;
        Handlers.Tell<IPointerDown>(m_down, m_event, static (it, e) => it.OnPointerDown(e));
    }

    private void Drag()
    {
        if (!m_isDragging)
        {
            if (m_draggable == null || Vector2.Distance(m_event.Position, m_event.PressPosition) <= Ui.DragThreshold) return;
            m_isDragging = true;
            m_clickable = null;
            // The list follows the finger now, so the button inside it is released.
            if (m_draggable != m_down) LetGo();
            Handlers.Tell<IDrag>(m_draggable, m_event, static (it, e) => it.OnBeginDrag(e));
        }
        if (m_event.Delta != Vector2.Zero) Handlers.Tell<IDrag>(m_draggable, m_event, static (it, e) => it.OnDrag(e));
    }

    private void Release(bool isClick)
    {
        LetGo();
        // Check again: an object that the press or release has deactivated, moved or covered isn't clicked.
        if (isClick && m_clickable is { IsDestroyed: false, IsActiveInScene: true }
            && Handlers.Above<IPointerClick>(ReceiverAt(m_event.Position)) == m_clickable)
        {
            Handlers.Tell<IPointerClick>(m_clickable, m_event, static (it, e) => it.OnPointerClick(e));
            App.Current.Ui.RaiseClicked(m_clickable);
        }
        if (m_isDragging) Handlers.Tell<IDrag>(m_draggable, m_event, static (it, e) => it.OnEndDrag(e));

        m_isDragging = IsPressedOnWidget = false;
        m_clickable = m_draggable = m_event.Pressed = null;
        m_event.PressCamera = null;
    }

    private void LetGo()
    {
        var down = m_down;
        m_down = null;
        Handlers.Tell<IPointerUp>(down, m_event, static (it, e) => it.OnPointerUp(e));
    }
}
