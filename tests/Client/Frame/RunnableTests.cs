using System.Collections;

namespace MORV.Tests;

public sealed class RunnableTests
{
    [Theory]
    [InlineData(true, 2)] // completes the step that it is waiting for
    [InlineData(false, 1)]
    public void Stopping_a_routine_allows_one_more_step_and_cancelling_allows_none(bool stop, int steps)
    {
        using var app = App.Headless();
        var done = 0;
        Runnable.Run(Count(), "X");

        (stop ? (Action<string>)Runnable.Stop : Runnable.Cancel)("X");
        Assert.Equal(0, Runnable.TrackedCount("X"));
        app.Run(3);

        Assert.Equal(steps, done);

        IEnumerator Count()
        {
            for (done++; ; done++)
                yield return Wait.Seconds(1);
        }
    }

    [Fact]
    public void A_step_knows_the_routines_around_it_and_an_error_leaves_none_behind()
    {
        using var app = App.Headless();
        string[] seen = [];

        Runnable.Run(Outer(), "A");
        app.Run(0.1f);

        Assert.Equal(["A", "B"], seen);
        Assert.False(Runnable.GetExecutingRunnables(out _));
        Assert.Equal(0, Runnable.TrackedCount("A"));
        Assert.Single(app.Errors);
        app.Errors.Clear();

        IEnumerator Outer()
        {
            yield return null;
            Assert.Null(Runnable.Run(Inner(), "B"));
            throw new InvalidOperationException();
        }

        IEnumerator Inner()
        {
            seen = Runnable.GetExecutingRunnables(out var names) ? [.. names] : [];
            yield break;
        }
    }

    [Fact]
    public void A_routine_that_a_pulse_wakes_early_is_not_woken_again_when_its_wait_ends()
    {
        using var app = App.Headless();
        var (steps, updates) = (0, 0);
        var awaited = Runnable.Run(Sleep(1));
        Runnable.Run(Count());
        Runnable.OnUpdate += () => updates++;

        Runnable.Instance.PulseRunnables();
        Assert.Equal((2, 1), (steps, updates));
        app.Run(2);

        Assert.Equal(2, steps);
        Assert.True(updates > 1);

        IEnumerator Count()
        {
            steps++;
            yield return awaited;
            steps++;
            yield return Wait.Seconds(10);
            steps++;
        }

        static IEnumerator Sleep(float seconds)
        {
            yield return Wait.Seconds(seconds);
            yield return Wait.Seconds(seconds);
        }
    }

    [Fact]
    public void A_battle_timer_follows_speed_and_nested_pauses()
    {
        using var app = App.Headless();
        var time = TimeManager.Instance;
        var timer = new ScaledTimerPausable(2);
        time.TimeScale = 4;
        time.IsPaused = true;
        time.IsPaused = true;
        time.IsPaused = false;

        app.Run(1);
        Assert.False(timer.ShouldFire);
        time.IsPaused = false;
        app.Run(0.55f);

        Assert.True(timer.ShouldFire);
    }

    [Fact]
    public void A_failing_task_holds_up_no_other_and_none_is_dropped_at_the_end()
    {
        using var app = App.Headless();
        var processor = new TaskProcessor();
        Job[] jobs = [new(() => throw new IOException("the disk is full")), new(() => Thread.Sleep(20)), new(() => { })];
        processor.Start();

        Array.ForEach(jobs, processor.AddTask);
        processor.Stop();

        Assert.Equal([(true, true), (true, false), (true, false)], jobs.Select(job => (job.IsComplete, job.HasFailed)));
    }

    [Fact]
    public void Nobody_waits_for_a_task_that_comes_after_the_end()
    {
        using var app = App.Headless();
        var processor = new TaskProcessor();
        var late = new Job(() => { });
        processor.Start();
        processor.Stop();

        processor.AddTask(late);

        Assert.Equal((true, true), (late.IsComplete, late.HasFailed));
    }

    private sealed class Job(Action work) : BackgroundTask
    {
        public override void Process() => work();
    }
}
