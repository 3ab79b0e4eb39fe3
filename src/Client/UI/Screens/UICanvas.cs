namespace MORV.Client;

/// <summary>One of the sheets that screens lie on, known by its object's tag. Each covers the window's safe area, or all of it.</summary>
public sealed class UICanvas : Component
{
    private static readonly Dictionary<string, UICanvas> sm_tagToCanvasDict = [];

    /// <summary>False: clicks go on while its screens open and close.</summary>
    private readonly bool m_blocksClicks = true;

    private readonly List<UIScreen> m_clickBlockingScreens = [];
    private RaycastBlocker? m_raycasterBlocker;

    static UICanvas() => AppStatics.OnReset(sm_tagToCanvasDict.Clear);

    /// <summary>The one that this sheet is part of.</summary>
    public Canvas? Canvas => Canvas.Above(Owner);

    public Box CanvasRect => Owner.Box!;

    /// <summary>Its screens that are opening or closing.</summary>
    public IReadOnlyList<UIScreen> ClickBlockingScreens => m_clickBlockingScreens;

    /// <summary>The game's own sheets are made when one is first asked for.</summary>
    public static UICanvas? GetUICanvas(string tag)
    {
        UIManager.Instance.LoadCanvases();
        return sm_tagToCanvasDict.GetValueOrDefault(tag);
    }

    /// <summary>As a point of the world, wherever its pivot is.</summary>
    public static Vector3 MiddleOf(Box box) =>
        box.Owner.ToWorld(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2, 0));

    /// <summary>From a fraction of the window to units counted from its middle.</summary>
    public Vector2 ViewportToCanvas(Vector2 viewport) => CameraHelpers.ViewportToCanvas(viewport, CanvasRect);

    /// <summary>The way between two fractions of the window, in units.</summary>
    public Vector2 ViewportToScreenDelta(Vector2 start, Vector2 end) => ViewportToCanvas(end) - ViewportToCanvas(start);

    /// <summary>From pixels to units, both counted from the lower left.</summary>
    /// <param name="update">Looks at the window's size first, which may have changed in this frame.</param>
    public Vector2 CorrectedScreen2DPoint(Vector2 pos, bool update)
    {
        var scaler = Owner.GetAbove<CanvasScaler>();
        if (update)
            scaler?.UpdateScreenRatios();
        return pos * (scaler?.ScaleFactor ?? 1);
    }

    /// <summary>Where a point of the 3D world is seen.</summary>
    public Vector2 WorldToCanvas(Vector3 world) =>
        Camera.Main is { } camera ? CameraHelpers.WorldToCanvas(camera, world, CanvasRect) : Vector2.Zero;

    /// <summary>Where the middle of a widget is seen, or an object of the 3D world.</summary>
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
