namespace MORV.Art;

/// <summary>Kilnfolk, who are pots, cups and walls: one big simple body with the same eyes, hands and boots as all others.</summary>
internal sealed partial class HeroPainter
{
    /// <summary>A copper ball under a lid; the steam shows the mood.</summary>
    private void DrawKettle()
    {
        var steam = ThemeColors.Paper.Lit(0.4f);
        Cut("M-16 -214 q-20 -4 -14 -20 q-8 -20 14 -20 q8 -16 24 -6 q20 -4 18 14 q14 10 0 22 q-8 12 -20 6 q-10 12 -22 4 Z", steam,
            5);
        Boots(30);
        Cut("M62 -104 C92 -104 96 -136 112 -150 L126 -140 C118 -112 108 -72 64 -66 Z", m_second, 5);
        Cut("M0 -180 C58 -180 84 -138 84 -96 C84 -46 50 -16 0 -16 C-50 -16 -84 -46 -84 -96 C-84 -138 -58 -180 0 -180 Z", m_main,
            11);
        Line("M-76 -62 Q0 -34 76 -62", m_main.Shaded(0.35f), 3);
        foreach (var x in new[] { -58f, -30f, 30f, 58f }) Dot(x, -50 + MathF.Abs(x) * -0.14f, 2.6f, 2.6f, m_second.Lit(0.3f));
        Cut("M-54 -172 Q0 -204 54 -172 Q0 -156 -54 -172 Z", m_second, 5);
        Cut("M0 -206 a10 10 0 1 0 0.1 0 Z", m_trim, 3);
        Features(2, -112, 1.15f, Ink);
        Cut("M2 -96 C-12 -104 -28 -96 -38 -86 C-24 -80 -8 -80 2 -87 C12 -80 28 -80 42 -86 C32 -96 16 -104 2 -96 Z", m_trim, 4);
        Hand(-84, -72);
        Hand(80, -58);
    }

    /// <summary>Three stacked pots; the middle one has the face, the plant on top reacts first.</summary>
    private void DrawPots()
    {
        var leaf = m_trim.Mix(m_second, 0.25f);
        foreach (var (x, tip, up) in new[] { (-10f, -62f, -236f), (-4f, -26f, -262f), (4f, 22f, -266f), (10f, 60f, -238f),
            (0f, 0f, -272f) })
            Cut($"M{x - 6} -196 C{x - 18} -222 {tip - 14} {up + 22} {tip} {up} C{tip + 14} {up + 24} {x + 20} -222 {x + 6} -196 Z",
                tip == 0 ? leaf.Lit(0.2f) : leaf, 4);
        Boots(26);
        Cut("M-56 -82 H56 L44 -14 H-44 Z", m_main, 8);
        Cut("M-62 -94 H62 V-76 H-62 Z", m_main.Lit(0.08f), 4);
        Cut("M-52 -168 C-62 -140 -60 -108 -48 -92 H48 C60 -108 62 -140 52 -168 Z", m_second, 9);
        Cut("M-56 -172 Q0 -182 56 -172 L52 -156 Q36 -142 28 -156 Q16 -138 4 -156 Q-8 -142 -20 -156 Q-34 -140 -52 -156 Z",
            m_second.Lit(0.28f), 3);
        Cut("M-34 -200 H34 L28 -172 H-28 Z", m_main.Shaded(0.1f), 5);
        Cut("M-40 -208 H40 V-194 H-40 Z", m_main, 3);
        Features(2, -128, 1.05f, Ink);
        Hand(-66, -108);
        Hand(66, -100);
    }

    /// <summary>A cup, mended with gold, in a saucer for a skirt.</summary>
    private void DrawCup()
    {
        Boots(20);
        Ball(0, -168, 27, Paint("ash").Lit(0.3f), 5);
        Cut("M-52 -128 C-62 -160 -30 -170 0 -164 C30 -170 62 -160 52 -128 Z", Paint("ash").Lit(0.3f), 5);
        Line("M-34 -186 L34 -156 M-30 -154 L32 -188", m_trim, 4);
        Rod("M58 -118 C104 -126 98 -58 46 -62", m_main.Shaded(0.06f), 14);
        Cut("M-66 -138 Q0 -124 66 -138 C66 -84 52 -42 26 -26 H-26 C-52 -42 -66 -84 -66 -138 Z", m_main, 9);
        Line("M-64 -124 Q0 -110 64 -124", m_second, 6);
        Cut("M-84 -36 Q0 -16 84 -36 Q64 -6 0 -6 Q-64 -6 -84 -36 Z", m_main, 5);
        Line("M-72 -26 Q0 -8 72 -26", m_second, 4);
        foreach (var crack in new[] { "M-62 -104 L-48 -92 L-54 -76 L-38 -60 L-42 -44", "M40 -112 L48 -96 L38 -84 M48 -96 L58 -88" })
            Line(crack, ThemeColors.Gold, 4.5f);
        Features(0, -90, 1.15f, Paint("grey"));
        Line("M-19.5 -104 a14 14 0 1 0 0.1 0 M19.5 -104 a14 14 0 1 0 0.1 0 M-5 -91 Q0 -95 5 -91", m_trim, 3);
        DrawProp(look.Right, -1, -92, -70);
        Hand(-92, -70);
        Hand(84, -54);
    }

    /// <summary>A piece of wall with an ivy beard; birds nest on it.</summary>
    private void DrawWall()
    {
        Boots(32);
        const string wall = "M-70 -206 L-52 -218 H-20 V-206 H26 V-220 H72 L74 -16 H-72 Z";
        Cut(wall, Paint("ash").Shaded(0.25f), 8);
        Inside(wall, () =>
        {
            for (var row = 0; row < 9; row++)
                for (var i = 0; i < 4; i++)
                    Cut($"M{-88 + i * 46 + row % 2 * 23} {-216 + row * 23} h41 v18 h-41 Z",
                        m_main.Lit((row * 3 + i * 5) % 4 * 0.06f).Shaded(row * 0.02f), 3);
        });
        Cut("M-50 -180 Q0 -196 52 -178 C60 -150 54 -124 40 -112 H-40 C-54 -126 -58 -152 -50 -180 Z", m_second, 5);
        Features(2, -152, 1.15f, m_trim.Shaded(0.3f));
        for (var row = 0; row < 5; row++)
            for (var i = -3 + row / 2; i <= 3 - row / 2; i++)
                At(i * 17 + row % 2 * 6, -126 + row * 19 + MathF.Abs(i) * -4, i * -9,
                    () => Cut("M0 -14 L12 -8 L10 4 L0 18 L-10 4 L-12 -8 Z", (i + row) % 2 == 0 ? m_trim : m_trim.Lit(0.22f), 3));
        Cut("M2 -134 C-12 -144 -34 -138 -44 -124 C-28 -118 -10 -120 2 -126 C14 -120 32 -118 48 -124 C38 -138 16 -144 2 -134 Z",
            m_trim.Lit(0.12f), 4);
        Cut("M24 -240 C24 -258 36 -266 48 -264 C56 -262 58 -256 66 -254 L58 -250 C60 -236 54 -228 44 -226 Z", Paint("lake").Lit(0.1f),
            4);
        Dot(49, -255, 2.6f, 3, Ink);
        Cut("M8 -236 Q44 -224 84 -236 Q78 -206 46 -206 Q14 -206 8 -236 Z", Paint("straw"), 5);
        Line("M14 -228 L50 -212 M78 -230 L40 -210 M6 -234 l-8 -6 M84 -234 l10 -4", Paint("straw").Shaded(0.35f), 2.5f);
        foreach (var k in Sides)
        {
            At(k * 84, -124, k * -24, () => Cut("M-15 -22 h30 v40 h-30 Z", m_main.Lit(0.14f), 5));
            At(k * 98, -84, k * -6, () => Cut("M-14 -20 h28 v38 h-28 Z", m_main.Lit(0.05f), 5));
            Ball(k * 100, -56, 14, Paint("ash"), 4);
        }
    }

    /// <summary>An amphora with its fists on its hips; the mended cracks glow.</summary>
    private void DrawAmphora()
    {
        Cut("M-40 -150 C-104 -120 -116 -60 -112 -10 Q-84 -22 -62 -8 Q0 -22 62 -8 Q84 -22 112 -10 C116 -60 104 -120 40 -150 Z",
            m_second, 7);
        Shine(0, -252, 74, Paint("lampglow"));
        Cut("M-28 -222 C-40 -250 -18 -258 -20 -282 C0 -272 0 -262 4 -254 C10 -266 8 -282 18 -296 C22 -268 44 -254 28 -222 Z",
            Paint("flame"), 5);
        Cut("M-14 -222 C-18 -240 0 -246 4 -266 C8 -246 22 -240 14 -222 Z", Paint("lampglow").Lit(0.3f), 2);
        Boots(26);
        foreach (var k in Sides)
            Rod($"M{k * 24} -200 C{k * 60} -220 {k * 116} -196 {k * 112} -160 C{k * 110} -134 {k * 92} -116 {k * 76} -106", m_main,
                17);
        Cut("M-24 -222 H24 L22 -188 C26 -172 86 -162 86 -110 C86 -64 44 -40 34 -14 "
            + "H-34 C-44 -40 -86 -64 -86 -110 C-86 -162 -26 -172 -22 -188 Z",
            m_main, 12);
        Cut("M-36 -232 Q0 -222 36 -232 L30 -206 Q0 -198 -30 -206 Z", m_main.Lit(0.12f), 4);
        Cut("M-76 -78 Q0 -58 76 -78 L62 -52 Q0 -34 -62 -52 Z", Paint("soot"), 3);
        Line("M-60 -66 l8 10 l8 -6 l8 10 l8 -6 l8 9 l8 -6 l8 8 l8 -8 l8 6 l8 -9 l8 6 l8 -10 l8 6 l8 -10", m_trim, 3);
        foreach (var crack in new[] { "M-20 -196 L-8 -182 L-22 -168 L-8 -154",
            "M-82 -126 L-62 -120 L-66 -102 L-48 -92 L-56 -74 L-40 -58", "M82 -132 L62 -142 L54 -128 M62 -142 L56 -158",
                "M70 -86 L52 -78 L44 -56 L26 -40 L28 -22" })
        {
            Line(crack, Paint("flame").Alpha(0.45f), 12);
            Line(crack, Paint("lampglow").Lit(0.25f), 5);
        }
        Features(2, -120, 1.15f, Ink);
        foreach (var k in Sides) Hand(k * 78, -102);
    }
}
