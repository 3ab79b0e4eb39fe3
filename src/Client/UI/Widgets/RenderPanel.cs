namespace MORV.Client;

/// <summary>Shows a 3D visual inside a screen. It uses a render rig only while it is visible, because the game has only four of them.</summary>
public class RenderPanel : Component, IPointerDown, IPointerUp, IDrag
{
    /// <summary>As width or height: the panel chooses it.</summary>
    public const int NO_OVERRIDE = -1;

    [FromLayout] private readonly RawImage m_renderRawImage = null!;

    /// <summary>Whether the picture has the resolution of the image. Otherwise it has that of the whole window.</summary>
    [FromLayout] private readonly bool m_useRenderRawImageSize = true;

    [FromLayout] protected int m_visualTID;
    [FromLayout] private int m_offscreenRendererTID;

    protected AppearanceVisualOffscreenRenderer? m_offscreenRenderer;
    protected bool m_xRotationOnly;
    private bool m_interactable;
    private int m_overrideWidth, m_overrideHeight;
    private IntVector2 m_textureSize = new();

    /// <summary>The window's size when the picture's size was last determined.</summary>
    private Vector2? m_screenSize;

    public AppearanceVisual? Visual => m_offscreenRenderer?.Visual;

    public RawImage RenderRawImage => m_renderRawImage;

    public int OffscreenRenderTID =>
        m_offscreenRendererTID != tid.NULL ? m_offscreenRendererTID : MORVUISettings.Instance.DefaultOffscreenRendererTID;

    private AppearanceVisualOffscreenRenderer? Touched =>
        m_interactable && m_offscreenRenderer is { CanReceiveTouch: true } ? m_offscreenRenderer : null;

    /// <param name="offscreenRendererTID">The render rig, or 0 for the default one.</param>
    public void Initialize(
        int offscreenRendererTID, int visualTID, bool interactable, int overrideWidth = NO_OVERRIDE, int overrideHeight = NO_OVERRIDE,
        bool xRotationOnly = true)
    {
        m_offscreenRendererTID = offscreenRendererTID;
        m_visualTID = visualTID;
        m_interactable = interactable;
        m_overrideWidth = overrideWidth;
        m_overrideHeight = overrideHeight;
        m_xRotationOnly = xRotationOnly;
        RecreateOffscreenRenderer();
    }

    /// <summary>Creates the visual again. If the panel is hidden, this happens when it is shown.</summary>
    public void RecreateOffscreenRenderer()
    {
        DestroyOffscreenRenderer();
        if (IsLive)
            CreateOffscreenRenderer();
    }

    public void DestroyOffscreenRenderer()
    {
        m_offscreenRenderer.OrNone()?.EnableVisualAnimator(true);
        AppearanceVisualOffscreenRenderer.Release(m_offscreenRenderer);
        m_offscreenRenderer = null;
        m_screenSize = null;
    }

    /// <summary>Stores and returns the size of the picture in pixels, and stores the size of the screen.</summary>
    public IntVector2 GetRenderImageDimensions()
    {
        m_screenSize = Device.ScreenSize;
        var size = Device.ScreenSize;
        if (m_useRenderRawImageSize)
        {
            var area = m_renderRawImage.Owner.Box!.Area;
            var canvasHeight = Canvas.Above(Owner, root: true)?.Owner.Box!.Area.Height ?? 0;
            size = new Vector2(area.Width, area.Height) * (canvasHeight > 0 ? size.Y / canvasHeight : 1);
        }

        return m_textureSize = new(
            m_overrideWidth >= 1 ? m_overrideWidth : (int)MathF.Round(size.X),
            m_overrideHeight >= 1 ? m_overrideHeight : (int)MathF.Round(size.Y));
    }

    public void SetTrigger(string triggerName) => m_offscreenRenderer?.SetTriggerOnAllVisuals(triggerName);

    public void SetTrigger(SerializedAnimationTrigger trigger) => m_offscreenRenderer?.SetTriggerOnAllVisuals(trigger);

    public void SetInteger(string integerName, int value) => m_offscreenRenderer?.SetIntegerOnAllVisuals(integerName, value);

    /// <summary>Sets a parameter of the rig's own animator.</summary>
    public void SetAnimationInteger(string integerName, int value) => m_offscreenRenderer?.SetAnimatorInteger(integerName, value);

    /// <summary>Sets a parameter of the rig's own animator.</summary>
    public void SetAnimationBool(string boolName, bool value) => m_offscreenRenderer?.SetAnimatorBool(boolName, value);

    public void OnPointerDown(PointerEvent e) => Touched?.OnTouchDown(e.Id, e.Position);

    public void OnPointerUp(PointerEvent e) => Touched?.OnTouchUp(e.Id, e.Position);

    public virtual void OnBeginDrag(PointerEvent e)
    {
    }

    public void OnDrag(PointerEvent e) => Touched?.OnTouchMoved(e.Id, e.Position);

    public void OnEndDrag(PointerEvent e) => OnPointerUp(e);

    /// <summary>Creates the visual. Also called when the panel is shown again, so subclasses can override this to equip it.</summary>
    protected virtual void CreateOffscreenRenderer()
    {
        if (AssetCacher.Instance.CacheAsset<SceneObject>(m_visualTID) is null)
            return;
        var size = GetRenderImageDimensions();
        m_offscreenRenderer =
            AppearanceVisualOffscreenRenderer.Create(m_renderRawImage, OffscreenRenderTID, m_visualTID, size.X, size.Y, m_xRotationOnly);
    }

    protected override void OnActivated()
    {
        if (m_offscreenRenderer is null)
            CreateOffscreenRenderer();
    }

    protected override void OnDeactivated() => DestroyOffscreenRenderer();

    protected override void OnBoxResized() => FitPicture();

    /// <summary>Detects changes of the window's size. If the aspect ratio stays the same, no box is resized.</summary>
    protected override void OnLateUpdate()
    {
        if (m_screenSize != Device.ScreenSize)
            FitPicture();
    }

    private void FitPicture()
    {
        var before = m_textureSize;
        if (m_offscreenRenderer is not null && m_overrideWidth < 1 && m_overrideHeight < 1 && GetRenderImageDimensions() != before)
            m_offscreenRenderer.RecreateRenderTexture(m_textureSize.X, m_textureSize.Y);
    }
}
