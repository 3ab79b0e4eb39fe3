namespace MORV.Client;

/// <summary>
/// Extends the camera on the same object. While there are distorting objects, they get the finished picture, and a second camera draws them
/// on top of it. Without any, it costs nothing.
/// </summary>
public sealed class DistortionCamera : Component
{
    /// <summary>How many times smaller than the window the distorted picture is. Below 1, nothing is distorted.</summary>
    [FromLayout] private readonly int m_downsizeFactor = 2;

    /// <summary>Stays disabled, because each of its pictures is drawn explicitly.</summary>
    [FromLayout] private readonly Camera? m_renderToCamera;

    [FromLayout] private readonly string m_layerName = "Distortion";

    private readonly Material m_overlayMaterial = new("overlay");
    private readonly List<DistortableObject> m_targetObjects = [];

    /// <summary>What the camera drew last.</summary>
    private Texture? m_fullSizeRenderTexture;

    private RenderTarget? m_downSizeForDistort, m_overlay;
    private bool m_reapplyTextureOnObjects = true;
    private int m_pauseCount;

    public string LayerName => m_layerName;

    /// <summary>The materials with which the picture is copied to the window and into the smaller picture. Null for a plain copy.</summary>
    public Material? FullSizeBlitMaterial { get; set; }
    public Material? DownSizeBlitMaterial { get; set; }

    /// <summary>Reference-counted: everyone who sets it must clear it again.</summary>
    public bool Pause
    {
        get => m_pauseCount > 0;
        set
        {
            m_pauseCount += value ? 1 : -1;
            Refresh();
        }
    }

    public bool IsDistorting => IsLive && m_targetObjects.Count > 0 && !Pause && m_downsizeFactor >= 1;

    private Camera? MyCamera => field ??= Owner.Get<Camera>();

    /// <summary>The picture that the objects distort.</summary>
    private Texture? TextureForObjects => m_downSizeForDistort ?? m_fullSizeRenderTexture;

    /// <summary>Replaces the destination's contents with the source.</summary>
    /// <param name="destination">Null for the window.</param>
    /// <param name="material">Null for a plain copy.</param>
    public static void DoGraphicsBlit(Texture source, RenderTarget? destination, Material? material) => Gpu.Blit(source, destination, material);

    /// <returns>False if the graphics card is too weak for an effect of this priority.</returns>
    public bool AddToObjectList(DistortableObject? it, DistortPriority priority)
    {
        if (it is null)
            return true;
        if (priority != DistortPriority.High && DevicePolicy.Instance.CurrentGPUPolicy == DevicePolicy.DeviceGPUPolicy.LowEnd)
            return false;
        if (!m_targetObjects.Contains(it))
            m_targetObjects.Add(it);
        Refresh();
        return true;
    }

    public void RemoveFromObjectlist(DistortableObject it)
    {
        if (m_targetObjects.Remove(it))
            Refresh();
    }

    /// <summary>Makes the second camera a copy of the first that only sees distorting objects.</summary>
    public void SetUpRenderCamera()
    {
        if (MyCamera is null || m_renderToCamera is null || m_layerName.Length == 0)
        {
            Enabled = false;
            return;
        }

        var layer = Layers.Mask(m_layerName);
        MyCamera.Mask &= ~layer;
        m_renderToCamera.CopySettings(MyCamera);
        m_renderToCamera.Mask = layer;
        m_renderToCamera.Background = default;
        m_renderToCamera.Depth = MyCamera.Depth + 1;
    }

    public void ReapplyTextureOnObjects()
    {
        foreach (var it in m_targetObjects.ToArray())
            it.ApplyTexture(TextureForObjects);
        m_reapplyTextureOnObjects = false;
    }

    protected override void OnActivated()
    {
        SetUpRenderCamera();
        Refresh();
    }

    protected override void OnDeactivated() => Refresh();

    private static RenderTarget Sized(RenderTarget? target, int width, int height)
    {
        if (target is not null && (target.Width, target.Height) == (width, height))
            return target;
        target?.GiveBack();
        return RenderTarget.Take(width, height, depth: false);
    }

    private void Refresh()
    {
        m_reapplyTextureOnObjects = true;
        MyCamera?.AfterDraw -= OnAfterDraw;
        if (IsDistorting)
        {
            MyCamera?.AfterDraw += OnAfterDraw;
            return;
        }
        ReleaseTextures();
    }

    private void ReleaseTextures()
    {
        m_downSizeForDistort?.GiveBack();
        m_overlay?.GiveBack();
        m_downSizeForDistort = m_overlay = null;
        m_fullSizeRenderTexture = null;
    }

    private void OnAfterDraw(Texture picture, RenderTarget? target)
    {
        var width = picture.Width / m_downsizeFactor;
        var height = picture.Height / m_downsizeFactor;
        if (width < 1 || height < 1)
        {
            ReleaseTextures();
            DoGraphicsBlit(picture, target, material: null);
            return;
        }

        var previous = TextureForObjects;
        m_fullSizeRenderTexture = picture;
        if (m_downsizeFactor > 1)
        {
            m_downSizeForDistort = Sized(m_downSizeForDistort, width, height);
            DoGraphicsBlit(picture, m_downSizeForDistort, DownSizeBlitMaterial);
        }

        if (m_reapplyTextureOnObjects || TextureForObjects != previous)
            ReapplyTextureOnObjects();
        SetUpRenderCamera();
        m_renderToCamera!.Target = m_overlay = Sized(m_overlay, picture.Width, picture.Height);
        m_renderToCamera.DrawNow();
        DoGraphicsBlit(picture, target, FullSizeBlitMaterial);
        Gpu.Blit(m_overlay, target, m_overlayMaterial);
    }
}
