using static MORV.Shared.TieredTileFunction;

namespace MORV.Tests;

public sealed class TileTests
{
    [Theory]
    [InlineData(new[] { 0, 3, 6 }, 4, 3)]
    [InlineData(new[] { 0, 3, 6 }, -1, null)]
    [InlineData(new[] { 6, 3 }, 7, 3)] // the last in the list, not the highest
    [InlineData(new int[0], 1, null)]
    public void A_tier_applies_from_its_hit_count_on(int[] tiers, int hits, int? tier)
    {
        var function = new TieredTileFunction { m_tiers = [.. tiers.Select(count => new TierDefinition { m_hitCount = count })] };

        Assert.Equal(tier, function.GetTierForHitCount(hits)?.m_hitCount);
    }

    [Theory]
    [InlineData(TierEventBehavior.Ignore, 0, typeof(TieredTileFunction))]
    [InlineData(TierEventBehavior.ActivateCurrentTier, 1, typeof(CampTileFunction))]
    [InlineData(TierEventBehavior.PropagateToNextTier, 0, typeof(TieredTileFunction))] // the next hit changes nothing
    [InlineData(TierEventBehavior.PropagateToNextTier, 1, typeof(HomeTileFunction))]
    [InlineData(TierEventBehavior.PropagateToNextTier, 5, typeof(HomeTileFunction))]
    public void A_tiered_tile_acts_according_to_the_tier_that_its_behaviour_names(TierEventBehavior behavior, int hits, Type acting)
    {
        var sketch = new TestBoard();
        sketch.Templates.Read<TileTemplate>($$"""
            { "m_function": { "$type": "TieredTileFunction", "m_tierEventBehavior": "{{behavior}}",
              "m_tiers": [{ "m_newTileTID": "tiles/camp" }, { "m_newTileTID": "tiles/home", "m_hitCount": 2 }] } }
            """, "tiles/changing");
        var game = sketch.Row("changing").Play();

        new HitCountTileChange { TileIndex = 0, HitCount = hits }.Apply(game.CurrentBoardInstance, game.SaveData);

        Assert.IsType(acting, game.PlayerToken.CurrentTile!.GetActiveTileFunction());
    }

    [Fact]
    public void A_hit_changes_the_tile_at_once_and_when_the_board_is_rebuilt()
    {
        var game = new TestBoard().Row("kiln path").Play();

        new HitCountTileChange { TileIndex = 0, HitCount = 1 }.Apply(game.CurrentBoardInstance, game.SaveData);
        new HitCountTileChange { TileIndex = 1, HitCount = 1 }.Apply(game.CurrentBoardInstance, game.SaveData);
        var again = SerializerBridge.Copy(game.SaveData).CreateBoardGameInstance(game.GameSession, isSimulated: true)!;

        Assert.All([game, again], laid => Assert.Equal("kiln-warm", laid.PlayerToken.CurrentTile!.Template.name));
        Assert.Equal(0, game.SaveData.GetTieredTileHitCount(1));
        Assert.Equal(3, again.CurrentBoardInstance.Decks.Count);
    }

    [Fact]
    public void A_randomized_tile_without_a_saved_choice_and_an_empty_proxy_tile_do_nothing() =>
        Assert.All(new TestBoard().Row("candle-row/mixed wanted").Play().CurrentBoardInstance.Tiles, tile => Assert.Null(tile.Function));

    [Fact]
    public void A_randomized_tile_does_not_choose_a_tile_that_the_board_already_has_enough_of()
    {
        var board = new TestBoard().Row("coins-60 path").Play().CurrentBoardInstance;
        var dip = new RandomizedTileFunction
        {
            m_list =
            [
                new WeightedTileEntry { m_tileTID = tid.Of("tiles/coins-60"), m_weight = 1000, m_maxInstances = 1 },
                new WeightedTileEntry { m_tileTID = tid.Of("tiles/camp") },
            ],
        };

        Assert.Equal(tid.Of("tiles/camp"), dip.SelectRandomTileTemplate(board, new RNGContainer(1)));
    }

    [Theory]
    [InlineData(new int[0], new[] { 3, 5, 1, 4, 2 })]
    [InlineData(new[] { 4, 9, 3 }, new[] { 5, 1, 2 })] // an id that isn't in the deck changes nothing
    public void A_deck_is_built_again_from_its_seed_and_its_drawn_cards(int[] drawn, int[] left)
    {
        var templates = new TestTemplates();
        var deck = templates.Add(new DeckTemplate().With("m_shuffle", true)
            .With("m_cards", [.. Enumerable.Range(1, 5).Select(id => new DeckTemplate.CardIDInfo { m_cardID = id })]));

        Assert.Equal(left, DeckInstance.CreateDeckInstance(deck.TID, new DeckInitInfo(1234, drawn),
            templates.Loader)!.UndrawnCards.Select(card => card.CardID));
    }

    [Theory]
    [InlineData(false, 0, 1, new[] { 1, 2, 3, -1 })]
    [InlineData(true, 0, 1, new[] { 1, 2, 3, 1 })]
    [InlineData(true, 7, 1, new[] { 2, 2, 2, 2 })] // only one card passes the filter
    [InlineData(false, 0, 2, new[] { 1, 3, -1, -1 })]
    public void An_unshuffled_deck_is_drawn_by_priority(bool loops, int filter, int drawCount, int[] priorities)
    {
        var templates = new TestTemplates();
        var cards = new[] { 3, 1, 2 }.Select(priority => new DeckTemplate.CardIDInfo
        {
            m_cardID = priority,
            m_cardTID = templates.Add(new DialogueCardTemplate().With("m_priority", priority).With("m_descriptorTIDs", [priority + 5])).TID,
        });
        var deck = DeckInstance.CreateDeckInstance(templates.Add(new DeckTemplate().With("m_loop", loops).With("m_cards", [.. cards])).TID,
            new(0, []), templates.Loader)!;
        var tile = new DeckTileFunction { m_cardFilterDescriptorTIDs = filter == 0 ? [] : [filter], m_drawCount = drawCount };

        Assert.Equal(priorities, priorities.Select(_ => deck.Draw(tile, new EventParticipant(), new RNGContainer(1))?.Priority ?? -1));
    }

    [Fact]
    public void A_deck_never_gives_the_same_card_twice_in_a_row()
    {
        var templates = new TestTemplates();
        var cards = Enumerable.Range(1, 4).Select(id => new DeckTemplate.CardIDInfo
        {
            m_cardID = id,
            m_cardTID = templates.Add(new DialogueCardTemplate()).TID,
        });
        var deck = DeckInstance.CreateDeckInstance(
            templates.Add(new DeckTemplate().With("m_shuffle", true).With("m_loop", true).With("m_cards", [.. cards])).TID,
            new(0, []), templates.Loader)!;
        var random = new RNGContainer(1);
        var drawn = Enumerable.Range(0, 200).Select(_ => deck.Draw(new DeckTileFunction(), new EventParticipant(), random)!.TID).ToList();

        Assert.DoesNotContain(drawn.Zip(drawn.Skip(1)), pair => pair.First == pair.Second);
    }
}
