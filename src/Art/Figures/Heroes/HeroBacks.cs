namespace MORV.Art;

/// <summary>Everything carried on the back or around the neck, long hair, and tails.</summary>
internal sealed partial class HeroPainter
{
    private void DrawBack()
    {
        if (look.Folk is Folk.Lizard or Folk.Gecko or Folk.Crocodile)
            Rod("M20 -26 C70 -4 104 -18 100 -46 C96 -66 72 -60 76 -44", m_skin, 15);
        var s = m_shoulder;
        switch (look.Back)
        {
            case Back.Cape:
                Cut($"M{-s} -132 C{-s - 26} -90 {-s - 34} -50 {-s - 30} -14 Q{-s - 4} -24 {-s + 14} -10 "
                    + $"Q0 -22 {s - 14} -10 Q{s + 8} -24 {s + 32} -16 C{s + 34} -60 {s + 22} -96 {s} -132 Z",
                    m_second.Shaded(0.25f), 7);
                break;
            case Back.Wheel:
                using (var rim = Stroke(m_wood.Shaded(0.1f), 15)) Canvas.DrawCircle(0, -122, 76, rim);
                using (var rim = Stroke(m_wood.Lit(0.25f), 5)) Canvas.DrawCircle(-1, -124, 76, rim);
                for (var i = 0; i < 8; i++)
                    At(0, -122, i * 45 + 12, () => Cut("M-5 -104 q5 -8 10 0 v50 h-10 Z", m_wood.Lit(0.1f), 3));
                break;
            case Back.Quiver:
                At(20, -120, 24, () =>
                {
                    for (var i = 0; i < 3; i++)
                    {
                        Line($"M{8 + i * 9} -30 V-76", m_wood, 3);
                        Cut($"M{2 + i * 9} -84 l6 -10 l6 10 l0 16 l-6 6 l-6 -6 Z", i == 1 ? ThemeColors.Paper : m_trim, 2);
                    }
                    Cut("M0 -48 h36 l-4 74 h-28 Z", m_wood, 5);
                });
                break;
            case Back.Jar: DrawJar(); break;
            case Back.Basket:
                foreach (var (x, lean, pot) in new[] { (-62f, -24f, "steel"), (56f, 12f, "copper"), (74f, 38f, "steel") })
                    At(x, -160, lean, () => Cut("M-9 10 C-14 -16 -8 -34 -2 -42 L-16 -62 "
                        + "Q0 -56 2 -52 Q6 -58 20 -60 L6 -40 C14 -30 14 -12 9 10 Z",
                        Paint(pot).Lit(0.1f), 4));
                Cut("M-72 -170 Q0 -156 78 -170 L64 -66 Q0 -52 -58 -66 Z", m_wood.Lit(0.2f), 8);
                for (var i = 0; i < 4; i++)
                    Line($"M{-68 + i * 3} {-150 + i * 24} Q0 {-136 + i * 24} {74 - i * 3} {-150 + i * 24}", m_wood.Shaded(0.2f), 3);
                break;
            case Back.Plates:
                Line("M-74 -134 C-104 -300 104 -300 74 -134", ThemeColors.PaperShade, 4);
                foreach (var (x, y, turn) in new[] { (-88f, -200f, -30f), (-46f, -252f, 40f), (44f, -254f, 130f),
                    (90f, -198f, 250f) })
                    At(x, y, turn, () => Props.Draw(Canvas, Prop.Plate, 1, m_trim, look.Element));
                break;
            case Back.Brush:
                Cut("M10 -70 C60 -20 84 -6 116 -30 C150 -58 146 -132 112 -168 C106 -128 92 -104 70 -96 C50 -90 24 -100 10 -110 Z",
                    m_skin, 9);
                Cut("M112 -168 C134 -144 144 -116 140 -88 L126 -98 L122 -82 L110 -96 L98 -86 C108 -112 112 -140 112 -168 Z",
                    Paint("snow"), 5);
                break;
        }
    }

    /// <summary>A jar with nine fireflies, bigger than the hero who carries it.</summary>
    private void DrawJar()
    {
        Canvas.Save();
        Canvas.Translate(0, -52);
        Shine(0, -210, 230, Paint("lampglow").Alpha(0.55f));
        Cut("M-66 -330 H66 C72 -304 106 -298 106 -256 V-40 Q106 -8 72 -8 H-72 Q-106 -8 -106 -40 V-256 C-106 -298 -72 -304 -66 -330 Z",
            Paint("teal").Shaded(0.35f), 12);
        Cut("M-94 -250 C-94 -286 -64 -292 -58 -312 H58 C64 -292 94 -286 94 -250 V-46 Q94 -20 66 -20 H-66 Q-94 -20 -94 -46 Z",
            Paint("teal").Shaded(0.6f), 0);
        foreach (var (x, y) in new[] { (-66f, -250f), (-26f, -290f), (20f, -252f), (58f, -284f), (74f, -226f), (-76f, -186f),
            (80f, -162f), (-72f, -116f), (74f, -100f) })
        {
            Shine(x, y, 30, Paint("lampglow"));
            Line($"M{x - 3} {y - 3} l-9 -9 M{x + 3} {y - 3} l9 -9", ThemeColors.Paper, 4);
            Ball(x, y, 7, Paint("lampglow").Lit(0.4f), 1.5f);
        }
        Line("M-92 -238 C-92 -262 -80 -274 -68 -280 M-94 -214 V-196", White.WithAlpha(170), 8);
        Cut("M-78 -356 Q0 -372 78 -356 L92 -322 L70 -328 L56 -314 L34 -326 L14 -312 L-10 -326 L-32 -312 L-52 -326 L-72 -314 L-90 -324 Z",
            m_second, 6);
        Line("M-72 -336 Q0 -324 72 -336", m_trim, 5);
        Canvas.Restore();
    }

    private void DrawBackHair()
    {
        if (look.Folk is not (Folk.Human or Folk.Elf or Folk.Orc)) return;
        switch (look.Hair)
        {
            case Hair.Long:
                Cut("M-46 -184 C-62 -150 -56 -112 -50 -88 Q-28 -98 0 -96 Q30 -98 52 -86 C58 -112 62 -150 46 -184 Z",
                    m_hair.Shaded(0.2f));
                break;
            case Hair.Bob:
                Cut("M-46 -186 C-58 -160 -54 -136 -46 -124 Q0 -112 46 -124 C54 -136 58 -160 46 -186 Z", m_hair.Shaded(0.2f));
                break;
            case Hair.Curls:
                Cut("M-40 -206 q-22 4 -18 24 q-16 14 -2 30 q-6 20 16 24 q10 14 26 6 "
                    + "h36 q18 8 26 -6 q22 -4 16 -24 q14 -16 -2 -30 q4 -20 -18 -24 Z",
                    m_hair.Shaded(0.15f));
                break;
        }
    }

    /// <summary>Draws what hangs in front of everything else: a yoke, half a gate, a chain, a fan before the mouth.</summary>
    private void DrawFront()
    {
        switch (look.Back)
        {
            case Back.Yoke:
                Cut("M98 -62 C88 -90 98 -110 108 -116 C122 -108 126 -88 116 -62 Z", Paint("copper"), 5);
                Dot(104, -96, 4, 4.5f, Ink);
                Line("M102 -84 Q108 -80 114 -84", Ink, 2.5f);
                foreach (var k in Sides)
                {
                    Line($"M{k * 104} -134 L{k * 84} -64 M{k * 104} -134 L{k * 124} -64", ThemeColors.PaperShade, 3.5f);
                    Cut($"M{k * 104 - 28} -68 h56 l-8 52 h-40 Z", m_wood.Lit(0.2f), 7);
                    Cut($"M{k * 104 - 26} -56 h52 l-1 8 h-50 Z", m_steel, 2);
                }
                Dot(-104, -68, 26, 5, Paint("lake").Lit(0.3f));
                Cut("M-120 -126 C-90 -158 -50 -146 0 -128 C50 -146 90 -158 120 -126 "
                    + "L112 -116 C86 -136 46 -126 0 -108 C-46 -126 -86 -136 -112 -116 Z",
                    m_wood, 6);
                break;
            case Back.Gate:
                At(0, -112, -7, () =>
                {
                    for (var i = 0; i < 7; i++)
                        Cut($"M{-98 + i * 29} {(i is 2 or 3 or 4 ? -8 : -62 + i % 2 * 8)} "
                            + $"l13 -10 l13 10 V{(i < 5 ? 40 : 22 - i * 3)} l-9 -7 l-8 9 l-9 -4 Z",
                            m_wood.Lit(i % 2 * 0.12f + 0.1f), 4);
                    Cut("M-108 -14 H108 L112 2 H-108 Z", m_wood.Shaded(0.1f), 4);
                    Cut("M-106 18 H84 L92 32 H-106 Z", m_wood.Shaded(0.1f), 4);
                    foreach (var x in new[] { -84, -26, 30, 76 }) Dot(x, -6, 3.5f, 3.5f, m_steel.Lit(0.3f));
                    Cut("M-118 -22 h26 v64 h-26 Z", m_steel.Shaded(0.15f), 4);
                });
                break;
        }
        if (look.Left == Prop.Anchor)
            for (var i = 0; i < 9; i++)
                Line($"M{-52 + i * 13} {-84 + MathF.Sin(i * 0.39f) * 12} a{(i % 2 == 0 ? 9 : 4)} 6 0 1 0 0.1 0 Z",
                    m_steel.Shaded(i % 2 * 0.25f), 4);
        if (look.Left == Prop.Fan)
        {
            DrawProp(Prop.Fan, 1, 22, -106);
            Cut("M26 -136 C54 -132 70 -108 58 -92 C50 -82 34 -86 20 -94 L28 -112 C36 -106 40 -110 36 -116 Z", m_main.Lit(0.05f), 4);
            Ball(22, -104, 11, m_hands, 3.5f);
        }
    }
}
