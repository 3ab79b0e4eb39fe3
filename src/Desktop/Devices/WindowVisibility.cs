using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Desktop.Devices;

/// <summary>
/// Detects whether the window is visible. On Wayland, few desktops report that a window is minimised or on another workspace. But all of
/// them signal when they want the next frame, which they only do while the window is visible.
/// </summary>
internal static unsafe class WindowVisibility
{
    private const string Wayland = "libwayland-client.so.0";

    /// <summary>The number of the request "frame" of a Wayland surface.</summary>
    private const uint Frame = 3;

    /// <summary>After how many nanoseconds without a signal the window counts as hidden. A busy desktop may also need some time.</summary>
    private const ulong Timeout = 2_000_000_000;

    private static nint sm_surface, sm_answerKind, sm_question;
    private static nint* sm_listener;

    /// <summary>Since when the game has been waiting for the signal, or 0 if it hasn't checked yet.</summary>
    private static ulong sm_waitsSince;

    /// <summary>Whether the window is visible. Only valid after the events were processed. Always true except on Wayland.</summary>
    public static bool IsVisible
    {
        get
        {
            if (sm_question == 0) return true;
            if (sm_waitsSince == 0) sm_waitsSince = SDL_GetTicksNS();
            return SDL_GetTicksNS() - sm_waitsSince < Timeout;
        }
    }

    public static void Watch(SDL_Window* window)
    {
        sm_surface = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WAYLAND_SURFACE_POINTER, 0);
        if (sm_surface == 0) return;
        sm_answerKind = NativeLibrary.GetExport(NativeLibrary.Load(Wayland), "wl_callback_interface");
        sm_listener = (nint*)RuntimeHelpers.AllocateTypeAssociatedMemory(typeof(WindowVisibility), sizeof(nint));
        *sm_listener = (nint)(delegate* unmanaged[Cdecl]<nint, nint, uint, void>)&TakeAnswer;
    }

    /// <summary>Requests a signal for the next frame. Must be called directly before a frame is shown.</summary>
    public static void RequestSignal()
    {
        if (sm_surface == 0 || sm_question != 0) return;
        nint filledIn = 0;
        sm_question = wl_proxy_marshal_array_constructor(sm_surface, Frame, &filledIn, sm_answerKind);
        sm_waitsSince = 0;
        _ = wl_proxy_add_listener(sm_question, sm_listener, 0);
    }

    /// <summary>Receives the signal while events are being processed.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void TakeAnswer(nint _, nint question, uint time)
    {
        wl_proxy_destroy(question);
        sm_question = 0;
    }

    [DllImport(Wayland)]
    private static extern nint wl_proxy_marshal_array_constructor(nint proxy, uint request, nint* arguments, nint kind);

    [DllImport(Wayland)]
    private static extern int wl_proxy_add_listener(nint proxy, nint* listener, nint data);

    [DllImport(Wayland)]
    private static extern void wl_proxy_destroy(nint proxy);
}
