namespace MORV.Client;

/// <summary>One of the four layers that keep off-screen rigs and the table out of each other's pictures.</summary>
public enum CullMask { NONE = -1, Offscreen1, Offscreen2, Offscreen3, Offscreen4 }

/// <summary>
/// A rig with a camera and lights, defined in <c>content/visuals/rigs</c>, that draws a visual into an image on a screen. It only draws in
/// frames in which something in it has changed.
/// </summary>
public partial class AppearanceVisualOffscreenRenderer : Component
{
    private static readonly List<CullMask> sm_cullMasksInUse = [];

    [FromLayout] private readonly Camera m_poseCamera = null!;
    [FromLayout] private readonly SceneObject m_visualAnchor = null!;

    private RawImage? m_poseImage;
    private IVisualHolder? m_visualHolder;
    private RenderTarget? m_poseRenderTexture;
    private CullMask m_cullMask = CullMask.NONE;

    static AppearanceVisualOffscreenRenderer() => AppStatics.OnReset(sm_cullMasksInUse.Clear);

    public AppearanceVisual? Visual { get; set; }

    /// <summary>The animator of the rig itself, which positions its camera.</summary>
    private Animator? Animator => Owner.Get<Animator>();

    /// <summary>Returns the first free layer, or NONE.</summary>
    public static CullMask GetCullMask()
    {
        for (var mask = CullMask.Offscreen1; mask <= CullMask.Offscreen4; mask++)
        {
            if (!sm_cullMasksInUse.Contains(mask))
                return mask;
        }

        return CullMask.NONE;
    }

    public static int LayerOf(CullMask mask) => Layers.FirstOffscreen + (int)mask;

    /// <returns>Null if there is no image, no size or no such rig, or if all four layers are in use.</returns>
    public static AppearanceVisualOffscreenRenderer? Create(
        RawImage? poseImage, int rendererTID, int mainVisualTID, int width, int height, bool xRotationOnly) =>
        width < 1 || height < 1 ? null : Create(poseImage, rendererTID, new VisualHolder(mainVisualTID, width, height), xRotationOnly);

    public static AppearanceVisualOffscreenRenderer? Create(
        RawImage? poseImage, int rendererTID, IVisualHolder? visualHolder, bool xRotationOnly)
    {
        var rig = Take<AppearanceVisualOffscreenRenderer>(poseImage, rendererTID);
        rig?.Initialize(poseImage!, GetCullMask(), visualHolder, xRotationOnly);
        return rig;
    }

    public static void Release(AppearanceVisualOffscreenRenderer? offscreenRenderer)
    {
        offscreenRenderer?.ShutdownOffscreenRendering();
        GameObjectPool.ReleaseToPool(offscreenRenderer);
    }

    public virtual void Initialize(RawImage poseImage, CullMask mask, IVisualHolder? visual, bool xRotationOnly)
    {
        m_cullMask = mask;
        m_poseImage = poseImage;
        m_visualHolder = visual;
        if (mask == CullMask.NONE)
            return;
        sm_cullMasksInUse.Add(mask);
        if (visual is null)
            return;

        RecreateRenderTextures(visual.GetTextureSize());
        Visual = visual.CreateVisual(this, mask, m_visualAnchor);
        var layer = LayerOf(mask);
        Owner.SetLayerBelow(layer);
        GetCamera().Mask = 1 << layer;
        foreach (var light in Owner.All<Light>(inactiveToo: true))
            light.Mask = 1 << layer;
        m_xRotationOnly = xRotationOnly;
    }

    public virtual Camera GetCamera() => m_poseCamera;

    public void RecreateRenderTexture(int width, int height)
    {
        if (m_visualHolder is null)
            return;
        m_visualHolder.UpdateTextureSize(width, height);
        DestroyRenderTexture();
        RecreateRenderTextures(new(width, height));
    }

    /// <summary>Draws the picture now and hands it over to the caller, who must give it back.</summary>
    public RenderTarget? TakePicture()
    {
        if (m_poseRenderTexture is not null)
            GetCamera().DrawNow();
        var picture = m_poseRenderTexture;
        m_poseRenderTexture = null;
        DestroyRenderTexture();
        return picture;
    }

    public void SetTriggerOnAllVisuals(string trigger) => m_visualHolder?.SetTrigger(trigger);

    public void SetTriggerOnAllVisuals(SerializedAnimationTrigger trigger) => m_visualHolder?.SetTrigger(trigger);

    public void SetIntegerOnAllVisuals(string integerName, int value) => m_visualHolder?.SetInteger(integerName, value);

    /// <summary>Takes effect at once, so that no picture shows the camera's previous position.</summary>
    public void SetAnimatorInteger(string name, int value)
    {
        UIUtils.SetInteger(Animator, name, value);
        UIUtils.UpdateAnimator(Animator);
    }

    public void SetAnimatorBool(string name, bool value) => UIUtils.SetBool(Animator, name, value);

    public void EnableVisualAnimator(bool enable) => (m_visualHolder as VisualHolder)?.EnableAnimator(enable);

    /// <summary>Returns an active rig that has no layer yet, or null if no layer is free.</summary>
    protected static T? Take<T>(RawImage? poseImage, int rendererTID) where T : AppearanceVisualOffscreenRenderer
    {
        if (poseImage is null || GetCullMask() == CullMask.NONE || GameObjectPool.GetFromPool<T>(rendererTID) is not { } rig)
            return null;

        // Screens outlive scenes.
        rig.Owner.KeepAcrossScenes = true;
        rig.Owner.IsActive = true;
        rig.Enabled = true;
        return rig;
    }

    /// <summary>Disables all cameras, because one without a target would draw into the window.</summary>
    protected override void OnCreated()
    {
        foreach (var camera in Owner.All<Camera>(inactiveToo: true))
        {
            camera.Enabled = false;
            camera.Background = default;
            camera.DrawsOnlyChanges = true;
        }
    }

    protected override void OnActivated() => BeginTurning();

    protected override void OnDeactivated()
    {
        EndTurning();
        ShutdownOffscreenRendering();
    }

    private void ShutdownOffscreenRendering()
    {
        CancelRoutines();
        var holder = m_visualHolder;
        m_visualHolder = null;
        holder?.DestroyVisual();
        DestroyRenderTexture();
        sm_cullMasksInUse.Remove(m_cullMask);
        m_cullMask = CullMask.NONE;
        m_poseImage = null;
        Visual = null;
    }

    /// <summary>Creates the texture if there is none. An existing one is kept, whatever its size.</summary>
    private void RecreateRenderTextures(IntVector2 size)
    {
        var camera = GetCamera();
        if (!camera.Owner.IsActiveInScene || m_poseImage is null || m_poseRenderTexture is null && (size.X < 1 || size.Y < 1))
        {
            DestroyRenderTexture();
            return;
        }

        m_poseRenderTexture ??= RenderTarget.Take(size.X, size.Y);
        m_poseRenderTexture.IsSmooth = true;
        m_poseImage.Texture = camera.Target = m_poseRenderTexture;
        camera.Enabled = true;
    }

    /// <summary>Removes the texture from the image as well, because its next user will draw something else into it.</summary>
    private void DestroyRenderTexture()
    {
        var camera = GetCamera();
        camera.Target = null;
        camera.Enabled = false;
        m_poseImage?.Texture = null;
        m_poseRenderTexture?.GiveBack();
        m_poseRenderTexture = null;
    }
}
