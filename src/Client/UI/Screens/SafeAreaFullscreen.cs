namespace MORV.Client;

/// <summary>Lets an object within the safe area cover the whole canvas.</summary>
public sealed class SafeAreaFullscreen : Component
{
    private SafeAreaCanvas? m_safeAreaCanvas;
    private (Vector2 Min, Vector2 Max) m_safeAreaAnchors = (Vector2.Zero, Vector2.One);
    private Rect m_canvasArea;

    protected override void OnLateUpdate()
    {
        if ((m_safeAreaCanvas ??= Owner.GetAbove<SafeAreaCanvas>()) is not { Owner.Box: { } whole } canvas)
            return;
        var anchors = (canvas.SafeAreaAnchorMin, canvas.SafeAreaAnchorMax);
        // Without insets, the anchors adapt to the window's size by themselves.
        if (anchors == m_safeAreaAnchors && (anchors == (Vector2.Zero, Vector2.One) || whole.Area == m_canvasArea))
            return;

        m_safeAreaAnchors = anchors;
        m_canvasArea = whole.Area;
        Owner.Box!.SetSize(whole.Area.Width, whole.Area.Height);
        Owner.Position = canvas.Owner.Position;
        Owner.Rotation = canvas.Owner.Rotation;
    }

    protected override void OnDeactivated() => m_safeAreaCanvas = null;
}
