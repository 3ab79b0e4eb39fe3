using System.Runtime.InteropServices;

namespace Desktop.Devices;

/// <summary>
/// The native memory in which the graphics driver and Skia keep their pictures. On Linux, the C library doesn't return freed memory to the
/// system, and the unused part grows with each change of the game phase.
/// </summary>
internal static unsafe class NativeHeap
{
    private static readonly nint sm_trim =
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library)
        && NativeLibrary.TryGetExport(library, "malloc_trim", out var trim) ? trim : 0;

    /// <summary>Returns unused memory to the system. A no-op where this happens automatically.</summary>
    public static void Trim()
    {
        if (sm_trim != 0) ((delegate* unmanaged<nuint, int>)sm_trim)(0);
    }
}
