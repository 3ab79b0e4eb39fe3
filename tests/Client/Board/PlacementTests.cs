namespace MORV.Tests;

/// <summary>Where the token is placed when a developer jumps to a step of the story.</summary>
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
    public void The_token_starts_where_the_earlier_story_steps_have_led(string board, int storyStep, int tile, int teleport) => Assert.Equal(
        (tile, teleport), PlayerDataManager.Instance.FindValidPlayerLocationAndLastTeleportDestination(TestContent.Id(board), storyStep));

    [Fact]
    public void The_token_keeps_its_place_on_a_board_that_has_been_played()
    {
        var state = new GameBoardStateSaveData { m_boardTID = TestContent.Id("boards/low-tide"), m_playerTileIndex = 5, m_lastTeleportDesintation = 28 };
        GameManager.Session.AddBoardState(state);
        Assert.Equal((5, 28), PlayerDataManager.Instance.FindValidPlayerLocationAndLastTeleportDestination(state.BoardTID, -1));
    }
}
