using Desktop;
using Desktop.Rendering;

namespace MORV.Tests;

/// <summary>
/// Measures a frame at home, on the board with the longest road, and in the fullest battle, in a real window: how much processor time the
/// game's own work and its draw calls take on the game's thread. Without a graphics card that is an upper bound, because a software
/// renderer fills most pixels on other threads, but transforms all vertices on this one.
/// </summary>
internal sealed class DrawnFrameBenchmark : IBenchmark
{
    private const int FRAMES = 31;

    public void Run()
    {
        // Nothing is drawn on the way to a place, because that would take minutes with a software renderer.
        Window? window = null;
        using var game = new GameRig(data => new(window = new("MORV", 640, 360) { DrawsOnlyScreenshots = true }, Repository.Content, data));
        Measure(window!, "home", () => game.Enter(new HomePhase()));
        Measure(window!, "largest-board", () => new BoardPlayer(game, board: "the-last-drawer").Continue());
        Measure(window!, "fullest-battle", () =>
            new SampleBattle(game, 10, SampleBattle.FIVE_HEROES, 10, "creaseman clip pinlet lint the-paperweight").Enter().AwaitChoice());
    }

    private static void Measure(Window window, string where, Action goThere)
    {
        Console.WriteLine($"on the way to: {where}");
        goThere();
        window.DrawsOnlyScreenshots = false;
        // Draw every frame, however soon it comes after the last.
        Device.VerticalSync = false;
        window.Device.RefreshRate = int.MaxValue;
        for (var frame = 0; frame < FRAMES; frame++)
            Frame();

        var before = DrawCalls.Count;
        Frame();
        Figures.Print($"frame-{where}-draw-calls", DrawCalls.Count - before, "calls");
        Figures.Print($"frame-{where}-drawn", MiddleOf(Milliseconds), "ms");
        Figures.Print($"frame-{where}-allocated", MiddleOf(() => Figures.Allocated(Frame, 1)), "bytes");
        window.DrawsOnlyScreenshots = true;
    }

    private static double MiddleOf(Func<double> measure) => Enumerable.Range(0, FRAMES).Select(_ => measure()).Order().ElementAt(FRAMES / 2);

    private static double Milliseconds()
    {
        var start = ProcessorTime.OfThisThread;
        Frame();
        return ProcessorTime.OfThisThread - start;
    }

    private static void Frame() => App.Current.Frame(1 / 60f);
}
