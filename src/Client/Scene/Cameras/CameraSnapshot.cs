namespace MORV.Client;

/// <summary>A frozen picture of the scene, shown behind screens that pause the game. The scene's camera is off meanwhile.</summary>
public sealed class CameraSnapshot : Component
{
    [FromLayout] private readonly RawImage m_image = null!;

    private RenderTarget? m_snapshot;
    private Camera? m_camera;
    private Material? m_material;
    private Vector2 m_screenSize;

    /// <param name="material">A filter with two passes, usually a blur. Without one, the picture has half the size.</param>
    public void Init(Camera? camera, Material? material)
    {
        if (!camera.Alive())
            return;

        // Behind everything else on its canvas, as the scene was.
        Owner.SiblingIndex = 0;
        var holdsCamera = m_snapshot is not null;
        m_snapshot?.GiveBack();
        m_camera = camera;
        m_material = material;
        m_screenSize = Device.ScreenSize;
        var size = m_screenSize / (material is null ? 2 : 1);
        m_image.Texture = m_snapshot = RenderTarget.Take((int)size.X, (int)size.Y);
        camera.DrawWindowPicture(m_snapshot);
        if (!holdsCamera)
            PausingUI.DisableCamera();
        if (material is null)
            return;

        var blitTexture = RenderTarget.Take(m_snapshot.Width, m_snapshot.Height, depth: false);
        Gpu.Blit(m_snapshot, blitTexture, material, pass: 0);
        Gpu.Blit(blitTexture, m_snapshot, material, pass: 1);
        blitTexture.GiveBack();
    }

    /// <summary>Takes a new picture when the window is resized, because the old one would be stretched.</summary>
    protected override void OnLateUpdate()
    {
        if (m_snapshot is not null && m_screenSize != Device.ScreenSize)
            Init(m_camera, m_material);
    }

    /// <summary>Cleans up here and not on destruction, because a closed screen may be kept.</summary>
    protected override void OnDeactivated()
    {
        if (m_snapshot is null)
            return;
        m_snapshot.GiveBack();
        m_image.Texture = m_snapshot = null;
        PausingUI.EnableCamera();
    }
}
