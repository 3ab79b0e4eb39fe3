namespace MORV.Tests;

public sealed class BoardStepProcessorTests : IDisposable
{
    private readonly App m_app = App.Headless(new() { Content = Repository.Content });
    private readonly BoardStepProcessor m_processor = new(null!);
    private readonly List<string> m_said = [];

    public BoardStepProcessorTests()
    {
        ClientStart.Prepare(TestContent.Library.Index, Repository.Art);
        m_processor.OnStepProcessingBegin += () => m_said.Add("begin");
        m_processor.OnStepProcessingEnd += () => m_said.Add("end");
    }

    public void Dispose() => m_app.Dispose();

    [Fact]
    public void One_step_is_played_in_each_frame_and_newly_queued_steps_go_to_the_end()
    {
        Queue(Say("a1"), () => Queue(Say("c")));
        Queue(Say("b"));

        Assert.Equal([2, 2, 1, 0], Enumerable.Range(0, 4).Select(_ => Frame()));
        Assert.Equal(["begin", "a1", "b", "c", "end"], m_said);
    }

    [Fact]
    public void An_action_that_gives_up_plays_none_of_the_steps_that_it_has_added()
    {
        m_processor.QueueAction(new Steps(steps => !steps.Do(Say("a"))));

        Assert.Equal(0, Frame());
        Assert.Empty(m_said);
    }

    [Fact]
    public void A_step_that_fails_is_dropped_and_the_board_goes_on()
    {
        using var errorLines = new ErrorLines();
        Queue(() => throw new InvalidOperationException("torn card"), Say("next"));
        Frame();
        Frame();

        Assert.Equal(["begin", "next", "end"], m_said);
        Assert.Contains("failed", Assert.Single(m_app.Errors).Text);
        m_app.Errors.Clear();
    }

    [Fact]
    public void Clearing_from_inside_a_step_ends_the_processing_once()
    {
        Queue(m_processor.ClearAllData, Say("never"));
        Frame();
        Frame();

        Assert.Equal(["begin", "end"], m_said);
    }

    [Fact]
    public void Only_steps_at_the_head_of_the_queue_are_taken_out_of_it()
    {
        m_processor.QueueAction(new Steps(steps =>
            steps.AddStep(new WaitStep(1), new WaitStep(1), new WaitForPlayerPanelStep(), new WaitStep(1))));

        Assert.Equal(0, m_processor.DequeueStepsByType<WaitForPlayerPanelStep>());
        Assert.Equal(2, m_processor.DequeueStepsByType<WaitStep>());
        Assert.NotNull(m_processor.Peek<WaitForPlayerPanelStep>());
        Assert.Equal(2, m_processor.GetStepCount());
    }

    private Action Say(string word) => () => m_said.Add(word);

    private void Queue(params Action[] actions) => m_processor.QueueAction(new Steps(steps => actions.All(steps.Do)));

    private int Frame()
    {
        m_processor.Update();
        return m_processor.GetStepCount();
    }

    private sealed class Steps(Func<BoardStepAccumulator, bool> generate) : IBoardActionOnScreen
    {
        public bool GenerateSteps(BoardStepAccumulator steps) => generate(steps);
    }
}
