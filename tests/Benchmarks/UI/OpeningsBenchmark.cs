namespace MORV.Tests;

/// <summary>
/// How long does the game work when a screen appears for the first time? A player who owns everything presses every control. The time of a
/// screen is that of its slowest frame, without drawing and without the service. Prints the ten slowest screens.
/// </summary>
public sealed class OpeningsBenchmark : IBenchmark
{
    private const int NAMED = 10;

    public void Run()
    {
        Dictionary<int, double> openings = [];
        using var game = new GameRig(data => new(new TimedDesktop(openings), Repository.Content, data));
        game.MakeFinished();
        game.Enter(new LobbyPhase());
        var walker = new Walker();
        walker.Enter(game);
        walker.Explore();

        var slowestFirst = openings.OrderByDescending(opening => opening.Value).ToList();
        Figures.Print("openings", openings.Count, "screens");
        Figures.Print("openings-median", slowestFirst[openings.Count / 2].Value, "ms");
        foreach (var (screen, milliseconds) in slowestFirst.Take(NAMED))
            Figures.Print($"opening-{TestContent.Library.Index.PathOf(screen)}", milliseconds, "ms");
    }
}
