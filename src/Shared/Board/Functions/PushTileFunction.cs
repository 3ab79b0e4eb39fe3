namespace MORV.Shared;

/// <summary>A slide: a token that stops here is pushed one tile on.</summary>
[NoServiceAction]
public sealed class PushTileFunction : TileFunction
{
    public TileCardinalDirection GetPushDirection(TileInstance tile) => tile.GetCardinalDirectionForLink(GetPushLink(tile));

    public override TileLocalDirection GetPushLink(TileInstance tile) =>
        tile.GetLinkedTile(TileLocalDirection.PushTile) is null ? TileLocalDirection.NextTile : TileLocalDirection.PushTile;
}
