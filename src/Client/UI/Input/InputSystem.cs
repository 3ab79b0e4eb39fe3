using System.Buffers;

namespace MORV.Client;

/// <summary>Tells the 3D world what mouse, fingers and keys do. A press that begins on a widget never reaches it.</summary>
[StartsWithGame(StartOrder.UI)]
public sealed class InputSystem : MonoSingleton<InputSystem>
{
    public const int INVALID_TOUCH_ID = -1;

    /// <summary>The mouse.</summary>
    public const int STANDARD_TOUCH_ID = 0;

    /// <summary>The first finger; further ones count up from it.</summary>
    public const int SYNTHETIC_TOUCH_ID = 1;

    private const int MAX_PICKED = 64;

    /// <summary>Each touch that ever began in the world, and whether it is still down.</summary>
    private static readonly Dictionary<int, bool> sm_touchActiveMap = [];

    private readonly bool m_multitouchEnabled = true;

    /// <summary>A computer may have a mouse and a touch screen at once.</summary>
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
        (MouseScrollWheelEvent, OnBackEvent) = (null, null);
    });

    /// <summary>With the touch's id and its place on the screen, like the next two.</summary>
    public static event Action<int, Vector2>? TouchDownEvent;

    /// <summary>In every frame while it is held, also over widgets.</summary>
    public static event Action<int, Vector2>? TouchMovedEvent;

    public static event Action<int, Vector2>? TouchUpEvent;

    /// <summary>A second finger came down. Both go on raising the events of a single touch too.</summary>
    public static event Action? MultiTouchStartEvent;

    /// <summary>In every frame of a pinch, with the places of its two fingers.</summary>
    public static event Action<Vector2, Vector2>? MultiTouchMovedEvent;

    public static event Action? MultiTouchEndedEvent;

    /// <summary>In notches of the wheel.</summary>
    public static event Action<float>? MouseScrollWheelEvent;

    public static event Action? OnBackEvent;

    public float ZoomScrollWheelMultiplier { get; set; } = 1;

    /// <summary>For the arrow keys, which zoom as the wheel does.</summary>
    public float ZoomKeyboardWheelMultiplier { get; set; } = 1;

    public bool MultitouchEnabled => m_multitouchEnabled;

    /// <summary>It began in the world and is still down.</summary>
    public static bool IsTouchActive(int touchID) => sm_touchActiveMap.GetValueOrDefault(touchID);

    /// <summary>It has been down for so long that it looks at something and doesn't click it, on a page as on the table.</summary>
    public static bool IsHold(int touchID) => Input.HeldFor(touchID) >= MORVUISettings.Instance.m_characterEntryHoldDuration;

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
        // First, so that a listener's fault can't leave the touch down for good.
        sm_touchActiveMap[touchID] = false;
        TouchUpEvent?.Invoke(touchID, pos);
    }

    public static void OnMultiTouchStart() => MultiTouchStartEvent?.Invoke();

    public static void OnMultiTouchMoved(Vector2 pinchPoint1, Vector2 pinchPoint2) =>
        MultiTouchMovedEvent?.Invoke(pinchPoint1, pinchPoint2);

    public static void OnMultiTouchEnded() => MultiTouchEndedEvent?.Invoke();

    public static void OnScrollWheel(float value) => MouseScrollWheelEvent?.Invoke(value);

    public static void OnBack() => OnBackEvent?.Invoke();

    /// <summary>Calls back for all that lies under a point of the screen, the nearest first.</summary>
    public static void PickObjectsAtPoint(Vector2 pos, Camera? camera, Action<RayHit>? pickFunc, int layerMask)
    {
        if (pickFunc is null || !camera.Alive())
            return;
        var hits = ArrayPool<RayHit>.Shared.Rent(MAX_PICKED);
        foreach (var hit in hits.AsSpan(0, Pick.Along(camera.RayThrough(pos), hits, layerMask)))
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
