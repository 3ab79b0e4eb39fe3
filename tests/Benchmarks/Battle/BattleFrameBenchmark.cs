using System.Diagnostics;

namespace MORV.Tests;

/// <summary>What a frame of a full battle costs, without the drawing: while a hero waits, and while the battle plays itself.</summary>
public sealed class BattleFrameBenchmark : IBenchmark
{
    public void Run()
    {
        using var game = new GameRig();
        var battle = new SampleBattle(game, 18, SampleBattle.FIVE_HEROES, 18, "envelope blotter corner-cutter the-paperweight pinlet").Enter();
        battle.AwaitChoice();
        game.App.Run(5);
        Measure(game, "a hero waits", 300);

        battle.Combat.SetAutoPlay(true);
        game.App.Run(20);
        Measure(game, "auto-play", 3000);
    }

    private static void Measure(GameRig game, string what, int frames)
    {
        var times = new double[frames];
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            game.App.Frame(1 / 60f);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;

        Array.Sort(times);
        Figures.Print($"{what}: median frame", times[frames / 2], "ms");
        Figures.Print($"{what}: 99th of 100 frames", times[frames * 99 / 100], "ms");
        Figures.Print($"{what}: allocated", (double)bytes / frames, "bytes a frame");
    }
}
