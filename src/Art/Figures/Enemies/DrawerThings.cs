namespace MORV.Art;

/// <summary>Drawer Things: small metal, glass and fluff.</summary>
internal sealed partial class EnemyPainter
{
    private void DrawPinlet()
    {
        Cut("M-7 -130 H7 L3 -6 L0 0 L-3 -6 Z", m_steel.Lit(0.15f), 4);
        foreach (var k in Sides)
        {
            Line($"M{k * 5} -104 L{k * 36} -84 L{k * 46} -108", m_steel.Shaded(0.15f), 6);
            Line($"M0 -42 L{k * 26} -22 L{k * 24} 0", m_steel.Shaded(0.25f), 6);
        }
        Cut("M0 -232 a54 53 0 1 0 0.1 0 Z", m_main, 10);
        Shine(-20, -206, 24, White.WithAlpha(170));
        Eye(-18, -178, 9);
        Eye(18, -178, 9);
        Line("M-32 -196 L-9 -188 M32 -196 L9 -188 M-14 -152 Q0 -160 14 -152", m_dark, 5);
    }

    private void DrawLint()
    {
        Boots(26, m_main.Shaded(0.35f), 24, 46);
        Cut("M-56 -168 q-12 -30 24 -34 q14 -28 46 -12 q34 -12 44 20 q34 4 24 38 q26 22 4 48 q8 34 -28 36 "
            + "q-12 30 -46 16 q-30 16 -46 -10 q-38 2 -36 -34 q-28 -20 -4 -44 q-8 -22 18 -24 Z",
            m_main, 10);
        foreach (var (x, y, r) in new[] { (-42f, -150f, 26f), (38f, -170f, 24f), (-20f, -74f, 26f), (48f, -92f, 22f) })
            Line($"M{x} {y} a{r * 0.4f} {r * 0.4f} 0 1 1 {r * 0.7f} {r * 0.3f} a{r * 0.7f} {r * 0.7f} 0 0 1 {-r} {r * 0.2f}",
                m_main.Shaded(0.25f), 3.5f);
        Line("M60 -198 C92 -214 96 -240 76 -244 M-64 -70 C-96 -66 -104 -44 -88 -34", Paint("madder"), 4);
        Cut("M4 -162 a31 31 0 1 0 0.1 0 Z", Paint("snow"), 4);
        Eye(2, -130, 15);
    }

    /// <summary>A clip bent into a shield, with a visor and the manners to match.</summary>
    private void DrawClip()
    {
        foreach (var k in Sides) Rod($"M{k * 20} -44 L{k * 30} -6 h{k * 18}", m_main.Shaded(0.1f), 9);
        Cut("M-66 -206 Q0 -234 66 -206 C72 -130 44 -70 0 -36 C-44 -70 -72 -130 -66 -206 Z", m_dark.Lit(0.05f), 0);
        Rod("M30 -92 C58 -120 66 -160 64 -204 Q0 -236 -64 -204 C-70 -134 -46 -76 0 -40 C20 -56 34 -74 44 -94", m_main.Lit(0.1f),
            15);
        Rod("M-38 -128 C-44 -150 -46 -170 -42 -186 Q0 -206 42 -186 C42 -150 26 -108 0 -80 C-10 -90 -18 -100 -24 -112",
            m_main.Lit(0.1f), 12);
        Cut("M-46 -172 H46 L40 -142 H-40 Z", m_main.Shaded(0.3f), 4);
        Line("M-30 -157 H30", m_dark, 12);
        Eye(-14, -157, 6);
        Eye(14, -157, 6);
        Rod("M-62 -150 C-88 -150 -96 -130 -92 -112", m_main, 9);
        Ball(-92, -92, 31, Paint("madder"), 6);
        for (var i = 0; i < 14; i++) At(-92, -92, i * 360f / 14, () => Line("M0 -28 V-33", Paint("madder").Lit(0.25f), 6));
        Ball(-92, -92, 16, Paint("linen"), 3);
        Ball(-92, -92, 7, Paint("madder"), 2);
    }

    /// <summary>A line that keeps writing.</summary>
    private void DrawLooseThread()
    {
        Rod("M-120 -12 c14 -40 34 -38 28 -4 c0 14 16 8 24 -10 c12 -36 34 -34 28 0 c-2 14 14 10 24 -6 c14 -22 40 -26 62 -20 "
            + "C84 -42 84 -84 38 -82 C-14 -80 -52 -92 -46 -122 C-40 -154 54 -140 52 -172 C50 -188 30 -196 12 -198",
            m_main, 13);
        Rod("M46 -52 c20 10 24 36 44 40 c16 2 20 -16 10 -24", m_main, 13);
        Ball(2, -210, 39, m_main, 8);
        Line("M-30 -226 C-10 -238 18 -238 34 -224 M-36 -208 C-34 -190 -20 -178 0 -174 M16 -176 C30 -182 38 -194 39 -206",
            m_main.Shaded(0.4f), 4);
        Glare(-4, -212, 14, 9, 5);
        Rod("M22 -242 C40 -262 60 -250 54 -234", m_main, 10);
        At(-112, -20, 24, () => { Cut("M-4 4 L0 -84 L5 4 L0 16 Z", m_steel.Lit(0.25f), 3); Dot(0, -68, 1.8f, 6, m_dark); });
    }

    /// <summary>A glass ball with a storm inside.</summary>
    private void DrawMarble()
    {
        Shine(0, -100, 150, ThemeColors.Dusk.Alpha(0.45f));
        const string ball = "M0 -200 a100 100 0 1 0 0.1 0 Z";
        Cut(ball, m_main.Shaded(0.1f), 12);
        Inside(ball, () =>
        {
            Cut("M-120 -150 C-60 -190 10 -130 60 -170 C90 -190 120 -170 120 -150 "
                + "L120 -120 C60 -110 20 -150 -30 -128 C-70 -112 -100 -120 -120 -110 Z",
                Paint("slate").Lit(0.2f), 6);
            Cut("M-120 -50 C-60 -20 0 -70 50 -44 C80 -30 110 -50 120 -60 V20 H-120 Z", Paint("teal").Shaded(0.25f), 6);
            Line("M-92 -44 q9 -10 18 0 t18 0 M-34 -26 q9 -10 18 0 t18 0 M26 -34 q9 -10 18 0 t18 0", Paint("mist"), 4);
            Shine(46, -100, 60, m_flame.Alpha(0.6f));
            Cut("M52 -138 L26 -92 L42 -94 L32 -56 L70 -106 L52 -104 L66 -138 Z", m_flame, 3);
        });
        Glare(-14, -102, 26, 14, 8);
        Line("M-78 -140 C-66 -164 -48 -178 -28 -184", White.WithAlpha(190), 10);
        Dot(-84, -120, 5, 7, White.WithAlpha(190));
        Line("M40 -14 C64 -24 80 -44 86 -66", White.WithAlpha(70), 7);
    }

    /// <summary>A glass dome with a stolen town in it. The two largest windows are its eyes.</summary>
    private void DrawPaperweight()
    {
        Shine(0, -140, 140, ThemeColors.Dusk.Lit(0.3f).Alpha(0.5f));
        Cut("M0 -244 C66 -244 104 -196 104 -140 C104 -104 92 -76 76 -62 H-76 C-92 -76 -104 -104 -104 -140 C-104 -196 -66 -244 0 -244 Z",
            m_main.Shaded(0.3f), 8);
        Cut("M-92 -92 Q-40 -118 0 -104 T92 -96 L78 -58 H-78 Z", Paint("snow"), 4);
        foreach (var (x, w, h, roof) in new[] { (-64f, 30f, 44f, "lake"), (38f, 32f, 50f, "madder"), (-30f, 60f, 74f, "slate") })
        {
            Cut($"M{x} -92 v{-h} h{w} v{h} Z", Paint("linen").Shaded(0.2f), 4);
            Cut($"M{x - 6} {-90 - h} L{x + w / 2} {-118 - h} L{x + w + 6} {-90 - h} Z", Paint(roof), 4);
        }
        Eye(-14, -140, 11);
        Eye(16, -140, 11);
        Line("M-28 -158 L-6 -152 M30 -158 L8 -152", m_dark, 4.5f);
        Cut("M-8 -92 v-18 q8 -9 16 0 v18 Z", m_dark, 0);
        var random = new Random(6);
        for (var i = 0; i < 34; i++)
        {
            float a = random.NextSingle() * MathF.Tau, r = MathF.Sqrt(random.NextSingle()) * 84;
            Dot(MathF.Cos(a) * r, -152 + MathF.Sin(a) * r * 0.9f, 2.6f, 2.6f, White.WithAlpha(220));
        }
        Line("M-78 -176 C-70 -206 -48 -224 -22 -230", White.WithAlpha(170), 9);
        Line("M-86 -152 L-85 -146", White.WithAlpha(170), 8);
        Cut("M-88 -66 H88 L102 -26 V-6 Q0 6 -102 -6 V-26 Z", m_wood.Shaded(0.12f), 8);
        Cut("M-36 -44 H36 V-20 H-36 Z", Paint("brass"), 3);
        Line("M-22 -32 H22", Paint("brass").Shaded(0.45f), 3);
    }

    /// <summary>A cabinet with forty drawers. Ask for one thing and it shows you another.</summary>
    private void DrawIndex()
    {
        foreach (var k in Sides) Cut($"M{k * 84 - 13} -30 h26 l{k * 6} 30 h-20 Z", m_main.Shaded(0.3f), 4);
        Cut("M-116 -214 H116 V-24 H-116 Z", m_main.Shaded(0.25f), 8);
        for (var i = 0; i < 40; i++)
        {
            float x = -108 + i % 8 * 27.2f, y = -206 + i / 8 * 35.5f;
            Cut($"M{x} {y} h25 v32 h-25 Z", m_main.Lit(i * 7 % 5 * 0.04f + 0.08f), 3);
            Cut($"M{x + 6} {y + 7} h13 v8 h-13 Z", Paint("linen"), 1);
            Ball(x + 12.5f, y + 22, 3.2f, m_brass, 1);
        }
        foreach (var k in Sides)
        {
            Cut($"M{k * 42 - 28} -172 h56 v34 h-56 Z", m_dark, 0);
            Eye(k * 42, -156, 12);
            Line($"M{k * 72} -184 L{k * 14} -170", m_main.Shaded(0.5f), 9);
        }
        Cut("M-56 -98 H56 V-64 H-56 Z", m_dark, 0);
        for (var i = 0; i < 7; i++) Cut($"M{-52 + i * 15} -98 h13 v{14 + i % 2 * 6} h-13 Z", m_snow, 2);
        Cut("M-64 -74 H64 L70 -34 H-70 Z", m_main.Lit(0.22f), 6);
        Cut("M-24 -64 H24 V-50 H-24 Z", Paint("linen"), 2);
        Rod("M-14 -42 H14", m_brass, 6);
        Cut("M-128 -232 H128 L118 -210 H-118 Z", m_main.Lit(0.1f), 5);
        Cut("M-84 -232 Q-60 -240 -44 -252 Q0 -284 44 -252 Q60 -240 84 -232 Z", m_main, 6);
        Ball(0, -248, 11, m_brass, 3);
        foreach (var (x, y, turn) in new[] { (-118, -238, -30), (-100, -262, -8), (112, -246, 24), (126, -212, 50) })
            At(x, y, turn, () => { Cut("M-14 -9 h28 v18 h-28 Z", m_snow, 2); Line("M-9 -2 H8 M-9 4 H3", Paint("lake"), 2); });
    }
}
