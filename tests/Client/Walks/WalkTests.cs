namespace MORV.Tests;

public sealed class WalkTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Wherever_the_hub_leads_there_is_a_way_home(bool hasFinished)
    {
        if (hasFinished)
            m_game.MakeFinished();
        else
            m_game.MakeMiddling();
        m_game.Enter(new LobbyPhase());
        m_game.GoHome();

        foreach (var way in Ways.Pressable().FindAll(control => control.Path.Contains("HomeUI/")))
        {
            Hand.Click(way);
            m_game.GoHome();
        }
        m_game.AssertInStep();
    }
}
