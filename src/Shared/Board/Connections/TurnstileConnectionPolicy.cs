namespace MORV.Shared;

/// <summary>A fork at which the player chooses the direction. It has no links of its own: the exits are found by position.</summary>
[CreateETLObjectType("turnstileconnectionpolicy")]
public sealed class TurnstileConnectionPolicy : TileConnectionPolicy
{
    public const int MIN_CONNECTION_COUNT = 2;
    public const int MAX_CONNECTION_COUNT = 3;

    /// <summary>The directions of the exits.</summary>
    [EnumFlag] private readonly TileCardinalDirectionFlags m_turnstileDirections;

    /// <summary>The exit that is used if nobody chooses.</summary>
    public TileCardinalDirection MinDirection => m_turnstileDirections.ExpandDirections().FirstOrDefault(TileCardinalDirection.None);

    public TileCardinalDirectionFlags TurnstileDirections => m_turnstileDirections;

    public override bool CanMakeConnection(TileCardinalDirection cardinal, TileLocalDirection local) => false;

    public override bool CanReceiveConnection(TileCardinalDirection cardinal, TileLocalDirection local) => local switch
    {
        TileLocalDirection.PreviousTile => m_turnstileDirections.ContainsDirection(cardinal.Opposite()),
        TileLocalDirection.NextTile => !m_turnstileDirections.ContainsDirection(cardinal.Opposite()),
        _ => false,
    };

    public override void ConnectNextTile(TileInstance tile, BoardInstance board)
    {
    }

    public override void Check(ContentReport report)
    {
        var exits = m_turnstileDirections.ExpandDirections().Count();
        if (exits is < MIN_CONNECTION_COUNT or > MAX_CONNECTION_COUNT)
            report.Error(this, nameof(m_turnstileDirections), $"a fork needs 2 or 3 exits, but this one has {exits}");
    }
}
