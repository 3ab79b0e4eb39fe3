namespace MORV.Art;

/// <summary>What heroes wear and hold.</summary>
internal sealed partial class ItemPainter
{
    private void DrawSword()
    {
        Canvas.RotateDegrees(42);
        Cut("M-8 20 L-8 -40 L0 -58 L8 -40 L8 20 Z", m_made.Lit(0.25f), 5);
        Line("M0 16 V-38", m_made.Shaded(0.3f), 2.5f);
        Cut("M-24 16 Q0 26 24 16 L22 28 Q0 36 -22 28 Z", Paint("brass"), 4);
        Cut("M-5 28 h10 v22 h-10 Z", m_leather, 3);
        Cut("M0 46 a8 8 0 1 0 0.1 0 Z", m_accent, 3);
    }

    private void DrawMace()
    {
        Canvas.RotateDegrees(40);
        Cut("M-5 -14 h10 v66 h-10 Z", m_leather, 3);
        for (var i = 0; i < 8; i++) At(0, -28, i * 45, () => Cut("M-7 -16 L0 -31 L7 -16 Z", m_made.Shaded(0.1f), 2));
        Ball(0, -28, 21, m_made, 6);
        Ball(0, 50, 7, m_accent, 2);
        Glint(-8, -34, 10);
    }

    private void DrawKnife()
    {
        Canvas.RotateDegrees(42);
        Cut("M-10 12 V-52 C10 -38 16 -14 12 12 Z", m_made.Lit(0.25f));
        Cut("M-15 10 h32 v8 h-32 Z", Paint("brass"), 2);
        Cut("M-8 18 h17 v30 q-8 8 -17 0 Z", m_leather, 4);
        Ball(0, 34, 4, m_accent, 1);
    }

    private void DrawHandbell()
    {
        Canvas.RotateDegrees(18);
        Cut("M-5 -10 L-8 -44 q8 -10 16 0 L5 -10 Z", m_leather, 3);
        Ball(0, 38, 9, m_accent, 3);
        Cut("M0 -16 C24 -16 22 14 36 32 H-36 C-22 14 -24 -16 0 -16 Z", m_made, 7);
        Line("M-28 22 H28", m_made.Shaded(0.35f), 3);
        Glint(-10, 0, 10);
    }

    private void DrawBow()
    {
        Canvas.RotateDegrees(32);
        Line("M-14 -48 L-14 48", ThemeColors.Paper, 2.2f);
        Line("M-16 -50 C24 -34 0 -10 2 0 C0 10 24 34 -16 50", m_leather.Shaded(0.1f), 10);
        Line("M-16 -50 C23 -35 -2 -10 0 0 C-2 10 23 35 -16 50", m_leather.Lit(0.3f), 3.5f);
        Cut("M-5 -11 h13 v22 h-13 Z", m_accent, 3);
    }

    private void DrawHelm()
    {
        Cut("M-38 26 C-44 -30 -20 -44 0 -44 C20 -44 44 -30 38 26 L20 38 L16 4 H-16 L-20 38 Z", m_made, 7);
        Cut("M-5 -8 h10 l-2 40 h-6 Z", m_made.Lit(0.2f), 3);
        Cut("M-40 -8 Q0 -24 40 -8 L40 4 Q0 -12 -40 4 Z", Paint("brass"), 3);
        Cut("M0 -38 l8 11 l-8 11 l-8 -11 Z", m_accent, 3);
    }

    private void DrawHood()
    {
        Cut("M6 -46 C34 -34 44 4 36 24 L44 40 Q0 50 -44 40 L-36 24 C-44 -6 -26 -38 6 -46 Z", m_made, 7);
        Cut("M0 -22 C20 -14 26 10 0 26 C-26 10 -20 -14 0 -22 Z", m_made.Shaded(0.7f), 0);
        Ball(0, 34, 6, m_accent, 2);
    }

    private void DrawArmor()
    {
        Cut("M-22 -42 Q0 -28 22 -42 L46 -28 L38 -2 L30 -6 L32 40 Q0 50 -32 40 L-30 -6 L-38 -2 L-46 -28 Z", m_made, 7);
        Line("M0 -30 V42 M-28 18 Q0 28 28 18", m_made.Shaded(0.35f), 3);
        Cut("M0 -18 l10 13 l-10 14 l-10 -14 Z", m_accent, 3);
    }

    private void DrawGloves()
    {
        At(-14, -4, -24, DrawGlove, 0.8f);
        At(12, 6, 0, DrawGlove, 0.85f);
    }

    private void DrawLegs()
    {
        Cut("M-28 -34 H28 L36 44 H10 L0 -6 L-10 44 H-36 Z", m_made, 7);
        Cut("M-30 -44 H30 V-30 H-30 Z", m_leather, 3);
        Line("M-32 30 H-10 M10 30 H32", m_made.Shaded(0.35f), 3);
        Cut("M-7 -45 h14 v16 h-14 Z", m_accent, 2);
    }

    private void DrawBoots()
    {
        Cut("M-30 -40 H2 L4 10 Q36 14 38 36 H-30 Z", m_made, 7);
        Cut("M-33 -42 H5 V-28 H-33 Z", Paint("linen"), 4);
        Cut("M-32 34 H40 V42 H-32 Z", m_leather.Shaded(0.4f), 2);
        Line("M-6 -14 H3 M-6 -2 H4 M-4 10 H6", Paint("brass"), 4);
    }

    private void DrawRing()
    {
        using (var band = Stroke(m_made.Shaded(0.25f), 13)) Canvas.DrawCircle(1, 15, 27, band);
        using (var band = Stroke(m_made, 10)) Canvas.DrawCircle(0, 13, 27, band);
        using (var band = Stroke(m_made.Lit(0.6f), 2.5f)) Canvas.DrawArc(new SKRect(-29, -16, 29, 42), 185, 70, false, band);
        Cut("M0 -46 L19 -28 L0 -4 L-19 -28 Z", m_accent.Lit(0.15f), 5);
        Glint(-6, -32, 11);
    }

    /// <summary>Draws a symbol for gear of any type.</summary>
    private void DrawGear()
    {
        At(-8, -4, 0, DrawArmor, 0.88f);
        At(18, 12, 0, DrawSword, 0.72f);
    }

    private void DrawAmulet()
    {
        if (look.Charm != Charm.Stone)
        {
            Line("M-34 -46 C-34 -20 -16 -12 0 -9 C16 -12 34 -20 34 -46", m_made, 5);
            Ball(0, -10, 6, m_made, 2);
            At(0, -5, 0, DrawCharm, 1.2f);
            return;
        }
        Line("M-34 -44 C-34 -8 -16 4 0 8 C16 4 34 -8 34 -44", m_made, 5);
        Cut("M0 0 C20 2 27 18 24 30 C20 44 8 48 0 48 C-8 48 -20 44 -24 30 C-27 18 -20 2 0 0 Z", m_made, 5);
        Cut("M0 11 a14 14 0 1 0 0.1 0 Z", m_accent.Lit(0.1f), 4);
        Glint(-5, 20, 9);
    }

    /// <summary>Draws a pendant that hangs down 40 from (0, 0).</summary>
    private void DrawCharm()
    {
        var stone = m_accent.Lit(0.1f);
        switch (look.Charm)
        {
            case Charm.Feather:
                Cut("M0 0 C20 6 20 30 2 42 C-18 32 -20 10 0 0 Z", stone, 5);
                Line("M0 0 L1 46 M1 20 L11 12 M1 30 L11 22 M1 20 L-10 14 M1 30 L-10 24", m_made, 2.5f);
                break;
            case Charm.Hat:
                Cut("M-17 28 L-13 0 H13 L17 28 Z", stone, 5);
                Cut("M-17 18 L17 18 L18 27 H-18 Z", m_made, 2);
                Cut("M-32 26 H32 q3 5 0 10 H-32 q-3 -5 0 -10 Z", stone, 3);
                break;
            case Charm.Window:
                Shine(0, 21, 24, stone.Alpha(0.6f));
                Cut("M-19 40 V14 Q-19 -2 0 -2 Q19 -2 19 14 V40 Z", m_leather, 3);
                Cut("M-14 35 V15 Q-14 3 0 3 Q14 3 14 15 V35 Z", stone.Lit(0.25f), 0);
                Line("M0 3 V35 M-14 19 H14", m_leather, 4);
                break;
            case Charm.Tooth:
                Cut("M-15 0 H15 C20 16 8 36 -4 44 C-2 28 -16 20 -15 0 Z", Paint("snow"), 7);
                Cut("M-16 -4 H16 V6 H-16 Z", m_made, 3);
                break;
            case Charm.Button:
                Ball(0, 21, 22, stone, 5);
                Line("M0 6 a15 15 0 1 0 0.1 0", stone.Shaded(0.3f), 2.5f);
                foreach (var (x, y) in new[] { (-5, 16), (5, 16), (-5, 26), (5, 26) }) Dot(x, y, 2.6f, 2.6f, ThemeColors.Ink);
                break;
            case Charm.Bell:
                Ball(0, 37, 6, stone, 2);
                Cut("M0 -2 C14 -2 13 16 21 32 Q0 40 -21 32 C-13 16 -14 -2 0 -2 Z", m_made.Lit(0.1f), 6);
                Line("M-17 25 Q0 32 17 25", m_made.Shaded(0.35f), 3);
                break;
            case Charm.Brick:
                Shine(0, 20, 26, stone.Alpha(0.5f));
                Cut("M-24 4 H24 V36 H-24 Z", stone.Shaded(0.15f), 6);
                Line("M-22 20 H22 M-6 6 V20 M8 20 V34", Paint("linen"), 3);
                break;
        }
        if (look.Charm != Charm.Tooth) Glint(-8, 14, 7);
    }

    private void DrawRibbon()
    {
        foreach (var k in Sides) Cut($"M{k * 2} -8 L{k * 32} 34 L{k * 18} 32 L{k * 12} 46 L{k * -6} -2 Z", m_made.Shaded(0.15f), 3);
        foreach (var k in Sides) Cut($"M0 -12 C{k * 24} -46 {k * 48} -38 {k * 44} -12 C{k * 42} 12 {k * 20} 6 0 -8 Z", m_made, 6);
        Ball(0, -11, 10, m_made.Lit(0.15f), 3);
    }
}
