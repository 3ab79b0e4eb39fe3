namespace MORV.Client;

// Zooming with two fingers, with the wheel, and by board steps.
public partial class BaseCamera
{
    private const float DEFAULT_DPI = 96;

    private readonly ScaledTimerPausable m_fovTimer = new(1, enabled: false);

    private bool m_isChangingFOV, m_isPinching, m_pinchPointsSet, m_clampFOVValues = true;
    private Vector2 m_pinchLastPoint1, m_pinchLastPoint2;
    private float m_touchSize, m_startingFOVLevel, m_endingFOVLevel;
    private Action? m_fovCompleteCallback;

    /// <summary>Not during a tutorial, because that points at things on the table.</summary>
    private bool PlayerMayZoom => State == CameraState.Free && !m_isPanning && !m_panningToScrollTarget
        && !ITutorialService.IsTeaching;

    private float LevelOfZoom => m_fovTimer.IsEnabled
        ? Smooth.Step(m_startingFOVLevel, m_endingFOVLevel, m_fovTimer.NormalizedTime)
        : m_endingFOVLevel;

    /// <param name="onComplete">Also called if another zoom replaces this one, so that no board step waits for ever.</param>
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
        var leastDistance = ActiveCameraSettings.FOVMinTouchPointDistance * (Device.Dpi > 0 ? Device.Dpi / DEFAULT_DPI : 1);
        if (!PlayerMayZoom || Vector2.Distance(pinchPoint1, pinchPoint2) < leastDistance)
            return;

        var first = ScreenToViewport(pinchPoint1);
        var second = ScreenToViewport(pinchPoint2);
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

        // The first movement only prepares the pinch.
        var isArmed = m_touchSize > 0;
        m_touchSize = travel;
        if (!isArmed)
            return;
        m_isPinching = true;
        m_pinchLastPoint1 = first;
        m_pinchLastPoint2 = second;
        ZoomByPlayer(MathF.Sign(spread) * travel * ActiveCameraSettings.PinchFOVMultiplier, seconds: 0);
    }

    public void InputSystemMultiTouchEnded()
    {
        // A running zoom isn't stopped: it ends by itself, and may belong to a board step.
        m_isPinching = false;
        m_pinchPointsSet = false;
        m_touchSize = 0;
        if (!m_isChangingFOV && State == CameraState.Free)
            CompleteZoom();
    }

    public void InputSystemScrollWheelEvent(float notches)
    {
        if (notches != 0 && PlayerMayZoom)
            ZoomByPlayer(ActiveCameraSettings.ScrollFOVMultiplier * notches, ActiveCameraSettings.PinchFOVTime);
    }

    /// <summary>Continues from the level that a running zoom is heading for, so that no notch of a fast wheel is lost.</summary>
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
        // Also set when not zooming, because the window may have changed its shape.
        CurrentFOVLevel = m_isChangingFOV ? LevelOfZoom : CurrentFOVLevel;
        if (!m_isChangingFOV)
            return;

        // A wider view must not show what lies outside the bounds.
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
            ZoomTo(rest, ActiveCameraSettings.FOVBoundsTime);
        m_clampFOVValues = true;

        // Called last, because it may start the next zoom.
        onComplete?.Invoke();
    }
}
