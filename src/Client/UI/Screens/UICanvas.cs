namespace MORV.Client;

/// <summary>A layer on which screens are placed, identified by its object's tag. It covers the safe area or the whole window.</summary>
public sealed class UICanvas : Component
{
    private static readonly Dictionary<string, UICanvas> sm_tagToCanvasDict = [];

    /// <summary>Whether clicks are blocked while one of its screens opens or closes.</summary>
    [FromLayout] private readonly bool m_blocksClicks = true;

    private readonly List<UIScreen> m_clickBlockingScreens = [];
    private RaycastBlocker? m_raycasterBlocker;

    static UICanvas() => AppStatics.OnReset(sm_tagToCanvasDict.Clear);

    /// <summary>The canvas that contains this layer.</summary>
    public Canvas? Canvas => Canvas.Above(Owner);

    public Box CanvasRect => Owner.Box!;

    /// <summary>The screens of this layer that are opening or closing.</summary>
    public IReadOnlyList<UIScreen> ClickBlockingScreens => m_clickBlockingScreens;

    /// <summary>Returns the layer with this tag, or null. The game's own layers are created on first use.</summary>
    public static UICanvas? GetUICanvas(string tag)
    {
        UIManager.Instance.LoadCanvases();
        return sm_tagToCanvasDict.GetValueOrDefault(tag);
    }

    /// <summary>Returns the centre of a box in world space, regardless of its pivot.</summary>
    public static Vector3 MiddleOf(Box box) =>
        box.Owner.ToWorld(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2, 0));

    /// <summary>Converts a fraction of the window to canvas units, measured from its centre.</summary>
    public Vector2 ViewportToCanvas(Vector2 viewport) => CameraHelpers.ViewportToCanvas(viewport, CanvasRect);

    /// <summary>Returns the distance between two fractions of the window, in canvas units.</summary>
    [PublicAPI]
    public Vector2 ViewportToScreenDelta(Vector2 start, Vector2 end) => ViewportToCanvas(end) - ViewportToCanvas(start);

    /// <summary>Converts pixels to canvas units, both measured from the lower left corner.</summary>
    /// <param name="update">Whether to check the window's size first, as it may have changed in this frame.</param>
    [PublicAPI]
    public Vector2 CorrectedScreen2DPoint(Vector2 pos, bool update)
    {
        var scaler = Owner.GetAbove<CanvasScaler>();
        if (update)
            scaler?.UpdateScreenRatios();
        return pos * (scaler?.ScaleFactor ?? 1);
    }

    /// <summary>Returns where a point of the 3D world appears on this layer.</summary>
    public Vector2 WorldToCanvas(Vector3 world) =>
        Camera.Main is { } camera ? CameraHelpers.WorldToCanvas(camera, world, CanvasRect) : Vector2.Zero;

    /// <summary>Returns where the centre of a widget, or the position of a 3D object, appears on this layer.</summary>
    public Vector2 PointOf(SceneObject it)
    {
        var isWidget = it.Box is not null && Canvas.Above(it) is not null;
        return isWidget ? Owner.ToLocal(MiddleOf(it.Box!)).AsVector2() : WorldToCanvas(it.Position);
    }

    protected override void OnActivated()
    {
        if (!TagFieldAttribute.IsNullOrDefault(Owner.Tag))
            sm_tagToCanvasDict[Owner.Tag] = this;
        m_raycasterBlocker = m_blocksClicks ? Canvas?.Owner.GetBelow<RaycastBlocker>() : null;
        if (m_raycasterBlocker is not null)
            Listen(typeof(UIScreen), nameof(UIScreen.OnStateChange), OnScreenStateChange);
    }

    protected override void OnDeactivated()
    {
        if (sm_tagToCanvasDict.GetValueOrDefault(Owner.Tag) == this)
            sm_tagToCanvasDict.Remove(Owner.Tag);
        m_clickBlockingScreens.Clear();
        m_raycasterBlocker?.UnSetBlockingCanvas(this);
    }

    private void OnScreenStateChange(UIState state, UIScreen screen)
    {
        if (screen.ParentTag != Owner.Tag)
            return;

        m_clickBlockingScreens.RemoveAll(listed => listed == screen || listed.IsDestroyed);
        if (state is UIState.Opening or UIState.Closing)
            m_clickBlockingScreens.Add(screen);

        if (m_clickBlockingScreens.Count > 0)
            m_raycasterBlocker?.SetBlockingCanvas(this);
        else
            m_raycasterBlocker?.UnSetBlockingCanvas(this);
    }
}
