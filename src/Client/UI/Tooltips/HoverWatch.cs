namespace MORV.Client;

/// <summary>Notices that the mouse has come to rest on a widget. It takes no event away from the widget.</summary>
internal struct HoverWatch
{
    private const float DELAY = 0.35f;

    private Vector2 m_lastPosition;

    /// <summary>Null: the mouse hasn't moved onto it, or a button has gone down since.</summary>
    private double? m_restsSince;

    public bool IsHovering { get; private set; }

    /// <summary>To be called in every frame. What appears under a mouse that lies still isn't hovered.</summary>
    /// <param name="widget">What the mouse must be over, without anything else in front of it.</param>
    /// <param name="area">The part of it that counts.</param>
    /// <returns>Whether <see cref="IsHovering"/> has changed.</returns>
    public bool Update(SceneObject? widget, Box? area)
    {
        var (wasHovering, hasMoved) = (IsHovering, Input.MousePosition != m_lastPosition);
        m_lastPosition = Input.MousePosition;

        if (!IsWithin(Ui.UnderMouse, widget) || area?.Contains(m_lastPosition) != true)
            (IsHovering, m_restsSince) = (false, null);
        else if (!Input.NoneHeld || Input.WentUp(Key.Mouse0))
            m_restsSince = null;
        else if (hasMoved)
            m_restsSince ??= Clock.RealNow;

        IsHovering |= Clock.RealNow - m_restsSince >= DELAY;
        return IsHovering != wasHovering;
    }

    public void Reset()
    {
        IsHovering = false;
        m_restsSince = null;
        m_lastPosition = Input.MousePosition;
    }

    private static bool IsWithin(SceneObject? it, SceneObject? outer)
    {
        while (it is not null && it != outer)
            it = it.Parent;
        return it is not null;
    }
}
