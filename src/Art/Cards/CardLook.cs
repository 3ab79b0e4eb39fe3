namespace MORV.Art;

/// <summary>The places that cards show: the ten boards in order, then the dungeons and the events.</summary>
internal enum Place
{
    Street, Road, Marsh, Shore, Hills, Clock, Hedges, Downs, Cupboard, Drawer,
    SaltCellar, CoalCellar, WineCellar, AppleCellar, Armoury,
    Lagoon, Halls, Candle,
}

/// <summary>Describes a card's picture, as written in <c>content/art/cards</c>: a place, and the subjects in the lamp's light.</summary>
internal sealed record CardLook
{
    public required Place Place { get; init; }

    /// <summary>Up to three subjects, the main one first. Paths below <c>content/art</c>: "props/goose", "folk/baker", "items/ring".</summary>
    public string[] Show { get; init; } = [];

    /// <summary>Whether the subjects are drawn in grey, because they have been put away and lost their colours.</summary>
    public bool Grey { get; init; }

    /// <summary>Whether the board's last day is shown, with a bright sky and bunting.</summary>
    public bool Festive { get; init; }
}
