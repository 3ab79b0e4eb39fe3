namespace MORV.Tests;

public sealed class CountdownTimerTests : IDisposable
{
    private readonly GameRig m_game = new();
    private readonly CountdownTimer m_timer;
    private int m_ends;

    public CountdownTimerTests()
    {
        var screens = UICanvas.GetUICanvas("Screens")!.Owner;
        m_timer = AssetFactory.Instance.InstantiateAsset(TestContent.Id("screens/UI/CountdownTimer"), screens)!.Get<CountdownTimer>()!;
        m_timer.OnCountdownComplete = () => m_ends++;
    }

    private string Shown => Assert.Single(m_timer.Owner.All<Label>()).Text;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_time_left_is_rounded_up_and_written_in_the_units_that_fit()
    {
        double[] seconds = [0.2, 3599, 3600, 86400, 90061];

        Assert.Equal(["0:01", "59:59", "1 h 0 min", "1 d 0 h", "1 d 1 h"], seconds.Select(left =>
        {
            EndIn(left);
            return Shown;
        }));
    }

    [Fact]
    public void The_timer_counts_down_and_reports_its_end_once()
    {
        EndIn(2.5);
        m_game.App.Run(1.1f);
        Assert.Equal(("0:02", 0), (Shown, m_ends));

        m_game.App.Run(4);
        m_timer.Refresh();
        Assert.Equal(("Time is up", 1), (Shown, m_ends));
    }

    [Fact]
    public void An_end_that_passed_while_the_timer_was_hidden_is_not_reported()
    {
        EndIn(-5);
        EndIn(1);
        m_timer.Owner.IsActive = false;
        m_game.App.Run(2);
        m_timer.Owner.IsActive = true;

        Assert.Equal(("Time is up", 0), (Shown, m_ends));
    }

    private void EndIn(double seconds) => m_timer.SetEndTime(m_game.Session.UtcNow.AddSeconds(seconds));
}
