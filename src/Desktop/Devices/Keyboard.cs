using System.Text;
using Engine;
using SDL;
using static SDL.SDL_Scancode;

namespace Desktop.Devices;

/// <summary>Maps the system's keys to those of the engine.</summary>
internal static class Keyboard
{
    private const SDL_Keymod Commands = SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_LALT | SDL_Keymod.SDL_KMOD_GUI;

    private static readonly Dictionary<SDL_Scancode, Key> sm_keys = new()
    {
        [SDL_SCANCODE_ESCAPE] = Key.Back, [SDL_SCANCODE_AC_BACK] = Key.Back,
        [SDL_SCANCODE_RETURN] = Key.Enter, [SDL_SCANCODE_KP_ENTER] = Key.Enter,
        [SDL_SCANCODE_SPACE] = Key.Space, [SDL_SCANCODE_TAB] = Key.Tab,
        [SDL_SCANCODE_BACKSPACE] = Key.Backspace, [SDL_SCANCODE_DELETE] = Key.Delete, [SDL_SCANCODE_INSERT] = Key.Insert,
        [SDL_SCANCODE_HOME] = Key.Home, [SDL_SCANCODE_END] = Key.End,
        [SDL_SCANCODE_PAGEUP] = Key.PageUp, [SDL_SCANCODE_PAGEDOWN] = Key.PageDown,
        [SDL_SCANCODE_UP] = Key.Up, [SDL_SCANCODE_DOWN] = Key.Down, [SDL_SCANCODE_LEFT] = Key.Left, [SDL_SCANCODE_RIGHT] = Key.Right,
        [SDL_SCANCODE_LSHIFT] = Key.Shift, [SDL_SCANCODE_RSHIFT] = Key.Shift,
        [SDL_SCANCODE_LCTRL] = Key.Control, [SDL_SCANCODE_RCTRL] = Key.Control,
        [SDL_SCANCODE_LALT] = Key.Alt, [SDL_SCANCODE_RALT] = Key.Alt,
        [SDL_SCANCODE_LGUI] = Key.Super, [SDL_SCANCODE_RGUI] = Key.Super,
        [SDL_SCANCODE_CAPSLOCK] = Key.CapsLock, [SDL_SCANCODE_PRINTSCREEN] = Key.PrintScreen,
        [SDL_SCANCODE_PAUSE] = Key.Pause, [SDL_SCANCODE_APPLICATION] = Key.Menu,
        [SDL_SCANCODE_MINUS] = Key.Minus, [SDL_SCANCODE_EQUALS] = Key.Equal,
        [SDL_SCANCODE_LEFTBRACKET] = Key.LeftBracket, [SDL_SCANCODE_RIGHTBRACKET] = Key.RightBracket,
        [SDL_SCANCODE_BACKSLASH] = Key.Backslash, [SDL_SCANCODE_SLASH] = Key.Slash, [SDL_SCANCODE_GRAVE] = Key.Grave,
        [SDL_SCANCODE_SEMICOLON] = Key.Semicolon, [SDL_SCANCODE_APOSTROPHE] = Key.Quote,
        [SDL_SCANCODE_COMMA] = Key.Comma, [SDL_SCANCODE_PERIOD] = Key.Period,
        [SDL_SCANCODE_0] = Key.D0, [SDL_SCANCODE_KP_0] = Key.Pad0, [SDL_SCANCODE_KP_PERIOD] = Key.PadPeriod,
        [SDL_SCANCODE_KP_DIVIDE] = Key.PadDivide, [SDL_SCANCODE_KP_MULTIPLY] = Key.PadMultiply,
        [SDL_SCANCODE_KP_MINUS] = Key.PadMinus, [SDL_SCANCODE_KP_PLUS] = Key.PadPlus,
    };

    static Keyboard()
    {
        Row(SDL_SCANCODE_A, Key.A, 26);
        Row(SDL_SCANCODE_1, Key.D1, 9);
        Row(SDL_SCANCODE_F1, Key.F1, 12);
        Row(SDL_SCANCODE_KP_1, Key.Pad1, 9);

        static void Row(SDL_Scancode from, Key to, int count)
        {
            for (var i = 0; i < count; i++) sm_keys[from + i] = to + i;
        }
    }

    /// <returns><see cref="Key.None"/> if the engine doesn't support the key.</returns>
    public static Key At(SDL_Scancode place) => sm_keys.GetValueOrDefault(place);

    /// <summary>
    /// Whether the key is pressed together with Control, the left Alt key or Super. Such combinations belong to the desktop, as for
    /// switching the layout.
    /// </summary>
    public static bool IsShortcut(in SDL_KeyboardEvent press) =>
        (press.mod & Commands) != 0 && At(press.scancode) is not (Key.Shift or Key.Control or Key.Alt or Key.Super);

    /// <summary>Returns the editing command of a key press, such as copying. Depends on the key's letter, not on its position.</summary>
    /// <returns><see cref="Key.None"/> if the key press isn't an editing command.</returns>
    public static Key CommandKey(in SDL_KeyboardEvent press)
    {
        var command = OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL;
        // Windows reports the right Alt key, which types characters, as Control and Alt.
        if ((press.mod & command) == 0 || (press.mod & SDL_Keymod.SDL_KMOD_ALT) != 0) return Key.None;
        return press.key switch
        {
            SDL_Keycode.SDLK_X => Key.Cut,
            SDL_Keycode.SDLK_C => Key.Copy,
            SDL_Keycode.SDLK_V => Key.Paste,
            SDL_Keycode.SDLK_A => Key.MarkAll,
            _ => Key.None,
        };
    }

    /// <summary>
    /// Returns the character that a key types. Only used until the system's text input has started, because only that supports accents and
    /// scripts that need several keys.
    /// </summary>
    /// <returns>Null if the key doesn't type anything.</returns>
    public static string? Letter(in SDL_KeyboardEvent press)
    {
        var code = (uint)SDL3.SDL_GetKeyFromScancode(press.scancode, press.mod, false);
        return (press.mod & Commands) == 0 && Rune.TryCreate(code, out var letter) && !Rune.IsControl(letter) ? letter.ToString() : null;
    }
}
