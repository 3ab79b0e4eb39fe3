namespace MORV.Client;

// Turning the visual by dragging, and tapping it.
public partial class AppearanceVisualOffscreenRenderer
{
    private const int NO_TOUCH = -1;

    /// <summary>If a step of a drag is longer than the previous one by more than this factor, it's ignored as a jump.</summary>
    private const float MAX_STEP_GROWTH = 1.5f;

    /// <summary>What a drag turns. Null if the rig doesn't react to touches.</summary>
    [FromLayout] private readonly SceneObject? m_rotationAnchor;

    /// <summary>The speed at which the visual turns by itself, and to which a fast drag slows down.</summary>
    [FromLayout] private readonly float m_degreesPerSecond;

    /// <summary>How many seconds it takes to slow down after a drag. With 0, the visual keeps its speed.</summary>
    [FromLayout] private readonly float m_decelerationTime;

    /// <summary>The speed in degrees per second for each pixel of a drag's step. If negative, the near side follows the pointer.</summary>
    [FromLayout] private readonly float m_turnSensitivity;

    /// <summary>The longest time in seconds for which a touch counts as a tap.</summary>
    [FromLayout] private readonly float m_tapTime = 0.25f;

    /// <summary>The longest distance in pixels for which a touch counts as a tap.</summary>
    [FromLayout] private readonly float m_tapMaxMoveDist = 15;

    [FromLayout] private readonly bool m_tapOnly;
    [FromLayout] private readonly string m_tapAnimationTrigger = "";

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
        m_currentTouchId = touchID;
        m_previousTouchPosition = position;
        m_movementAccumulator = 0;
        m_previousDeltaPosMagnitude = 0;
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
        m_previousTouchPosition = position;
        m_previousDeltaPosMagnitude = step.Length();
    }

    public void OnTouchUp(int touchID, Vector2 position)
    {
        if (touchID == NO_TOUCH || touchID != m_currentTouchId)
            return;
        m_decelerationProgress = 0;
        m_currentTouchId = NO_TOUCH;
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
        var speed = m_currentRotationSpeed;
        var idle = MathF.Abs(m_degreesPerSecond);
        var target = speed.Length() < idle
            ? Vector2.Zero
            : new(speed.X < 0 ? -idle : idle, m_xRotationOnly ? 0 : speed.Y < 0 ? -idle : idle);
        m_decelerationProgress = MathF.Min(m_decelerationProgress + Clock.Delta, m_decelerationTime);
        m_currentRotationSpeed = Vector2.Lerp(speed, target, m_decelerationProgress / m_decelerationTime);
    }

    private void BeginTurning()
    {
        m_currentTouchId = NO_TOUCH;
        m_currentRotationSpeed = new(m_degreesPerSecond, 0);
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
