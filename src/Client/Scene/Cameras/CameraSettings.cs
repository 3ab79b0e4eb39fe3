namespace MORV.Client;

/// <summary>
/// How the <see cref="BaseCamera"/> on the same object looks and moves. An area of a board can replace these settings with those of another
/// layout. Times are in seconds, speeds in units per second.
/// </summary>
public sealed class CameraSettings : Component
{
    public const int INVALID_CAMERA_AXIS = -1;

    [FromLayout] private readonly float m_fovDefault = 60;
    [FromLayout] private readonly float m_nearClipPlane = 0.3f, m_farClipPlane = 1701;

    /// <summary>The distance that is in focus.</summary>
    [FromLayout] private readonly float m_focus = 11;

    /// <summary>How quickly everything that is out of focus gets blurred. With 0, everything is sharp.</summary>
    [FromLayout] private readonly float m_aperture;

    /// <summary>Whether the player may drag the view and zoom.</summary>
    [FromLayout] private readonly bool m_allowUserMovement = true;

    /// <summary>How many degrees one notch of the wheel zooms.</summary>
    [FromLayout] private readonly float m_scrollFOVMultiplier = 0.01f;

    /// <summary>How long the zoom of one notch takes.</summary>
    [FromLayout] private readonly float m_pinchFOVTime = 0.1f;

    /// <summary>How many degrees a pinch zooms when both fingers together travel the width of the window.</summary>
    [FromLayout] private readonly float m_pinchFOVMultiplier = 0.01f;

    /// <summary>Fingers closer together than this don't count as a pinch. In pixels at 96 dpi.</summary>
    [FromLayout] private readonly float m_fovMinTouchPointDistance = 5;

    /// <summary>How long it takes to return into the soft limits of the zoom.</summary>
    [FromLayout] private readonly float m_fovBoundsTime = 0.5f;

    [FromLayout] private readonly CameraAxis m_horizontalPanAxis = CameraAxis.X, m_verticalPanAxis = CameraAxis.Z, m_depthAxis = CameraAxis.Y;
    [FromLayout] private readonly bool m_lockHorizontalPanning, m_lockVerticalPanning;

    /// <summary>Whether panning and following raise the camera over higher ground, which has colliders in the layer "CameraHeightTier".</summary>
    [FromLayout] private readonly bool m_checkForHeightTiers;

    /// <summary>With 1, the table stays under the pointer during a drag.</summary>
    [FromLayout] private readonly float m_horizontalPanMultiplier = 4, m_verticalPanMultiplier = 4;

    /// <summary>How far the pointer must move over the table before a press becomes a drag.</summary>
    [FromLayout] private readonly float m_dragMinDistance = 0.1f;

    /// <summary>How close to its end a pan is finished.</summary>
    [FromLayout] private readonly float m_panArrivedDistance = 0.01f;

    [FromLayout] private readonly float m_panDefaultSpeed = 250, m_panDefaultSmoothTime = 0.025f;

    /// <summary>Used while the view returns into the inner bounds.</summary>
    [FromLayout] private readonly float m_panBoundsSpeed = 50, m_panBoundsSmoothTime = 0.1f;

    /// <summary>The follow window, in fractions of the picture.</summary>
    [FromLayout] private readonly float m_minHorizontalScrollFollowBounds, m_maxHorizontalScrollFollowBounds = 1;
    [FromLayout] private readonly float m_minVerticalScrollFollowBounds, m_maxVerticalScrollFollowBounds = 1;

    /// <summary>Used for recentring.</summary>
    [FromLayout] private readonly float m_smoothTime = 0.8f, m_maxSpeed = 100;

    /// <summary>After this time, recentring jumps to its end.</summary>
    [FromLayout] private readonly float m_panningToScrollTargetTimeLimit = 5;

    /// <summary>The squared distance from its end at which recentring is finished.</summary>
    [FromLayout] private readonly float m_cinematicPanArrivedDistance = 0.6f;

    /// <summary>The id of a file in <c>content/cameras</c>.</summary>
    [FromLayout] private readonly int m_cameraBoundaries;

    public float FOVDefault => m_fovDefault;
    public float NearClipPlane => m_nearClipPlane;
    public float FarClipPlane => m_farClipPlane;
    public float Focus => m_focus;
    public float Aperture => m_aperture;
    public bool AllowUserMovement => m_allowUserMovement;
    public float ScrollFOVMultiplier => m_scrollFOVMultiplier;
    public float PinchFOVTime => m_pinchFOVTime;
    public float PinchFOVMultiplier => m_pinchFOVMultiplier;
    public float FOVMinTouchPointDistance => m_fovMinTouchPointDistance;
    public float FOVBoundsTime => m_fovBoundsTime;
    public CameraAxis HorizontalPanAxis => m_horizontalPanAxis;
    public CameraAxis VerticalPanAxis => m_verticalPanAxis;
    public CameraAxis DepthAxis => m_depthAxis;
    public bool CheckForHeightTiers => m_checkForHeightTiers;
    public float HorizontalPanMultiplier => m_horizontalPanMultiplier;
    public float VerticalPanMultiplier => m_verticalPanMultiplier;
    public float PanDefaultSpeed => m_panDefaultSpeed;
    public float PanDefaultSmoothTime => m_panDefaultSmoothTime;
    public float PanBoundsSpeed => m_panBoundsSpeed;
    public float PanBoundsSmoothTime => m_panBoundsSmoothTime;
    public float MinHorizontalScrollFollowBounds => m_minHorizontalScrollFollowBounds;
    public float MaxHorizontalScrollFollowBounds => m_maxHorizontalScrollFollowBounds;
    public float MinVerticalScrollFollowBounds => m_minVerticalScrollFollowBounds;
    public float MaxVerticalScrollFollowBounds => m_maxVerticalScrollFollowBounds;
    public float SmoothTime => m_smoothTime;
    public float MaxSpeed => m_maxSpeed;
    public float PanningToScrollTargetTimeLimit => m_panningToScrollTargetTimeLimit;
    public float CinematicPanArrivedDistance => m_cinematicPanArrivedDistance;

    public enum CameraAxis { X, Y, Z }

    public CameraBoundaries? CameraBoundaries => AssetCacher.Instance.CacheAsset<CameraBoundaries>(m_cameraBoundaries);

    /// <summary>Squared, as is <see cref="DragMinDistance"/>.</summary>
    public float PanArrivedDistance => m_panArrivedDistance * m_panArrivedDistance;

    public float DragMinDistance => m_dragMinDistance * m_dragMinDistance;

    public int LockedHorizontalPanAxisIndex => GetLockedHorizontalAxis(m_lockHorizontalPanning);

    public int LockedVerticalPanAxisIndex => GetLockedVerticalAxis(m_lockVerticalPanning);

    public int GetLockedHorizontalAxis(bool isLocked) => isLocked ? (int)m_horizontalPanAxis : INVALID_CAMERA_AXIS;

    public int GetLockedVerticalAxis(bool isLocked) => isLocked ? (int)m_verticalPanAxis : INVALID_CAMERA_AXIS;
}

/// <summary>A zoom that a board step requests.</summary>
public sealed record FOVCameraData(float FOVValue = 0, float Time = 1, bool ClampFOVValues = false);
