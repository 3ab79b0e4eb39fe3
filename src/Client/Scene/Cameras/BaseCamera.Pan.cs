namespace MORV.Client;

// Dragging the view. It follows the pointer, glides on after the release, and returns into the inner bounds.
public partial class BaseCamera
{
    private bool m_isDragging, m_isPanning, m_isReturning;
    private Vector3 m_mouseClickWorldPosition, m_panEndPosition, m_panVelocity;

    /// <summary>Raised with each step of a drag.</summary>
    [PublicAPI] public event Action? OnPanStart;

    public bool IsPanning => m_isPanning;

    public void InputSystemTouchDownEvent(int touchID, Vector2 screenPos)
    {
        if (State == CameraState.Free && !m_isDragging && !m_pinchPointsSet && Input.Pointers.Count <= 1)
        {
            m_isDragging = true;
            m_mouseClickWorldPosition = ScreenPointToPanBoundsPoint(screenPos);
        }
    }

    public void InputSystemTouchMovedEvent(int touchID, Vector2 screenPos)
    {
        if (m_isDragging && State == CameraState.Free)
            InputSystemPositionUpdate(screenPos);
    }

    public void InputSystemTouchUpEvent(int touchID, Vector2 screenPos)
    {
        if (m_isDragging && m_isPanning && State == CameraState.Free)
            InputSystemPositionUpdate(screenPos);
        m_isDragging = false;
    }

    public void InputSystemPositionUpdate(Vector2 screenPos)
    {
        var settings = ActiveCameraSettings;
        var pull = m_mouseClickWorldPosition - ScreenPointToPanBoundsPoint(screenPos);
        if (Input.Pointers.Count > 1 || !m_isPanning && pull.LengthSquared() <= settings.DragMinDistance)
            return;

        var end = m_cameraMoveAnchor.Position with { Y = m_baseHeight + m_cameraHeightTier };
        if (settings.LockedHorizontalPanAxisIndex == CameraSettings.INVALID_CAMERA_AXIS)
            end[HorizontalAxis] += pull[HorizontalAxis] * settings.HorizontalPanMultiplier;
        if (settings.LockedVerticalPanAxisIndex == CameraSettings.INVALID_CAMERA_AXIS)
            end[VerticalAxis] += pull[VerticalAxis] * settings.VerticalPanMultiplier;
        ClampToMaxBoundaries(ref end);
        m_isPanning = true;
        m_isReturning = false;
        m_panEndPosition = end;
        OnPanStart?.Invoke();
    }

    private void UpdatePan()
    {
        if (!m_isPanning)
            return;
        var settings = ActiveCameraSettings;
        var (time, speed) = m_isReturning
            ? (settings.PanBoundsSmoothTime, settings.PanBoundsSpeed)
            : (settings.PanDefaultSmoothTime, settings.PanDefaultSpeed);

        // A zoom or a resized window may have moved the end of the pan out of bounds.
        ClampToMaxBoundaries(ref m_panEndPosition);
        var position = Smooth.Damp(m_cameraMoveAnchor.Position, m_panEndPosition, ref m_panVelocity, time, speed, Clock.Delta);
        ClampToMaxBoundaries(ref position);
        MoveAnchorTo(position);
        if (m_isDragging)
            return;

        if (Vector3.DistanceSquared(position, m_panEndPosition) <= settings.PanArrivedDistance)
            CompletePan(m_panEndPosition);
        else if (IsBeyondBoundary(position) && IsBeyondBoundary(m_panEndPosition))
            CompletePan(position);
    }

    private void CompletePan(Vector3 end)
    {
        MoveAnchorTo(end);
        m_panEndPosition = end;
        m_panVelocity = Vector3.Zero;
        m_isPanning = m_isReturning = ClampToBoundaries(ref m_panEndPosition);
    }
}
