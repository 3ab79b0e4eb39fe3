namespace MORV.Tests;

public sealed class HelperTests : BareScreens
{
    [Theory]
    [InlineData(0.5f, 2.25f, true, "full full done", 0.25f)]
    [InlineData(0.5f, 2.25f, false, "full done", 1)]
    [InlineData(1, 0.25f, false, "done", 0.25f)] // starting from a full bar doesn't count as filling it
    [InlineData(1, 1, false, "done", 1)]
    public void A_timed_fill_reports_each_time_it_is_full(float from, float to, bool wrap, string said, float end)
    {
        var image = Widget("Bar", Screens, default, new(100, 8)).Add<Image>();
        image.Fill = from;

        image.FillOverTime(to, 1, wrap, Say("full"), Say("done"));
        App.Run(2);

        Assert.Equal(said, string.Join(' ', Said));
        Assert.Equal(end, image.Fill, 0.001f);
    }

    [Theory]
    [InlineData(AttachMode.POSITION, 200, 10)]
    [InlineData(AttachMode.BOUNDS_CENTER, 220, 10)]
    [InlineData(AttachMode.BOUNDS_FILL, 220, 80)]
    [InlineData(AttachMode.BOUNDS_SYMMETRIC, 200, 120)]
    public void A_widget_in_a_moved_panel_is_placed_exactly_on_its_target(AttachMode mode, float x, float width)
    {
        var target = Widget("Target", Screens, new(200, 100), new(80, 40));
        target.Box!.Pivot = new(0.25f, 0.5f);
        var marker = Widget("Marker", Widget("Panel", Screens, new(-300, 50), new(400, 400)), default, new(10, 10));
        App.Run(0.1f);

        marker.AttachToTarget(target, mode);

        var point = Screens.ToLocal(marker.Position);
        Assert.Equal((x, 100, width), (MathF.Round(point.X), MathF.Round(point.Y), MathF.Round(marker.Box!.Area.Width)));
    }

    [Theory]
    [InlineData(0, true, true)]
    [InlineData(620, false, true)]
    [InlineData(700, false, false)]
    public void A_widget_counts_as_on_screen_by_its_corners(float x, bool fully, bool partly)
    {
        var box = Widget("Widget", Screens, new(x, 0), new(100, 100)).Box;
        var camera = Canvas.Above(Screens)!.Camera;

        Assert.Equal((fully, partly), (UIUtils.IsObjectOnScreen(box, camera, true), UIUtils.IsObjectOnScreen(box, camera, false)));
    }

    [Fact]
    public void A_click_on_a_redirecting_area_presses_its_button_unless_the_button_is_disabled()
    {
        var button = Widget("Button", Screens, new(300, 0), new(80, 40)).Add<CoreButton>();
        var area = Widget("Area", Screens, default, new(80, 40));
        area.Add<Image>();
        area.Add<RedirectClick>().RedirectTo = button;
        button.Clicked += Say("pressed");

        UiDriver.Click("Area");
        button.IsInteractable = false;
        UiDriver.Click("Area");

        Assert.Equal(["pressed"], Said);
    }

    private static SceneObject Widget(string name, SceneObject parent, Vector2 at, Vector2 size)
    {
        var box = new SceneObject(name, parent, withBox: true).Box!;
        box.AnchorMin = new(0.5f);
        box.AnchorMax = new(0.5f);
        box.AnchoredPosition = at;
        box.SizeDelta = size;
        return box.Owner;
    }
}
