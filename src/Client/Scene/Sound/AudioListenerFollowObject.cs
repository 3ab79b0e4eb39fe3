namespace MORV.Client;

/// <summary>An object that the listener can follow while it's active. Overrides of its hooks must call the base method.</summary>
public class AudioListenerFollowObject : Component
{
    public enum FollowType { Immediate, Lerp }

    /// <summary>The object with the highest priority is followed, and among equals the one that became active first.</summary>
    [FromLayout] private readonly int m_priority;

    [FromLayout] private readonly FollowType m_followType;

    /// <summary>How many seconds the listener takes to get here.</summary>
    [FromLayout] private readonly float m_lerpTime = 1;

    [FromLayout] private readonly Vector3 m_offset, m_rotationOffset;

    /// <summary>Null for its own object.</summary>
    [FromLayout] private readonly SceneObject? m_followTransform;

    /// <summary>1 for each axis whose angle is copied, 0 for the others.</summary>
    [FromLayout] private readonly Vector3 m_followRotationAxis;

    private float m_lerpValue;
    private Vector3 m_toFollowPosition;
    private Quaternion m_toFollowRotation = Quaternion.Identity;

    public int Priority => m_priority;

    public virtual Vector3 AudioListenerFollowPosition => (m_followTransform ?? Owner).Position;

    /// <summary>In degrees.</summary>
    public virtual Vector3 AudioListenerFollowRotation => (m_followTransform ?? Owner).Angles;

    public void StartFollow(AudioListenerAnchor anchor)
    {
        m_lerpValue = 0;
        m_toFollowPosition = anchor.ObjectTransform.Position;
        m_toFollowRotation = anchor.ObjectTransform.Rotation;
    }

    public void UpdateAnchorPosition(AudioListenerAnchor anchor)
    {
        if (m_lerpTime > 0)
            m_lerpValue += Clock.RealDelta / m_lerpTime;
        var part = m_followType == FollowType.Immediate ? 1 : Math.Min(m_lerpValue, 1);
        var rotation = GetRotation(AudioListenerFollowRotation, m_followRotationAxis);
        anchor.ObjectTransform.Position = Vector3.Lerp(m_toFollowPosition, AudioListenerFollowPosition + m_offset, part);
        anchor.ObjectTransform.Rotation = Quaternion.Lerp(m_toFollowRotation, rotation, part);
    }

    public Quaternion GetRotation(Vector3 angles, Vector3 copyAxes)
    {
        var radians = Vector3.DegreesToRadians(m_rotationOffset + angles * copyAxes);
        return Quaternion.CreateFromYawPitchRoll(radians.Y, radians.X, radians.Z);
    }

    protected override void OnActivated() => AudioListenerAnchor.AddFollowObject(this);

    protected override void OnDeactivated() => AudioListenerAnchor.RemoveFollowObject(this);
}
