using System.Diagnostics;

namespace MORV.Tests;

/// <summary>
/// Makes ten thousand purchases over a connection that drops, delays, cuts, repeats and garbles messages. It fails if any of them is
/// counted wrongly.
/// </summary>
public sealed class BadLinkBenchmark : IBenchmark
{
    private const int CALLS = 10_000;

    public void Run()
    {
        using var trial = new BadLinkTrial(seed: 2);

        // Don't print the log, because each expected fault writes a line. Unexpected errors still fail the trial.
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
