using System.Diagnostics;

namespace MORV.Tests;

/// <summary>Ten thousand purchases over a link that drops, delays, cuts, repeats and garbles. It fails if one counts wrongly.</summary>
public sealed class BadLinkBenchmark : IBenchmark
{
    private const int CALLS = 10_000;

    public void Run()
    {
        using var trial = new BadLinkTrial(seed: 2);

        // Each mishap is a line in the log. One that isn't expected fails the trial all the same.
        var terminal = Logger.FindReactor(DebugReactor.SUBSYS);
        var level = terminal?.DefaultTriggerLevel ?? LogLevel.None;
        terminal?.DefaultTriggerLevel = LogLevel.None;
        var watch = Stopwatch.StartNew();
        trial.Run(CALLS);
        terminal?.DefaultTriggerLevel = level;
        Figures.Print("bad-link-calls", CALLS / watch.Elapsed.TotalSeconds, "/s");
        Figures.Print("bad-link-mishaps", trial.Link.Happened.Values.Sum(), "");
        Figures.Print("bad-link-told-as-failed", trial.Failures, "");
    }
}
