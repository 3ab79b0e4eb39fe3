namespace MORV.Shared;

/// <summary>A piece of road with one more link: where a token that stops on it is pushed to.</summary>
[CreateETLObjectType("pushconnectionpolicy")]
public sealed class PushConnectionPolicy : SimpleTileConnectionPolicy
{
    /// <summary>None: on along the road.</summary>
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
