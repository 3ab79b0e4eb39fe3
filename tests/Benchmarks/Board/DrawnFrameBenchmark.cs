using Desktop;
using Desktop.Rendering;

namespace MORV.Tests;

/// <summary>
/// A frame on the board with the longest road, and in the fullest battle, in a real window. That is tiny: a software renderer then has
/// next to no pixels to fill, and what is left is the game's own work and the calls that draw.
/// </summary>
internal sealed class DrawnFrameBenchmark : IBenchmark
{
    public void Run()
    {
        using var game = new GameRig(data => new(new Window("MORV", 128, 72), Repository.Content, data));
        Device.VerticalSync = false;
        new BoardPlayer(game, board: "the-last-drawer").Continue();
        Measure("largest-board");

        var battle = new SampleBattle(game, 10, SampleBattle.FIVE_HEROES, 10, "creaseman clip pinlet lint the-paperweight").Enter();
        battle.AwaitChoice();
        Measure("fullest-battle");
    }

    private static void Measure(string where)
    {
        App.Current.Run(1);
        var before = DrawCalls.Count;
        Frame();
        Figures.Print($"frame-{where}-draw-calls", DrawCalls.Count - before, "calls");
        Figures.Print($"frame-{where}-drawn", Figures.Median(Frame), "ms");
        Figures.Print($"frame-{where}-allocated", Enumerable.Range(0, 101).Select(_ => Figures.Allocated(Frame, 1)).Order().ElementAt(50), "bytes");
    }

    private static void Frame() => App.Current.Frame(1 / 60f);
}
