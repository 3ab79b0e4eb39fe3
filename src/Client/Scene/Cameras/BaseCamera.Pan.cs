namespace MORV.Client;

/// <summary>Dragging and zooming.</summary>
public sealed partial class BaseCamera
{
    private const float PAN_ARRIVED_DISTANCE = 0.01f;

    private bool m_isDragging, m_isPanning;
    private Vector3 m_grabbedPoint, m_panEndPosition, m_panVelocity;
    private Zoom? m_zoom;

    public void SetFOVCameraParameters(FOVCameraData fovData, Action? onComplete = null)
    {
        var level = fovData.ClampFOVValues ? WithinSoftLimits(fovData.FOVValue) : fovData.FOVValue;
        var replaced = m_zoom;
        m_zoom = new(CurrentFOVLevel, level, fovData.Time, fovData.ClampFOVValues, onComplete);
        replaced?.OnComplete?.Invoke();
        if (fovData.Time <= 0)
            UpdateZoom();
    }

    private void OnTouchDown(int touchID, Vector2 screenPoint)
    {
        if (State == CameraState.Free && !m_isDragging)
            (m_isDragging, m_grabbedPoint) = (true, ScreenPointToPanBoundsPoint(screenPoint));
    }

    private void OnTouchMoved(int touchID, Vector2 screenPoint)
    {
        var pull = m_grabbedPoint - ScreenPointToPanBoundsPoint(screenPoint);
        if (m_isDragging && (m_isPanning || pull.Length() > ActiveCameraSettings.m_dragMinDistance))
            (m_isPanning, m_panEndPosition) = (true, ClampToMaxBoundaries(Owner.Position + pull));
    }

    private void OnTouchUp(int touchID, Vector2 screenPoint) => m_isDragging = false;

    private void OnScrollWheel(float notches)
    {
        if (State != CameraState.Free || m_isDragging || CurrentCameraBoundaries is not { } limits)
            return;
        var level = (m_zoom?.To ?? CurrentFOVLevel) - ActiveCameraSettings.m_scrollFOVMultiplier * notches;
        level = Math.Clamp(level, limits.FOVAbsoluteMin, limits.FOVAbsoluteMax);
        m_zoom = new(CurrentFOVLevel, level, ActiveCameraSettings.m_pinchFOVTime, ReturnsToLimits: true, null);
    }

    private void UpdateZoom()
    {
        if (m_zoom is not { } zoom)
        {
            // The window may have changed its shape.
            CurrentFOVLevel = CurrentFOVLevel;
            return;
        }

        zoom.Elapsed += Clock.Delta;
        CurrentFOVLevel = Smooth.Step(zoom.From, zoom.To, zoom.Seconds > 0 ? zoom.Elapsed / zoom.Seconds : 1);
        if (!m_isPanning)
            Owner.Position = ClampToBoundaries(Owner.Position);
        if (zoom.Elapsed < zoom.Seconds)
            return;

        var rest = WithinSoftLimits(zoom.To);
        m_zoom = zoom.ReturnsToLimits && rest != zoom.To ? new(zoom.To, rest, ActiveCameraSettings.m_fovBoundsTime, false, null) : null;
        zoom.OnComplete?.Invoke();
    }

    private void UpdatePan()
    {
        if (!m_isPanning)
            return;
        var settings = ActiveCameraSettings;
        var (end, time, speed) = m_isDragging
            ? (m_panEndPosition, settings.m_panDefaultSmoothTime, settings.m_panDefaultSpeed)
            : (ClampToBoundaries(m_panEndPosition), settings.m_panBoundsSmoothTime, settings.m_panBoundsSpeed);
        Owner.Position = Smooth.Damp(Owner.Position, end, ref m_panVelocity, time, speed, Clock.Delta);
        if (!m_isDragging && Vector3.Distance(Owner.Position, end) <= PAN_ARRIVED_DISTANCE)
            (Owner.Position, m_panVelocity, m_isPanning) = (end, Vector3.Zero, false);
    }

    private float WithinSoftLimits(float level) =>
        CurrentCameraBoundaries is { } limits ? Math.Clamp(level, limits.FOVMin, limits.FOVMax) : level;

    private sealed record Zoom(float From, float To, float Seconds, bool ReturnsToLimits, Action? OnComplete)
    {
        public float Elapsed { get; set; }
    }
}
