namespace MORV.Client;

/// <summary>On a weak graphics card only what is <c>High</c> distorts.</summary>
public enum DistortPriority { Low, Mid, High }

/// <summary>Bends what lies behind the renderer on its object, by the picture of a <see cref="DistortionCamera"/>.</summary>
public sealed class DistortableObject : Component
{
    public const string TARGET_SLOT_NAME = "_ScreenTex";

    private readonly string m_distortionCameraTag = "";
    private readonly DistortPriority m_priority;

    /// <summary>It isn't moved into the layer of what distorts.</summary>
    private readonly bool m_preserveLayer;

    private DistortionCamera? m_distortionCamera;

    /// <summary>Its own values, so that a material may be shared.</summary>
    private MaterialValues? Values => Owner.Get<Renderer>()?.Values;

    /// <returns>False: there is no such camera. One that refuses it switches the object off.</returns>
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
        if (m_distortionCamera.Alive() || DoEnable())
            ReapplyTexture(texture);
        else
            DoDisable();
    }

    public void ReapplyTexture(Texture? texture) => Values?.SetTexture(TARGET_SLOT_NAME, texture);

    public void ClearTexture() => ReapplyTexture(null);

    public void PauseRendering() => m_distortionCamera?.Pause = true;

    public void UnpauseRendering() => m_distortionCamera?.Pause = false;

    protected override void OnActivated() => DoEnable();

    /// <summary>Its camera may have woken after it.</summary>
    protected override void OnStarted() => DoEnable();

    protected override void OnDeactivated() => DoDisable();
}
