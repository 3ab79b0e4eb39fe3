namespace MORV.Client;

// Turning the visual by a drag, and tapping it.
public partial class AppearanceVisualOffscreenRenderer
{
    private const int NO_TOUCH = -1;

    /// <summary>A step of a drag that is longer than the last by more than this is a jump.</summary>
    private const float MAX_STEP_GROWTH = 1.5f;

    /// <summary>What a drag turns. None: the rig takes no touches.</summary>
    private readonly SceneObject? m_rotationAnchor;

    /// <summary>The idle spin, and what a fast drag settles to.</summary>
    private readonly float m_degreesPerSecond;

    /// <summary>0: it turns on as it was let go.</summary>
    private readonly float m_decelerationTime;

    /// <summary>Degrees a second for each pixel of a step. Below 0 the near side follows the pointer.</summary>
    private readonly float m_turnSensitivity;

    /// <summary>A touch is a tap below both: seconds and pixels.</summary>
    private readonly float m_tapTime = 0.25f, m_tapMaxMoveDist = 15;

    private readonly bool m_tapOnly;
    private readonly string m_tapAnimationTrigger = "";
    private readonly TimerAbsolute m_tapTimer = new(0, enabled: false);

    private int m_currentTouchId = NO_TOUCH;
    private Vector2 m_currentRotationSpeed, m_previousTouchPosition;
    private float m_decelerationProgress, m_movementAccumulator, m_previousDeltaPosMagnitude;
    private bool m_xRotationOnly;

    public bool CanReceiveTouch => m_rotationAnchor is not null;

    public void OnTouchDown(int touchID, Vector2 position)
    {
        if (m_currentTouchId != NO_TOUCH)
            return;
        (m_currentTouchId, m_previousTouchPosition) = (touchID, position);
        (m_movementAccumulator, m_previousDeltaPosMagnitude) = (0, 0);
        m_tapTimer.Reset(m_tapTime);
    }

    public void OnTouchMoved(int touchID, Vector2 position)
    {
        if (touchID == NO_TOUCH || touchID != m_currentTouchId)
            return;
        var step = (position - m_previousTouchPosition) * new Vector2(1, m_xRotationOnly ? 0 : 1);
        m_movementAccumulator += step.Length();
        if (step.Length() <= MAX_STEP_GROWTH * m_previousDeltaPosMagnitude)
            m_currentRotationSpeed = m_turnSensitivity * step;
        (m_previousTouchPosition, m_previousDeltaPosMagnitude) = (position, step.Length());
    }

    public void OnTouchUp(int touchID, Vector2 position)
    {
        if (touchID == NO_TOUCH || touchID != m_currentTouchId)
            return;
        (m_decelerationProgress, m_currentTouchId) = (0, NO_TOUCH);
        if (m_tapTimer.ElapsedTime < m_tapTime && m_movementAccumulator < m_tapMaxMoveDist)
            SetTriggerOnAllVisuals(m_tapAnimationTrigger);
        m_tapTimer.Disable();
    }

    protected override void OnUpdate()
    {
        if (m_rotationAnchor is null || m_tapOnly)
            return;
        if (m_currentTouchId == NO_TOUCH && m_decelerationProgress < m_decelerationTime)
            Settle();
        if (m_currentRotationSpeed == Vector2.Zero)
            return;

        var turn = Vector2.DegreesToRadians(m_currentRotationSpeed * Clock.Delta);
        var by = Quaternion.CreateFromYawPitchRoll(turn.X, m_xRotationOnly ? 0 : -turn.Y, 0);
        m_rotationAnchor.Rotation = Quaternion.Normalize(by * m_rotationAnchor.Rotation);
    }

    private void Settle()
    {
        var (speed, idle) = (m_currentRotationSpeed, MathF.Abs(m_degreesPerSecond));
        var target = speed.Length() < idle
            ? Vector2.Zero
            : new(speed.X < 0 ? -idle : idle, m_xRotationOnly ? 0 : speed.Y < 0 ? -idle : idle);
        m_decelerationProgress = MathF.Min(m_decelerationProgress + Clock.Delta, m_decelerationTime);
        m_currentRotationSpeed = Vector2.Lerp(speed, target, m_decelerationProgress / m_decelerationTime);
    }

    private void BeginTurning()
    {
        (m_currentTouchId, m_currentRotationSpeed) = (NO_TOUCH, new(m_degreesPerSecond, 0));
        m_rotationAnchor?.ResetPlacement();
        if (!CanReceiveTouch)
            return;
        InputSystem.TouchDownEvent += OnTouchDown;
        InputSystem.TouchMovedEvent += OnTouchMoved;
        InputSystem.TouchUpEvent += OnTouchUp;
    }

    private void EndTurning()
    {
        InputSystem.TouchDownEvent -= OnTouchDown;
        InputSystem.TouchMovedEvent -= OnTouchMoved;
        InputSystem.TouchUpEvent -= OnTouchUp;
        m_rotationAnchor?.ResetPlacement();
    }
}
