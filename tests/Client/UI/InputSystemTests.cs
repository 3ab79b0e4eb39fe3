namespace MORV.Tests;

public sealed class InputSystemTests : BareScreens
{
    private static readonly Vector2 sm_onWidget = new(640, 360), sm_onTable = new(100, 100), sm_elsewhere = new(300, 100);

    public InputSystemTests()
    {
        new SceneObject("Widget", Screens, withBox: true).Add<Image>();
        InputSystem.VerifyCreate();
        InputSystem.TouchDownEvent += (id, _) => Said.Add($"down {id}");
        InputSystem.TouchMovedEvent += (id, _) => Said.Add($"move {id}");
        InputSystem.TouchUpEvent += (id, _) => Said.Add($"up {id}");
        InputSystem.MultiTouchStartEvent += Say("pinch");
        InputSystem.MultiTouchMovedEvent += (first, second) => Said.Add($"apart {Vector2.Distance(first, second)}");
        InputSystem.MultiTouchEndedEvent += Say("unpinch");
        InputSystem.MouseScrollWheelEvent += notches => Said.Add($"wheel {MathF.Round(notches * 100)}");
        InputSystem.OnBackEvent += Say("back");
        App.Run(0.1f);
    }

    [Theory]
    [InlineData(0, true, "")]
    [InlineData(0, false, "down 0, move 0, up 0")]
    [InlineData(1, true, "")] // a finger instead of the mouse
    [InlineData(1, false, "down 1, move 1, up 1")]
    public void A_press_belongs_to_the_object_on_which_it_began(int id, bool beginsOnWidget, string heard)
    {
        var (from, to) = beginsOnWidget ? (sm_onWidget, sm_onTable) : (sm_onTable, sm_onWidget);

        Do(Down(id, from));
        Do(new InputEvent(Key.None, false, to, PointerId: id));
        Do(Up(id, to));

        Assert.Equal(heard, string.Join(", ", Said));
    }

    [Fact]
    public void Two_fingers_on_the_3D_scene_pinch_and_one_on_a_widget_does_not_take_part()
    {
        Do(Down(3, sm_onWidget), Down(1, sm_onTable));
        Do(Down(2, sm_elsewhere));
        Do(Up(2, sm_elsewhere));
        Do();

        Assert.Equal(
            "down 1, pinch, apart 200, move 1, down 2, apart 200, move 1, up 2, unpinch, move 1",
            string.Join(", ", Said));
    }

    [Fact]
    public void The_wheel_and_the_arrows_zoom_by_their_multipliers_and_the_back_key_comes_once()
    {
        InputSystem.Instance.ZoomScrollWheelMultiplier = 3;
        InputSystem.Instance.ZoomKeyboardWheelMultiplier = 2;

        Do(new InputEvent(Key.None, false, default, Wheel: 0.001f));
        Do(new InputEvent(Key.None, false, default, Wheel: 0.01f));
        Do(new InputEvent(Key.Down, true, default));
        Do(new InputEvent(Key.Down, false, default), new InputEvent(Key.Back, true, default));
        Assert.Equal(["wheel 3", "wheel -16", "back"], Said);

        MessageBox.Quit();
        Do(new InputEvent(Key.Up, true, default));
        Assert.Equal(3, Said.Count);
    }

    [Theory]
    [InlineData(326, 16)]
    [InlineData(50, 2)] // halves are rounded to the even number
    [InlineData(0, 40)]
    public void A_drag_begins_later_on_a_finer_screen(float dpi, int pixels)
    {
        Device.Dpi = dpi;
        Do();

        Assert.Equal(pixels, Ui.DragThreshold);
    }

    [Fact]
    public void The_foremost_hit_is_the_first_of_equals_and_a_sphere_is_measured_at_its_centre()
    {
        var box = new SceneObject("Box").Add<Collider>();
        var ball = new SceneObject("Ball") { Position = new(0, 0, 2) }.Add<Collider>();
        ball.Shape = ColliderShape.Sphere;
        ball.Center = new(0, 0, 1);
        RayHit[] hits = [new(box, new(0, 0, 5), 1), new(ball, new(0, 0, 1), 2), new(box, new(0, 0, 2), 3), new(box, new(1, 0, 2), 4)];

        Assert.True(InputHelpers.GetClosestHitInfo(hits, out var hit));
        Assert.Equal(hits[2], hit);
        Assert.False(InputHelpers.GetClosestHitInfo([], out _));
    }

    private static InputEvent Down(int id, Vector2 at) => new(Key.Mouse0, true, at, PointerId: id);

    private static InputEvent Up(int id, Vector2 at) => new(Key.Mouse0, false, at, PointerId: id);

    private void Do(params InputEvent[] deeds)
    {
        Array.ForEach(deeds, Input.Feed);
        App.Frame(0.01f);
    }
}
