namespace Engine.Tests;

public sealed class ActivationTests : IDisposable
{
    private readonly App m_app = App.Headless();
    private readonly SceneObject m_screen = new("screen") { IsActive = false };
    private readonly Diary m_top;
    private readonly Diary m_row;

    public ActivationTests()
    {
        Diary.Lines.Clear();
        m_top = m_screen.Add<Diary>();
        m_row = new SceneObject("row", m_screen).Add<Diary>();
    }

    public void Dispose()
    {
        m_app.Dispose();
        Diary.Lines.Clear();
    }

    [Fact]
    public void An_activated_object_finds_its_siblings_created_and_parents_come_first()
    {
        m_screen.IsActive = true;
        Assert.Equal("screen created, row created, screen on, row on", Diary.Read());

        m_screen.IsActive = false;
        Assert.Equal("screen off, row off", Diary.Read());

        m_screen.IsActive = true;
        m_screen.Destroy();
        Assert.Equal("screen on, row on, screen off, row off, screen destroyed, row destroyed", Diary.Read());
        Assert.Null(Scene.Find("row"));
        Assert.False(m_row.Alive());
    }

    [Fact]
    public void A_screen_can_return_its_rows_while_it_is_switched_off()
    {
        var pool = new SceneObject("pool") { IsActive = false };
        m_screen.IsActive = true;
        Diary.Read();

        m_top.On["off"] = () => m_row.Owner.SetParent(pool);
        m_screen.IsActive = false;

        Assert.Equal("screen off, row off", Diary.Read());
        Assert.Same(pool, m_row.Owner.Parent);
    }

    [Theory]
    [InlineData("on", "screen created, row created, screen on, row on, row off")] // the row was already on, so it is also told that it goes off
    [InlineData("created", "screen created, screen on")] // switched off before its turn, so it never wakes
    public void An_object_that_is_deactivated_by_a_hook_gets_only_the_calls_that_still_apply(string hook, string expected)
    {
        m_top.On[hook] = () => m_row.Owner.IsActive = false;
        if (hook == "on")
            m_row.On["on"] = () => m_row.Owner.IsActive = false;
        if (hook == "on")
            m_top.On.Clear();

        m_screen.IsActive = true;

        Assert.Equal(expected, Diary.Read());
    }

    [Fact]
    public void An_object_that_was_never_active_runs_no_hook()
    {
        m_row.Owner.Copy(m_screen);
        m_screen.Destroy();

        Assert.Equal("", Diary.Read());
    }

    [Fact]
    public void Members_of_a_destroyed_object_do_nothing()
    {
        m_screen.IsActive = true;
        m_screen.Destroy();
        Diary.Read();

        m_screen.IsActive = true;
        m_screen.SetParent(new("elsewhere"));
        new SceneObject("late", m_screen).Add<Diary>();
        m_row.Enabled = true;

        Assert.Equal("late created, late on", Diary.Read()); // a destroyed parent counts as none
        Assert.Null(m_row.StartRoutine(m_row.Steps([null])));
        Assert.Null(m_screen.Get<Diary>());
        Assert.Null(m_screen.Find("row"));
        Assert.Empty(m_screen.Children);
        Assert.Equal(default, m_screen.Position);
        Assert.Null(m_row.OrNone()?.Owner);
    }

    [Fact]
    public void An_object_activated_during_a_step_is_updated_from_the_next_frame_on()
    {
        m_screen.IsActive = true;
        m_row.Owner.IsActive = false;
        m_top.On["update"] = () => m_row.Owner.IsActive = true;
        Diary.Read();

        m_app.Frame(0.01f);
        Assert.Equal("screen started, screen update, row on, screen late", Diary.Read());

        m_app.Frame(0.01f);
        Assert.Equal("row started, screen update, row update, screen late, row late", Diary.Read());
    }

    [Fact]
    public void A_new_size_is_reported_once_even_if_the_handler_requests_a_layout()
    {
        var resized = new SceneObject("box", withBox: true).Add<Resized>();
        m_app.Run(0.1f);
        Assert.Equal(1, resized.Count);

        resized.Owner.Box!.SizeDelta *= 2;
        resized.Owner.IsActive = false;
        resized.Owner.IsActive = true;
        m_app.Run(0.1f);
        Assert.Equal(2, resized.Count);
    }

    private sealed class Resized : Component
    {
        public int Count { get; private set; }

        protected override void OnBoxResized()
        {
            Count++;
            Ui.LayoutNow();
        }
    }

    [Fact]
    public void An_error_ends_only_its_own_hook()
    {
        m_top.On["created"] = () => throw new FormatException("oh");
        m_screen.IsActive = true;

        Assert.Equal("screen created, row created, screen on, row on", Diary.Read());
        var error = Assert.Single(m_app.Errors);
        Assert.Equal("screen (Diary): OnCreated: step Between: FormatException: oh", error.Text);
        m_app.Errors.Clear();
    }

    [Fact]
    public void A_scene_load_leaves_only_trees_that_are_marked()
    {
        var kept = new SceneObject("kept");
        new SceneObject("music", kept).KeepAcrossScenes = true;

        m_app.WaitsForLoads = true;
        var loading = Scene.Load("Hall");
        Assert.True(m_app.RunUntil(() => loading.IsDone));

        Assert.True(kept.Alive());
        Assert.False(m_screen.Alive());
        Assert.Equal("Hall", Scene.Active.Name);
        Assert.Equal(new(1, 2, 3), Scene.FindTagged("Lamp")!.Position);
    }
}
