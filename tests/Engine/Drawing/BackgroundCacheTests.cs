using Desktop;
using Desktop.Canvases;
using SkiaSharp;

namespace Engine.Tests.Drawing;

public class BackgroundCacheTests
{
    [Theory]
    [InlineData("it moves", false, true)]
    [InlineData("it moves for long", true, true)]
    [InlineData("a screen comes", true, true)]
    [InlineData("it moves behind a mere scrim", true, true)]
    [InlineData("the backdrop fades", true, false)]
    [InlineData("the backdrop goes", true, false)]
    [InlineData("its canvas is off", true, false)]
    public void Objects_behind_a_backdrop_are_redrawn_only_where_they_may_be_visible(string change, bool isDrawnAnew, bool isBlurred)
    {
        using var app = new App(new ScreenshotDesktop(), ContentFiles.FindContentFolder(), "");
        using var surface = SKSurface.Create(new SKImageInfo(1280, 720));
        using var kept = new BackgroundCache();
        using var painter = new CanvasPainter(null, kept);
        var layers = new SceneObject("Canvas", withBox: true).Add<Canvas>().Owner;
        var behind = AddImage(layers, "Behind");
        var screen = new SceneObject("Screen", behind.Owner, withBox: true) { IsActive = false };
        var backdrop = AddImage(layers, "Backdrop");
        backdrop.Style = change.EndsWith("scrim") ? "scrim" : "backdrop";
        Draw();
        var before = Draw();
        Assert.NotEqual(default, before);

        behind.Color = new(1, 1, 1);
        if (change == "it moves for long") app.Run(5);
        else if (change == "a screen comes") screen.IsActive = true;
        else if (change == "the backdrop fades") backdrop.Owner.Box!.Alpha = 0.99f;
        else if (change == "the backdrop goes") backdrop.Owner.IsActive = false;
        else if (change == "its canvas is off") layers.Get<Canvas>()!.Enabled = false;

        Assert.Equal((isDrawnAnew, isBlurred), (before != Draw(), kept.IsBlurred));

        SKColor Draw()
        {
            app.Run(0.1f);
            surface.Canvas.Clear();
            kept.Begin(surface);
            painter.Draw(surface.Canvas, null, new(1280, 720));
            using var pixels = surface.PeekPixels();
            return pixels.GetPixelColor(640, 360);
        }
    }

    [Fact]
    public void Nothing_is_drawn_behind_an_opaque_colour_until_it_fades()
    {
        using var app = new App(new ScreenshotDesktop(), ContentFiles.FindContentFolder(), "");
        using var surface = SKSurface.Create(new SKImageInfo(1280, 720));
        using var kept = new BackgroundCache();
        using var painter = new CanvasPainter(null, kept);
        var layers = new SceneObject("Canvas", withBox: true).Add<Canvas>().Owner;
        AddImage(layers, "Behind").Style = "sheet";
        var lid = AddImage(layers, "Lid").Owner;
        AddImage(lid, "Die").Owner.Box!.SetSize(10, 10);
        Assert.Equal([false, true, true], [Draw(), Draw(), Draw()]);

        lid.Box!.Alpha = 0.5f;
        Assert.Equal([false, false], [Draw(), Draw()]);

        bool Draw()
        {
            app.Run(0.1f);
            kept.Begin(surface);
            var isLeftOut = kept.IsShown;
            painter.Draw(surface.Canvas, null, new(1280, 720));
            Assert.False(kept.IsShown);
            return isLeftOut;
        }
    }

    private static Image AddImage(SceneObject parent, string name)
    {
        var image = new SceneObject(name, parent, withBox: true).Add<Image>();
        image.Color = new(0.5f, 0, 0);
        image.Owner.Box!.SetSize(1280, 720);
        return image;
    }
}
