namespace MORV.Client;

/// <summary>Keeps the listener facing one way, however that which carries it turns.</summary>
public sealed class FixedOrientationListenerController : Component
{
    private Vector3 m_fixedOrientation;

    /// <param name="angles">In degrees.</param>
    public void SetFixedOrientation(Vector3 angles) => m_fixedOrientation = angles;

    protected override void OnLateUpdate() => Owner.Angles = m_fixedOrientation;
}
