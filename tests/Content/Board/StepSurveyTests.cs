namespace MORV.Tests;

public sealed class StepSurveyTests
{
    [Theory]
    [InlineData("home path path", "tile 2 is a dead end")]
    [InlineData("home ferry:0 - coins-60", "no road leads to tile 3")]
    [InlineData("home path ferry:1", "no road leads back from tile 1")]
    [InlineData("home path ferry:0", "no tile is sure to count for the quest")]
    [InlineData("home candle-row/mixed ferry:0", "no tile is sure to count for the quest")] // the mixed tile can become a treasure card, but doesn't have to
    [InlineData("home once ferry:0", "the deck of tile 1 can run empty")]
    [InlineData("home coins-60 ferry:7", "goes to a tile that doesn't exist")]
    [InlineData("home candle-row/door-keepers ferry:1 ferry:0", "ends on a gate")]
    [InlineData("home unseen ferry:0", "tile 1 is invisible")]
    [InlineData("home coins-60 ferry:0", "ends at home")]
    [InlineData("path coins-60 ferry:0", null)]
    public void A_board_on_which_a_player_could_get_stuck_is_reported(string row, string? fault)
    {
        var sketch = new TestBoard();
        sketch.Templates.Read<TileTemplate>(
            """{ "m_function": { "$type": "DeckTileFunction", "m_deckTID": { "m_cards": [{ "m_cardTID": "cards/pages/her-list" }] } } }""",
            "tiles/once");
        sketch.Templates.Read<TileTemplate>("{ }", "tiles/unseen");
        sketch.Row(row).Quest("coins");

        var faults = new StepSurvey(sketch.Session, sketch.Template, 0).FindFaults().ToList();

        if (fault is null)
            Assert.Empty(faults);
        else
            Assert.Contains(faults, found => found.Contains(fault));
    }
}
