using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Desktop.Devices;

/// <summary>
/// Whether anybody sees the window. On Wayland few desktops tell of minimising or of another workspace. But each says when the next
/// picture is wanted, and that only while the window is seen.
/// </summary>
internal static unsafe class WindowVisibility
{
    private const string Wayland = "libwayland-client.so.0";

    /// <summary>"frame" among the requests of a surface.</summary>
    private const uint Frame = 3;

    /// <summary>A busy desktop lets the answer wait, too.</summary>
    private const ulong Timeout = 2_000_000_000;

    private static nint sm_surface, sm_answerKind, sm_question;
    private static nint* sm_listener;

    /// <summary>0: the game hasn't looked for the answer yet.</summary>
    private static ulong sm_waitsSince;

    /// <summary>After the events are read. Elsewhere than on Wayland it is always there.</summary>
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

    /// <summary>Right before a picture is shown.</summary>
    public static void RequestSignal()
    {
        if (sm_surface == 0 || sm_question != 0) return;
        nint filledIn = 0;
        sm_question = wl_proxy_marshal_array_constructor(sm_surface, Frame, &filledIn, sm_answerKind);
        sm_waitsSince = 0;
        _ = wl_proxy_add_listener(sm_question, sm_listener, 0);
    }

    /// <summary>While events are read.</summary>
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
