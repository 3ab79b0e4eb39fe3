namespace MORV.Tests;

public sealed class ScreenTests : IDisposable
{
    private readonly App m_app = App.Headless(new() { Content = Repository.Content });
    private readonly List<string> m_said = [];

    public ScreenTests() => ClientStart.Prepare(TestContent.Library.Index, Repository.Art);

    public void Dispose() => m_app.Dispose();

    [Fact]
    public void A_message_box_takes_one_answer_and_is_reused_for_the_next_question()
    {
        var box = Ask("first");
        Assert.Throws<UiDriverException>(() => UiDriver.Click("MessageBox/confirm")); // still sliding in
        m_app.Run(0.5f);

        UiDriver.Press(Key.Enter);
        UiDriver.Press(Key.Enter);
        m_app.Run(0.5f);

        Assert.Equal(["first: yes"], m_said);
        Assert.False(box.IsLive);
        Assert.Null(UIManager.Instance.ModalOverlay);
        Assert.Same(box, Ask("second"));
    }

    [Fact]
    public void Of_two_boxes_the_newer_lies_on_top_and_each_scrim_comes_and_goes_with_its_box()
    {
        var lower = Ask("lower");
        m_app.Run(0.5f);
        var first = UIManager.Instance.ModalOverlay!;
        var upper = Ask("upper");
        var second = UIManager.Instance.ModalOverlay!;
        Assert.Equal([first, lower.Owner, second, upper.Owner], first.Parent!.Children);
        m_app.Run(0.05f);
        Assert.Equal(1, first.Box!.Alpha);
        Assert.InRange(second.Box!.Alpha, 0, 0.5f);
        m_app.Run(0.5f);

        DeviceBackHelper.OnBackPressed();
        m_app.Run(0.1f);
        Assert.Equal(1, first.Box.Alpha);
        Assert.InRange(second.Box.Alpha, 0.1f, 0.9f);
        m_app.Run(0.5f);

        Assert.Equal(["upper: no"], m_said);
        Assert.Equal([first, lower.Owner], first.Parent.Children.Where(child => child.IsActive));
    }

    [Fact]
    public void A_message_box_may_be_opened_by_the_answer_to_another()
    {
        MessageBox.OK("UI_OK", () => Ask("next"));
        m_app.Run(0.5f);
        UiDriver.Press(Key.Enter);
        m_app.Run(0.5f);
        UiDriver.Press(Key.Enter);

        Assert.Equal(["next: yes"], m_said);
    }

    [Fact]
    public void The_back_key_closes_the_topmost_screen_but_not_under_a_fatal_message_box()
    {
        var pushed = UIManager.Instance.PushUI(UISettings.Instance.LoadingScreenTIDs[0])!;
        var box = MessageBox.Quit()!;
        m_app.Run(0.5f);
        DeviceBackHelper.OnBackPressed();
        m_app.Run(0.5f);
        Assert.True(pushed.IsLive && box.IsLive);

        box.Owner.IsActive = false;
        DeviceBackHelper.OnBackPressed();
        m_app.Run(0.5f);
        Assert.False(pushed.IsLive);
    }

    [Fact]
    public void The_back_key_reaches_nothing_beneath_the_loading_overlay()
    {
        var page = UIManager.Instance.OpenUI(TestContent.Id("screens/Heroes/TalentsHowItWorksUI"))!;
        LoadingOverlay.Push("A");
        m_app.Run(0.5f);
        DeviceBackHelper.OnBackPressed();
        Assert.Equal(UIState.Open, page.State);

        LoadingOverlay.Pop("A");
        DeviceBackHelper.OnBackPressed();
        Assert.Equal(UIState.Closing, page.State);
    }

    [Fact]
    public void A_loading_screen_that_is_shown_again_while_it_closes_stays_open()
    {
        LoadingScreen.Show(() => m_said.Add("hiding"));
        Assert.False(LoadingScreen.IsShown || LoadingScreen.IsHidden);
        Assert.True(m_app.RunUntil(() => LoadingScreen.IsShown));
        LoadingScreen.DelayWhileLoading(() => m_said.Add("gone"));

        LoadingScreen.Hide();
        m_app.Run(0.1f);
        LoadingScreen.Show();
        m_app.Run(1);
        Assert.True(LoadingScreen.IsShown);

        LoadingScreen.Hide();
        m_app.Run(1);
        Assert.Equal(["hiding", "gone"], m_said);
    }

    [Theory]
    [InlineData("A A", "A", false)]
    [InlineData("A B", "A", true)]
    [InlineData("A", "C", true)]
    public void The_overlay_blocks_clicks_on_the_3D_scene_while_anybody_waits(string pushed, string popped, bool blocks)
    {
        InputSystem.VerifyCreate();
        InputSystem.TouchUpEvent += (_, _) => m_said.Add("world");
        Array.ForEach(pushed.Split(' '), LoadingOverlay.Push);
        LoadingOverlay.Pop(popped);
        m_app.Run(0.1f);

        UiDriver.Press(Key.Mouse0);

        Assert.Equal(blocks, m_said.Count == 0);
    }

    private MessageBox Ask(string name) => MessageBox.YesNo("UI_OK", () => m_said.Add($"{name}: yes"), () => m_said.Add($"{name}: no"))!;
}
