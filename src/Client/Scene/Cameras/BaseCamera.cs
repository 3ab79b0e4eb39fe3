namespace MORV.Client;

/// <summary>
/// The camera over a table. Its move anchor glides over the table within boundaries, at a fixed angle. While somebody holds a
/// lock it follows what it is told to; without one it is the player's.
/// </summary>
public partial class BaseCamera : AudioListenerFollowObject
{
    /// <summary>A window wider than this sees more at the sides, not less above and below.</summary>
    private const float DESIGNED_ASPECT = 16 / 9f;

    private readonly Camera m_camera = null!;
    private readonly CameraShake m_myShake = null!;
    private readonly SceneObject m_cameraMoveAnchor = null!, m_cameraRotationAnchor = null!;
    private readonly FOVMode m_fovMode = FOVMode.Horizontal;
    private readonly Vector3 m_initialPosition, m_initialRotationEuler;

    private CameraSettings? m_activeCameraSettings;
    private CameraBoundaries? m_overrideCameraBoundaries;
    private int m_lockCount;

    public enum CameraState { Locked, Free }

    /// <summary>Which angle a zoom level is. Horizontal keeps the width in view when the window gets taller.</summary>
    public enum FOVMode { Vertical, Horizontal }

    public Camera Camera => m_camera;
    public bool CameraValid => m_camera.Alive();
    public bool CameraIsOrthographic => m_camera.IsOrthographic;
    public CameraShake Shake => m_myShake;
    public SceneObject CameraMoveAnchor => m_cameraMoveAnchor;
    public SceneObject CameraRotationAnchor => m_cameraRotationAnchor;
    public SceneObject ObjectTransform => Owner;
    public CameraState State => m_lockCount > 0 ? CameraState.Locked : CameraState.Free;

    public override Vector3 AudioListenerFollowPosition => m_cameraMoveAnchor.Position;
    public override Vector3 AudioListenerFollowRotation => m_cameraMoveAnchor.Angles;

    /// <summary>Other settings take effect at once, with their zoom.</summary>
    public CameraSettings ActiveCameraSettings
    {
        get => m_activeCameraSettings ?? BaseSettings;
        set
        {
            if (m_activeCameraSettings == value)
                return;
            m_activeCameraSettings = value;
            (m_camera.Near, m_camera.Far) = (value.m_nearClipPlane, value.m_farClipPlane);
            (m_camera.Focus, m_camera.Aperture) = (value.m_focus, value.m_aperture);
            CurrentFOVLevel = m_startingFOVLevel = m_endingFOVLevel = value.m_fovDefault;
        }
    }

    /// <summary>Null: it may look anywhere, and the player can't zoom.</summary>
    public CameraBoundaries? CurrentCameraBoundaries =>
        (ActiveCameraSettings == BaseSettings ? m_overrideCameraBoundaries : null) ?? ActiveCameraSettings.CameraBoundaries;

    public float FOVDefault => ActiveCameraSettings.m_fovDefault;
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

    /// <summary>Back to its first place and zoom, and free. Done whenever it becomes active.</summary>
    /// <param name="respondToDialogues">It is locked while one is heard.</param>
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

    /// <summary>They count while the camera's own settings are active. Null: those of the settings again.</summary>
    public void OverrideCameraBoundaries(CameraBoundaries? boundaries) => m_overrideCameraBoundaries = boundaries;

    /// <summary>Takes a lock, or gives one back; one that isn't held can't be given back.</summary>
    public void LockCamera(bool locked)
    {
        var before = State;
        m_lockCount = Math.Max(0, m_lockCount + (locked ? 1 : -1));
        if (State == before)
            return;
        m_scrollFollowOffsetHorizontal = null;
        m_scrollFollowOffsetVertical = null;
        m_panVelocity = Vector3.Zero;
        m_isDragging = false;
        if (State == CameraState.Locked)
            return;

        // A recentring moves only while locked: left over, it would keep the player from zooming, and its caller waiting.
        (var onComplete, m_scrollFollowTarget) = (m_onRecenterComplete, null);
        ResetPanCameraState();
        onComplete?.Invoke();
    }

    public void FullyUnlockCamera()
    {
        m_lockCount = 1;
        LockCamera(false);
    }

    /// <summary>For kinds of camera that have something of their own to clear away.</summary>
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
        (m_fovCompleteCallback, m_activeCameraSettings) = (null, null);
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

        if (!BaseSettings.m_allowUserMovement)
            return;
        Listen(typeof(InputSystem), nameof(InputSystem.TouchDownEvent), InputSystemTouchDownEvent);
        Listen(typeof(InputSystem), nameof(InputSystem.TouchMovedEvent), InputSystemTouchMovedEvent);
        Listen(typeof(InputSystem), nameof(InputSystem.TouchUpEvent), InputSystemTouchUpEvent);
        Listen(typeof(InputSystem), nameof(InputSystem.MultiTouchMovedEvent), InputSystemMultiTouchMovedEvent);
        Listen(typeof(InputSystem), nameof(InputSystem.MultiTouchEndedEvent), InputSystemMultiTouchEnded);
        Listen(typeof(InputSystem), nameof(InputSystem.MouseScrollWheelEvent), InputSystemScrollWheelEvent);
    }

    /// <summary>While something waits on the roll button, the player may look around.</summary>
    private void OnHasPendingUI(bool hasPendingUI) => LockCamera(!hasPendingUI);

    private void OnDialogueStart(int dialogueTID) => LockCamera(true);

    /// <summary>None has ended when something was skipped while none ran, and the lock is somebody else's.</summary>
    private void OnDialogueEnd(int dialogueTID)
    {
        if (dialogueTID != tid.NULL)
            LockCamera(false);
    }
}
