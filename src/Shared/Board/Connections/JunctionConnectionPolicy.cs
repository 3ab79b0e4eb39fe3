namespace MORV.Shared;

/// <summary>Where roads meet: several ways in, one way out.</summary>
[CreateETLObjectType("junctionconnectionpolicy")]
public sealed class JunctionConnectionPolicy : TileConnectionPolicy
{
    /// <summary>The way that a token walking backwards takes.</summary>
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
