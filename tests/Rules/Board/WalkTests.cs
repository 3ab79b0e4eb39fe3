using static MORV.Shared.TileLocalDirection;
using static MORV.Shared.TileWalker;

namespace MORV.Tests;

public sealed class WalkTests
{
    [Theory]
    [InlineData("path path path", 0, 0, NextTile, "")]
    [InlineData("path path path", 2, 3, NextTile, "-1 off")]
    [InlineData("path path path", 2, 2, PreviousTile, "1 0")]
    [InlineData("path path ferry:0 path", 0, 3, NextTile, "1 2 ferry2 3")]
    [InlineData("path ferry:0", 0, 1, NextTile, "1")] // no way on, so nothing to ask
    [InlineData("path slide path path", 3, 4, PreviousTile, "2 1 2 3")] // the slide turns the token round
    public void A_walk_follows_the_links(string row, int from, int moves, TileLocalDirection direction, string steps) =>
        Assert.Equal(steps, Describe(WalkTiles(new TestBoard().Row(row).Play(from).PlayerToken.CurrentTile, moves, direction)));

    [Fact]
    public void A_turnstile_asks_for_the_exit_and_takes_the_first_one_without_an_answer() =>
        Assert.Equal("20 fork1 24", Describe(WalkTiles(TestBoard.Real("standing-water", tile: 19).PlayerToken.CurrentTile, 2, NextTile)));

    [Theory]
    [InlineData("path path path path", 0, 2, false, "1 2", "2", "")]
    [InlineData("path path", 1, 0, false, "1", "1", "")] // in place
    [InlineData("path candle-row/door-keepers path path", 0, 3, false, "1", "1", "")]
    [InlineData("path candle-row/door-keepers path path", 1, 2, false, "1", "1", "")] // it waits at the gate
    [InlineData("path slide slide path", 0, 1, false, "1 2 3", "1 2 3", "")]
    [InlineData("path slide", 0, 1, false, "1", "1", "")] // nowhere to push to
    [InlineData("path ferry:0 path path", 0, 3, true, "1", "1", "0")]
    [InlineData("path ferry:0 path path", 0, 3, false, "1 2 3", "3", "")]
    [InlineData("path ferry:0 path", 0, 1, false, "1", "1", "")]
    [InlineData("path ferry:0", 0, 5, false, "1", "1", "0")] // at the end of the road it isn't a choice
    [InlineData("path ferry:9", 0, 1, true, "1", "1", "")]
    public void A_move_records_what_the_token_did(
        string row, int from, int moves, bool teleports, string passed, string landed, string crossed)
    {
        var move = InstantMove.Play(new TestBoard().Row(row).Play(from), new BoardMoveAction(moves, RollType.DieRoll),
            new FixedChoices(Teleports: teleports));

        Assert.Equal(passed, string.Join(' ', move.PassedTiles.Select(step => step.m_tileIndex)));
        Assert.Equal(landed, string.Join(' ', move.LandedOnTiles));
        Assert.Equal(crossed, string.Join(' ', move.TeleportTiles));
    }

    [Fact]
    public void Any_function_may_send_the_token_on()
    {
        var sketch = new TestBoard();
        sketch.Templates.Add(new TileTemplate().With("m_function", new Draught()), tid.Of("tiles/draught"));

        var move = InstantMove.Play(sketch.Row("path path draught").Play(), new BoardMoveAction(2, RollType.DieRoll), new FixedChoices());

        Assert.Equal([2, 1], move.LandedOnTiles);
    }

    [Theory]
    [InlineData("standing-water", 19, 3, TileCardinalDirection.North, 25)]
    [InlineData("standing-water", 19, 3, TileCardinalDirection.West, 22)]
    [InlineData("standing-water", 26, 2, TileCardinalDirection.North, 9)] // the side road joins
    [InlineData("standing-water", 8, -1, TileCardinalDirection.North, 7)] // backwards by the main road
    [InlineData("the-stopped-clock", 3, 1, TileCardinalDirection.North, 7)] // pushed sideways, past a corner
    public void Turnstiles_junctions_and_push_tiles_lead_where_they_should(string board, int from, int moves, TileCardinalDirection exit, int end) =>
        Assert.Equal(end, InstantMove.Play(TestBoard.Real(board, tile: from), new BoardMoveAction(moves, RollType.DieRoll),
            new FixedChoices(exit)).FinalTile);

    [Fact]
    public void An_open_gate_lets_the_token_through()
    {
        var game = new TestBoard().Row("path candle-row/door-keepers path").Play();

        game.ResolveTile(1, isSuccess: false);
        Assert.True(game.SaveData.TileHasActiveBlockade(1));
        game.ResolveTile(1, isSuccess: true);

        Assert.Equal(2, InstantMove.Play(game, new BoardMoveAction(2, RollType.DieRoll), new FixedChoices()).FinalTile);
    }

    [Theory]
    [InlineData("coins-60 path find-die coins-80", "treasure", null, "0 1 2")] // never the start itself
    [InlineData("path find-die path coins-80", "treasure", "coins", "0 1 2 3")]
    [InlineData("path find-die path find-ring", "treasure", "coins", "0 1")]
    [InlineData("path path", "coins", null, null)]
    [InlineData("path ferry:3 - path ferry:0", "ferry", null, "0 1 >3 4")] // the more teleports, the better
    public void A_path_leads_to_the_nearest_tile_of_a_kind(string row, string kind, string? preferred, string? path)
    {
        var game = new TestBoard().Row(row).Play();

        var found = game.CurrentBoardInstance.FindPathToTileType(
            TestBoard.Kind(kind), game.PlayerToken.CurrentTile!, preferred is null
                ? 0
                : TestBoard.Kind(preferred), followMatchingTeleporters: true);

        Assert.Equal(path, found is null ? null : string.Join(' ', found.Select(step => (step.Action == 0 ? "" : ">") + step.TileIndex)));
    }

    [Fact]
    public void The_path_to_a_gate_leads_to_the_nearest_one_even_if_it_is_open()
    {
        var game = new TestBoard().Row("path candle-row/door-keepers path candle-row/door-keepers").Play();
        game.ResolveTile(1, isSuccess: true);

        Assert.Equal(1, game.CurrentBoardInstance.FindPathToTileType(TestBoard.Kind("gate"), game.PlayerToken.CurrentTile!)?[^1].TileIndex);
    }

    [Theory]
    [InlineData("candle-row", 0, 0)]
    [InlineData("candle-row", 14, 6)]
    [InlineData("standing-water", 19, 0)] // the signpost's first exit goes round and round
    [InlineData("the-toy-cupboard", 8, 0)] // ferries don't count
    public void The_distance_to_the_home_tile_is_counted_along_the_road(string board, int from, int distance)
    {
        var game = TestBoard.Real(board, tile: from);

        Assert.Equal(distance, game.CurrentBoardInstance.GetDistanceToHomeTile(game.PlayerToken.CurrentTile!));
    }

    [Theory]
    [InlineData("good-step", "path path candle-row/door-keepers path", 0, "1 2")]
    [InlineData("good-step", "path path", 1, null)]
    [InlineData("glint", "path coins-60", 0, "")]
    [InlineData("glint", "path path path coins-60", 0, "1 2 3")]
    [InlineData("glint", "candle-row/door-keepers path coins-60", 0, "1 2")] // also away from a shut gate
    public void A_card_in_hand_shows_where_it_leads_or_cannot_be_played(string name, string row, int from, string? lit)
    {
        var card = TestContent.Library.Get<InventoryCardTemplate>($"cards/hand/{name}");
        var game = new TestBoard().Row(row).Play(from);
        List<DisplayInfo> shown = [];

        card.GetBoardResultDisplayInfos(game, shown);

        Assert.Equal(lit is not null, card.CanBeUsed(game));
        Assert.Equal(lit ?? "", string.Join(' ', shown.OfType<TileHighlightDisplayInfo>().SelectMany(info => info.TileIndices)));
    }

    [Theory]
    [InlineData("follow-the-smell", "path path stop path stall-chandler", 2)]
    [InlineData("follow-the-smell", "path path stall-chandler stop", null)]
    [InlineData("straight-to-it", "path path candle-row/door-keepers path", null)] // the gate is its goal
    [InlineData("good-step", "path path candle-row/door-keepers path", 2)]
    [InlineData("good-step", "path path path path", null)]
    [InlineData("good-step", "path path", 1)] // the road ends
    [InlineData("good-step", "path ferry:0 path stop path", null)] // who knows whether the ferry is taken?
    public void A_card_in_hand_knows_what_ends_its_move_before_the_goal(string name, string row, int? tiles)
    {
        var card = TestContent.Library.Get<InventoryCardTemplate>($"cards/hand/{name}");
        var game = new TestBoard().Row(row).Play();

        Assert.Equal(tiles, card.GetEarlyEnd(game));
        Assert.Equal(tiles is null, card.GetMoveAmount(game) == InstantMove.Play(game, card.CreateBoardAction(game)!, new FixedChoices()).PassedTiles.Count);
    }

    [Theory]
    [InlineData("good-step", 20, true)]
    [InlineData("small-step", 18, false)]
    [InlineData("glint", 20, false)] // it knows its way
    public void A_card_in_hand_knows_whether_a_turnstile_will_ask(string name, int from, bool asks)
    {
        var card = TestContent.Library.Get<InventoryCardTemplate>($"cards/hand/{name}");

        Assert.Equal(asks, card.LeadsToSignpost(TestBoard.Real("standing-water", tile: from)));
    }

    private static string Describe(IEnumerable<WalkStep> walk) => string.Join(' ', walk.Select(step => step switch
    {
        WalkStep_Tile onto => $"{onto.TileIndex}",
        WalkStep_Turnstile turnstile => $"fork{turnstile.RemainingMoves}",
        WalkStep_Teleport teleport => $"ferry{teleport.RemainingMoves}",
        _ => "off",
    }));

    private sealed class Draught : TileFunction
    {
        public override TileLocalDirection GetPushLink(TileInstance tile) => PreviousTile;
    }
}
