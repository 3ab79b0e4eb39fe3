using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Desktop.Rendering;

/// <summary>
/// A workaround for Mesa's software renderer. It frees the lock of a render pass as soon as the pass is drawn, although one of its threads
/// may still be about to release that lock. That thread then writes to freed memory, which can crash the game without any message. As long
/// as there is a sync object for the pass, its lock isn't freed. Copies that the driver makes within a pass remain unprotected.
/// </summary>
internal static unsafe class MesaWorkaround
{
    /// <summary>How many sync objects are kept, enough for about twenty frames.</summary>
    private const int Held = 1024;

    private const int CommandsComplete = 0x9117;

    private static readonly delegate* unmanaged<int, uint, void> sm_bind = (delegate* unmanaged<int, uint, void>)SDL_GL_GetProcAddress("glBindFramebuffer");
    private static readonly delegate* unmanaged<int, int, nint> sm_hold = (delegate* unmanaged<int, int, nint>)SDL_GL_GetProcAddress("glFenceSync");
    private static readonly delegate* unmanaged<nint, void> sm_release = (delegate* unmanaged<nint, void>)SDL_GL_GetProcAddress("glDeleteSync");
    private static readonly nint[] sm_held = new nint[Held];
    private static int sm_next;

    /// <summary>A replacement for "glBindFramebuffer", with which each pass begins.</summary>
    public static nint Begin => (nint)(delegate* unmanaged<int, uint, void>)&HoldLast;

    [UnmanagedCallersOnly]
    private static void HoldLast(int target, uint frame)
    {
        ref var oldest = ref sm_held[sm_next];
        if (oldest != 0) sm_release(oldest);
        oldest = sm_hold(CommandsComplete, 0);
        sm_next = (sm_next + 1) % Held;
        sm_bind(target, frame);
    }
}
