namespace MORV.Client;

/// <summary>How important a distortion is. A weak graphics card only shows those with <c>High</c>.</summary>
public enum DistortPriority { Low, Mid, High }

/// <summary>Distorts what lies behind the renderer on its object, using the picture of a <see cref="DistortionCamera"/>.</summary>
public sealed class DistortableObject : Component
{
    public const string TARGET_SLOT_NAME = "_ScreenTex";

    [FromLayout] private readonly string m_distortionCameraTag = "";
    [FromLayout] private readonly DistortPriority m_priority;

    /// <summary>Whether the object keeps its layer, instead of moving to the one for distortions.</summary>
    [FromLayout] private readonly bool m_preserveLayer;

    private DistortionCamera? m_distortionCamera;
    private Material? m_myMaterial;

    /// <returns>False if there is no such camera. If the camera refuses the object, the object is switched off.</returns>
    public bool DoEnable()
    {
        if (!Owner.IsActiveInScene || m_distortionCameraTag.Length == 0)
            return false;
        m_distortionCamera ??= Scene.FindTagged(m_distortionCameraTag)?.Get<DistortionCamera>();
        if (m_distortionCamera is not { LayerName.Length: > 0 } camera)
            return false;

        if (!m_preserveLayer)
            Owner.Layer = Layers.Number(camera.LayerName);
        if (!camera.AddToObjectList(this, m_priority))
            Owner.IsActive = false;
        return true;
    }

    public void DoDisable()
    {
        ClearTexture();
        m_distortionCamera.OrNone()?.RemoveFromObjectlist(this);
        m_distortionCamera = null;
    }

    public void ApplyTexture(Texture? texture)
    {
        if (!m_distortionCamera.Alive() && !DoEnable())
        {
            DoDisable();
            return;
        }
        RecacheMaterial();
        ReapplyTexture(texture);
    }

    /// <summary>Looks up the renderer's material again, because it may have been replaced.</summary>
    /// <returns>False if there is none.</returns>
    public bool RecacheMaterial()
    {
        m_myMaterial = Owner.Get<Renderer>()?.Materials.FirstOrDefault();
        return m_myMaterial is not null;
    }

    public void ReapplyTexture(Texture? texture) => m_myMaterial?.SetTexture(TARGET_SLOT_NAME, texture);

    public void ClearTexture() => ReapplyTexture(null);

    [PublicAPI]
    public void PauseRendering() => m_distortionCamera?.Pause = true;

    [PublicAPI]
    public void UnpauseRendering() => m_distortionCamera?.Pause = false;

    protected override void OnActivated() => DoEnable();

    /// <summary>Tries again, because its camera may have become active after it.</summary>
    protected override void OnStarted() => DoEnable();

    protected override void OnDeactivated() => DoDisable();
}
