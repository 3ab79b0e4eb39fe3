using Engine;
using SDL;
using static SDL.SDL3;
using static SDL.SDL_EventType;

namespace Desktop.Devices;

/// <summary>Converts keyboard, mouse and touch events to input events, keeping all of them in order, however many a frame has.</summary>
internal sealed unsafe class SdlInput(SDL_Window* window)
{
    private readonly Dictionary<(SDL_TouchID Screen, SDL_FingerID Finger), int> m_fingers = [];
    private TextField? m_field;

    /// <summary>Must be called before the window opens.</summary>
    public static void Prepare()
    {
        // Fingers are separate pointers and a pen acts as the mouse, so neither should cause additional events.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0");
        // The click that activates the window counts as a click in the game, too.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    }

    /// <param name="size">The size of the window in pixels.</param>
    public void Take(in SDL_Event e, Vector2 size)
    {
        switch (e.Type)
        {
            case SDL_EVENT_MOUSE_MOTION:
                Input.Feed(new(Key.None, false, Place(e.motion.x, e.motion.y, size)));
                break;
            // Not every system reports where the mouse has gone. While dragging, the mouse is still tracked.
            case SDL_EVENT_WINDOW_MOUSE_LEAVE when SDL_GetMouseState(null, null) == 0:
                Input.Feed(new(Key.None, false, new(-9999, -9999)));
                break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EVENT_MOUSE_BUTTON_UP when KeyOf(e.button.Button) is var key and not Key.None:
                Input.Feed(new(key, e.button.down, Place(e.button.x, e.button.y, size)) { MadeAt = PressTimes.Of(e.button) });
                break;
            case SDL_EVENT_MOUSE_WHEEL when e.wheel.y != 0:
                Input.Feed(new(Key.None, false, Place(e.wheel.mouse_x, e.wheel.mouse_y, size), Wheel: e.wheel.y));
                break;
            case SDL_EVENT_FINGER_DOWN or SDL_EVENT_FINGER_MOTION or SDL_EVENT_FINGER_UP or SDL_EVENT_FINGER_CANCELED:
                TakeFinger(e.tfinger, size);
                break;
            case SDL_EVENT_KEY_DOWN or SDL_EVENT_KEY_UP:
                TakeKey(e.key);
                break;
            case SDL_EVENT_TEXT_INPUT when e.text.GetText() is { } typed:
                Input.Feed(new(Key.None, false, default, typed));
                break;
        }
    }

    /// <summary>Starts the system's text input while a field has the focus. It supports all scripts, and shows suggestions.</summary>
    public void UpdateTextInput(TextField? field)
    {
        if (field == m_field) return;
        m_field = field;
        if (field?.Owner.Box is not { } box)
        {
            SDL_StopTextInput(window);
            return;
        }
        if (Canvas.Above(field.Owner) is { } canvas)
        {
            var area = AreaOf(box, canvas.Camera);
            SDL_SetTextInputArea(window, &area, 0);
        }
        SDL_StartTextInput(window);
    }

    private static Key KeyOf(SDLButton button) => button switch
    {
        SDLButton.SDL_BUTTON_LEFT => Key.Mouse0,
        SDLButton.SDL_BUTTON_RIGHT => Key.Mouse1,
        SDLButton.SDL_BUTTON_MIDDLE => Key.Mouse2,
        SDLButton.SDL_BUTTON_X1 => Key.Back,
        _ => Key.None,
    };

    /// <summary>Converts a position from desktop units, which may be larger than pixels and are counted from the upper left.</summary>
    private Vector2 Place(float x, float y, Vector2 size)
    {
        var density = SDL_GetWindowPixelDensity(window);
        return new(x * density, size.Y - y * density);
    }

    private SDL_Rect AreaOf(Box box, Camera camera)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        box.WorldCorners(corners);
        var density = SDL_GetWindowPixelDensity(window);
        var upperLeft = camera.ToScreen(corners[1]) / density;
        var lowerRight = camera.ToScreen(corners[3]) / density;
        return new()
        {
            x = (int)upperLeft.X,
            y = (int)(Device.ScreenSize.Y / density - upperLeft.Y),
            w = (int)(lowerRight.X - upperLeft.X),
            h = (int)(upperLeft.Y - lowerRight.Y),
        };
    }

    private void TakeFinger(in SDL_TouchFingerEvent e, Vector2 size)
    {
        var finger = (e.touchID, e.fingerID);
        // Fingers on a touchpad move the mouse instead of touching the screen.
        if (e.type == SDL_EVENT_FINGER_DOWN && SDL_GetTouchDeviceType(e.touchID) <= SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT)
            m_fingers.TryAdd(finger, Enumerable.Range(1, m_fingers.Count + 1).Except(m_fingers.Values).First());
        if (!m_fingers.TryGetValue(finger, out var id)) return;
        if (e.type is SDL_EVENT_FINGER_UP or SDL_EVENT_FINGER_CANCELED) m_fingers.Remove(finger);

        var key = e.type == SDL_EVENT_FINGER_MOTION ? Key.None : Key.Mouse0;
        var at = new Vector2(e.x, 1 - e.y) * size;
        Input.Feed(new(key, e.type == SDL_EVENT_FINGER_DOWN, at, PointerId: id, IsCancelled: e.type == SDL_EVENT_FINGER_CANCELED));
    }

    private void TakeKey(in SDL_KeyboardEvent e)
    {
        if (m_field != null && e.down && Keyboard.CommandKey(e) is var command and not Key.None)
        {
            Input.Feed(new(command, true, default));
            Input.Feed(new(command, false, default));
        }
        // Key repeat is only useful in text fields. Elsewhere, an Escape that closes a page must not close the next one as well.
        else if (Keyboard.At(e.scancode) is var key and not Key.None && (m_field != null || !e.down || !(e.repeat || Keyboard.IsShortcut(e))))
        {
            Input.Feed(new(key, e.down, default));
        }

        // A click earlier in this frame may be about to focus a text field, which must then receive this character.
        if (m_field == null && e.down && Keyboard.Letter(e) is { } letter) Input.Feed(new(Key.None, false, default, letter));
    }
}
