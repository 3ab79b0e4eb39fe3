namespace MORV.Client;

/// <summary>
/// The camera over a table. Its move anchor glides over the table within boundaries, at a fixed angle. While anybody holds a lock, the
/// camera follows its given target; otherwise the player controls it.
/// </summary>
public partial class BaseCamera : AudioListenerFollowObject
{
    /// <summary>Windows wider than this show more at the sides, instead of less at the top and bottom.</summary>
    private const float DESIGNED_ASPECT = 16 / 9f;

    [FromLayout] private readonly Camera m_camera = null!;
    [FromLayout] private readonly CameraShake m_myShake = null!;
    [FromLayout] private readonly SceneObject m_cameraMoveAnchor = null!, m_cameraRotationAnchor = null!;
    [FromLayout] private readonly FOVMode m_fovMode = FOVMode.Horizontal;
    [FromLayout] private readonly Vector3 m_initialPosition, m_initialRotationEuler;

    private CameraSettings? m_activeCameraSettings;
    private CameraBoundaries? m_overrideCameraBoundaries;
    private int m_lockCount;

    public enum CameraState { Locked, Free }

    /// <summary>Which angle of view the zoom level sets. With Horizontal, a taller window still shows the same width.</summary>
    public enum FOVMode { Vertical, Horizontal }

    public Camera Camera => m_camera;
    [PublicAPI] public bool CameraValid => m_camera.Alive();
    [PublicAPI] public bool CameraIsOrthographic => m_camera.IsOrthographic;
    public CameraShake Shake => m_myShake;
    public SceneObject CameraMoveAnchor => m_cameraMoveAnchor;
    public SceneObject CameraRotationAnchor => m_cameraRotationAnchor;
    [PublicAPI] public SceneObject ObjectTransform => Owner;
    public CameraState State => m_lockCount > 0 ? CameraState.Locked : CameraState.Free;

    public override Vector3 AudioListenerFollowPosition => m_cameraMoveAnchor.Position;
    public override Vector3 AudioListenerFollowRotation => m_cameraMoveAnchor.Angles;

    /// <summary>The settings in use. New ones take effect at once, including their zoom.</summary>
    public CameraSettings ActiveCameraSettings
    {
        get => m_activeCameraSettings ?? BaseSettings;
        set
        {
            if (m_activeCameraSettings == value)
                return;
            m_activeCameraSettings = value;
            m_camera.Near = value.NearClipPlane;
            m_camera.Far = value.FarClipPlane;
            m_camera.Focus = value.Focus;
            m_camera.Aperture = value.Aperture;
            CurrentFOVLevel = m_startingFOVLevel = m_endingFOVLevel = value.FOVDefault;
        }
    }

    /// <summary>If null, the camera may look anywhere, and the player can't zoom.</summary>
    public CameraBoundaries? CurrentCameraBoundaries =>
        (ActiveCameraSettings == BaseSettings ? m_overrideCameraBoundaries : null) ?? ActiveCameraSettings.CameraBoundaries;

    public float FOVDefault => ActiveCameraSettings.FOVDefault;
    public float FOVMin => CurrentCameraBoundaries?.FOVMin ?? 0;
    public float FOVMax => CurrentCameraBoundaries?.FOVMax ?? 180;
    public float FOVAbsoluteMin => CurrentCameraBoundaries?.FOVAbsoluteMin ?? FOVDefault;
    public float FOVAbsoluteMax => CurrentCameraBoundaries?.FOVAbsoluteMax ?? FOVDefault;

    public float CurrentFOVLevel
    {
        get;
        set
        {
            field = value;
            m_camera.FieldOfView = m_fovMode == FOVMode.Horizontal
                ? HorizontalFOVToVerticalFOV(value, Math.Min(m_camera.Aspect, DESIGNED_ASPECT))
                : value;
        }
    }

    private CameraSettings BaseSettings => field ??= Owner.Get<CameraSettings>() ?? Owner.Add<CameraSettings>();

    public static float HorizontalFOVToVerticalFOV(float fov, float aspect) => VerticalFOVToHorizontalFOV(fov, 1 / aspect);

    public static float VerticalFOVToHorizontalFOV(float fov, float aspect) =>
        float.RadiansToDegrees(2 * MathF.Atan(MathF.Tan(float.DegreesToRadians(fov) / 2) * aspect));

    /// <summary>Resets position and zoom, and releases all locks. Called whenever the camera becomes active.</summary>
    /// <param name="respondToDialogues">Whether the camera is locked during dialogues.</param>
    public void InitializeCamera(CameraSettings? overrideSettings = null, bool respondToDialogues = false)
    {
        StopListening();
        StartListening(respondToDialogues);
        ResetPanCameraState();
        FullyUnlockCamera();
        m_isDragging = false;
        m_isChangingFOV = false;
        m_isPinching = false;
        m_pinchPointsSet = false;
        m_touchSize = 0;
        m_clampFOVValues = true;
        m_fovCompleteCallback = null;
        m_activeCameraSettings = null;
        m_overrideCameraBoundaries = null;
        m_cameraHeightTier = 0;
        SetCameraMoveAnchorPosition(m_initialPosition, resetPan: true);
        m_cameraRotationAnchor.LocalAngles = m_initialRotationEuler;
        m_heightLayerMask = Layers.Mask(HEIGHT_TIER_LAYER);
        ActiveCameraSettings = overrideSettings ?? BaseSettings;
    }

    /// <summary>Sets boundaries that apply while the camera's own settings are in use. Null returns to those of the settings.</summary>
    public void OverrideCameraBoundaries(CameraBoundaries? boundaries) => m_overrideCameraBoundaries = boundaries;

    /// <summary>Adds or releases a lock. Releasing does nothing if no lock is held.</summary>
    public void LockCamera(bool locked)
    {
        var before = State;
        m_lockCount = Math.Max(0, m_lockCount + (locked ? 1 : -1));
        if (State == before)
            return;
        m_scrollFollowOffsetHorizontal = null;
        m_scrollFollowOffsetVertical = null;
        m_panVelocity = Vector3.Zero;
        if (State == CameraState.Locked)
            return;

        // Recentring only moves while the camera is locked. If it stayed pending, the player couldn't zoom and its caller would wait for ever.
        var onComplete = m_onRecenterComplete;
        m_scrollFollowTarget = null;
        ResetPanCameraState();
        onComplete?.Invoke();
    }

    public void FullyUnlockCamera()
    {
        m_lockCount = 1;
        LockCamera(false);
    }

    /// <summary>For cameras that have something of their own to clean up. By default a no-op.</summary>
    [PublicAPI]
    public virtual void Cleanup()
    {
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        InitializeCamera();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        ResetPanCameraState();
        FullyUnlockCamera();
        m_fovCompleteCallback = null;
        m_activeCameraSettings = null;
    }

    protected override void OnUpdate()
    {
        if (!m_scrollFollowTarget.Alive())
            CheckHeightTier();
        UpdateZoom();
        UpdatePan();
        if (State == CameraState.Locked)
            UpdateFollowing();
    }

    private void StartListening(bool respondToDialogues)
    {
        Listen(typeof(BoardHUDUI), nameof(BoardHUDUI.OnHasPendingUI), OnHasPendingUI);
        if (respondToDialogues)
        {
            Listen(typeof(DialogueManager), nameof(DialogueManager.OnDialogueStart), OnDialogueStart);
            Listen(typeof(DialogueManager), nameof(DialogueManager.OnDialogueEnd), OnDialogueEnd);
        }

        if (!BaseSettings.AllowUserMovement)
            return;
        Listen(typeof(InputSystem), nameof(InputSystem.TouchDownEvent), InputSystemTouchDownEvent);
        Listen(typeof(InputSystem), nameof(InputSystem.TouchMovedEvent), InputSystemTouchMovedEvent);
        Listen(typeof(InputSystem), nameof(InputSystem.TouchUpEvent), InputSystemTouchUpEvent);
        Listen(typeof(InputSystem), nameof(InputSystem.MultiTouchMovedEvent), InputSystemMultiTouchMovedEvent);
        Listen(typeof(InputSystem), nameof(InputSystem.MultiTouchEndedEvent), InputSystemMultiTouchEnded);
        Listen(typeof(InputSystem), nameof(InputSystem.MouseScrollWheelEvent), InputSystemScrollWheelEvent);
    }

    /// <summary>Lets the player look around while something is waiting on the roll button.</summary>
    private void OnHasPendingUI(bool hasPendingUI) => LockCamera(!hasPendingUI);

    private void OnDialogueStart(int dialogueTID) => LockCamera(true);

    /// <summary>The id is 0 if the player skipped something while no dialogue was running. The lock then belongs to someone else.</summary>
    private void OnDialogueEnd(int dialogueTID)
    {
        if (dialogueTID != tid.NULL)
            LockCamera(false);
    }
}
