using System.Diagnostics;
using System.Globalization;
using Newtonsoft.Json;

namespace MORV.Tests;

/// <summary>Runs a benchmark for several players in parallel, in a few processes, because each process can have only one game at a time.</summary>
public static class SideBySide
{
    /// <summary>The variable that gives such a process the seeds of its players.</summary>
    private const string SEEDS_VARIABLE = "MORV_PLAYERS";

    /// <summary>Marks the line of output that holds one player's result.</summary>
    private const string PLAYED = "played: ";

    /// <param name="benchmark">The benchmark's class. Each process starts it again, which leads back to this method.</param>
    /// <param name="play">Plays for the given seed. The result is passed on as JSON.</param>
    /// <returns>The results of all players. Empty in the processes that play.</returns>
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

    /// <summary>Does the same with players who have finished these numbers of boards, except for those that MORV_BOARDS leaves out.</summary>
    /// <param name="play">Gets the player's seed and the number of boards.</param>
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
