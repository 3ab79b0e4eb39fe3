namespace MORV.Client;

/// <summary>Keeps the listener facing in one direction, however its parent turns.</summary>
public sealed class FixedOrientationListenerController : Component
{
    private Vector3 m_fixedOrientation;

    /// <param name="angles">In degrees.</param>
    public void SetFixedOrientation(Vector3 angles) => m_fixedOrientation = angles;

    protected override void OnLateUpdate() => Owner.Angles = m_fixedOrientation;
}
