using System.Buffers;

namespace MORV.Client;

/// <summary>Passes mouse, touch and keyboard input on to the 3D world. Presses that begin on a widget are ignored.</summary>
[StartsWithGame(StartOrder.UI)]
public sealed class InputSystem : MonoSingleton<InputSystem>
{
    [PublicAPI] public const int INVALID_TOUCH_ID = -1;

    /// <summary>The id of the mouse.</summary>
    public const int STANDARD_TOUCH_ID = 0;

    /// <summary>The id of the first finger. Further fingers have the following ids.</summary>
    public const int SYNTHETIC_TOUCH_ID = 1;

    private const int MAX_PICKED = 64;

    /// <summary>All touches that ever began in the world, and whether each is still down.</summary>
    private static readonly Dictionary<int, bool> sm_touchActiveMap = [];

    [FromLayout] private readonly bool m_multitouchEnabled = true;

    /// <summary>One for each kind of device, as a computer may have both a mouse and a touch screen.</summary>
    private InputPlatform[] m_inputPlatforms = [];

    static InputSystem() => AppStatics.OnReset(() =>
    {
        sm_touchActiveMap.Clear();
        TouchDownEvent = null;
        TouchMovedEvent = null;
        TouchUpEvent = null;
        MultiTouchStartEvent = null;
        MultiTouchMovedEvent = null;
        MultiTouchEndedEvent = null;
        MouseScrollWheelEvent = null;
        OnBackEvent = null;
    });

    /// <summary>Raised with the touch's id and its position on the screen.</summary>
    public static event Action<int, Vector2>? TouchDownEvent;

    /// <summary>Raised in every frame while the touch is held, even over widgets, with its id and its position on the screen.</summary>
    public static event Action<int, Vector2>? TouchMovedEvent;

    /// <summary>Raised with the touch's id and its position on the screen.</summary>
    public static event Action<int, Vector2>? TouchUpEvent;

    /// <summary>Raised when a second finger is put down. The events for single touches are still raised for both fingers.</summary>
    [PublicAPI] public static event Action? MultiTouchStartEvent;

    /// <summary>Raised in every frame of a pinch, with the positions of its two fingers.</summary>
    public static event Action<Vector2, Vector2>? MultiTouchMovedEvent;

    public static event Action? MultiTouchEndedEvent;

    /// <summary>Raised with the number of notches that the mouse wheel has turned.</summary>
    public static event Action<float>? MouseScrollWheelEvent;

    public static event Action? OnBackEvent;

    public float ZoomScrollWheelMultiplier { get; set; } = 1;

    /// <summary>The multiplier for the arrow keys, which zoom like the mouse wheel.</summary>
    public float ZoomKeyboardWheelMultiplier { get; set; } = 1;

    public bool MultitouchEnabled => m_multitouchEnabled;

    /// <summary>Whether a touch that began in the world is still down.</summary>
    public static bool IsTouchActive(int touchID) => sm_touchActiveMap.GetValueOrDefault(touchID);

    public static void OnTouchDown(int touchID, Vector2 pos)
    {
        TouchDownEvent?.Invoke(touchID, pos);
        sm_touchActiveMap[touchID] = true;
    }

    public static void OnTouchMoved(int touchID, Vector2 pos)
    {
        if (IsTouchActive(touchID))
            TouchMovedEvent?.Invoke(touchID, pos);
    }

    public static void OnTouchUp(int touchID, Vector2 pos)
    {
        if (!IsTouchActive(touchID))
            return;
        // This comes first, so that the touch doesn't stay down for good if a listener throws.
        sm_touchActiveMap[touchID] = false;
        TouchUpEvent?.Invoke(touchID, pos);
    }

    public static void OnMultiTouchStart() => MultiTouchStartEvent?.Invoke();

    public static void OnMultiTouchMoved(Vector2 pinchPoint1, Vector2 pinchPoint2) =>
        MultiTouchMovedEvent?.Invoke(pinchPoint1, pinchPoint2);

    public static void OnMultiTouchEnded() => MultiTouchEndedEvent?.Invoke();

    public static void OnScrollWheel(float value) => MouseScrollWheelEvent?.Invoke(value);

    /// <summary>Closes the developer console if it is open, even while the game itself ignores the key, as during a tutorial.</summary>
    public static void OnBack()
    {
        if (CSRManager.HasInstance && CSRManager.Instance.IsCSRMenuSeen)
            CSRManager.Instance.GoBack();
        else
            OnBackEvent?.Invoke();
    }

    /// <summary>Calls back for every object under a point of the screen, the nearest first.</summary>
    public static void PickObjectsAtPoint(Vector2 pos, Camera? camera, Action<RayHit>? pickFunc, int layerMask)
    {
        if (pickFunc is null || !camera.Alive())
            return;
        var hits = ArrayPool<RayHit>.Shared.Rent(MAX_PICKED);
        foreach (var hit in hits.AsSpan(0, Raycast.Along(camera.RayThrough(pos), hits, layerMask)))
            pickFunc(hit);
        ArrayPool<RayHit>.Shared.Return(hits, clearArray: true);
    }

    protected override void OnStarted()
    {
        m_inputPlatforms = [new InputPlatformDesktop(this), new InputPlatformMobile()];
        Input.MultiTouch = m_multitouchEnabled;
    }

    protected override void OnUpdate()
    {
        foreach (var platform in m_inputPlatforms)
            platform.Update();
    }
}
