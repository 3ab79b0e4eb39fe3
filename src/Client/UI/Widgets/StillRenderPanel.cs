namespace MORV.Client;

/// <summary>A render panel for scenery that never moves. It keeps a single picture, and releases the render rig at once.</summary>
public sealed class StillRenderPanel : RenderPanel
{
    private RenderTarget? m_picture;
    private IntVector2? m_drawnSize;

    protected override void CreateOffscreenRenderer()
    {
        var size = GetRenderImageDimensions();
        if (m_drawnSize == size || AppearanceVisualOffscreenRenderer.GetCullMask() == CullMask.NONE)
            return;
        m_drawnSize = size;
        m_picture?.GiveBack();
        base.CreateOffscreenRenderer();
        m_picture = m_offscreenRenderer?.TakePicture();
        DestroyOffscreenRenderer();
        RenderRawImage.Texture = m_picture;
    }

    /// <summary>Tries again, because the window may have changed or a render rig may have become free.</summary>
    protected override void OnLateUpdate() => CreateOffscreenRenderer();

    protected override void OnDestroyed() => m_picture?.GiveBack();
}
