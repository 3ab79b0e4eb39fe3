namespace MORV.Shared;

/// <summary>A placeholder for a tile that a game mode provides, such as the wanted foe of a bounty.</summary>
[NoServiceAction]
public sealed class ProxyTileFunction : TileFunction
{
    public override void InitTile(TileInstance tile, TileTemplate baseTemplate)
    {
        var replacement = GetReplacementTileTemplate(tile.Board, tile.TileIndex);
        tile.InitTile(replacement ?? baseTemplate, replacement?.Function);
    }

    public override IEnumerable<DeckTileFunction> GetDeckFunctions(BoardInstance board, int tileIndex) =>
        GetReplacementTileTemplate(board, tileIndex)?.Function?.GetDeckFunctions(board, tileIndex) ?? [];

    private static TileTemplate? GetReplacementTileTemplate(BoardInstance board, int tileIndex)
    {
        var tileTID = board.SaveData.GetTileSaveData<ProxyTileSaveData>(tileIndex)?.m_tileTID ?? 0;
        return board.GameSession.Loader.LoadAsset<TileTemplate>(tileTID) is { Function: not ProxyTileFunction } template
            ? template
            : null;
    }
}
