namespace MORV.Art;

/// <summary>Wax: melted candle people, brightest at the end.</summary>
internal sealed partial class EnemyPainter
{
    /// <summary>Draws a flame on its wick. The wick leaves the wax at (x, y).</summary>
    private void Flame(float x, float y, float scale = 1) => At(x, y, 0, () =>
    {
        Shine(0, -28, 62, m_flame);
        Cut("M0 -68 C12 -46 24 -32 18 -14 C12 0 -12 0 -18 -14 C-23 -30 -6 -44 0 -68 Z", m_flame, 4);
        Cut("M0 -40 C6 -28 10 -22 7 -13 Q0 -6 -7 -13 C-9 -22 -2 -28 0 -40 Z", White, 0);
        Line("M0 -16 V2", m_dark, 5);
    }, scale);

    private void DrawDrip()
    {
        Flame(4, -132, 0.95f);
        Cut("M-92 0 C-96 -14 -60 -20 -44 -16 H48 C66 -20 96 -14 90 0 Z", m_main.Shaded(0.08f), 4);
        Cut("M4 -138 C18 -112 62 -92 60 -50 C58 -22 34 -8 0 -8 C-34 -8 -60 -22 -60 -50 C-62 -88 -6 -106 4 -138 Z", m_main, 9);
        Line("M-42 -56 C-42 -70 -34 -80 -24 -86", White.WithAlpha(160), 6);
        Glare(-4, -58, 18, 9, 4.5f);
        Line("M-14 -32 Q-4 -38 8 -32", m_dark, 4.5f);
        foreach (var k in Sides)
            Cut($"M{k * 54} -52 C{k * 78} -52 {k * 88} -40 {k * 86} -26 q{k * -8} 8 {k * -14} -2 C{k * 70} -34 {k * 62} -34 {k * 52} -34 Z",
                m_main.Lit(0.1f), 4);
    }

    /// <summary>Short, broad and offended.</summary>
    private void DrawStub()
    {
        Flame(0, -158, 0.75f);
        foreach (var k in Sides) Cut($"M{k * 36 - 18} -16 h36 v16 h-40 Z", m_main.Shaded(0.2f), 3);
        Cut("M-88 -150 Q0 -168 88 -150 L92 -14 Q0 4 -92 -14 Z", m_main, 12);
        Cut("M-90 -150 Q0 -176 90 -150 C94 -124 88 -104 80 -104 C70 -104 74 -130 62 -130 C52 -130 56 -116 46 -116 "
            + "C36 -116 38 -136 24 -136 C8 -136 12 -126 0 -126 C-12 -126 -10 -138 -24 -138 C-36 -138 -34 -96 -46 -94 "
            + "C-58 -96 -54 -126 -64 -126 C-76 -126 -70 -108 -80 -108 C-90 -108 -94 -128 -90 -150 Z",
            m_main.Lit(0.35f), 4);
        Dot(0, -156, 40, 7, m_main.Shaded(0.2f));
        Glare(-4, -88, 26, 11, 8);
        Cut("M-26 -60 Q-4 -74 20 -60 Q-4 -54 -26 -60 Z", m_dark, 0);
        Rod("M-86 -76 C-104 -50 -60 -30 24 -40", m_main.Lit(0.12f), 19);
        Rod("M86 -76 C104 -50 60 -24 -22 -34", m_main.Lit(0.18f), 19);
    }

    private void DrawTaperKnight()
    {
        Hold(Prop.Sword, -58, -96, -1, 1.15f);
        Shine(2, -246, 70, Paint("lampglow"));
        Cut("M2 -286 C14 -264 26 -250 20 -232 C14 -218 -12 -218 -17 -232 C-22 -248 -4 -262 2 -286 Z", Paint("lampglow"), 4);
        Line("M1 -234 V-214", m_dark, 5);
        Cut("M-34 -214 Q0 -226 34 -214 L40 -8 Q0 4 -40 -8 Z", m_main, 10);
        Cut("M-36 -212 Q0 -226 36 -212 C38 -190 34 -176 28 -178 C22 -180 24 -196 16 -196 C8 -196 12 -160 2 -160 "
            + "C-8 -160 -4 -192 -14 -192 C-22 -192 -18 -172 -26 -172 C-34 -172 -38 -192 -36 -212 Z",
            m_main.Lit(0.35f), 4);
        Cut("M-38 -164 H38 V-138 H-38 Z", m_steel, 5);
        Line("M-28 -151 H28", m_dark, 8);
        Eye(-12, -151, 4.5f);
        Eye(14, -151, 4.5f);
        Cut("M-42 -120 Q0 -106 42 -120 L40 -66 Q0 -50 -40 -66 Z", m_steel, 7);
        Cut("M0 -102 l8 12 l-8 14 l-8 -14 Z", ThemeColors.Element(look.Element), 2.5f);
        foreach (var k in Sides)
            Cut($"M{k * 36} -118 C{k * 62} -114 {k * 68} -96 {k * 64} -82 L{k * 48} -82 L{k * 36} -96 Z", m_steel.Shaded(0.1f), 4);
        Cut("M-56 0 C-58 -16 -40 -20 -30 -14 Q0 -24 30 -14 C42 -20 58 -14 56 0 Z", m_main.Lit(0.2f), 4);
    }

    /// <summary>Smoke with a hat, rising from her own wick.</summary>
    private void DrawWickWitch()
    {
        Cut("M-56 0 C-58 -16 -40 -20 -34 -30 H34 C40 -20 58 -16 56 0 Z", Paint("linen"), 6);
        Line("M0 -28 V-42", m_dark, 6);
        Shine(0, -44, 22, Paint("flame"));
        Limb("M-40 -122 C-84 -118 -112 -92 -94 -72 C-82 -60 -66 -72 -76 -84", m_main.Lit(0.3f), 17, 4);
        Limb("M42 -126 C84 -128 118 -148 106 -176 C96 -192 78 -180 86 -168", m_main.Lit(0.3f), 17, 4);
        Cut("M-4 -42 C-10 -56 18 -58 20 -70 C22 -86 -36 -86 -50 -118 C-58 -146 -52 -192 0 -192 "
            + "C52 -192 58 -150 52 -122 C48 -100 56 -86 46 -68 C38 -52 8 -56 5 -42 Z",
            m_main.Lit(0.2f), 9);
        Line("M-32 -112 C-12 -100 16 -118 36 -104 M-6 -86 C10 -78 30 -86 42 -78", m_main.Lit(0.45f), 5);
        Glare(-2, -158, 18, 11, 0);
        Line("M-18 -132 Q-2 -122 16 -134", m_dark, 5);
        Cut("M-86 -178 C-50 -206 52 -208 90 -182 C64 -166 -58 -162 -86 -178 Z", m_dark.Lit(0.08f), 6);
        Cut("M-44 -188 C-36 -222 -22 -244 -4 -264 C14 -284 44 -280 56 -262 "
            + "C42 -264 34 -256 36 -244 C42 -226 46 -206 48 -190 Q0 -178 -44 -188 Z",
            m_dark.Lit(0.08f), 8);
        Cut("M-46 -196 Q0 -184 49 -198 L48 -184 Q0 -172 -45 -184 Z", Paint("flame"), 2);
    }

    /// <summary>A bell on a stick. It is dark in there.</summary>
    private void DrawSnuffer()
    {
        Cut("M-54 0 C-54 -16 -20 -18 0 -24 C20 -18 54 -16 54 0 Z", m_main.Shaded(0.15f), 5);
        Rod("M0 -16 V-140", m_main, 12);
        foreach (var y in new[] { -44, -88 }) Ball(0, y, 11, m_main.Lit(0.1f), 3);
        foreach (var k in Sides)
            Line($"M{k * 20} -126 C{k * 30} -104 {k * 12} -96 {k * 24} -76 C{k * 32} -64 {k * 20} -56 {k * 26} -46",
                Paint("ash").Alpha(0.9f), 8);
        Dot(0, -146, 86, 24, m_dark);
        Eye(-24, -146, 10);
        Eye(22, -146, 10);
        Cut("M0 -262 C14 -262 20 -250 22 -238 C30 -206 60 -188 90 -152 Q60 -174 0 -174 "
            + "Q-60 -174 -90 -152 C-60 -188 -30 -206 -22 -238 C-20 -250 -14 -262 0 -262 Z",
            m_main, 10);
        Line("M-36 -204 Q0 -194 36 -204 M-26 -228 Q0 -220 26 -228", m_main.Shaded(0.35f), 4);
        Ball(0, -266, 12, m_main.Lit(0.15f), 4);
        Rod("M60 -182 C96 -196 112 -178 106 -156 C100 -140 84 -146 88 -158", m_main, 9);
    }

    /// <summary>As tall as the picture, shorter every turn. The rings are the hours left.</summary>
    private void DrawLongCandle()
    {
        Flame(2, -322, 1.15f);
        Cut("M-112 -22 Q0 -52 112 -22 Q104 4 0 4 Q-104 4 -112 -22 Z", m_brass.Shaded(0.1f), 8);
        using (var ring = Stroke(m_brass.Shaded(0.2f), 10)) Canvas.DrawCircle(118, -36, 18, ring);
        Cut("M-62 -44 Q0 -58 62 -44 L58 -18 Q0 -6 -58 -18 Z", m_brass, 6);
        Cut("M-46 -316 Q0 -330 46 -316 L54 -36 Q0 -24 -54 -36 Z", m_main, 13);
        for (var i = 0; i < 5; i++)
            Line($"M{-50 - i * 0.6f} {-150 + i * 24} Q0 {-138 + i * 24} {50 + i * 0.6f} {-150 + i * 24}",
                Paint("madder").Mix(m_main, 0.25f), 5);
        Cut("M-50 -314 L-54 -346 L-32 -324 L-20 -350 L0 -322 L22 -350 L34 -324 L56 -346 L50 -314 "
            + "C56 -270 48 -236 40 -236 C30 -236 36 -290 24 -290 C12 -290 18 -272 6 -272 "
            + "C-6 -272 -2 -292 -14 -292 C-28 -292 -24 -216 -36 -214 C-48 -216 -54 -270 -50 -314 Z",
            m_main.Lit(0.38f), 5);
        Glare(0, -248, 19, 12, 7);
        Cut("M-20 -214 Q0 -224 20 -214 C22 -196 18 -186 0 -186 C-18 -186 -22 -196 -20 -214 Z", Paint("madder").Shaded(0.6f), 0);
        Shine(0, -198, 18, Paint("flame"));
        Cut("M-46 -206 C-50 -176 -44 -150 -36 -150 C-28 -150 -30 -182 -22 -182 C-14 -182 -16 -120 -6 -118 C4 -120 2 -178 10 -178 "
            + "C18 -178 16 -136 26 -134 C36 -136 34 -166 40 -166 C46 -168 50 -186 46 -206 C34 -180 -34 -180 -46 -206 Z",
            m_main.Lit(0.3f), 5);
        foreach (var k in Sides)
        {
            Cut($"M{k * 46} -204 C{k * 84} -210 {k * 110} -186 {k * 106} -146 C{k * 106} -126 {k * 96} -108 {k * 90} -108 "
                + $"C{k * 82} -110 {k * 88} -128 {k * 82} -134 C{k * 74} -130 {k * 76} -112 {k * 68} -114 "
                + $"C{k * 62} -120 {k * 76} -146 {k * 74} -158 C{k * 72} -172 {k * 62} -174 {k * 50} -172 Z",
                m_main.Lit(0.1f), 7);
        }
    }
}
