namespace MORV.Art;

internal enum ItemShape
{
    Sword, Mace, Knife, Handbell, Bow, Helm, Hood, Armor, Gloves, Legs, Boots, Ring, Gear,
    Amulet, Ribbon, Coins, Amber, Die, Flask, Scroll, Shard, Key, Chest, Letter, SealedLetter,
    Glove, Pennant, Book, Hammer, Mug, Cup, Card, Clipping, Spool, Token, Crumbs, Frame, Pawn, Thimble, Petal, Moth, Laurel, Rosette, Base
}

/// <summary>The pendant on a locket's chain.</summary>
internal enum Charm { Stone, Feather, Hat, Window, Tooth, Button, Bell, Brick }

/// <summary>Describes an item, as written in <c>content/art/items</c>: its silhouette, its material, and the colour of its stone.</summary>
internal sealed record ItemLook
{
    public required ItemShape Shape { get; init; }

    /// <summary>The name of a colour in the paint box; for a die, one of the theme's dice, or "either" for a mixed one.</summary>
    public string Material { get; init; } = "steel";

    /// <summary>The element that gives the stone its colour.</summary>
    public string Accent { get; init; } = "fire";

    /// <summary>The icon on a token, a rosette or a base. A base can do without one ("").</summary>
    public string Icon { get; init; } = "star";

    public Charm Charm { get; init; }
}
