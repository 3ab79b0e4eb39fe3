namespace MORV.Tests;

public sealed class CanvasTests : BareScreens
{
    [Fact]
    public void Screens_stay_clear_of_a_notch_and_the_canvas_in_the_3D_scene_keeps_its_full_size()
    {
        var world = UICanvas.GetUICanvas("World")!.CanvasRect;

        Device.SafeArea = new(40, 0, 1240, 640);
        Rest();
        Assert.Equal((40, 0, 1280, 640), EdgesOf(Screens.Box!));
        Assert.Equal((0, 0, 1280, 720), EdgesOf(world));

        Device.SafeArea = new(0, 0, 1280, 720);
        Rest();
        Assert.Equal((0, 0, 1280, 720), EdgesOf(Screens.Box!));
        Assert.Equal((0, 0, 1280, 720), EdgesOf(world));
    }

    [Fact]
    public void Clicks_wait_until_the_last_canvas_has_come_to_rest()
    {
        var blocker = Screens.GetAbove<Canvas>()!.Owner.GetBelow<RaycastBlocker>()!;
        var popups = UICanvas.GetUICanvas("Popups")!;
        var screens = UICanvas.GetUICanvas("Screens")!;
        var hits = new List<UiHit>();
        Rest();

        blocker.SetBlockingCanvas(popups);
        blocker.SetBlockingCanvas(popups);
        blocker.SetBlockingCanvas(screens);
        blocker.UnSetBlockingCanvas(popups);
        Ui.HitsAt(new(5, 5), hits);
        Assert.Single(hits);

        screens.Enabled = false;
        Ui.HitsAt(new(5, 5), hits);
        Assert.Empty(hits);
        Assert.Null(UICanvas.GetUICanvas("Screens"));
    }

    [Theory]
    [InlineData(AspectMode.FitInParent, 2, 1000, 500)]
    [InlineData(AspectMode.FitInParent, 1, 800, 800)]
    [InlineData(AspectMode.FitInParentHeight, 2, 1000, 800)]
    [InlineData(AspectMode.FitInParentWidth, 1, 1000, 800)]
    [InlineData(AspectMode.EnvelopeParent, 2, 1600, 800)]
    [InlineData(AspectMode.EnvelopeParent, 1, 1000, 1000)]
    [InlineData(AspectMode.WidthControlsHeight, 4, 1000, 250)]
    [InlineData(AspectMode.HeightControlsWidth, 0.5f, 400, 800)]
    public void A_scaled_box_has_its_shape_once_its_parent_has_a_size(AspectMode mode, float ratio, int width, int height)
    {
        var parent = new SceneObject("Parent", Screens, withBox: true);
        parent.Box!.SizeDelta = Vector2.Zero;
        var scaled = new SceneObject("Scaled", parent, withBox: true);
        scaled.Box!.Fill();
        var scaler = scaled.Add<AspectRatioScaler>();
        scaler.AspectMode = mode;
        scaler.AspectRatio = ratio;
        Rest();

        parent.Box.SizeDelta = new(1000, 800);
        Rest();

        var (left, bottom, right, top) = EdgesOf(scaled.Box);
        Assert.Equal((width, height), (right - left, top - bottom));
    }

    [Fact]
    public void The_vignette_can_be_hidden_and_shown_again()
    {
        _ = Screens;

        UIVignette.Toggle(false);
        Assert.False(SceneEnvironment.ShowsVignette);
        UIVignette.Toggle(true);
        Assert.True(SceneEnvironment.ShowsVignette);
    }

    /// <summary>Returns the edges in pixels.</summary>
    private static (int Left, int Bottom, int Right, int Top) EdgesOf(Box box)
    {
        var corners = new Vector3[4];
        var camera = Canvas.Above(box.Owner)!.Camera;
        box.WorldCorners(corners);
        var from = Vector3.Round(camera.ToScreen(corners[0]));
        var to = Vector3.Round(camera.ToScreen(corners[2]));
        return ((int)from.X, (int)from.Y, (int)to.X, (int)to.Y);
    }
}
