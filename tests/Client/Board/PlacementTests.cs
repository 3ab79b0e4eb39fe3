namespace MORV.Tests;

/// <summary>Where a developer's jump to a step of the story puts the token.</summary>
public sealed class PlacementTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("boards/candle-row", 0, 0, -1)]
    [InlineData("boards/candle-row", 2, 7, -1)] // the last quest's gate
    [InlineData("boards/low-tide", 1, 14, 10)] // the last quest, and the nearest pier
    [InlineData("boards/low-tide", 3, 18, 18)] // the quest was the ferry itself
    [InlineData("boards/candle-row", 99, 0, -1)]
    [InlineData("tiles/home", 3, -1, -1)]
    public void It_stands_where_the_steps_before_have_led(string board, int storyStep, int tile, int teleport) => Assert.Equal(
        (tile, teleport), PlayerDataManager.Instance.FindValidPlayerLocationAndLastTeleportDestination(TestContent.Id(board), storyStep));

    [Fact]
    public void A_board_that_is_known_stays_as_it_stands()
    {
        var state = new GameBoardStateSaveData { m_boardTID = TestContent.Id("boards/low-tide"), m_playerTileIndex = 5, m_lastTeleportDesintation = 28 };
        GameManager.Session.AddBoardState(state);
        Assert.Equal((5, 28), PlayerDataManager.Instance.FindValidPlayerLocationAndLastTeleportDestination(state.m_boardTID, -1));
    }
}
