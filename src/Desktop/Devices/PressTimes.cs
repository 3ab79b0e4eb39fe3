using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Desktop.Devices;

/// <summary>
/// When the mouse was pressed and let go. Under X11 the window's library notes only when it read that, which is once a frame: here a
/// click in a slow frame would look like a hold. The screen's server knows the time itself.
/// </summary>
internal static unsafe class PressTimes
{
    /// <summary>An event of the server's extension for input devices, and where its parts lie, in bytes.</summary>
    private const int GenericEvent = 35, Kind = 36, Data = 48, Time = 40;

    private const int ButtonPress = 4, ButtonRelease = 5;

    private const ulong Millisecond = 1_000_000;

    /// <summary>That of the event which is being read; 0: the server doesn't tell.</summary>
    private static ulong sm_time;

    /// <summary>After the window's library has started.</summary>
    public static void Watch()
    {
        if (SDL_GetCurrentVideoDriver() != "x11") return;
        if (Environment.Is64BitProcess) SDL_SetX11EventHook(&Note, 0);
        SDL_SetEventFilter(&Correct, 0);
    }

    /// <returns>In seconds; null: nobody knows.</returns>
    public static double? Of(in SDL_MouseButtonEvent e) => e.timestamp == 0 ? null : e.timestamp / 1e9;

    /// <summary>Sees each event before the window's library does.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Note(nint _, nint e)
    {
        var isButton = *(int*)e == GenericEvent && *(int*)(e + Kind) is ButtonPress or ButtonRelease && *(nint*)(e + Data) != 0;
        sm_time = isButton ? *(ulong*)(*(nint*)(e + Data) + Time) * Millisecond : 0;
        return true;
    }

    /// <summary>Sees what the library has made of it, before it is queued.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Correct(nint _, SDL_Event* e)
    {
        if (e->Type is SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP) e->button.timestamp = sm_time;
        return true;
    }
}
