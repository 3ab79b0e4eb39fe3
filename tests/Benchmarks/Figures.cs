using System.Diagnostics;
using System.Globalization;
using System.Runtime;

namespace MORV.Tests;

/// <summary>Measures and prints, one line a figure.</summary>
public static class Figures
{
    // Longer than the compiler waits before it compiles busy code anew (Directory.Build.props).
    private const int COMPILER_IS_DONE_AFTER_MILLISECONDS = 800;
    private const int LONGEST_WARM_UP_MILLISECONDS = 20_000;

    /// <summary>"battle-turns: 21400 /s"</summary>
    public static void Print(string name, double value, string unit = "") =>
        Console.WriteLine(
            $"{name}: {value.ToString(Math.Abs(value) >= 100 ? "0" : "0.###", CultureInfo.InvariantCulture)} {unit}".TrimEnd());

    /// <summary>In milliseconds. The middle one of many: a pause of the machine doesn't count.</summary>
    /// <param name="before">Runs before each round, and isn't measured.</param>
    public static double Median(Action work, int rounds = 200, Action? before = null)
    {
        WarmUp();
        return Enumerable.Range(0, rounds).Select(_ => Once()).Order().ElementAt(rounds / 2);

        // Until the compiler has done its best: busy code is compiled up to three times, each time better.
        void WarmUp()
        {
            var (warming, quiet) = (Stopwatch.StartNew(), Stopwatch.StartNew());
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

    /// <summary>Of a single time.</summary>
    public static double Milliseconds(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>Bytes a round, on this thread.</summary>
    public static double Allocated(Action work, int rounds = 1000)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var round = 0; round < rounds; round++)
            work();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)rounds;
    }
}
