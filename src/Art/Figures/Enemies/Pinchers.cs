namespace MORV.Art;

/// <summary>Pinchers: hermit crabs that look out from under the lids of stolen boxes.</summary>
internal sealed partial class EnemyPainter
{
    /// <summary>Legs and claws, drawn behind the box.</summary>
    private void Crab(float lift = 0)
    {
        foreach (var k in Sides)
        {
            Line($"M{k * 60} -40 L{k * 92} -30 L{k * 100} 0 M{k * 50} -34 L{k * 70} -20 L{k * 72} 0", m_main.Shaded(0.2f), 9);
            Canvas.Save();
            Canvas.Translate(0, k < 0 ? lift : 0);
            Line($"M{k * 70} -74 C{k * 100} -84 {k * 104} -102 {k * 96} -118", m_main, 14);
            Cut($"M{k * 96} -116 C{k * 70} -132 {k * 76} -176 {k * 104} -182 C{k * 96} -164 {k * 100} -154 {k * 108} -150 "
                + $"C{k * 108} -162 {k * 116} -172 {k * 128} -170 C{k * 134} -140 {k * 122} -116 {k * 96} -116 Z",
                m_main.Lit(0.08f), 6);
            Canvas.Restore();
        }
    }

    /// <summary>The dark gap under a lid, with somebody in it.</summary>
    private void Gap(string svg, float y, float apart = 24, float r = 10)
    {
        Cut(svg, m_dark, 0);
        foreach (var k in Sides) Eye(k * apart, y, r);
    }

    private void DrawPinch()
    {
        Crab();
        Cut("M-74 -122 H74 V-24 Q0 -12 -74 -24 Z", m_wood, 9);
        Cut("M-70 -124 H70 V-104 H-70 Z", m_dark, 0);
        Eye(-24, -114, 10);
        Eye(24, -114, 10);
        Cut("M-82 -132 C-82 -176 -50 -184 0 -184 C50 -184 82 -176 82 -132 Q0 -146 -82 -132 Z", m_wood.Lit(0.1f), 7);
        Cut("M-26 -172 h52 v9 h-52 Z", m_dark, 0);
        Cut("M-6 -200 a22 22 0 1 0 0.1 0 Z", ThemeColors.Gold, 4);
        Cut("M-30 -168 H30 V-152 H-30 Z", Paint("brass"), 3);
        foreach (var x in new[] { -58, 44 }) Cut($"M{x} -122 h14 v100 h-14 Z", Paint("brass").Shaded(0.1f), 3);
    }

    /// <summary>A dice cup, upside down, and what it has just won.</summary>
    private void DrawSnatch()
    {
        Crab(18);
        Gap("M-74 -76 H74 L70 -26 Q0 -14 -70 -26 Z", -54);
        Cut("M-50 -212 Q0 -224 50 -212 L80 -74 Q0 -54 -80 -74 Z", m_wood.Lit(0.08f), 11);
        Cut("M-76 -96 Q0 -76 76 -96 L82 -72 Q0 -50 -82 -72 Z", m_main, 5);
        Cut("M-56 -196 Q0 -184 56 -196 L60 -178 Q0 -166 -60 -178 Z", m_main, 4);
        Line("M-44 -166 L-56 -110 M44 -166 L56 -110", m_wood.Lit(0.3f), 2.5f);
        At(0, -134, 0, () => { Cut("M0 -26 L22 0 L0 26 L-22 0 Z", m_brass, 3); Dot(0, 0, 6, 6, m_dark); });
        At(-96, -172, -14, () =>
        {
            Cut("M-19 -19 h38 v38 h-38 Z", m_snow, 5);
            foreach (var (x, y) in new[] { (-9, -9), (0, 0), (9, 9) }) Dot(x, y, 3.8f, 3.8f, m_dark);
        });
    }

    /// <summary>A hat box with a bow.</summary>
    private void DrawNip()
    {
        Crab(10);
        Cut("M-78 -112 H78 V-26 Q0 -2 -78 -26 Z", Paint("linen"), 9);
        for (var i = -3; i <= 3; i++) Cut($"M{i * 23 - 6} -108 h12 V{-14 + i * i * -1.2f} h-12 Z", Paint("madder").Lit(0.15f), 0);
        Gap("M-80 -134 Q0 -146 80 -134 V-106 Q0 -88 -80 -106 Z", -116);
        At(0, -140, -7, () =>
        {
            Cut("M-90 -26 Q0 -44 90 -26 V4 Q0 26 -90 4 Z", m_main, 7);
            Cut("M-90 -26 Q0 -44 90 -26 Q0 -6 -90 -26 Z", m_main.Lit(0.2f), 3);
            Cut("M-12 -37 H12 V16 H-12 Z", Paint("madder"), 3);
            Cut("M0 -40 C-20 -80 -62 -74 -54 -48 C-48 -32 -20 -32 0 -40 C20 -32 48 -32 54 -48 C62 -74 20 -80 0 -40 Z",
                Paint("madder").Lit(0.08f), 5);
            Ball(0, -42, 10, Paint("madder"), 3);
        });
    }

    /// <summary>A jewel case. One stone is missing, and it suspects you.</summary>
    private void DrawClutch()
    {
        Crab(-4);
        Cut("M-86 -106 H86 L78 -22 Q0 -8 -78 -22 Z", Paint("plum"), 9);
        Gap("M-82 -128 H82 V-100 H-82 Z", -113);
        Cut("M-92 -138 C-96 -188 -60 -204 0 -204 C60 -204 96 -188 92 -138 Q0 -154 -92 -138 Z", Paint("plum").Lit(0.08f), 8);
        Line("M-90 -140 Q0 -156 90 -140 M-84 -102 H84 M-76 -26 Q0 -12 76 -26 "
            + "M-60 -146 C-60 -176 -44 -194 -30 -200 M60 -146 C60 -176 44 -194 30 -200",
            m_brass, 6);
        foreach (var (x, pot) in new[] { (-46, "teal"), (46, "moss") })
        {
            Ball(x, -64, 19, m_brass, 4);
            Cut($"M{x} -80 l13 9 v14 l-13 9 l-13 -9 v-14 Z", Paint(pot).Lit(0.25f), 4);
        }
        Ball(0, -62, 23, m_brass, 4);
        Dot(0, -62, 15, 15, m_dark);
        Line("M-6 -70 l3 5 M6 -56 l-3 -4", m_brass.Shaded(0.4f), 3);
        Cut("M0 -186 l12 10 l-12 16 l-12 -16 Z", Paint("madder").Lit(0.2f), 4);
    }

    /// <summary>A biscuit tin, dented in a good cause.</summary>
    private void DrawTinLid()
    {
        Crab(-8);
        Cut("M-92 -112 Q0 -96 92 -112 L88 -74 L76 -62 L88 -48 L86 -22 Q0 4 -86 -22 Z", m_main, 9);
        for (var i = -2; i <= 2; i++)
        {
            Ball(i * 34, -58 + (2 - MathF.Abs(i)) * 4, 14, Paint("ochre"), 3);
            foreach (var (x, y) in new[] { (-4, -3), (4, -3), (0, 4) })
                Dot(i * 34 + x, -58 + (2 - MathF.Abs(i)) * 4 + y, 1.8f, 1.8f, m_wood);
        }
        Line("M-88 -30 Q0 -6 88 -30 M-90 -92 Q0 -74 90 -92", m_brass, 4);
        Gap("M-92 -146 Q0 -160 92 -146 V-116 Q0 -96 -92 -116 Z", -125);
        At(0, -150, 5, () =>
        {
            Cut("M-102 -28 C-90 -52 -40 -52 -22 -40 Q-8 -30 8 -44 C40 -56 92 -50 102 -28 V0 Q0 24 -102 0 Z", m_steel, 8);
            Line("M-98 -14 Q0 10 98 -14", m_steel.Shaded(0.35f), 4);
            Line("M-26 -36 Q-8 -24 10 -40", m_steel.Shaded(0.45f), 4);
            Ball(50, -50, 11, m_main.Lit(0.1f), 4);
        });
    }

    /// <summary>The harbour, or rather the chest that ate it.</summary>
    private void DrawOldLockjaw()
    {
        At(0, 0, 0, () => Crab(-24), 1.16f);
        Cut("M-98 -130 L-92 -196 H92 L98 -130 V-90 H-98 Z", m_dark, 0);
        Cut("M-70 -100 Q0 -140 74 -100 L66 -80 H-70 Z", ThemeColors.Gold, 5);
        foreach (var (x, y) in new[] { (-44, -114), (-14, -124), (20, -122), (50, -112), (2, -108) })
            Ball(x, y, 12, ThemeColors.Gold.Lit(0.15f), 3);
        Glare(0, -160, 34, 15, 0);
        Cut("M-16 -108 C-20 -70 -34 -52 -28 -20 Q-4 -8 14 -22 C20 -52 18 -80 22 -108 Z", Paint("madder").Lit(0.1f), 6);
        var sea = m_wood.Mix(m_main, 0.25f);
        At(0, -186, 0, () =>
        {
            for (var i = 0; i < 9; i++) Cut($"M{-94 + i * 21} -6 h20 l-10 {24 + i % 2 * 8} Z", m_snow, 3);
            Cut("M-108 -2 C-112 -70 -64 -88 0 -88 C64 -88 112 -70 108 -2 Q0 -16 -108 -2 Z", sea, 10);
            foreach (var x in new[] { -74, 60 }) Cut($"M{x} -68 q7 -6 14 -8 V-8 h-14 Z", m_brass.Shaded(0.15f), 3);
            Line("M-106 -8 Q0 -22 106 -8", m_brass.Shaded(0.1f), 8);
            foreach (var (x, y, r) in new[] { (-34f, -60f, 11f), (-16f, -46f, 8f), (36f, -58f, 9f) })
            {
                Ball(x, y, r, Paint("linen"), 3);
                Dot(x, y - 1, r * 0.4f, r * 0.35f, m_dark);
            }
        });
        Cut("M-106 -92 H-34 Q-28 -60 -38 -10 H-100 Z M106 -92 H24 Q28 -60 18 -10 H100 Z", sea.Shaded(0.08f), 8);
        Cut("M-38 -30 H26 L24 -8 H-38 Z", sea.Shaded(0.08f), 3);
        for (var i = 0; i < 9; i++) if (i is not 4) Cut($"M{-94 + i * 21} -88 h20 l-10 {-22 - i % 2 * 7} Z", m_snow, 3);
        Line("M-106 -90 H-30 M24 -90 H106", m_brass.Shaded(0.1f), 8);
        foreach (var x in new[] { -82, 68 }) Cut($"M{x} -90 h14 V-10 h-14 Z", m_brass.Shaded(0.15f), 3);
        At(98, -66, 14, () =>
        {
            Line("M-9 0 V-12 a9 9 0 0 1 18 0", m_steel, 5);
            Cut("M-15 0 h30 v24 h-30 Z", m_brass, 4);
            Dot(0, 11, 3, 5, m_dark);
        });
    }
}
