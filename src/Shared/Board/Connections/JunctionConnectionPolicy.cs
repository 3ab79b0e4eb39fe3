namespace MORV.Shared;

/// <summary>A tile where paths join: several entrances and one exit.</summary>
[CreateETLObjectType("junctionconnectionpolicy")]
public sealed class JunctionConnectionPolicy : TileConnectionPolicy
{
    /// <summary>The entrance through which a token leaves when it moves backwards.</summary>
    public TileCardinalDirection m_primaryInputDirection;

    public TileCardinalDirection m_outputDirection;

    public override bool CanMakeConnection(TileCardinalDirection cardinal, TileLocalDirection local) => local switch
    {
        TileLocalDirection.PreviousTile => cardinal == m_primaryInputDirection,
        TileLocalDirection.NextTile => cardinal == m_outputDirection,
        _ => false,
    };

    public override bool CanReceiveConnection(TileCardinalDirection cardinal, TileLocalDirection local) => local switch
    {
        TileLocalDirection.PreviousTile => cardinal.Opposite() == m_outputDirection,
        TileLocalDirection.NextTile => cardinal.Opposite() != m_outputDirection,
        _ => false,
    };

    public override void ConnectNextTile(TileInstance tile, BoardInstance board)
    {
        if (!tile.HasLink(m_outputDirection) && board.GetAdjacentTile(tile, m_outputDirection) is { } adjacent)
            ConnectTiles(tile, adjacent, m_outputDirection);
    }
}
