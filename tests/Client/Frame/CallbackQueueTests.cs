namespace MORV.Tests;

public sealed class CallbackQueueTests
{
    [Fact]
    public void A_failing_callback_does_not_hold_up_the_next_ones()
    {
        using var app = App.Headless();
        var queue = new CallbackQueue("X");
        var done = 0;

        queue.Enqueue(() => throw new InvalidOperationException());
        queue.Enqueue(() => done++);
        app.Run(0.2f);

        Assert.Equal(1, done);
    }
}
