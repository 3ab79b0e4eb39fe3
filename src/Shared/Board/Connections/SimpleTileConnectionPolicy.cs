namespace MORV.Shared;

/// <summary>A straight piece or a bend. Which way it runs follows from the tile before it.</summary>
[CreateETLObjectType("simpletileconnectionpolicy")]
public class SimpleTileConnectionPolicy : TileConnectionPolicy
{
    public TileCardinalDirection m_tileDirectionA;
    public TileCardinalDirection m_tileDirectionB;

    /// <summary>Refuses links from any other side.</summary>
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

    /// <summary>The side that is still free; for the first tile of a road, the first side whose neighbour accepts.</summary>
    public TileCardinalDirection ChooseConnectionDirection(TileInstance tile, BoardInstance board) =>
        (m_tileDirectionA.AsFlag() | m_tileDirectionB.AsFlag()).ExpandDirections().FirstOrDefault(
            side => tile.HasAnyLinks
                ? !tile.HasLink(side)
                : board.GetAdjacentTile(tile, side)?.CurrentConnectionPolicy
                    ?.CanReceiveConnection(side, TileLocalDirection.NextTile) == true,
            TileCardinalDirection.None);
}
