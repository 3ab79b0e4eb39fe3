using System.Diagnostics;
using System.Globalization;
using System.Runtime;

namespace MORV.Tests;

/// <summary>Measures things and prints the figures, one per line.</summary>
public static class Figures
{
    // Longer than the JIT compiler waits before it compiles busy code again (Directory.Build.props).
    private const int COMPILER_IS_DONE_AFTER_MILLISECONDS = 800;
    private const int LONGEST_WARM_UP_MILLISECONDS = 20_000;

    /// <summary>Prints a line such as "battle-turns: 21400 /s".</summary>
    public static void Print(string name, double value, string unit = "") =>
        Console.WriteLine(
            $"{name}: {value.ToString(Math.Abs(value) >= 100 ? "0" : "0.###", CultureInfo.InvariantCulture)} {unit}".TrimEnd());

    /// <summary>Returns the median time in milliseconds, which a short pause of the machine doesn't affect.</summary>
    /// <param name="before">Runs before each round, and isn't measured.</param>
    public static double Median(Action work, int rounds = 200, Action? before = null)
    {
        WarmUp();
        return Enumerable.Range(0, rounds).Select(_ => Once()).Order().ElementAt(rounds / 2);

        // Runs until the JIT compiler is finished: it compiles busy code up to three times, better each time.
        void WarmUp()
        {
            var warming = Stopwatch.StartNew();
            var quiet = Stopwatch.StartNew();
            long compiled = 0;
            while (quiet.ElapsedMilliseconds < COMPILER_IS_DONE_AFTER_MILLISECONDS
                && warming.ElapsedMilliseconds < LONGEST_WARM_UP_MILLISECONDS)
            {
                Once();
                if (JitInfo.GetCompiledMethodCount() is var count && count == compiled)
                    continue;
                compiled = count;
                quiet.Restart();
            }
        }

        double Once()
        {
            before?.Invoke();
            return Milliseconds(work);
        }
    }

    /// <summary>Measures a single run.</summary>
    public static double Milliseconds(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>Returns how many bytes this thread allocates in a round.</summary>
    public static double Allocated(Action work, int rounds = 1000)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var round = 0; round < rounds; round++)
            work();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)rounds;
    }
}
