namespace MORV.Tests;

public sealed class WalkTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Whatever_can_be_pressed_shows_sound_texts_and_leads_home_again()
    {
        m_game.MakeFinished();
        m_game.Enter(new LobbyPhase());
        var walker = new Walker();
        walker.Enter(m_game);

        // Some places open on certain days only.
        for (var day = 0; day < 7; day++)
        {
            walker.Explore();
            m_game.Advance(TimeSpan.FromDays(1));
            m_game.RunUntil(() => !MORVActivityManager.Instance.ShouldPollActivities() && MORVActivityManager.Instance.IsReady);
        }

        Assert.Empty(walker.Faults);
    }
}
