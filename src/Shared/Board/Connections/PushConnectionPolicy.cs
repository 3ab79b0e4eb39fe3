namespace MORV.Shared;

/// <summary>A tile with an additional link, along which a token that stops there is pushed.</summary>
[CreateETLObjectType("pushconnectionpolicy")]
public sealed class PushConnectionPolicy : SimpleTileConnectionPolicy
{
    /// <summary>None to push the token along the path.</summary>
    public TileCardinalDirection m_pushDirection = TileCardinalDirection.None;

    public override void ConnectNextTile(TileInstance tile, BoardInstance board)
    {
        base.ConnectNextTile(tile, board);

        var direction = m_pushDirection;
        if (direction == TileCardinalDirection.None)
            direction = tile.GetCardinalDirectionForLink(TileLocalDirection.NextTile);
        else if (direction == tile.GetCardinalDirectionForLink(TileLocalDirection.PreviousTile))
            return;

        if (board.GetAdjacentTile(tile, direction) is not { } target)
            return;
        tile.ConnectTile(direction, TileLocalDirection.PushTile, target);
        target.ConnectTile(direction.Opposite(), TileLocalDirection.PreviousTile, tile);
    }
}
