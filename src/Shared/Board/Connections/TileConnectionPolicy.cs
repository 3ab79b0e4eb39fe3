namespace MORV.Shared;

/// <summary>Says which of its neighbours a tile is linked to.</summary>
public abstract class TileConnectionPolicy : TemplateObject
{
    /// <summary>One step on the grid, by <see cref="TileCardinalDirection"/>.</summary>
    public static readonly IReadOnlyList<IntVector2> DIRECTION_OFFSETS = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0)];

    /// <summary>The table from which tiles with this policy take their look.</summary>
    [TemplateIDField] public int m_appearanceTID;

    public int AppearanceTID => m_appearanceTID;

    /// <summary>May the tile keep a link of this role towards that side?</summary>
    public abstract bool CanMakeConnection(TileCardinalDirection cardinal, TileLocalDirection local);

    /// <summary>May this tile, which lies towards <paramref name="cardinal"/> of the asker, become the asker's link of this role?</summary>
    public abstract bool CanReceiveConnection(TileCardinalDirection cardinal, TileLocalDirection local);

    /// <summary>Makes the tile's outgoing links.</summary>
    public abstract void ConnectNextTile(TileInstance tile, BoardInstance board);

    /// <summary>Each side follows its own policy, so the link may end up one-sided.</summary>
    public static void ConnectTiles(TileInstance tileA, TileInstance tileB, TileCardinalDirection direction)
    {
        tileA.ConnectTile(direction, TileLocalDirection.NextTile, tileB);
        tileB.ConnectTile(direction.Opposite(), TileLocalDirection.PreviousTile, tileA);
    }
}
