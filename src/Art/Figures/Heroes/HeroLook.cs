namespace MORV.Art;

internal enum Folk { Human, Elf, Orc, Hare, Lizard, Fox, Owl, Badger, Gecko, Crocodile, Mole }
internal enum Body
{
    Person, Spines, Kettle, Disc, Pots, Stilts, Two, Curtain, Heron, Cup, Wall, Amphora,
    Satchel, Turtle, Bell, Glove, Pawn, Scarecrow, Die, Cork
}
internal enum Build { Thin, Slim, Stout, Broad, Wedge }
internal enum Outfit { Robe, Coat, Tunic, Plate, Gown, Apron, Medals, Shawl, Jersey, Belly }
internal enum Hair { None, Short, Bob, Long, Braids, Bun, Curls }
internal enum Hat
{
    None, Hood, Brim, TopHat, Captain, Bowl, Wig, Circlet, Cap, Sails, Tower, Sundial, Reed, Kerchief, Visor, Kepi, Band
}
internal enum Prop
{
    None, Sword, Staff, StreetLamp, Bow, Brush, Needle, Hatpins, CowBell, BoatHook, Fan, Letter,
    Flask, Loaf, Portcullis, Moon, GlueBrush, Pencil, Gavel, Map, Cloud, Abacus, Anchor, Drumstick, Plate
}
internal enum Back { None, Cape, Scarf, Quiver, Wheel, Jar, Basket, Plates, Brush, Yoke, Gate }
internal enum Mood { Calm, Stern, Merry }
internal enum Mark { None, Shadow, Ribbons, Dice, Crack, Plaster }

/// <summary>Describes a hero, as written in <c>content/art/heroes</c>: a choice for every part, and a paint box colour for each surface.</summary>
internal sealed record HeroLook : IFigure
{
    public required string Element { get; init; }
    public Folk Folk { get; init; }
    public Body Body { get; init; }
    public Build Build { get; init; } = Build.Slim;
    public Outfit Outfit { get; init; }
    public Hair Hair { get; init; }
    public bool Beard { get; init; }
    public Hat Hat { get; init; }
    public Prop Right { get; init; }
    public Prop Left { get; init; }
    public Back Back { get; init; }
    public Mood Mood { get; init; }
    public Mark Mark { get; init; }

    /// <summary>Whether empty hands are held up instead of resting on the hips.</summary>
    public bool HandsUp { get; init; }

    /// <summary>The scale of the figure; below 1 for children and small people.</summary>
    public float Size { get; init; } = 1;
    public string Skin { get; init; } = "peach";
    public string? Hands { get; init; }
    public string HairColor { get; init; } = "chestnut";
    public string Main { get; init; } = "madder";
    public string Second { get; init; } = "linen";
    public string Trim { get; init; } = "brass";

    /// <summary>The height of the whole figure with headgear. Only used on cards that show all of it.</summary>
    public float Top { get; init; } = 262;

    /// <summary>The position of the face, for portraits.</summary>
    public Face Face => Body switch
    {
        Body.Spines => new(-92),
        Body.Kettle => new(-118, 180),
        Body.Disc => new(-120, 170),
        Body.Pots => new(-130),
        Body.Stilts => new(-242, 104),
        Body.Two => new(-218, 124),
        Body.Curtain => new(-166, 150),
        Body.Heron => new(-222, 230, -2),
        Body.Cup => new(-112, 170),
        Body.Wall => new(-146, 160),
        Body.Amphora => new(-126, 180),
        Body.Satchel => new(-184, 150),
        Body.Turtle => new(-146, 140),
        Body.Bell => new(-268, 112, 6),
        Body.Glove => new(-172, 200),
        Body.Pawn => new(-180, 160),
        Body.Scarecrow => new(-176, 140),
        Body.Die => new(-130, 190),
        Body.Cork => new(-120, 180),
        _ => Folk switch { Folk.Crocodile => new(-168, 170, 26), Folk.Mole => new(-178, 140), _ => new(-168) },
    };

    public bool IsFoe => false;
    public float Height => 1;

    /// <summary>Ordinary people are shown down to the waist, all others whole.</summary>
    public float? WholeHeight => Body != Body.Person || Size < 0.8f ? Top : null;

    public void Draw(SKCanvas canvas) => HeroPainter.Draw(canvas, this);
}
