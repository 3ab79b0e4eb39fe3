namespace MORV.Client;

/// <summary>Sits on a canvas and keeps one child within the safe area: the part of the window that the device doesn't cover.</summary>
public sealed class SafeAreaCanvas : Component
{
    [FromLayout] private readonly Box? m_safeAreaTransform;

    private (Rect SafeArea, Vector2 Screen) m_last;

    /// <summary>The safe area in pixels.</summary>
    public Rect SafeArea => Device.SafeArea;

    public Vector2 SafeAreaAnchorMin => m_safeAreaTransform?.AnchorMin ?? Vector2.Zero;

    public Vector2 SafeAreaAnchorMax => m_safeAreaTransform?.AnchorMax ?? Vector2.One;

    protected override void OnActivated() => Fit();

    protected override void OnUpdate()
    {
        if (m_last != (SafeArea, Device.ScreenSize))
            Fit();
    }

    private void Fit()
    {
        var (safe, screen) = m_last = (SafeArea, Device.ScreenSize);
        m_safeAreaTransform?.AnchorMin = new Vector2(safe.X, safe.Y) / screen;
        m_safeAreaTransform?.AnchorMax = new Vector2(safe.X + safe.Width, safe.Y + safe.Height) / screen;
    }
}
