using Desktop;

namespace MORV.Tests;

/// <summary>
/// Without a graphics card the renderer lies in the process that draws. What an empty window adds to it is the renderer's, not the game's.
/// </summary>
internal static class EmptyWindow
{
    public static App Open(string data, int width, int height, out long bytes)
    {
        var before = Environment.WorkingSet;
        var app = new App(new Window("MORV", width, height) { DrawsOnlyShots = true }, Repository.Content, data);
        app.Run(0.1f);
        Hand.Shot(Path.Combine(data, "shot.png"));
        bytes = Environment.WorkingSet - before;
        return app;
    }
}
