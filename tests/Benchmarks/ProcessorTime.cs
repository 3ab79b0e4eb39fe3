using System.Runtime.InteropServices;

namespace MORV.Tests;

/// <summary>How long the processor has worked, in milliseconds. Unlike a clock it doesn't count the work of others.</summary>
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
