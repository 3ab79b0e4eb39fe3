using System.Runtime.InteropServices;

namespace Desktop.Devices;

/// <summary>
/// Where the graphics driver and the painter of canvases keep their pictures. Linux's C library holds on to what is freed there,
/// and the holes grow with each change of phase.
/// </summary>
internal static unsafe class NativeHeap
{
    private static readonly nint sm_trim =
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library)
        && NativeLibrary.TryGetExport(library, "malloc_trim", out var trim) ? trim : 0;

    /// <summary>Gives the holes back to the system. Does nothing where the system sees to that itself.</summary>
    public static void Trim()
    {
        if (sm_trim != 0) ((delegate* unmanaged<nuint, int>)sm_trim)(0);
    }
}
