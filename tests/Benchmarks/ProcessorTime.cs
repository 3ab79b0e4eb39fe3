using System.Runtime.InteropServices;

namespace MORV.Tests;

/// <summary>Returns how many milliseconds the processor has worked. Unlike a clock, this doesn't include the work of other programs.</summary>
internal static partial class ProcessorTime
{
    private const int OF_THREAD = 3;

    public static double OfThisThread
    {
        get
        {
            _ = Read(OF_THREAD, out var time);
            return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
        }
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int Read(int clock, out Time time);

    private readonly record struct Time(long Seconds, long Nanoseconds);
}
