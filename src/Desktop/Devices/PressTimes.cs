using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Desktop.Devices;

/// <summary>
/// Determines when the mouse was pressed and released. On X11, SDL only knows when it has read the event, which happens once per frame, so
/// a click in a slow frame would look like a hold. The X server knows the actual time.
/// </summary>
internal static unsafe class PressTimes
{
    /// <summary>The type of events from the X server's input extension, and the byte offsets of their fields.</summary>
    private const int GenericEvent = 35, Kind = 36, Data = 48, Time = 40;

    private const int ButtonPress = 4, ButtonRelease = 5;

    private const ulong Millisecond = 1_000_000;

    /// <summary>The time of the event that is being read, or 0 if it is unknown.</summary>
    private static ulong sm_time;

    /// <summary>Must be called after SDL was initialised.</summary>
    public static void Watch()
    {
        if (SDL_GetCurrentVideoDriver() != "x11") return;
        if (Environment.Is64BitProcess) SDL_SetX11EventHook(&Note, 0);
        SDL_SetEventFilter(&Correct, 0);
    }

    /// <returns>The time in seconds, or null if it is unknown.</returns>
    public static double? Of(in SDL_MouseButtonEvent e) => e.timestamp == 0 ? null : e.timestamp / 1e9;

    /// <summary>Called for each event of the X server, before SDL handles it.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Note(nint _, nint e)
    {
        var isButton = *(int*)e == GenericEvent && *(int*)(e + Kind) is ButtonPress or ButtonRelease && *(nint*)(e + Data) != 0;
        sm_time = isButton ? *(ulong*)(*(nint*)(e + Data) + Time) * Millisecond : 0;
        return true;
    }

    /// <summary>Called for each event of SDL, before it is queued.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Correct(nint _, SDL_Event* e)
    {
        if (e->Type is SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP) e->button.timestamp = sm_time;
        return true;
    }
}
