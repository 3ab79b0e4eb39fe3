using Desktop;

namespace MORV.Tests;

/// <summary>
/// Opens an empty window and measures its memory. Without a graphics card the renderer is part of the process, so that memory belongs to
/// the renderer, not to the game.
/// </summary>
internal static class EmptyWindow
{
    public static App Open(string data, int width, int height, out long bytes)
    {
        var before = Environment.WorkingSet;
        var app = new App(new Window("MORV", width, height) { DrawsOnlyScreenshots = true }, Repository.Content, data);
        app.Run(0.1f);
        UiDriver.SaveScreenshot(Path.Combine(data, "shot.png"));
        bytes = Environment.WorkingSet - before;
        return app;
    }
}
