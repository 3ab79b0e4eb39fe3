namespace MORV.Art;

/// <summary>Ink: black shapes with one white eye.</summary>
internal sealed partial class EnemyPainter
{
    private void InkEye(float x, float y, float r)
    {
        Dot(x, y, r, r * 1.05f, m_snow);
        Eye(x - r * 0.2f, y, r * 0.46f);
    }

    private void DrawBlot()
    {
        Cut("M-104 0 C-112 -22 -74 -22 -62 -40 C-48 -66 -66 -104 -58 -146 C-50 -196 -24 -226 6 -228 "
            + "C40 -226 64 -192 62 -146 C62 -108 50 -70 64 -42 C76 -22 116 -24 106 0 Z",
            m_dark.Lit(0.04f), 9);
        Cut("M-44 -206 q-10 -20 2 -34 q12 14 4 36 Z M48 -204 q12 -14 24 -8 q-4 16 -16 24 Z", m_dark.Lit(0.08f), 3);
        Line("M-42 -168 C-38 -190 -24 -206 -6 -212", White.WithAlpha(110), 7);
        Dot(4, -152, 31, 33, Paint("snow"));
        Eye(-2, -150, 14);
        Line("M-22 -92 Q4 -78 32 -96", Paint("snow").Alpha(0.85f), 5);
        foreach (var k in Sides)
            Cut($"M{k * 54} -128 C{k * 88} -120 {k * 92} -92 {k * 88} -74 "
                + $"q{k * -10} 10 {k * -16} -2 C{k * 70} -94 {k * 64} -102 {k * 50} -104 Z",
                m_dark.Lit(0.06f), 4);
    }

    private void DrawDroplet()
    {
        Boots(24, m_dark.Lit(0.1f), 22);
        Cut("M-16 -190 C2 -160 66 -116 66 -72 C66 -34 38 -14 0 -14 C-38 -14 -66 -34 -66 -72 C-66 -112 -12 -134 -16 -190 Z",
            m_dark.Lit(0.06f), 9);
        Line("M-50 -74 C-50 -92 -40 -106 -28 -116", White.WithAlpha(110), 7);
        InkEye(-2, -76, 28);
        Line("M-14 -34 Q0 -28 14 -34", m_snow.Alpha(0.85f), 4.5f);
    }

    /// <summary>A long streak that has already left.</summary>
    private void DrawRunner()
    {
        Limb("M-6 -104 C-34 -84 -64 -86 -78 -64 C-86 -52 -96 -52 -108 -56", m_dark.Lit(0.1f), 19, 4);
        Limb("M34 -106 C52 -82 84 -74 92 -40 C94 -24 104 -16 118 -10", m_dark.Lit(0.03f), 19, 4);
        Cut("M-64 -206 C-26 -212 4 -184 38 -180 C74 -178 108 -194 136 -212 C122 -186 106 -172 92 -166 "
            + "C112 -164 128 -168 140 -174 C122 -150 104 -142 88 -140 C104 -136 116 -136 128 -138 "
            + "C98 -112 40 -90 0 -92 C-56 -96 -116 -112 -114 -160 C-112 -190 -92 -204 -64 -206 Z",
            m_dark.Lit(0.06f), 9);
        Line("M30 -152 C56 -150 74 -154 92 -160 M20 -126 C48 -122 70 -126 90 -134", m_dark.Lit(0.26f), 4);
        Line("M-98 -172 C-94 -186 -82 -194 -70 -196", White.WithAlpha(110), 7);
        InkEye(-66, -156, 26);
        Line("M-92 -120 Q-72 -110 -50 -118", m_snow.Alpha(0.85f), 4.5f);
    }

    /// <summary>Shaped like the thumb that made it.</summary>
    private void DrawSmudge()
    {
        Cut("M30 -30 C70 -60 90 -44 128 -58 C112 -38 120 -30 130 -24 C104 -16 96 -4 60 0 H0 Z", m_dark.Lit(0.12f), 3);
        const string thumb = "M-66 0 C-74 -60 -80 -120 -68 -166 C-54 -232 44 -236 62 -170 C76 -120 72 -50 68 0 Z";
        Cut(thumb, m_dark.Lit(0.07f), 10);
        Inside(thumb, () =>
        {
            for (var i = 0; i < 8; i++)
            {
                using var ridge = Stroke(m_dark.Lit(0.24f), 4);
                Canvas.DrawOval(-4 + i * 1.5f, -116 + i * 5, 44 + i * 11, 48 + i * 15, ridge);
            }
        });
        Dot(-4, -118, 38, 39, m_dark.Lit(0.05f));
        InkEye(-4, -118, 29);
        Line("M-26 -66 Q-4 -74 18 -66", m_snow.Alpha(0.85f), 5);
    }

    /// <summary>A hedgehog of pens; the nibs are wet.</summary>
    private void DrawQuillback()
    {
        string[] shafts = ["madder", "lake", "brass", "pine", "plum"];
        for (var row = 0; row < 2; row++)
            for (var i = 0; i < 9 - row; i++)
                At(10, -56, -76 + i * 22 + row * 11, () =>
                {
                    var tip = row == 0 ? -166 : -140;
                    Cut($"M-6 -40 V{tip + 32} H6 V-40 Z", Paint(shafts[(i * 2 + row) % 5]).Shaded(0.1f), 3);
                    Cut($"M-7 {tip + 34} C-9 {tip + 18} -3 {tip + 8} 0 {tip} C3 {tip + 8} 9 {tip + 18} 7 {tip + 34} Z",
                        m_steel.Lit(0.3f), 3);
                    Line($"M0 {tip + 24} V{tip + 6}", m_dark, 2);
                });
        foreach (var x in new[] { -46, -10, 36, 66 }) Cut($"M{x - 10} -20 h20 v20 h-26 q0 -10 6 -12 Z", m_dark.Lit(0.12f), 3);
        Cut("M-116 -44 C-104 -62 -84 -78 -66 -98 C-40 -130 64 -134 90 -74 C100 -44 96 -22 80 -14 H-70 C-92 -16 -108 -26 -116 -44 Z",
            m_dark.Lit(0.07f), 9);
        Ball(-114, -46, 9, m_dark.Lit(0.3f), 3);
        InkEye(-48, -70, 23);
        Line("M-92 -30 Q-76 -26 -62 -34", m_snow.Alpha(0.85f), 4.5f);
    }

    /// <summary>A perfect black ball. It waits.</summary>
    private void DrawFullStop()
    {
        Ball(0, -104, 104, m_dark.Lit(0.03f), 10);
        Line("M-82 -132 C-74 -158 -56 -176 -34 -184", White.WithAlpha(120), 9);
        Cut("M-50 -100 Q0 -128 50 -100 Q0 -84 -50 -100 Z", m_snow, 0);
        Eye(-6, -103, 9);
        Cut("M-56 -104 Q0 -140 56 -104 Q0 -120 -56 -104 Z", m_dark.Lit(0.14f), 2);
    }

    /// <summary>An inkwell that has been falling over for ever, and what comes out of it.</summary>
    private void DrawGreatBlot()
    {
        Cut("M-128 0 C-132 -22 -104 -26 -98 -44 C-118 -66 -126 -104 -112 -134 q10 -8 16 4 C-94 -112 -88 -96 -76 -84 "
            + "C-82 -140 -56 -180 -16 -196 C8 -206 24 -212 34 -226 L76 -196 C66 -178 66 -160 76 -138 C84 -118 88 -100 86 -84 "
            + "C102 -92 108 -112 108 -132 q8 -12 16 -2 C134 -98 120 -62 98 -44 C104 -26 132 -22 128 0 Z",
            m_dark.Lit(0.06f), 10);
        Line("M-60 -120 C-54 -150 -38 -168 -14 -180", White.WithAlpha(110), 8);
        InkEye(-6, -122, 38);
        Cut("M-52 -70 Q0 -52 56 -72 Q44 -26 2 -26 Q-42 -26 -52 -70 Z", Paint("plum").Shaded(0.5f), 0);
        for (var i = 0; i < 6; i++)
            Cut($"M{-44 + i * 16} {-66 + MathF.Abs(i - 2.5f) * -1.5f + 4} h13 l-6.5 {12 + i % 2 * 5} Z", m_snow, 1.5f);
        At(88, -222, 236, () =>
        {
            Cut("M-48 -66 H48 L56 2 Q0 14 -56 2 Z", Paint("teal").Shaded(0.2f), 8);
            Cut("M-36 -34 H40 L46 -4 Q0 6 -42 -4 Z", m_dark, 0);
            Cut("M-24 -84 H24 V-64 H-24 Z", m_brass, 4);
            Cut("M-32 -96 H32 V-82 H-32 Z", m_brass.Lit(0.15f), 4);
            Line("M-40 -54 L-46 -12", White.WithAlpha(150), 6);
        });
    }
}
