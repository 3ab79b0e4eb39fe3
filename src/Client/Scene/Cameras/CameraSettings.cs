namespace MORV.Client;

/// <summary>
/// How the <see cref="BaseCamera"/> on the same object looks and moves; as the root of a layout of its own, what can take the
/// place of that. Times are seconds, speeds units a second.
/// </summary>
public sealed class CameraSettings : Component
{
    public const int INVALID_CAMERA_AXIS = -1;

    public float m_fovDefault = 60;
    public float m_nearClipPlane = 0.3f, m_farClipPlane = 1701;

    /// <summary>The distance that is sharp, and how quickly the rest is not; an aperture of 0: all is sharp.</summary>
    public float m_focus = 11, m_aperture;

    /// <summary>The player may drag the view and zoom.</summary>
    public bool m_allowUserMovement = true;

    /// <summary>Degrees for one notch of the wheel, and the time that they take.</summary>
    public float m_scrollFOVMultiplier = 0.01f, m_pinchFOVTime = 0.1f;

    /// <summary>Degrees for two fingers that travel one window's width together.</summary>
    public float m_pinchFOVMultiplier = 0.01f;

    /// <summary>Fingers closer than this, in pixels at 96 dots an inch, are no pinch.</summary>
    public float m_fovMinTouchPointDistance = 5;

    /// <summary>Of the return into the soft limits of the zoom.</summary>
    public float m_fovBoundsTime = 0.5f;

    public CameraAxis m_horizontalPanAxis = CameraAxis.X, m_verticalPanAxis = CameraAxis.Z, m_depthAxis = CameraAxis.Y;
    public bool m_lockHorizontalPanning, m_lockVerticalPanning;

    /// <summary>Panning and following lift it over raised ground: colliders of the layer "CameraHeightTier".</summary>
    public bool m_checkForHeightTiers;

    /// <summary>With 1 the table stays under the finger.</summary>
    public float m_horizontalPanMultiplier = 4, m_verticalPanMultiplier = 4;

    /// <summary>How far the pointer must move over the table before a press is a drag, and how near its end a pan is over.</summary>
    public float m_dragMinDistance = 0.1f, m_panArrivedDistance = 0.01f;

    public float m_panDefaultSpeed = 250, m_panDefaultSmoothTime = 0.025f;

    /// <summary>Of the way back into the inner bounds.</summary>
    public float m_panBoundsSpeed = 50, m_panBoundsSmoothTime = 0.1f;

    /// <summary>The follow window, as parts of the picture.</summary>
    public float m_minHorizontalScrollFollowBounds, m_maxHorizontalScrollFollowBounds = 1;
    public float m_minVerticalScrollFollowBounds, m_maxVerticalScrollFollowBounds = 1;

    /// <summary>Of recentring.</summary>
    public float m_smoothTime = 0.8f, m_maxSpeed = 100;

    /// <summary>A recentring jumps to its end after this time.</summary>
    public float m_panningToScrollTargetTimeLimit = 5;

    /// <summary>The squared distance at which a recentring has arrived.</summary>
    public float m_cinematicPanArrivedDistance = 0.6f;

    /// <summary>The id of a file of <c>content/cameras</c>.</summary>
    private readonly int m_cameraBoundaries;

    public enum CameraAxis { X, Y, Z }

    public CameraBoundaries? CameraBoundaries => AssetCacher.Instance.CacheAsset<CameraBoundaries>(m_cameraBoundaries);

    /// <summary>Squared, like the next one.</summary>
    public float PanArrivedDistance => m_panArrivedDistance * m_panArrivedDistance;

    public float DragMinDistance => m_dragMinDistance * m_dragMinDistance;

    public int LockedHorizontalPanAxisIndex => GetLockedHorizontalAxis(m_lockHorizontalPanning);

    public int LockedVerticalPanAxisIndex => GetLockedVerticalAxis(m_lockVerticalPanning);

    public int GetLockedHorizontalAxis(bool isLocked) => isLocked ? (int)m_horizontalPanAxis : INVALID_CAMERA_AXIS;

    public int GetLockedVerticalAxis(bool isLocked) => isLocked ? (int)m_verticalPanAxis : INVALID_CAMERA_AXIS;
}

/// <summary>A zoom that a board step asks for.</summary>
public sealed record FOVCameraData(float FOVValue = 0, float Time = 1, bool ClampFOVValues = false);
