using System.Diagnostics;
using System.Globalization;
using Newtonsoft.Json;

namespace MORV.Tests;

/// <summary>Has a benchmark play for several players side by side, in a few processes: there is only one game at a time in each.</summary>
public static class SideBySide
{
    /// <summary>For such a process: the seeds of its players.</summary>
    private const string SEEDS_VARIABLE = "MORV_PLAYERS";

    /// <summary>Begins the line that tells of one of them.</summary>
    private const string PLAYED = "played: ";

    /// <param name="benchmark">Its class. Each process starts it anew, and it comes back here.</param>
    /// <param name="play">From the player's seed; what it returns goes through JSON.</param>
    /// <returns>Nothing in the processes of the players.</returns>
    public static List<T> Play<T>(Type benchmark, int count, Func<int, T> play)
    {
        if (Environment.GetEnvironmentVariable(SEEDS_VARIABLE) is { } seeds)
        {
            foreach (var seed in seeds.Split(' '))
                Console.WriteLine(PLAYED + JsonConvert.SerializeObject(play(int.Parse(seed, CultureInfo.InvariantCulture))));
            return [];
        }

        var jobs = Environment.GetEnvironmentVariable("MORV_JOBS") is { Length: > 0 } few
            ? int.Parse(few, CultureInfo.InvariantCulture)
            : Environment.ProcessorCount;
        var processes = Enumerable.Range(1, count).GroupBy(seed => seed % jobs).Select(share => Start(benchmark, share)).ToList();
        var told = Task.WhenAll(processes.Select(process => process.StandardOutput.ReadToEndAsync())).Result;
        processes.ForEach(process => process.Dispose());
        return told.SelectMany(text => text.Split('\n')).Where(line => line.StartsWith(PLAYED, StringComparison.Ordinal))
            .Select(line => JsonConvert.DeserializeObject<T>(line[PLAYED.Length..])!).ToList();
    }

    /// <summary>The same for players who have done so many boards; those that MORV_BOARDS doesn't name are left out.</summary>
    /// <param name="play">From the player's seed and the boards.</param>
    public static List<T> PlayAlongCampaign<T>(Type benchmark, int count, int[] boardsDone, Func<int, int, IEnumerable<T>> play)
    {
        var named = boardsDone.Intersect(CampaignBalance.Boards(boardsDone[^1]));
        return [.. Play(benchmark, count, seed => named.SelectMany(boards => play(seed, boards)).ToList()).SelectMany(all => all)];
    }

    private static Process Start(Type benchmark, IEnumerable<int> seeds)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [benchmark.Name]) { RedirectStandardOutput = true };
        start.Environment[SEEDS_VARIABLE] = string.Join(' ', seeds);
        return Process.Start(start)!;
    }
}
