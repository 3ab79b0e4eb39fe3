namespace MORV.Client;

/// <summary>How the <see cref="BaseCamera"/> on the same object looks and moves. Times are seconds, speeds units a second.</summary>
public sealed class CameraSettings : Component
{
    public float m_fovDefault = 60;
    public float m_nearClipPlane = 1, m_farClipPlane = 80;

    /// <summary>The distance that is sharp, and how quickly the rest is not; an aperture of 0: all is sharp.</summary>
    public float m_focus = 11, m_aperture;

    /// <summary>The player may drag the view and zoom with the wheel.</summary>
    public bool m_allowUserMovement;

    /// <summary>Degrees for one notch of the wheel, and the time that they take.</summary>
    public float m_scrollFOVMultiplier = 5, m_pinchFOVTime = 0.1f;

    /// <summary>Of the return into the soft limits of the zoom.</summary>
    public float m_fovBoundsTime = 0.5f;

    /// <summary>How far the pointer must move over the table before a press is a drag.</summary>
    public float m_dragMinDistance = 0.1f;

    public float m_panDefaultSpeed = 250, m_panDefaultSmoothTime = 0.025f;

    /// <summary>Of the way back into the inner bounds.</summary>
    public float m_panBoundsSpeed = 50, m_panBoundsSmoothTime = 0.1f;

    /// <summary>Of recentring and following.</summary>
    public float m_smoothTime = 0.8f, m_maxSpeed = 100;

    /// <summary>A recentring jumps to its end after this time.</summary>
    public float m_panningToScrollTargetTimeLimit = 5;

    /// <summary>The squared distance at which a recentring has arrived.</summary>
    public float m_cinematicPanArrivedDistance = 0.6f;
}

/// <summary>The part of the table that a camera may show, x by z, and how far it may zoom.</summary>
/// <param name="Inner">Where the view comes to rest.</param>
/// <param name="Outer">How far a drag may carry it.</param>
public sealed record CameraBoundaries(Rect Inner, Rect Outer, float FOVMin, float FOVMax, float FOVAbsoluteMin, float FOVAbsoluteMax);

/// <summary>A zoom that a board step asks for.</summary>
public readonly record struct FOVCameraData(float FOVValue, float Time = 1, bool ClampFOVValues = false);
