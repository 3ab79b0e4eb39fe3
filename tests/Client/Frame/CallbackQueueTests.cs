namespace MORV.Tests;

public sealed class CallbackQueueTests
{
    [Fact]
    public void A_callback_that_fails_keeps_none_behind_it_waiting()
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
