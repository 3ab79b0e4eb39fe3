namespace MORV.Art;

/// <summary>Paints items and currencies around (0, 0), 100 wide and high.</summary>
internal sealed partial class ItemPainter(SKCanvas canvas, ItemLook look) : PainterBase(canvas)
{
    private readonly SKColor m_made = look.Shape == ItemShape.Die ? default : Paint(look.Material);
    private readonly SKColor m_accent = ThemeColors.Element(look.Accent), m_leather = Paint("leather");

    public static void Draw(SKCanvas canvas, ItemLook look, float x, float y, float size) => new ItemPainter(canvas, look).Draw(x,
        y, size);

    private void Draw(float x, float y, float size) => At(x, y, 0, look.Shape switch
    {
        ItemShape.Sword => DrawSword,
        ItemShape.Mace => DrawMace,
        ItemShape.Knife => DrawKnife,
        ItemShape.Handbell => DrawHandbell,
        ItemShape.Bow => DrawBow,
        ItemShape.Helm => DrawHelm,
        ItemShape.Hood => DrawHood,
        ItemShape.Armor => DrawArmor,
        ItemShape.Gloves => DrawGloves,
        ItemShape.Legs => DrawLegs,
        ItemShape.Boots => DrawBoots,
        ItemShape.Ring => DrawRing,
        ItemShape.Gear => DrawGear,
        ItemShape.Amulet => DrawAmulet,
        ItemShape.Ribbon => DrawRibbon,
        ItemShape.Coins => DrawCoins,
        ItemShape.Amber => DrawAmber,
        ItemShape.Die => DrawDie,
        ItemShape.Flask => DrawFlask,
        ItemShape.Scroll => DrawScroll,
        ItemShape.Shard => DrawShard,
        ItemShape.Key => DrawKey,
        ItemShape.Chest => DrawChest,
        ItemShape.Letter => DrawLetter,
        ItemShape.SealedLetter => DrawSealedLetter,
        ItemShape.Glove => DrawGlove,
        ItemShape.Pennant => DrawPennant,
        ItemShape.Book => DrawBook,
        ItemShape.Hammer => DrawHammer,
        ItemShape.Mug => DrawMug,
        ItemShape.Cup => DrawCup,
        ItemShape.Card => DrawCard,
        ItemShape.Clipping => DrawClipping,
        ItemShape.Spool => DrawSpool,
        ItemShape.Token => DrawToken,
        ItemShape.Crumbs => DrawCrumbs,
        ItemShape.Frame => DrawFrame,
        ItemShape.Pawn => DrawPawn,
        ItemShape.Thimble => DrawThimble,
        ItemShape.Petal => DrawPetal,
        ItemShape.Moth => DrawMoth,
        ItemShape.Laurel => DrawLaurel,
        ItemShape.Rosette => DrawRosette,
        ItemShape.Base => DrawBase,
        _ => throw new InvalidDataException($"shape: {look.Shape} has no drawing")
    }, size / 100);

    private void Glint(float x, float y, float r) => Shine(x, y, r, White.WithAlpha(190));

    private void DrawCoins()
    {
        foreach (var (x, y) in new[] { (6f, 24f), (-4f, 8f), (3f, -8f) })
        {
            Cut($"M{x - 38} {y} a38 16 0 1 0 76 0 v-11 h-76 Z", ThemeColors.Gold.Shaded(0.32f), 0);
            Cut($"M{x - 38} {y - 11} a38 16 0 1 0 76 0 a38 16 0 1 0 -76 0 Z", ThemeColors.Gold, 4);
        }
        Line("M-24 -19 a27 10 0 1 0 54 0 a27 10 0 1 0 -54 0", ThemeColors.Gold.Shaded(0.3f), 3);
        Glint(-14, -24, 11);
    }

    private void DrawAmber()
    {
        Shine(0, 0, 50, ThemeColors.Amber.Alpha(0.5f));
        Cut("M0 -48 L34 -8 L26 34 L0 46 L-26 34 L-34 -8 Z", ThemeColors.Amber, 0);
        Cut("M0 -48 L-34 -8 L-26 34 L-8 4 Z", ThemeColors.Amber.Lit(0.35f), 0);
        Cut("M0 -48 L34 -8 L26 34 L12 6 Z", ThemeColors.Amber.Shaded(0.28f), 0);
        Cut("M-26 34 L-8 4 L12 6 L26 34 L0 46 Z", ThemeColors.Amber.Lit(0.12f), 0);
        Line("M0 -48 L34 -8 L26 34 L0 46 L-26 34 L-34 -8 Z", ThemeColors.Amber.Lit(0.6f), 2.5f);
        Glint(-12, -12, 13);
    }

    /// <summary>Draws a frame for a portrait. It fills the whole picture and is empty inside.</summary>
    private void DrawFrame()
    {
        using (var band = Stroke(m_made.Shaded(0.35f), 9)) Canvas.DrawCircle(0, 0, 48, band);
        using (var band = Stroke(m_made, 6)) Canvas.DrawCircle(0, 0, 48, band);
        using (var band = Stroke(m_made.Lit(0.6f), 2)) Canvas.DrawArc(new SKRect(-49, -49, 49, 49), 190, 70, false, band);
        foreach (var (x, y) in new[] { (0, -48), (48, 0), (0, 48), (-48, 0) })
            Cut($"M{x} {y - 5} l5 5 l-5 5 l-5 -5 Z", m_accent.Lit(0.3f), 1);
    }

    /// <summary>Draws the base on which a figure stands.</summary>
    private void DrawBase()
    {
        Cut("M-46 2 V20 C-46 46 46 46 46 20 V2 Z", m_made.Shaded(0.25f), 7);
        Dot(0, 2, 46, 21, m_made.Lit(0.12f));
        Line("M-33 2 a33 13.5 0 1 0 66 0 a33 13.5 0 1 0 -66 0", m_made.Shaded(0.25f), 3);
        if (look.Icon.Length > 0)
            Icons.Draw(Canvas, look.Icon, 0, 2, 22, m_made.Shaded(0.5f), 2.4f);
    }

    private void DrawPawn()
    {
        Cut("M-30 46 V36 C-30 26 -18 26 -14 14 L-7 -14 H7 L14 14 C18 26 30 26 30 36 V46 Z", m_made, 6);
        Cut("M-16 -20 H16 v8 H-16 Z", m_made.Lit(0.15f), 3);
        Cut("M0 -50 a16 16 0 1 0 0.1 0 Z", m_made.Lit(0.08f), 5);
        Glint(-6, -38, 8);
    }

    private void DrawThimble()
    {
        Cut("M-34 40 L-24 -26 C-20 -46 20 -46 24 -26 L34 40 Z", m_made, 7);
        Cut("M-38 34 H38 v10 H-38 Z", m_made.Lit(0.25f), 3);
        for (var row = 0; row < 4; row++)
            Line($"M{-16 - row * 2} {-20 + row * 12} H{18 + row * 2}", m_made.Shaded(0.35f), 2.5f);
        Glint(-12, -20, 10);
    }

    private void DrawPetal()
    {
        Cut("M0 44 C-44 16 -36 -34 -10 -42 Q0 -34 10 -42 C36 -34 44 16 0 44 Z", m_made, 6);
        Line("M0 34 Q-4 0 0 -22", m_made.Shaded(0.2f), 3);
    }

    private void DrawMoth()
    {
        Cut("M-4 -6 C-26 -44 -50 -34 -46 -4 C-44 12 -22 16 -6 8 C-24 18 -30 34 -18 40 C-8 42 -4 24 -3 12 Z", m_made, 5);
        Cut("M4 -6 C26 -44 50 -34 46 -4 C44 12 22 16 6 8 C24 18 30 34 18 40 C8 42 4 24 3 12 Z", m_made, 5);
        Cut("M-5 -16 Q0 -22 5 -16 L4 26 Q0 32 -4 26 Z", m_leather, 3);
        Line("M-2 -18 Q-8 -32 -14 -34 M2 -18 Q8 -32 14 -34", m_leather, 3);
    }

    /// <summary>Draws two branches that meet at the bottom.</summary>
    private void DrawLaurel()
    {
        foreach (var k in Sides)
        {
            Line($"M0 40 C{k * 34} 36 {k * 42} 0 {k * 24} -34", m_leather, 5);
            foreach (var (x, y, angle) in new[] { (16, 34, 70), (31, 20, 40), (36, 0, 15), (33, -20, -8), (22, -38, -30) })
                At(k * x, y, k * angle, () => Cut("M0 -16 C13 -8 12 10 0 15 C-12 10 -13 -8 0 -16 Z", m_made, 4));
        }
        Ball(0, 40, 7, ThemeColors.Gold, 2);
    }

    private void DrawRosette()
    {
        foreach (var k in Sides) Cut($"M{k * 2} 8 L{k * 24} 46 L{k * 13} 42 L{k * 6} 49 L{k * -6} 12 Z", m_made.Shaded(0.25f), 3);
        for (var pleat = 0; pleat < 12; pleat++)
            At(0, -10, pleat * 30, () => Cut("M-9 -20 L-11 -35 Q0 -42 11 -35 L9 -20 Z", pleat % 2 == 0 ? m_made : m_made.Lit(0.2f), 3));
        Ball(0, -10, 22, ThemeColors.Paper, 4);
        Icons.Draw(Canvas, look.Icon, 0, -10, 28, m_made, 2.6f);
    }

    private void DrawDie()
    {
        var isForBoard = look.Material == "bone" || ThemeColors.Names("boardDice").Contains(look.Material);
        var (top, left, right) = isForBoard ? ("5", "3", "6") : ("star", "sword", "bolt");

        // A die of undecided kind has one red side, for attack, and two blue ones, for support.
        var isEither = look.Material == "either";
        var style = DieStyle.Of(isEither ? "support" : look.Material);
        DicePainter.Small(Canvas, 0, 2, 92, style, isEither ? DieStyle.Of("attack") : style, top, left, right);
    }

    private void DrawFlask()
    {
        Cut("M-11 -34 h22 v18 C44 0 42 44 12 46 H-12 C-42 44 -44 0 -11 -16 Z", m_accent.Lit(0.2f), 7);
        Cut("M-27 8 Q0 16 27 8 L24 18 Q0 26 -24 18 Z", m_accent.Lit(0.5f).Alpha(0.6f), 0);
        Cut("M-14 -46 h28 v14 h-28 Z", m_leather.Lit(0.2f), 4);
        Glint(-14, 10, 12);
    }

    private void DrawScroll()
    {
        Canvas.RotateDegrees(-10);
        Cut("M-30 -32 H30 V34 H-30 Z", ThemeColors.Paper, 5);
        Line("M-18 -14 H18 M-18 -2 H18 M-18 10 H6", ThemeColors.InkSoft.Alpha(0.7f), 3);
        Cut("M-38 -42 H38 q6 6 0 14 H-38 q-6 -8 0 -14 Z", ThemeColors.PaperShade, 4);
        Cut("M-38 28 H38 q6 6 0 14 H-38 q-6 -8 0 -14 Z", ThemeColors.PaperShade, 4);
        Cut("M14 10 a9 9 0 1 0 0.1 0 Z", m_accent, 3);
    }

    private void DrawShard()
    {
        Shine(0, 0, 50, m_accent.Alpha(0.5f));
        Cut("M-8 -46 L20 -24 L26 18 L2 46 L-24 20 L-22 -16 Z", m_accent, 7);
        Cut("M-8 -46 L20 -24 L0 -6 L-22 -16 Z", m_accent.Lit(0.45f), 0);
        Line("M0 -6 L2 46 M0 -6 L26 18", m_accent.Lit(0.5f), 2.5f);
    }

    private void DrawKey()
    {
        Canvas.RotateDegrees(38);
        using (var bow = Stroke(m_made, 10)) Canvas.DrawCircle(0, -26, 16, bow);
        Cut("M-5 -12 h10 v56 h-10 Z M5 22 h16 v9 h-16 Z M5 36 h12 v8 h-12 Z", m_made, 3);
    }

    private void DrawChest()
    {
        Cut("M-44 -6 C-44 -36 -30 -38 0 -38 C30 -38 44 -36 44 -6 Z", m_leather.Lit(0.12f), 5);
        Cut("M-44 -4 H44 V40 H-44 Z", m_leather, 6);
        foreach (var x in new[] { -32, 20 }) Cut($"M{x} -36 h12 v76 h-12 Z", m_made, 3);
        Cut("M-46 -9 H46 V1 H-46 Z", m_made, 3);
        Cut("M-9 -12 h18 v22 h-18 Z", ThemeColors.Gold, 3);
    }

    private void DrawLetter()
    {
        Canvas.RotateDegrees(-8);
        Cut("M-42 -26 H42 V32 H-42 Z", ThemeColors.Paper, 4);
        Line("M-40 -24 L0 8 L40 -24 M-40 30 L-12 0 M40 30 L12 0", ThemeColors.InkSoft.Alpha(0.55f), 3.5f);
    }

    private void DrawSealedLetter()
    {
        DrawLetter();
        Cut("M0 -12 C12 -14 19 -4 17 6 C16 18 6 23 -3 21 C-14 21 -20 10 -17 0 C-15 -9 -8 -13 0 -12 Z", ThemeColors.Danger);
    }

    private void DrawGlove()
    {
        Canvas.RotateDegrees(12);
        Cut("M-26 14 C-44 2 -46 -20 -34 -24 C-26 -26 -24 -14 -20 -10 C-24 -40 -4 -48 12 -44 C36 -40 38 -6 28 14 Z", m_made, 8);
        Cut("M-26 16 H30 V40 H-26 Z", ThemeColors.Paper);
        Line("M-20 28 H24", ThemeColors.InkSoft.Alpha(0.6f), 4);
        Line("M-4 -34 C-2 -26 -2 -18 -6 -8 M12 -36 C14 -28 14 -20 12 -8", m_made.Shaded(0.35f), 4);
    }

    private void DrawPennant()
    {
        Canvas.RotateDegrees(8);
        Cut("M-34 -46 h9 v94 h-9 Z", m_leather.Lit(0.25f), 3);
        Cut("M-25 -42 L42 -16 L-25 10 Z", m_made.Lit(0.15f), 6);
        Ball(-12, -16, 8, ThemeColors.Gold, 2);
    }

    private void DrawBook()
    {
        Cut("M-42 -28 H42 V38 H-42 Z", m_made, 3);
        Cut("M-37 -34 C-22 -42 -8 -38 0 -30 C8 -38 22 -42 37 -34 V30 C22 24 8 28 0 36 C-8 28 -22 24 -37 30 Z", ThemeColors.Paper);
        Line("M0 -28 V32 M-26 -20 H-10 M-26 -6 H-10 M-26 8 H-10 M10 -20 H26 M10 -6 H26 M10 8 H26", ThemeColors.InkSoft.Alpha(0.7f), 4);
    }

    private void DrawHammer()
    {
        Canvas.RotateDegrees(32);
        Cut("M-6 -20 h12 v70 h-12 Z", m_leather.Lit(0.2f), 4);
        Cut("M-32 -44 H32 V-12 H-32 Z", m_made, 6);
        Line("M-20 -42 V-14 M20 -42 V-14", m_made.Shaded(0.35f), 3);
    }

    private void DrawMug()
    {
        Limb("M20 -2 C46 -6 46 30 20 28", m_made.Shaded(0.1f), 9, 2);
        Cut("M-34 -14 H24 V30 Q24 44 10 44 H-20 Q-34 44 -34 30 Z", m_made, 7);
        Dot(-5, -14, 29, 8, m_made.Lit(0.3f));
        Dot(-5, -13, 24, 5, m_accent);
        Line("M-16 -28 c-8 -8 8 -12 0 -20 M6 -28 c-8 -8 8 -12 0 -20", ThemeColors.Cream.Alpha(0.8f), 4);
    }

    private void DrawCup()
    {
        Cut("M-34 -36 H34 L26 42 Q0 48 -26 42 Z", m_made, 7);
        Dot(0, -36, 34, 9, m_made.Lit(0.3f));
        Dot(0, -35, 28, 6, m_made.Shaded(0.7f));
        Line("M-31 -14 Q0 -6 31 -14 M-26 28 Q0 35 26 28", Paint("brass"), 4);
    }

    private void DrawCard()
    {
        Canvas.RotateDegrees(-8);
        Cut("M-26 -44 H26 q6 0 6 6 V38 q0 6 -6 6 H-26 q-6 0 -6 -6 V-38 q0 -6 6 -6 Z", ThemeColors.Paper);
        Cut("M-24 -36 H24 V36 H-24 Z", m_made, 2);
        Icons.Draw(Canvas, "heroes", 0, 0, 44, ThemeColors.Cream, 2.4f);
    }

    private void DrawClipping()
    {
        Cut("M-38 -36 L38 -42 L30 -22 L40 -8 L22 2 L26 22 L6 22 L0 40 L-18 30 L-34 42 Z", ThemeColors.Paper);
        Cut("M-24 -8 Q-4 -30 18 -10 Q-2 10 -24 -8 Z", Paint("snow"), 0);
        Ball(-3, -10, 9, ThemeColors.Ink, 0);
        Line("M-24 -8 Q-4 -30 18 -10", ThemeColors.Ink, 4);
    }

    private void DrawSpool()
    {
        Cut("M-22 -32 H22 V32 H-22 Z", m_made, 7);
        Line("M-20 -14 L20 -20 M-20 0 L20 -6 M-20 14 L20 8 M20 20 C40 22 30 38 44 42", m_made.Shaded(0.3f), 3);
        foreach (var k in Sides) Cut($"M-32 {k * 44} H32 L26 {k * 30} H-26 Z", m_leather.Lit(0.3f), 3);
    }

    private void DrawToken()
    {
        Ball(2, 4, 40, m_made.Shaded(0.35f), 0);
        Ball(0, 0, 40, m_made, 5);
        Icons.Draw(Canvas, look.Icon, 0, 0, 50, m_made.Shaded(0.55f), 2.4f);
        Glint(-18, -20, 11);
    }

    private void DrawCrumbs()
    {
        foreach (var (x, y, size) in new[] { (-18, 18, 1f), (22, 22, 0.7f), (6, -22, 0.85f) })
            At(x, y, x * 3, () => Cut("M-20 -10 L-4 -22 L18 -14 L22 8 L4 22 L-18 14 Z", m_made), size);
    }
}
