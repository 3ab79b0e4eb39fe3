namespace MORV.Client;

/// <summary>Mouse and keyboard.</summary>
public sealed class InputPlatformDesktop(InputSystem settings) : InputPlatform
{
    private const int MOUSE = InputSystem.STANDARD_TOUCH_ID;
    private const float SCROLL_WHEEL_DEAD_ZONE = 0.002f;

    /// <summary>How many notches of the mouse wheel an arrow key counts for per second, regardless of the frame rate.</summary>
    private const float KEY_NOTCHES = 8;

    public override void Update()
    {
        if (Input.WentDown(Key.Back))
            InputSystem.OnBack();
        ReadButton();
        ReadWheel();
    }

    private static void ReadButton()
    {
        if (Input.WentDown(Key.Mouse0) && !IsOverUI(MOUSE))
            InputSystem.OnTouchDown(MOUSE, Input.MousePosition);
        else if (Input.IsDown(Key.Mouse0))
            InputSystem.OnTouchMoved(MOUSE, Input.MousePosition);
        else
            InputSystem.OnTouchUp(MOUSE, Input.MousePosition);
    }

    private void ReadWheel()
    {
        var direction = Input.IsDown(Key.Up) ? 1 : Input.IsDown(Key.Down) ? -1 : 0;
        if (direction != 0 && !UIManager.Instance.IsTableCovered)
            InputSystem.OnScrollWheel(direction * settings.ZoomKeyboardWheelMultiplier * KEY_NOTCHES * Clock.RealDelta);
        // Over a widget, the wheel scrolls a list instead.
        else if (MathF.Abs(Input.Wheel) > SCROLL_WHEEL_DEAD_ZONE && !IsOverUI(MOUSE))
            InputSystem.OnScrollWheel(Input.Wheel * settings.ZoomScrollWheelMultiplier);
    }
}
