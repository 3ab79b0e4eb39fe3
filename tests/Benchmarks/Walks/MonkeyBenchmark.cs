using System.Diagnostics;

namespace MORV.Tests;

/// <summary>
/// Takes 200,000 random steps, with new seeds each time. It prints each fault that it finds, with the row of test data that repeats it.
/// </summary>
public sealed class MonkeyBenchmark : IBenchmark
{
    private const int STEPS = 200_000, STEPS_A_RUN = 2_000;

    public void Run()
    {
        var watch = Stopwatch.StartNew();
        var screens = new HashSet<int>();
        var faults = 0;
        for (var run = 0; run < STEPS / STEPS_A_RUN; run++)
        {
            var player = Enum.GetValues<MonkeyPlayer>()[run % 3];
            var seed = Random.Shared.Next();
            var monkey = new Monkey(player, seed);
            try
            {
                using (monkey)
                    monkey.Run(STEPS_A_RUN);
            }
            catch (Exception fault)
            {
                faults++;
                Console.WriteLine($"{fault.Message}\n");
            }
            screens.UnionWith(monkey.Screens.Keys);
            Console.WriteLine($"{(run + 1) * STEPS_A_RUN} steps; the last run was {player} with seed {seed}");
        }
        Figures.Print("monkey-steps", STEPS / watch.Elapsed.TotalSeconds, "/s");
        Figures.Print("monkey-screens", screens.Count);
        Figures.Print("monkey-faults", faults);
    }
}
