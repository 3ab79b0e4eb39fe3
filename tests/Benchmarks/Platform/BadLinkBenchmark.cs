using System.Diagnostics;

namespace MORV.Tests;

/// <summary>Ten thousand purchases over a link that drops, delays, cuts, repeats and garbles. It fails if one counts wrongly.</summary>
public sealed class BadLinkBenchmark : IBenchmark
{
    private const int CALLS = 10_000;

    public void Run()
    {
        using var trial = new BadLinkTrial(seed: 2);
        var watch = Stopwatch.StartNew();
        trial.Run(CALLS);
        Figures.Print("bad-link-calls", CALLS / watch.Elapsed.TotalSeconds, "/s");
        Figures.Print("bad-link-mishaps", trial.Link.Happened.Values.Sum(), "");
        Figures.Print("bad-link-told-as-failed", trial.Failures, "");
    }
}
