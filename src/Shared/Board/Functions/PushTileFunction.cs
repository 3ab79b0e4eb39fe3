namespace MORV.Shared;

/// <summary>A slide: a token that stops here is pushed one tile on.</summary>
[NothingToSettle]
public sealed class PushTileFunction : TileFunction
{
    /// <summary>The link along which the tile pushes.</summary>
    public static TileLocalDirection GetPushLink(TileInstance tile) =>
        tile.GetLinkedTile(TileLocalDirection.PushTile) is null ? TileLocalDirection.NextTile : TileLocalDirection.PushTile;

    public static TileCardinalDirection GetPushDirection(TileInstance tile) => tile.GetCardinalDirectionForLink(GetPushLink(tile));

    public override bool OnLandOnTile(BoardGameInstance game, TileInstance tile, EventParticipant participant)
    {
        var link = GetPushLink(tile);
        if (tile.GetLinkedTile(link) is null)
            return true;

        game.Stage?.Queue(new PushPlayerToTileAction(link, participant.GetDataByType<OrignalMoveAmountData>()?.Amount ?? 0));
        return false;
    }
}
