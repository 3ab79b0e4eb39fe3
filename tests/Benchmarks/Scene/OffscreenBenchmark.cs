using Desktop;

namespace MORV.Tests;

/// <summary>Measures what four off-screen pictures add to a frame of the real window, while they are still and while all four turn.</summary>
internal sealed class OffscreenBenchmark : IBenchmark
{
    public void Run()
    {
        using var game = new GameRig(data => new(new Window("MORV", 1280, 720), Repository.Content, data));
        Device.VerticalSync = false;
        Measure("none", []);

        var figure = TestContent.Id("visuals/rigs/figure");
        var hero = TestContent.Id("visuals/heroes/maud-lanternhand");
        var token = new TokenVisualHolder(new(600, 600))
        {
            BaseOptionTID = TestContent.Id("looks/bases/cork"), ModelOptionTID = TestContent.Id("heroes/maud-lanternhand"),
        };
        AppearanceVisualOffscreenRenderer[] rigs =
        [
            AppearanceVisualOffscreenRenderer.Create(Image(), figure, hero, 600, 600, true)!,
            AppearanceVisualOffscreenRenderer.Create(Image(), figure, hero, 600, 600, true)!,
            AppearanceVisualOffscreenRenderer.Create(Image(), figure, token, true)!,
            AppearanceVisualOffscreenRenderer.Create(Image(), TestContent.Id("visuals/rigs/die"), hero, 600, 600, false)!,
        ];
        Measure("still", rigs);
        foreach (var rig in rigs)
        {
            rig.OnTouchDown(1, Vector2.Zero);
            rig.OnTouchMoved(1, new(2, 0));
            rig.OnTouchMoved(1, new(4, 0));
        }

        Measure("turning", rigs);
    }

    private static RawImage Image() => new SceneObject("Image", withBox: true).Add<RawImage>();

    private static void Measure(string what, AppearanceVisualOffscreenRenderer[] rigs)
    {
        const int FRAMES = 60;
        App.Current.Run(0.5f);
        var before = Pictures();
        App.Current.Run(FRAMES / 60f);
        Figures.Print($"offscreen-{what}-pictures", Pictures() - before, $"in {FRAMES} frames");
        Figures.Print($"offscreen-{what}-frame", Figures.Median(Frame), "ms");
        Figures.Print($"offscreen-{what}-allocated", Enumerable.Range(0, 21).Min(_ => Figures.Allocated(Frame, 1)), "bytes");

        long Pictures() => rigs.Sum(rig => rig.GetCamera().PictureCount);
    }

    private static void Frame() => App.Current.Frame(1 / 60f);
}
