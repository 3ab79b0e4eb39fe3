namespace MORV.Client;

// Following a target while the camera is locked. The camera first glides to the target, and then moves with it.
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

    /// <param name="target">Null to stop following. Releasing the last lock stops it as well.</param>
    public void SetScrollFollowTarget(SceneObject? target, bool snapToIdealPosition)
    {
        m_scrollFollowTarget = target;
        m_scrollFollowOffsetHorizontal = null;
        m_scrollFollowOffsetVertical = null;
        if (target is not null && snapToIdealPosition)
            m_cameraMoveAnchor.Position = CalculateCameraPositionCenteredOnScrollTarget(target.Position);
    }

    /// <summary>Returns the position from which a point is as close to the centre of the view as the boundaries allow.</summary>
    public Vector3 CalculateCameraPositionCenteredOnScrollTarget(Vector3 targetPosition)
    {
        var position = m_cameraMoveAnchor.Position;
        if (ActiveCameraSettings.CheckForHeightTiers && Raycast.Nearest(LineOfSight, out var tier, m_heightLayerMask, HEIGHT_TIER_REACH))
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

    /// <summary>Glides to the present position of the follow target. If time or speed are 0, those of the settings are used.</summary>
    /// <param name="onComplete">Called at once if there is no target, and early if the last lock is released.</param>
    public void PanCameraToScrollTarget(float smoothTime, float maxSpeed, Action? onComplete)
    {
        if (!m_scrollFollowTarget.Alive())
        {
            onComplete?.Invoke();
            return;
        }

        var settings = ActiveCameraSettings;
        m_recenterSmoothTime = smoothTime > 0 ? smoothTime : settings.SmoothTime;
        m_recenterMaxSpeed = maxSpeed > 0 ? maxSpeed : settings.MaxSpeed;
        m_targetRecenterPosition = CalculateCameraPositionCenteredOnScrollTarget(m_scrollFollowTarget.Position);
        m_panningToScrollTarget = true;
        m_onRecenterComplete = onComplete;
        m_isPanning = false;
        m_scrollTimer.Reset(settings.PanningToScrollTargetTimeLimit);
    }

    /// <summary>Stops recentring without calling its callback.</summary>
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
        // A zoom may have moved the target position out of bounds meanwhile.
        ClampToBoundaries(ref m_targetRecenterPosition);
        var from = m_cameraMoveAnchor.Position;
        var to = m_targetRecenterPosition;
        var position = m_scrollTimer.ShouldFire
            ? to
            : Smooth.Damp(from, to, ref m_panVelocity, m_recenterSmoothTime, m_recenterMaxSpeed, Clock.Delta);
        ClampToBoundaries(ref position);
        MoveAnchorTo(position);
        if (Vector3.DistanceSquared(position, to) > ActiveCameraSettings.CinematicPanArrivedDistance)
            return;

        // Reset first, because the callback may start the next recentring.
        var onComplete = m_onRecenterComplete;
        m_scrollFollowOffsetHorizontal = null;
        m_scrollFollowOffsetVertical = null;
        ResetPanCameraState();
        onComplete?.Invoke();
    }

    /// <summary>Keeps the target's place in the picture while it is inside the follow window, and centres it otherwise.</summary>
    private void Follow(Vector3 target)
    {
        var settings = ActiveCameraSettings;
        var anchor = m_cameraMoveAnchor.Position;
        var seen = m_camera.ToViewport(target);
        var position = CalculateCameraPositionCenteredOnScrollTarget(target);
        Keep(ref m_scrollFollowOffsetHorizontal, HorizontalAxis,
            seen.X >= settings.MinHorizontalScrollFollowBounds && seen.X <= settings.MaxHorizontalScrollFollowBounds);
        Keep(ref m_scrollFollowOffsetVertical, VerticalAxis,
            seen.Y >= settings.MinVerticalScrollFollowBounds && seen.Y <= settings.MaxVerticalScrollFollowBounds);
        position[(int)settings.DepthAxis] = anchor[(int)settings.DepthAxis];
        ClampToBoundaries(ref position);
        MoveAnchorTo(position);

        void Keep(ref float? offset, int axis, bool isInWindow)
        {
            offset = isInWindow ? offset ?? anchor[axis] - target[axis] : null;
            position[axis] = target[axis] + offset ?? position[axis];
        }
    }
}
