namespace MORV.Shared;

/// <summary>Pushes a token that stops on the tile to the next one.</summary>
[NoServiceAction]
public sealed class PushTileFunction : TileFunction
{
    public TileCardinalDirection GetPushDirection(TileInstance tile) => tile.GetCardinalDirectionForLink(GetPushLink(tile));

    public override TileLocalDirection GetPushLink(TileInstance tile) =>
        tile.GetLinkedTile(TileLocalDirection.PushTile) is null ? TileLocalDirection.NextTile : TileLocalDirection.PushTile;
}
