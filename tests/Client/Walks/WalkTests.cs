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

        walker.Explore();

        Assert.Empty(walker.Faults);
    }
}
