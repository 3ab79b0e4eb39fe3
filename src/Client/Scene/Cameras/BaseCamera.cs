namespace MORV.Client;

/// <summary>
/// The camera over a table. Its object glides over the table within boundaries, at a fixed angle. While somebody holds a lock
/// it follows what it is told to; without one it is the player's.
/// </summary>
public sealed partial class BaseCamera : Component
{
    public enum CameraState { Locked, Free }

    /// <summary>Which angle a zoom level is. Horizontal keeps the width in view when the window gets taller.</summary>
    public enum FOVMode { Vertical, Horizontal }

    /// <summary>A window wider than this sees more at the sides, not less above and below.</summary>
    private const float DESIGNED_ASPECT = 16 / 9f;

    private readonly Camera m_camera = null!;
    private readonly CameraShake m_myShake = null!;
    private readonly SceneObject m_cameraRotationAnchor = null!;
    private readonly FOVMode m_fovMode = FOVMode.Horizontal;
    private readonly Vector3 m_initialPosition, m_initialRotationEuler;

    /// <summary>Of the plane that the camera looks at and pans over.</summary>
    private readonly float m_panHeight = Tiles.HEIGHT;

    private int m_lockCount;

    public Camera Camera => m_camera;
    public CameraShake Shake => m_myShake;
    public CameraSettings ActiveCameraSettings => field ??= Owner.Get<CameraSettings>() ?? Owner.Add<CameraSettings>();
    public CameraState State => m_lockCount > 0 ? CameraState.Locked : CameraState.Free;

    /// <summary>Null: it may look anywhere, and keeps its zoom.</summary>
    public CameraBoundaries? CurrentCameraBoundaries { get; private set; }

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

    public static float HorizontalFOVToVerticalFOV(float fov, float aspect) =>
        float.RadiansToDegrees(2 * MathF.Atan(MathF.Tan(float.DegreesToRadians(fov) / 2) / aspect));

    /// <summary>Back to its first place and zoom, free and without boundaries. Done whenever it becomes active.</summary>
    public void InitializeCamera()
    {
        FullyUnlockCamera();
        ResetPanCameraState();
        (m_isDragging, m_isPanning, m_zoom, CurrentCameraBoundaries) = (false, false, null, null);
        Owner.LocalPosition = m_initialPosition;
        m_cameraRotationAnchor.LocalAngles = m_initialRotationEuler;
        var settings = ActiveCameraSettings;
        (m_camera.Near, m_camera.Far, m_camera.Aperture) = (settings.m_nearClipPlane, settings.m_farClipPlane, settings.m_aperture);
        CurrentFOVLevel = settings.m_fovDefault;
        m_camera.Focus = settings.m_focus;
    }

    public void OverrideCameraBoundaries(CameraBoundaries? boundaries) => CurrentCameraBoundaries = boundaries;

    /// <summary>Takes a lock, or gives one back; one that isn't held can't be given back.</summary>
    public void LockCamera(bool locked)
    {
        var before = State;
        m_lockCount = Math.Max(0, m_lockCount + (locked ? 1 : -1));
        if (State == before)
            return;
        m_panVelocity = Vector3.Zero;
        m_isDragging = false;
        if (State == CameraState.Free)
            m_scrollFollowTarget = null;
    }

    public void FullyUnlockCamera()
    {
        m_lockCount = 1;
        LockCamera(false);
    }

    public Ray ScreenPointToRay(Vector2 screenPoint) => m_camera.RayThrough(screenPoint);

    public bool IsPointVisible(Vector3 world) =>
        m_camera.ToViewport(world) is { X: >= 0 and <= 1, Y: >= 0 and <= 1, Z: var depth } && depth >= m_camera.Near
            && depth <= m_camera.Far;

    /// <summary>The point of the table under a pixel; zero for one above the horizon.</summary>
    public Vector3 ScreenPointToPanBoundsPoint(Vector2 screenPoint)
    {
        var (origin, direction) = m_camera.RayThrough(screenPoint);
        return direction.Y < 0 ? origin + direction * ((m_panHeight - origin.Y) / direction.Y) : Vector3.Zero;
    }

    public Vector3 ViewportPointToPanBoundsPoint(Vector2 viewportPoint) => ScreenPointToPanBoundsPoint(viewportPoint * Device.ScreenSize);

    public Vector3 GetCameraCenterPosition() => ViewportPointToPanBoundsPoint(new(0.5f));

    /// <summary>What it sees of the table, x by z: the box around the view's four corners.</summary>
    public Rect VisibleArea()
    {
        var (near, far) = (ViewportPointToPanBoundsPoint(new(0, 0)), ViewportPointToPanBoundsPoint(new(1, 1)));
        var middle = Owner.Position.X;
        return new(2 * middle - far.X, near.Z, 2 * (far.X - middle), far.Z - near.Z);
    }

    public void SetCameraMoveAnchorPosition(Vector3 position, bool resetPan)
    {
        Owner.Position = position;
        if (!resetPan)
            return;
        m_isPanning = false;
        ResetPanCameraState();
    }

    /// <summary>The nearest place from which the view lies within the inner bounds.</summary>
    public Vector3 ClampToBoundaries(Vector3 position) => Clamp(position, CurrentCameraBoundaries?.Inner);

    public Vector3 ClampToMaxBoundaries(Vector3 position) => Clamp(position, CurrentCameraBoundaries?.Outer);

    protected override void OnActivated()
    {
        InitializeCamera();
        if (!ActiveCameraSettings.m_allowUserMovement)
            return;
        Listen(typeof(InputSystem), nameof(InputSystem.TouchDownEvent), OnTouchDown);
        Listen(typeof(InputSystem), nameof(InputSystem.TouchMovedEvent), OnTouchMoved);
        Listen(typeof(InputSystem), nameof(InputSystem.TouchUpEvent), OnTouchUp);
        Listen(typeof(InputSystem), nameof(InputSystem.MouseScrollWheelEvent), OnScrollWheel);
    }

    protected override void OnUpdate()
    {
        UpdateZoom();
        if (State == CameraState.Locked && m_scrollFollowTarget.Alive())
            UpdateFollowing(m_scrollFollowTarget);
        else
            UpdatePan();
    }

    private Vector3 Clamp(Vector3 position, Rect? bounds)
    {
        if (bounds is not { } room)
            return position;
        var (view, move) = (VisibleArea(), position - Owner.Position);
        position.X += Correction(view.X + move.X, view.Width, room.X, room.Width);
        position.Z += Correction(view.Y + move.Z, view.Height, room.Y, room.Height);
        return position;

        // A view that is wider than its room lies in the middle of it.
        static float Correction(float start, float length, float roomStart, float roomLength) =>
            (length >= roomLength
                ? roomStart + (roomLength - length) / 2
                : Math.Clamp(start, roomStart, roomStart + roomLength - length)) - start;
    }
}
