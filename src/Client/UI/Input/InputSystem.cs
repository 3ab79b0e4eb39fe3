namespace MORV.Client;

/// <summary>Tells the 3D world what mouse and keys do. A press that begins on a widget never reaches it.</summary>
public sealed class InputSystem : MonoSingleton<InputSystem>
{
    public const int STANDARD_TOUCH_ID = 0;

    private const float SCROLL_WHEEL_DEAD_ZONE = 0.002f;

    /// <summary>Notches of the wheel that an arrow key is worth in a second.</summary>
    private const float KEY_NOTCHES = 8;

    private bool m_touchIsActive;

    static InputSystem() => AppStatics.OnReset(() =>
        (TouchDownEvent, TouchMovedEvent, TouchUpEvent, MouseScrollWheelEvent, OnBackEvent) = (null, null, null, null, null));

    /// <summary>With the touch's id and its place on the screen, like the next two.</summary>
    public static event Action<int, Vector2>? TouchDownEvent;

    /// <summary>In every frame while it is held, also over widgets.</summary>
    public static event Action<int, Vector2>? TouchMovedEvent;

    public static event Action<int, Vector2>? TouchUpEvent;

    public static event Action<float>? MouseScrollWheelEvent;

    public static event Action? OnBackEvent;

    protected override void OnUpdate()
    {
        if (Input.WentDown(Key.Back))
            OnBackEvent?.Invoke();
        ReadButton();
        ReadWheel();
    }

    private void ReadButton()
    {
        if (Input.WentDown(Key.Mouse0) && !Ui.IsOverWidget(STANDARD_TOUCH_ID))
        {
            m_touchIsActive = true;
            TouchDownEvent?.Invoke(STANDARD_TOUCH_ID, Input.MousePosition);
        }
        else if (m_touchIsActive && Input.IsDown(Key.Mouse0))
        {
            TouchMovedEvent?.Invoke(STANDARD_TOUCH_ID, Input.MousePosition);
        }

        // No "else": a quick click begins and ends within one frame.
        if (m_touchIsActive && !Input.IsDown(Key.Mouse0))
        {
            m_touchIsActive = false;
            TouchUpEvent?.Invoke(STANDARD_TOUCH_ID, Input.MousePosition);
        }
    }

    private static void ReadWheel()
    {
        var keys = (Input.IsDown(Key.Up) ? 1 : Input.IsDown(Key.Down) ? -1 : 0) * KEY_NOTCHES * Clock.RealDelta;
        if (keys != 0)
            MouseScrollWheelEvent?.Invoke(keys);
        else if (MathF.Abs(Input.Wheel) > SCROLL_WHEEL_DEAD_ZONE && !Ui.IsOverWidget(STANDARD_TOUCH_ID))
            MouseScrollWheelEvent?.Invoke(Input.Wheel);
    }
}
