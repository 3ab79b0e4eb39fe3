namespace MORV.Tests;

public sealed class WalkTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Every_control_leads_to_complete_texts_and_back_to_the_hub()
    {
        m_game.MakeFinished();
        m_game.Enter(new LobbyPhase());
        var walker = new Walker();
        walker.Enter(m_game);

        // Some places are open only on certain days.
        for (var day = 0; day < 7; day++)
        {
            walker.Explore();
            m_game.Advance(TimeSpan.FromDays(1));
            m_game.RunUntil(() => !MORVActivityManager.Instance.ShouldPollActivities() && MORVActivityManager.Instance.IsReady);
        }

        Assert.Empty(walker.Faults);
    }
}
