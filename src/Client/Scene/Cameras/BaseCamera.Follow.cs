namespace MORV.Client;

/// <summary>Looking at a target while locked.</summary>
public sealed partial class BaseCamera
{
    private SceneObject? m_scrollFollowTarget;
    private Recentring? m_recentring;

    public bool IsScrollingToTarget => State == CameraState.Locked && m_recentring is not null && m_scrollFollowTarget.Alive();

    /// <param name="target">Null ends the following, as does the last lock when it is given back.</param>
    public void SetScrollFollowTarget(SceneObject? target, bool snapToIdealPosition)
    {
        m_scrollFollowTarget = target;
        m_isPanning &= target is null;
        if (target is not null && snapToIdealPosition)
            Owner.Position = CalculateCameraPositionCenteredOnScrollTarget(target.Position);
    }

    /// <summary>The place from which a point is as near to the middle of the view as the boundaries allow.</summary>
    public Vector3 CalculateCameraPositionCenteredOnScrollTarget(Vector3 targetPosition) =>
        ClampToBoundaries(Owner.Position + (targetPosition - GetCameraCenterPosition()) with { Y = 0 });

    /// <summary>Glides to the follow target. 0 for the time or the speed means that of the settings.</summary>
    public void PanCameraToScrollTarget(float smoothTime, float maxSpeed, Action? onComplete)
    {
        var settings = ActiveCameraSettings;
        m_recentring = new(smoothTime > 0 ? smoothTime : settings.m_smoothTime, maxSpeed > 0 ? maxSpeed : settings.m_maxSpeed,
            Clock.RealNow + settings.m_panningToScrollTargetTimeLimit, onComplete);
    }

    /// <summary>Ends a recentring without its callback.</summary>
    public void ResetPanCameraState() => (m_recentring, m_panVelocity) = (null, Vector3.Zero);

    private void UpdateFollowing(SceneObject target)
    {
        var settings = ActiveCameraSettings;
        var centred = CalculateCameraPositionCenteredOnScrollTarget(target.Position);
        var (time, speed) = (m_recentring?.SmoothTime ?? settings.m_smoothTime, m_recentring?.MaxSpeed ?? settings.m_maxSpeed);
        // PERF: a camera that stands still leaves the placement of everything beneath it alone.
        if (Vector3.Distance(Owner.Position, centred) > PAN_ARRIVED_DISTANCE)
        {
            Owner.Position = Clock.RealNow >= m_recentring?.Deadline
                ? centred
                : Smooth.Damp(Owner.Position, centred, ref m_panVelocity, time, speed, Clock.Delta);
        }

        if (m_recentring is not { } arrived || Vector3.DistanceSquared(Owner.Position, centred) > settings.m_cinematicPanArrivedDistance)
            return;
        // Forgotten first: the callback may begin the next one.
        m_recentring = null;
        arrived.OnComplete?.Invoke();
    }

    private sealed record Recentring(float SmoothTime, float MaxSpeed, double Deadline, Action? OnComplete);
}
