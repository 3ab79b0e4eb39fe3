namespace MORV.Client;

// Looking at a target while locked: gliding to it, and then moving with it.
public partial class BaseCamera
{
    private readonly TimerAbsolute m_scrollTimer = new(0, enabled: false);

    private SceneObject? m_scrollFollowTarget;
    private float? m_scrollFollowOffsetHorizontal, m_scrollFollowOffsetVertical;
    private bool m_panningToScrollTarget;
    private Vector3 m_targetRecenterPosition;
    private float m_recenterSmoothTime, m_recenterMaxSpeed;
    private Action? m_onRecenterComplete;

    public bool IsScrollingToTarget => State == CameraState.Locked && m_panningToScrollTarget;

    /// <param name="target">Null ends the following, as does the last lock when it is given back.</param>
    public void SetScrollFollowTarget(SceneObject? target, bool snapToIdealPosition)
    {
        m_scrollFollowTarget = target;
        m_scrollFollowOffsetHorizontal = null;
        m_scrollFollowOffsetVertical = null;
        if (target is not null && snapToIdealPosition)
            m_cameraMoveAnchor.Position = CalculateCameraPositionCenteredOnScrollTarget(target.Position);
    }

    /// <summary>The place from which a point is as near to the middle of the view as the boundaries allow.</summary>
    public Vector3 CalculateCameraPositionCenteredOnScrollTarget(Vector3 targetPosition)
    {
        var position = m_cameraMoveAnchor.Position;
        if (ActiveCameraSettings.m_checkForHeightTiers && Pick.Nearest(LineOfSight, out var tier, m_heightLayerMask, HEIGHT_TIER_REACH))
        {
            position += targetPosition - tier.Point;
        }
        else
        {
            var way = targetPosition - GetCameraCenterPosition();
            position[HorizontalAxis] += way[HorizontalAxis];
            position[VerticalAxis] += way[VerticalAxis];
        }

        ClampToBoundaries(ref position);
        return position;
    }

    /// <summary>Glides to where the follow target is now. 0 for the time or the speed means that of the settings.</summary>
    /// <param name="onComplete">Called at once if there is no target, and early if the last lock is given back.</param>
    public void PanCameraToScrollTarget(float smoothTime, float maxSpeed, Action? onComplete)
    {
        if (!m_scrollFollowTarget.Alive())
        {
            onComplete?.Invoke();
            return;
        }

        var settings = ActiveCameraSettings;
        m_recenterSmoothTime = smoothTime > 0 ? smoothTime : settings.m_smoothTime;
        m_recenterMaxSpeed = maxSpeed > 0 ? maxSpeed : settings.m_maxSpeed;
        m_targetRecenterPosition = CalculateCameraPositionCenteredOnScrollTarget(m_scrollFollowTarget.Position);
        m_panningToScrollTarget = true;
        m_onRecenterComplete = onComplete;
        m_isPanning = false;
        m_scrollTimer.Reset(settings.m_panningToScrollTargetTimeLimit);
    }

    /// <summary>Ends a recentring without its callback.</summary>
    public void ResetPanCameraState()
    {
        m_panningToScrollTarget = false;
        m_onRecenterComplete = null;
        m_panVelocity = Vector3.Zero;
    }

    private void UpdateFollowing()
    {
        if (m_panningToScrollTarget)
            Recentre();
        else if (m_scrollFollowTarget.Alive())
            Follow(m_scrollFollowTarget.Position);
    }

    private void Recentre()
    {
        // A zoom meanwhile may have put it out of reach.
        ClampToBoundaries(ref m_targetRecenterPosition);
        var (from, to) = (m_cameraMoveAnchor.Position, m_targetRecenterPosition);
        var position = m_scrollTimer.ShouldFire
            ? to
            : Smooth.Damp(from, to, ref m_panVelocity, m_recenterSmoothTime, m_recenterMaxSpeed, Clock.Delta);
        ClampToBoundaries(ref position);
        MoveAnchorTo(position);
        if (Vector3.DistanceSquared(position, to) > ActiveCameraSettings.m_cinematicPanArrivedDistance)
            return;

        // Reset first: the callback may begin the next one.
        var onComplete = m_onRecenterComplete;
        (m_scrollFollowOffsetHorizontal, m_scrollFollowOffsetVertical) = (null, null);
        ResetPanCameraState();
        onComplete?.Invoke();
    }

    /// <summary>Within the follow window the target keeps its place in the picture; outside it, it is brought to the middle.</summary>
    private void Follow(Vector3 target)
    {
        var settings = ActiveCameraSettings;
        var (anchor, seen) = (m_cameraMoveAnchor.Position, m_camera.ToViewport(target));
        var position = CalculateCameraPositionCenteredOnScrollTarget(target);
        Keep(ref m_scrollFollowOffsetHorizontal, HorizontalAxis,
            seen.X >= settings.m_minHorizontalScrollFollowBounds && seen.X <= settings.m_maxHorizontalScrollFollowBounds);
        Keep(ref m_scrollFollowOffsetVertical, VerticalAxis,
            seen.Y >= settings.m_minVerticalScrollFollowBounds && seen.Y <= settings.m_maxVerticalScrollFollowBounds);
        position[(int)settings.m_depthAxis] = anchor[(int)settings.m_depthAxis];
        ClampToBoundaries(ref position);
        MoveAnchorTo(position);

        void Keep(ref float? offset, int axis, bool isInWindow)
        {
            offset = isInWindow ? offset ?? anchor[axis] - target[axis] : null;
            position[axis] = target[axis] + offset ?? position[axis];
        }
    }
}
