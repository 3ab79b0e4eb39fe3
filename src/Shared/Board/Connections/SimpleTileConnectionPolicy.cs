namespace MORV.Shared;

/// <summary>A straight or curved part of the path. The previous tile decides in which direction it runs.</summary>
[CreateETLObjectType("simpletileconnectionpolicy")]
public class SimpleTileConnectionPolicy : TileConnectionPolicy
{
    public TileCardinalDirection m_tileDirectionA;
    public TileCardinalDirection m_tileDirectionB;

    /// <summary>Whether links from any other side are refused.</summary>
    public bool m_strict;

    public bool IsValidConnection(TileCardinalDirection direction) => direction == m_tileDirectionA || direction == m_tileDirectionB;

    public override bool CanMakeConnection(TileCardinalDirection cardinal, TileLocalDirection local) =>
        !m_strict || IsValidConnection(cardinal);

    public override bool CanReceiveConnection(TileCardinalDirection cardinal, TileLocalDirection local) =>
        !m_strict || IsValidConnection(cardinal.Opposite());

    public override void ConnectNextTile(TileInstance tile, BoardInstance board)
    {
        var direction = ChooseConnectionDirection(tile, board);
        if (board.GetAdjacentTile(tile, direction) is { } adjacent)
            ConnectTiles(tile, adjacent, direction);
    }

    /// <summary>Returns the side that is still free. For the first tile of a path, this is the first side whose neighbour accepts a link.</summary>
    public TileCardinalDirection ChooseConnectionDirection(TileInstance tile, BoardInstance board) =>
        (m_tileDirectionA.AsFlag() | m_tileDirectionB.AsFlag()).ExpandDirections().FirstOrDefault(
            side => tile.HasAnyLinks
                ? !tile.HasLink(side)
                : board.GetAdjacentTile(tile, side)?.CurrentConnectionPolicy
                    ?.CanReceiveConnection(side, TileLocalDirection.NextTile) == true,
            TileCardinalDirection.None);
}
