namespace MORV.Client;

/// <summary>Detects that the mouse is resting on a widget, without intercepting any of the widget's events.</summary>
internal struct HoverWatch
{
    private const float DELAY = 0.35f;

    private Vector2 m_lastPosition;

    /// <summary>Since when the mouse has been resting on the widget. Null if it hasn't moved onto it, or if a button was pressed since.</summary>
    private double? m_restsSince;

    public bool IsHovering { get; private set; }

    /// <summary>Must be called every frame. A widget that appears under a resting mouse isn't hovered until the mouse moves.</summary>
    /// <param name="widget">The widget that must be directly under the mouse, with nothing in front of it.</param>
    /// <param name="area">The part of the widget that counts.</param>
    /// <returns>Whether <see cref="IsHovering"/> has changed.</returns>
    public bool Update(SceneObject? widget, Box? area)
    {
        var wasHovering = IsHovering;
        var hasMoved = Input.MousePosition != m_lastPosition;
        m_lastPosition = Input.MousePosition;

        if (!IsWithin(Ui.UnderMouse, widget) || area?.Contains(m_lastPosition) != true)
        {
            IsHovering = false;
            m_restsSince = null;
        }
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
