namespace Engine;

/// <summary>One pointer on its way over the UI, from press to release.</summary>
internal sealed class PointerTracker(int id)
{
    /// <summary>The id of a click that no pointer has made.</summary>
    public const int NoPointer = -1;

    /// <summary>Seconds for which a control that has come under a resting pointer can't be pressed: nobody has seen it yet.</summary>
    private const double Unseen = 0.3;

    /// <summary>The same for one that costs something. Who clicks away several pages in one place buys nothing below them.</summary>
    private const double PriceUnseen = 2;

    /// <summary>Whoever clicks on meanwhile hasn't looked yet. A press after so long a rest counts again.</summary>
    private const double ClicksOn = 1.6;

    /// <summary>Far from all that could be pressed.</summary>
    private static readonly Vector2 Nowhere = new(-10_000);

    private readonly PointerEvent m_event = new(id) { Position = Nowhere };

    // Who gets what follows the press. They are kept even when they are switched off meanwhile.
    private SceneObject? m_hovered, m_down, m_clickable, m_draggable;
    private bool m_isDragging;

    /// <summary>Who gets the events under the pointer in this frame.</summary>
    private SceneObject? m_taker;

    private SceneObject? m_beneath;

    /// <summary>Where the pointer was when that came under it.</summary>
    private Vector2 m_cameAt;

    private double m_unseenUntil, m_liftedAt;

    /// <summary>What has come there costs something: after a press on another page, or in place of another price or none.</summary>
    private bool m_isNewPrice;

    /// <summary>The last control that was pressed, the page that it lies on, and what it took. Null once the pointer has moved on.</summary>
    private (SceneObject Control, SceneObject? Page, (string, int)? Price)? m_pressed;

    /// <summary>The last time that nobody could mean what lay under the pointer.</summary>
    private double m_newAt = -1;

    /// <summary>It was clicked through a cover that passes, and where.</summary>
    private (SceneObject Clicked, Vector2 At)? m_kept;

    public int Id => id;

    /// <summary>The topmost object under the pointer in this frame.</summary>
    public SceneObject? Over { get; private set; }

    public bool IsPressedOnWidget { get; private set; }

    public bool HasPendingClick => m_kept != null;

    /// <summary>The cover has gone, so it takes effect in this frame.</summary>
    public bool IsPendingClickDue => m_kept is { } kept && !IsCoveredAt(kept.At);

    public bool IsPriceUnread(SceneObject control) => m_isNewPrice && control == m_beneath && Clock.RealNow < m_unseenUntil;

    /// <summary>In pixels. Who presses twice moves no further; whoever does aims at what is there.</summary>
    private float Jitter => id == 0 ? 3 : 24;

    public void Follow(Pointer pointer)
    {
        // A press begins where it was made, whatever way the pointer came.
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

    /// <summary>The finger is off the screen. For a moment it counts as resting there, since a double tap lifts it too.</summary>
    /// <returns>False: that is over.</returns>
    public bool Rest()
    {
        Hover(null);
        Look(m_event.Position);
        return m_kept != null || Clock.RealNow < Math.Max(m_liftedAt + Unseen, m_unseenUntil);
    }

    private void Look(Vector2 position)
    {
        if (m_kept is { } kept && IsPendingClickDue)
        {
            m_kept = null;
            if (ClickableAt(kept.At) == kept.Clicked) Click(kept.Clicked);
        }
        var before = m_event.Position;
        m_event.Delta = position - before;
        m_event.Position = position;
        Over = HitTest.Topmost(position);
        m_taker = HitTest.FindReceiver(position, Over);
        var seen = SeenAt(position, m_taker, out var isNew);
        if (isNew) m_newAt = Clock.RealNow;
        if (Handlers.Above<IPointerClick>(seen) is var beneath && beneath != m_beneath)
        {
            // Did it come under the pointer, or the pointer over it?
            var hasCome = m_event.Delta.Length() <= Jitter && ClickableAt(before) == beneath;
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

    /// <summary>What a click there is meant for.</summary>
    private static SceneObject? ClickableAt(Vector2 position) =>
        Handlers.Above<IPointerClick>(SeenAt(position, HitTest.FindReceiver(position, HitTest.Topmost(position)), out _));

    /// <param name="taker">Who gets the events there: perhaps a cover that passes.</param>
    /// <param name="isNew">Nobody can mean it yet.</param>
    private static SceneObject? SeenAt(Vector2 position, SceneObject? taker, out bool isNew)
    {
        isNew = false;
        if (CoverOf(taker) is not { } cover) return taker;
        var seen = HitTest.FindBelowCovers(taker!, cover, position);
        isNew = cover.IsNew(seen);
        return seen;
    }

    private static bool IsCoveredAt(Vector2 position) => CoverOf(HitTest.Topmost(position)) != null;

    private static ITemporaryCover? CoverOf(SceneObject? it) => Handlers.Above<ITemporaryCover>(it)?.Get<ITemporaryCover>();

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
        // A text field has the keys at once, also beneath a cover that passes: who clicks it types on.
        var seen = SeenAt(m_event.Position, m_taker, out var isNew);
        var field = isNew ? null : seen?.GetAbove<TextField>()?.Owner;
        if (Ui.Focus != field) Ui.Focus = null;
        var pressed = CoverOf(m_taker) == null ? m_taker : field ?? m_taker;

        var madeAfter = id == NoPointer ? Clock.RealNow : App.Current.Input.PressedAfter;
        m_event.PressedAfter = madeAfter;
        m_event.IsTooSoon = madeAfter < m_unseenUntil || madeAfter <= m_newAt;
        m_clickable = m_event.IsTooSoon ? null : m_beneath;
        if (m_clickable != null) m_pressed = (m_clickable, PageOf(m_clickable), PriceOf(m_clickable));

        if (m_isNewPrice && madeAfter < m_unseenUntil) m_unseenUntil = Math.Max(m_unseenUntil, Clock.RealNow + ClicksOn);
        m_kept = null;
        m_draggable = Handlers.Above<IDrag>(pressed);
        m_down = Handlers.Above<IPointerDown>(pressed) ?? Handlers.Above<IPointerUp>(pressed);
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
            // The list moves under the finger now: the button in it is let go.
            if (m_draggable != m_down) LetGo();
            Handlers.Tell<IDrag>(m_draggable, m_event, static (it, e) => it.OnBeginDrag(e));
        }
        if (m_event.Delta != Vector2.Zero) Handlers.Tell<IDrag>(m_draggable, m_event, static (it, e) => it.OnDrag(e));
    }

    private void Release(bool isClick)
    {
        LetGo();
        // Asked anew: what the press or the release has switched off, moved or covered isn't clicked.
        if (isClick && m_clickable is { IsDestroyed: false, IsActiveInScene: true } && ClickableAt(m_event.Position) == m_clickable)
        {
            if (IsCoveredAt(m_event.Position)) m_kept = (m_clickable, m_event.Position);
            else Click(m_clickable);
        }
        if (m_isDragging) Handlers.Tell<IDrag>(m_draggable, m_event, static (it, e) => it.OnEndDrag(e));

        m_isDragging = IsPressedOnWidget = false;
        m_clickable = m_draggable = m_event.Pressed = null;
        m_event.PressCamera = null;
    }

    private void Click(SceneObject clicked)
    {
        Handlers.Tell<IPointerClick>(clicked, m_event, static (it, e) => it.OnPointerClick(e));
        App.Current.Ui.RaiseClicked(clicked);
    }

    private void LetGo()
    {
        var down = m_down;
        m_down = null;
        Handlers.Tell<IPointerUp>(down, m_event, static (it, e) => it.OnPointerUp(e));
    }
}
