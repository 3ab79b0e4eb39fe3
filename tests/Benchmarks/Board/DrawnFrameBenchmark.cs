using Desktop;
using Desktop.Rendering;

namespace MORV.Tests;

/// <summary>
/// A frame on the board with the longest road, in a real window. That is tiny: a software renderer then has next to no pixels to fill,
/// and what is left is the game's own work and the calls that draw.
/// </summary>
internal sealed class BoardFrameBenchmark : IBenchmark
{
    public void Run()
    {
        using var game = new GameRig(data => new(new Window("MORV", 128, 72), Repository.Content, data));
        Device.VerticalSync = false;
        new BoardPlayer(game, board: "the-last-drawer").Continue();
        App.Current.Run(1);

        var before = DrawCalls.Count;
        Frame();
        Figures.Print("frame-largest-board-draw-calls", DrawCalls.Count - before, "calls");
        Figures.Print("frame-largest-board-drawn", Figures.Median(Frame), "ms");
        Figures.Print("frame-largest-board-allocated",
            Enumerable.Range(0, 101).Select(_ => Figures.Allocated(Frame, 1)).Order().ElementAt(50), "bytes");
    }

    private static void Frame() => App.Current.Frame(1 / 60f);
}
