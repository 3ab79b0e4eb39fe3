namespace MORV.Art;

/// <summary>The places of the ten boards, in their order; then those of the dungeons and of the events.</summary>
internal enum Place
{
    Street, Road, Marsh, Shore, Hills, Clock, Hedges, Downs, Cupboard, Drawer,
    SaltCellar, CoalCellar, WineCellar, AppleCellar, Armoury,
    Lagoon, Halls, Candle,
}

/// <summary>The picture of a card, as written in <c>content/art/cards</c>: a place, and what stands in its light.</summary>
internal sealed record CardLook
{
    public required Place Place { get; init; }

    /// <summary>Up to three, the main one first, each by its path below <c>content/art</c>: "props/goose", "folk/baker", "items/ring".</summary>
    public string[] Show { get; init; } = [];

    /// <summary>What it shows has been put away, and has lost its colours.</summary>
    public bool Grey { get; init; }

    /// <summary>The day on which its board is played to the end: a bright sky, and bunting.</summary>
    public bool Festive { get; init; }
}
