using System.Diagnostics;
using System.Globalization;

namespace MORV.Tests;

/// <summary>Measures and prints, one line a figure.</summary>
public static class Figures
{
    private const int WARM_UP_MILLISECONDS = 600;

    /// <summary>"battle-turns: 21400 /s"</summary>
    public static void Print(string name, double value, string unit = "") =>
        Console.WriteLine(
            $"{name}: {value.ToString(Math.Abs(value) >= 100 ? "0" : "0.###", CultureInfo.InvariantCulture)} {unit}".TrimEnd());

    /// <summary>In milliseconds. The middle one of many: a pause of the machine doesn't count.</summary>
    /// <param name="before">Runs before each round, and isn't measured.</param>
    public static double Median(Action work, int rounds = 200, Action? before = null)
    {
        // Until the compiler has done its best.
        for (var warming = Stopwatch.StartNew(); warming.ElapsedMilliseconds < WARM_UP_MILLISECONDS;)
            Once();
        return Enumerable.Range(0, rounds).Select(_ => Once()).Order().ElementAt(rounds / 2);

        double Once()
        {
            before?.Invoke();
            var start = Stopwatch.GetTimestamp();
            work();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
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
