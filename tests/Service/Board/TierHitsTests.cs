using static MORV.Shared.TieredTileFunction;

namespace MORV.Tests;

public sealed class TierHitsTests
{
    [Fact]
    public void Reaching_a_tier_advances_the_scenery_and_notifies_other_tiles_and_the_last_tier_ends_the_counting()
    {
        var sketch = new TestBoard();
        sketch.Templates.Read<TileTemplate>("""
            { "m_function": { "$type": "TieredTileFunction", "m_tileActivation": "OnPass", "m_tiers": [
              { "m_newTileTID": "tiles/path" },
              { "m_newTileTID": "tiles/camp", "m_hitCount": 2, "m_statesToAdvance": [77], "m_tilesToNotify": [1, 2] }] } }
            """, "tiles/lever");
        sketch.Templates.Read<TileTemplate>("""
            { "m_function": { "$type": "TieredTileFunction", "m_tileActivation": "OnNotify", "m_tiers": [
              { "m_newTileTID": "tiles/home", "m_hitCount": 1, "m_tilesToNotify": [0, 1] }] } }
            """, "tiles/trapdoor");
        var board = sketch.Row("lever trapdoor kiln").Play().CurrentBoardInstance;
        var hits = new TierHits(board);

        hits.Hit(board.Tiles[0], ActivationType.OnLand);
        Assert.Null(hits.Changes);
        for (var pass = 0; pass < 4; pass++)
            hits.Hit(board.Tiles[0], ActivationType.OnPass);
        SerializerBridge.Copy(hits.Changes!).Apply(board, board.SaveData);

        Assert.Equal(["camp", "home", "kiln-cold"], board.Tiles.Select(tile => tile.Template.name));
        Assert.Equal([2, 1, 0], board.Tiles.Select(tile => tile.TieredTileHitCount));
        Assert.Equal([(77, 1)], hits.DynamicStateChanges.Select(state => (state.m_tid, state.m_index)));
    }
}
