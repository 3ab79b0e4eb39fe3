namespace MORV.Client;

// Zooming: by two fingers, by the wheel, and as a board step asks.
public partial class BaseCamera
{
    private const float DEFAULT_DPI = 96;

    private readonly ScaledTimerPausable m_fovTimer = new(1, enabled: false);

    private bool m_isChangingFOV, m_isPinching, m_pinchPointsSet, m_clampFOVValues = true;
    private Vector2 m_pinchLastPoint1, m_pinchLastPoint2;
    private float m_touchSize, m_startingFOVLevel, m_endingFOVLevel;
    private Action? m_fovCompleteCallback;

    /// <summary>Not during a lesson, which points at things of the table.</summary>
    private bool PlayerMayZoom => State == CameraState.Free && !m_isPanning && !m_panningToScrollTarget
        && !ITutorialService.IsTeaching;

    private float LevelOfZoom => m_fovTimer.IsEnabled
        ? Smooth.Step(m_startingFOVLevel, m_endingFOVLevel, m_fovTimer.NormalizedTime)
        : m_endingFOVLevel;

    /// <param name="onComplete">Also called when another zoom takes its place, so that no step waits for ever.</param>
    public void SetFOVCameraParameters(FOVCameraData fovData, Action? onComplete = null)
    {
        var replaced = m_fovCompleteCallback;
        m_fovCompleteCallback = onComplete;
        m_clampFOVValues = fovData.ClampFOVValues;
        ZoomTo(fovData.ClampFOVValues ? Math.Clamp(fovData.FOVValue, FOVMin, FOVMax) : fovData.FOVValue, fovData.Time);
        replaced?.Invoke();
        if (fovData.Time <= 0)
            UpdateZoom();
    }

    public void InputSystemMultiTouchMovedEvent(Vector2 pinchPoint1, Vector2 pinchPoint2)
    {
        var leastDistance = ActiveCameraSettings.m_fovMinTouchPointDistance * (Device.Dpi > 0 ? Device.Dpi / DEFAULT_DPI : 1);
        if (!PlayerMayZoom || Vector2.Distance(pinchPoint1, pinchPoint2) < leastDistance)
            return;

        var (first, second) = (ScreenToViewport(pinchPoint1), ScreenToViewport(pinchPoint2));
        if (!m_pinchPointsSet)
        {
            m_pinchPointsSet = true;
            m_pinchLastPoint1 = first;
            m_pinchLastPoint2 = second;
            return;
        }

        var spread = Vector2.Distance(first, second) - Vector2.Distance(m_pinchLastPoint1, m_pinchLastPoint2);
        if (MathF.Abs(spread) < 1e-6f)
            return;
        var travel = Vector2.Distance(first, m_pinchLastPoint1) + Vector2.Distance(second, m_pinchLastPoint2);

        // The first movement only arms the pinch.
        (var isArmed, m_touchSize) = (m_touchSize > 0, travel);
        if (!isArmed)
            return;
        m_isPinching = true;
        m_pinchLastPoint1 = first;
        m_pinchLastPoint2 = second;
        ZoomByPlayer(MathF.Sign(spread) * travel * ActiveCameraSettings.m_pinchFOVMultiplier, seconds: 0);
    }

    public void InputSystemMultiTouchEnded()
    {
        // A zoom that runs ends by itself, and may be a step's.
        m_isPinching = false;
        m_pinchPointsSet = false;
        m_touchSize = 0;
        if (!m_isChangingFOV && State == CameraState.Free)
            CompleteZoom();
    }

    public void InputSystemScrollWheelEvent(float notches)
    {
        if (notches != 0 && PlayerMayZoom)
            ZoomByPlayer(ActiveCameraSettings.m_scrollFOVMultiplier * notches, ActiveCameraSettings.m_pinchFOVTime);
    }

    /// <summary>Counts on from where a running zoom is bound, so that no notch of a quick wheel is lost.</summary>
    private void ZoomByPlayer(float degreesIn, float seconds)
    {
        m_isDragging = false;
        var from = m_isChangingFOV ? m_endingFOVLevel : CurrentFOVLevel;
        ZoomTo(Math.Clamp(from - degreesIn, FOVAbsoluteMin, FOVAbsoluteMax), seconds);
    }

    private void ZoomTo(float level, float seconds)
    {
        m_startingFOVLevel = m_isChangingFOV ? LevelOfZoom : CurrentFOVLevel;
        m_endingFOVLevel = level;
        m_isChangingFOV = true;
        if (seconds > 0)
            m_fovTimer.Reset(seconds);
        else
            m_fovTimer.Disable();
    }

    private void UpdateZoom()
    {
        // Also without a zoom: the window may have changed its shape.
        CurrentFOVLevel = m_isChangingFOV ? LevelOfZoom : CurrentFOVLevel;
        if (!m_isChangingFOV)
            return;

        // A wider view must not show what lies beyond the bounds.
        var position = m_cameraMoveAnchor.Position;
        if (!m_isPanning && ClampToBoundaries(ref position))
            MoveAnchorTo(position);
        if (!m_isPinching && !m_fovTimer.CheckRunning())
            CompleteZoom();
    }

    private void CompleteZoom()
    {
        var onComplete = m_fovCompleteCallback;
        m_fovCompleteCallback = null;
        m_isChangingFOV = false;
        var rest = Math.Clamp(CurrentFOVLevel, FOVMin, FOVMax);
        if (m_clampFOVValues && rest != CurrentFOVLevel)
            ZoomTo(rest, ActiveCameraSettings.m_fovBoundsTime);
        m_clampFOVValues = true;

        // Last: it may begin the next zoom.
        onComplete?.Invoke();
    }
}
