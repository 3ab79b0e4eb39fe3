namespace Engine;

/// <summary>Turns the events that arrived since the last frame into the input state of this one.</summary>
internal sealed class InputModule : AppModule
{
    /// <summary>How many mouse presses can wait for later frames: as many as a double click has.</summary>
    private const int MaxWaiting = 2;

    private readonly Queue<(InputEvent Event, double? MadeAfter)> m_waiting = new();

    private readonly List<InputEvent> m_typing = [];
    private readonly List<Pointer> m_pointers = [];

    /// <summary>The latest press of each pointer.</summary>
    private readonly Dictionary<int, Press> m_presses = [];

    private bool m_hasLostFocus;

    /// <summary>A mouse movement after a key in the same frame. It waits for the next frame, but further keys don't wait for it.</summary>
    private InputEvent? m_lastMove;

    /// <summary>When the last frame read its input, in real time.</summary>
    private double m_readAt;

    public KeyState[] Keys { get; } = new KeyState[(int)Key.Mouse2 + 1];
    public List<Pointer> Pointers => m_pointers;
    public Vector2 Mouse { get; private set; }
    public float Wheel { get; private set; }
    public bool AnyWentDown { get; private set; }
    public bool NoneHeld { get; private set; } = true;
    public bool MultiTouch { get; set; } = true;
    private bool AnyKeyWentDown => Array.Exists(Keys, static key => key.WentDown);

    /// <summary>
    /// Whether a key went down in this frame, even one for a text field. The field gets its keys after the presses are handled, so a press
    /// in the same frame could take the focus away from it first.
    /// </summary>
    private bool IsAnyKeyTaken => m_typing.Count > 0 || AnyKeyWentDown;

    /// <summary>
    /// The earliest possible time of the latest press, in real time. If frames are slow, the player may have pressed on something that is
    /// long gone.
    /// </summary>
    public double PressedAfter { get; private set; }

    /// <summary>The text and keys of this frame that go to the focused text field.</summary>
    public List<InputEvent> Typing => m_typing;

    public double HeldFor(int pointerId) => Find(pointerId) < 0 ? 0 : m_presses[pointerId].Length ?? Clock.RealNow - m_presses[pointerId].ReadAt;

    /// <param name="madeAfter">The earliest possible time of the event, in real time. Null for events from a device.</param>
    public void Feed(InputEvent e, double? madeAfter = null) => m_waiting.Enqueue((e, madeAfter));

    public override void ReadInput()
    {
        Wheel = 0;
        m_typing.Clear();
        for (var i = 0; i < Keys.Length; i++) Keys[i] = new(Keys[i].IsDown, false, false);
        m_pointers.RemoveAll(static pointer => pointer.Phase >= PointerPhase.Ended);
        for (var i = 0; i < m_pointers.Count; i++) m_pointers[i] = m_pointers[i] with { Phase = PointerPhase.Held };
        if (m_hasLostFocus) EndAll();

        NoteTimes();
        DropOldPresses();
        if (m_lastMove is { } move) Take(move);
        m_lastMove = null;
        while (m_waiting.TryPeek(out var next))
        {
            var isOnlyMoving = next.Event.Key == Key.None && IsMouse(next.Event) && Find(0) < 0;
            if (isOnlyMoving && IsAnyKeyTaken) m_lastMove = next.Event;
            else if (MustWait(next.Event)) break;
            else Take(next.Event, next.MadeAfter!.Value);
            if (IsPress(next.Event)) PressedAfter = next.MadeAfter!.Value;
            m_waiting.Dequeue();
        }

        AnyWentDown = m_pointers.Exists(static pointer => pointer.Phase == PointerPhase.Began) || AnyKeyWentDown;
        NoneHeld = m_pointers.TrueForAll(static pointer => pointer.Phase >= PointerPhase.Ended) && !Array.Exists(Keys, static key => key.IsDown);
    }

    public override void OnFocus(bool focused)
    {
        if (focused) return;
        m_waiting.Clear();
        m_hasLostFocus = true;
    }

    private void EndAll()
    {
        m_hasLostFocus = false;
        for (var i = 0; i < Keys.Length; i++) Keys[i] = new(false, false, Keys[i].IsDown);
        for (var i = 0; i < m_pointers.Count; i++) m_pointers[i] = m_pointers[i] with { Phase = PointerPhase.Cancelled };
    }

    private void NoteTimes()
    {
        for (var left = m_waiting.Count; left > 0; left--)
        {
            var (e, madeAfter) = m_waiting.Dequeue();
            m_waiting.Enqueue((e, madeAfter ?? m_readAt));
        }
        m_readAt = Clock.RealNow;
    }

    /// <summary>
    /// Drops the oldest waiting mouse presses if there are too many. Each press takes several frames. If these are slow, quick clicks would
    /// pile up, and the game would still react to old ones long after the player has moved on.
    /// </summary>
    private void DropOldPresses()
    {
        if (m_waiting.Count <= MaxWaiting) return;
        var tooMany = m_waiting.Count(static waiting => IsMousePress(waiting.Event)) - MaxWaiting;
        if (tooMany <= 0) return;
        var isDropping = false;
        for (var left = m_waiting.Count; left > 0; left--)
        {
            var waiting = m_waiting.Dequeue();
            if (IsMousePress(waiting.Event)) isDropping = tooMany-- > 0;
            if (!isDropping || !IsMouse(waiting.Event)) m_waiting.Enqueue(waiting);
        }
    }

    private static bool IsPress(InputEvent e) => e is { Key: Key.Mouse0, IsDown: true };

    private static bool IsMousePress(InputEvent e) => IsMouse(e) && IsPress(e);

    private static bool IsMouse(InputEvent e) => e is { Typed: null, Wheel: 0, Key: Key.None or Key.Mouse0, PointerId: 0 };

    /// <summary>
    /// Whether an event has to wait for the next frame, together with all later ones. A pointer has only one phase and one position per
    /// frame, so its press and release each need a frame of their own: otherwise a mouse that moves on at once would seem to have pressed
    /// elsewhere. Keys wait for presses and clicks, because they are meant for what these have selected or opened. Presses wait for keys for the
    /// same reason.
    /// </summary>
    private bool MustWait(InputEvent next)
    {
        if (next.Wheel != 0) return false;
        if (next is not { Typed: null, Key: Key.None or Key.Mouse0 }) return m_pointers.Exists(IsTurning);
        var at = Find(next.PointerId);
        return at >= 0 && IsTurning(m_pointers[at]) || IsAnyKeyTaken;
    }

    private static bool IsTurning(Pointer pointer) => pointer.Phase is PointerPhase.Began or >= PointerPhase.Ended;

    /// <param name="madeAfter">The earliest possible time of the event, in real time.</param>
    private void Take(InputEvent e, double madeAfter = 0)
    {
        if (e.Wheel != 0) Wheel += e.Wheel;
        else if (e.Typed != null) TakeText(e);
        else if (e.Key is Key.None or >= Key.Mouse0) TakePointer(e, madeAfter);
        else TakeKey(e);
    }

    private void TakeText(InputEvent e)
    {
        if (App.Current.Ui.Field != null) m_typing.Add(e);
    }

    private void TakeKey(InputEvent e)
    {
        // Releases never go to the text field, because the key may have gone down before it had the focus. Nor do Shift and Control, which
        // type nothing.
        var field = e.IsDown && e.Key is not (Key.Shift or Key.Control) ? App.Current.Ui.Field : null;
        if (field != null) m_typing.Add(e with { IsWithShift = Keys[(int)Key.Shift].IsDown, IsWithControl = Keys[(int)Key.Control].IsDown });
        if (field == null || e.Key == Key.Back && !field.IsWrittenPage) Turn(e.Key, e.IsDown);
    }

    private void TakePointer(InputEvent e, double madeAfter)
    {
        if (e.PointerId == 0)
        {
            Mouse = e.Position;
            if (e.Key != Key.None) Turn(e.Key, e.IsDown);
        }
        var at = Find(e.PointerId);
        if (e.Key == Key.Mouse0 && e.IsDown)
        {
            if (at >= 0 || !MultiTouch && m_pointers.Count > 0) return;
            m_pointers.Add(new(e.PointerId, e.Position, PointerPhase.Began));
            m_presses[e.PointerId] = new(e.MadeAt, Clock.RealNow);
        }
        else if (at >= 0 && m_pointers[at].Phase < PointerPhase.Ended && e.Key is Key.None or Key.Mouse0)
        {
            var phase = e.Key == Key.None ? PointerPhase.Moved : e.IsCancelled ? PointerPhase.Cancelled : PointerPhase.Ended;
            m_pointers[at] = new(e.PointerId, e.Position, phase);
            if (e.Key == Key.Mouse0) m_presses[e.PointerId] = m_presses[e.PointerId].End(e.MadeAt, madeAfter);
        }
    }

    private void Turn(Key key, bool down)
    {
        var before = Keys[(int)key];
        if (before.IsDown == down) return; // the keyboard repeats a key that is held
        Keys[(int)key] = new(down, before.WentDown || down, before.WentUp || !down);
    }

    private int Find(int id)
    {
        var at = m_pointers.Count - 1;
        while (at >= 0 && m_pointers[at].Id != id) at--;
        return at;
    }
}

internal readonly record struct KeyState(bool IsDown, bool WentDown, bool WentUp);

/// <param name="MadeAt">When it was pressed, on the device's own clock; null if the device doesn't report it.</param>
/// <param name="ReadAt">When the game read the press, in real time.</param>
/// <param name="Length">How many seconds it lasted; null if it hasn't ended.</param>
internal readonly record struct Press(double? MadeAt, double ReadAt, double? Length = null)
{
    /// <param name="madeAfter">The earliest possible time of the release, in real time. It is used if the device doesn't report times.</param>
    public Press End(double? madeAt, double madeAfter) => this with { Length = madeAt - MadeAt ?? Math.Max(0, madeAfter - ReadAt) };
}
