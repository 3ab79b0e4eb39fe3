namespace MORV.Art;

internal enum ItemShape
{
    Sword, Mace, Knife, Handbell, Bow, Helm, Hood, Armor, Gloves, Legs, Boots, Ring, Gear,
    Amulet, Ribbon, Coins, Amber, Die, Flask, Scroll, Shard, Key, Chest, Letter, SealedLetter,
    Glove, Pennant, Book, Hammer, Mug, Cup, Card, Clipping, Spool, Token, Crumbs, Frame, Pawn, Thimble, Petal, Moth, Laurel, Rosette, Base
}

/// <summary>What hangs on a locket's chain.</summary>
internal enum Charm { Stone, Feather, Hat, Window, Tooth, Button, Bell, Brick }

/// <summary>An item, as written in <c>content/art/items</c>: a silhouette, what it is made of, the colour of its stone.</summary>
internal sealed record ItemLook
{
    public required ItemShape Shape { get; init; }

    /// <summary>A pot of the paint box; for a die, one of the theme's dice.</summary>
    public string Material { get; init; } = "steel";

    /// <summary>An element.</summary>
    public string Accent { get; init; } = "fire";

    /// <summary>What is stamped into a token.</summary>
    public string Icon { get; init; } = "star";

    public Charm Charm { get; init; }
}
