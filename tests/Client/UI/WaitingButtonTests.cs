namespace MORV.Tests;

/// <summary>On a slow machine the service takes seconds to answer. Nobody may wonder whether a press counts, or pay twice.</summary>
public sealed class WaitingButtonTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_options_open_although_the_service_hasnt_answered_yet()
    {
        new BoardPlayer(m_game).Continue();
        var gear = Hand.Look().First(sight => sight.Is("ResourcesUI/options"));
        m_game.Web.LoseAnswers("RollMovementDice", 2);

        Hand.Click("BoardHUDUI/m_rollButton");
        m_game.App.Run(0.15f);
        Hand.Click(gear);

        Assert.True(ServiceManager.Instance.BlockingNetworkCommunicationsActive);
        Assert.True(UIManager.Instance.IsOpen<OptionsUI>());
    }
}
