namespace MORV.Shared;

/// <summary>Decides to which of its neighbours a tile is linked.</summary>
public abstract class TileConnectionPolicy : TemplateObject
{
    /// <summary>The offset of one step on the grid, indexed by <see cref="TileCardinalDirection"/>.</summary>
    public static readonly IReadOnlyList<IntVector2> DIRECTION_OFFSETS = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0)];

    /// <summary>The table that provides the appearance of tiles with this policy.</summary>
    [TemplateIDField] private readonly int m_appearanceTID;

    public int AppearanceTID => m_appearanceTID;

    /// <summary>Whether the tile can have a link of this type on that side.</summary>
    public abstract bool CanMakeConnection(TileCardinalDirection cardinal, TileLocalDirection local);

    /// <summary>Whether a neighbour can link to this tile, which is in the direction <paramref name="cardinal"/> from that neighbour.</summary>
    public abstract bool CanReceiveConnection(TileCardinalDirection cardinal, TileLocalDirection local);

    /// <summary>Creates the links from this tile to others.</summary>
    public abstract void ConnectNextTile(TileInstance tile, BoardInstance board);

    /// <summary>Links two tiles. Each follows its own policy, so the link can end up one-way.</summary>
    public static void ConnectTiles(TileInstance tileA, TileInstance tileB, TileCardinalDirection direction)
    {
        tileA.ConnectTile(direction, TileLocalDirection.NextTile, tileB);
        tileB.ConnectTile(direction.Opposite(), TileLocalDirection.PreviousTile, tileA);
    }
}
