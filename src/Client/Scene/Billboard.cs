namespace MORV.Client;

/// <summary>Turns its object towards a camera while that camera can see it.</summary>
public sealed class Billboard : Component
{
    /// <summary>The axes along which it faces the camera. Without y, it only turns around the vertical axis.</summary>
    [FromLayout] private readonly bool m_alignX = true, m_alignY = true, m_alignZ = true;

    [FromLayout] private readonly string m_cameraTag = "";

    private Camera? m_mainCamera;

    [PublicAPI] public SceneObject ObjectTransform => Owner;

    [PublicAPI] public SceneObject? CameraTransform => m_mainCamera?.Owner;

    /// <summary>Finds a new camera if the last one is gone, because a pooled object may outlive it.</summary>
    public void FindCamera()
    {
        if (m_mainCamera is not { IsLive: true } && m_cameraTag.Length > 0)
            m_mainCamera = Scene.FindTagged(m_cameraTag)?.Get<Camera>();
    }

    public void AlignWithCamera()
    {
        var own = Owner.Position;
        if (m_mainCamera?.ToViewport(own) is not { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 })
            return;
        var eye = m_mainCamera.Owner.Position;
        Owner.LookAt(new(m_alignX ? eye.X : own.X, m_alignY ? eye.Y : own.Y, m_alignZ ? eye.Z : own.Z));
    }

    protected override void OnLateUpdate()
    {
        FindCamera();
        AlignWithCamera();
    }
}
