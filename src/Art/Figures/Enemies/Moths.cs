namespace MORV.Art;

/// <summary>Moths: soft triangles and dust.</summary>
internal sealed partial class EnemyPainter
{
    /// <summary>Draws feathered feelers that grow from the top of a head at (0, y).</summary>
    private void Feelers(float y, float reach = 44)
    {
        foreach (var k in Sides)
        {
            Line($"M{k * 8} {y} C{k * 12} {y - reach * 0.6f} {k * reach * 0.5f} {y - reach} {k * reach} {y - reach}", m_wood, 5);
            for (var i = 1; i < 6; i++)
                Line($"M{k * (8 + (reach - 8) * i / 6f)} {y - reach * MathF.Sqrt(i / 6f)} l{k * -2} {-12 + i} "
                    + $"M{k * (8 + (reach - 8) * i / 6f)} {y - reach * MathF.Sqrt(i / 6f)} l{k * 9} 7",
                    m_wood, 3);
        }
    }

    private void DrawLampmoth()
    {
        foreach (var k in Sides)
        {
            Cut($"M{k * 14} -140 C{k * 50} -214 {k * 106} -240 {k * 122} -226 "
                + $"C{k * 132} -180 {k * 110} -116 {k * 84} -100 C{k * 60} -88 {k * 30} -100 {k * 14} -118 Z",
                m_main, 8);
            Cut($"M{k * 16} -112 C{k * 48} -108 {k * 86} -96 {k * 92} -74 "
                + $"C{k * 90} -44 {k * 56} -34 {k * 40} -42 C{k * 26} -54 {k * 18} -82 {k * 16} -112 Z",
                m_main.Shaded(0.14f), 7);
            Cut($"M{k * 82} -196 a19 19 0 1 0 0.1 0 Z", Paint("madder"), 3);
            Dot(k * 82, -177, 9, 9, m_dark);
            Line($"M{k * 24} -130 C{k * 46} -156 {k * 56} -168 {k * 62} -186 M{k * 26} -118 C{k * 50} -118 {k * 66} -124 {k * 92} -140",
                m_main.Shaded(0.35f), 2.5f);
            Line($"M{k * 8} -186 C{k * 12} -212 {k * 22} -230 {k * 40} -236", m_wood, 5);
            Dot(k * 40, -236, 5, 5, m_wood);
        }
        Shine(0, -50, 57, Paint("lampglow"));
        Cut("M0 -82 C30 -80 36 -54 28 -30 C22 -12 10 -4 0 -4 C-10 -4 -22 -12 -28 -30 C-36 -54 -30 -80 0 -82 Z",
            Paint("lampglow").Lit(0.2f), 5);
        Cut("M0 -190 C34 -190 40 -160 36 -132 C38 -104 24 -74 0 -74 C-24 -74 -38 -104 -36 -132 C-40 -160 -34 -190 0 -190 Z",
            Paint("linen").Shaded(0.12f), 8);
        Line("M-26 -118 q7 8 13 0 q7 8 13 0 q7 8 13 0 q7 8 13 0 M-22 -100 q6 7 11 0 q6 7 11 0 q6 7 11 0 q6 7 11 0",
            m_wood.Lit(0.3f), 3);
        Eye(-15, -156, 11);
        Eye(15, -156, 11);
    }

    /// <summary>A moth that has eaten the shirt and wears the cuff.</summary>
    private void DrawSleevemoth()
    {
        Feelers(-188);
        foreach (var k in Sides)
        {
            Cut($"M{k * 18} -134 C{k * 56} -206 {k * 116} -204 {k * 118} -170 C{k * 120} -130 {k * 92} -78 {k * 34} -82 Z", m_main,
                8);
            Dot(k * 86, -156, 14, 16, m_main.Lit(0.35f));
            Dot(k * 86, -156, 7, 8, m_dark);
            Line($"M{k * 40} -118 L{k * 100} -184 M{k * 44} -104 L{k * 96} -122", m_main.Shaded(0.35f), 2.5f);
        }
        Cut("M-26 -54 H26 C24 -24 12 -6 0 0 C-12 -6 -24 -24 -26 -54 Z", m_main.Lit(0.12f), 5);
        Line("M-22 -36 Q0 -28 22 -36 M-16 -20 Q0 -12 16 -20", m_main.Shaded(0.3f), 4);
        Cut("M-48 -132 Q0 -118 48 -132 L56 -52 Q0 -34 -56 -52 Z", m_snow, 8);
        Line("M-50 -118 Q0 -104 50 -118 M-54 -64 Q0 -46 54 -64", Paint("lake"), 3);
        Cut("M26 -112 L34 -46", m_snow.Shaded(0.3f), 0);
        Line("M26 -112 L32 -52", m_snow.Shaded(0.3f), 3);
        Ball(18, -82, 9, m_brass, 3);
        Ball(0, -160, 37, m_main.Lit(0.2f), 7);
        Glare(0, -164, 15, 9, 4.5f);
        Line("M-8 -142 Q0 -146 8 -142", m_dark, 4);
    }

    /// <summary>Wide grey wings. The spots are closed eyes.</summary>
    private void DrawDustwing()
    {
        foreach (var k in Sides)
        {
            Cut($"M{k * 10} -140 C{k * 40} -216 {k * 100} -244 {k * 130} -222 "
                + $"C{k * 140} -180 {k * 128} -120 {k * 104} -96 C{k * 70} -80 {k * 30} -92 {k * 10} -110 Z",
                m_main, 9);
            Cut($"M{k * 10} -112 C{k * 40} -98 {k * 88} -94 {k * 108} -82 "
                + $"C{k * 112} -46 {k * 84} -8 {k * 54} -10 C{k * 30} -26 {k * 14} -66 {k * 10} -112 Z",
                m_main.Shaded(0.18f), 8);
            Cut($"M{k * 44} -158 Q{k * 80} -194 {k * 116} -158 Q{k * 80} -126 {k * 44} -158 Z", m_main.Lit(0.32f), 3);
            Line($"M{k * 46} -156 Q{k * 80} -128 {k * 114} -156 M{k * 56} -144 l{k * -6} 11 "
                + $"M{k * 72} -138 l{k * -3} 13 M{k * 89} -138 l{k * 3} 13 M{k * 104} -144 l{k * 7} 11",
                m_dark, 4.5f);
            Cut($"M{k * 40} -54 Q{k * 66} -78 {k * 90} -54 Q{k * 66} -32 {k * 40} -54 Z", m_main.Lit(0.2f), 3);
            Line($"M{k * 42} -53 Q{k * 66} -34 {k * 88} -53 M{k * 56} -42 l{k * -3} 9 M{k * 74} -42 l{k * 4} 9", m_dark, 4);
            Line($"M{k * 8} -178 C{k * 10} -206 {k * 24} -216 {k * 34} -212", m_wood, 5);
        }
        Cut("M0 -184 C24 -184 28 -158 24 -138 C26 -100 16 -40 0 -10 C-16 -40 -26 -100 -24 -138 C-28 -158 -24 -184 0 -184 Z",
            Paint("linen").Shaded(0.15f), 7);
        Line("M-18 -104 Q0 -94 18 -104 M-16 -82 Q0 -72 16 -82 M-12 -60 Q0 -52 12 -60", m_wood.Lit(0.2f), 3);
        foreach (var k in Sides)
        {
            Eye(k * 10, -156, 8);
            Cut($"M{k * 10 - 10} -157 Q{k * 10} -172 {k * 10 + 10} -157 Z", Paint("linen").Shaded(0.3f), 1);
        }
    }

    /// <summary>A hanging drop that ticks.</summary>
    private void DrawCocoon()
    {
        Cut("M-84 0 C-84 -18 -40 -18 0 -16 C40 -18 64 -16 64 0 Z", m_wood, 5);
        Rod("M-66 -10 C-96 -90 -84 -220 -46 -246 C-18 -264 4 -254 2 -234", m_wood, 10);
        Rod("M-82 -150 L-104 -176", m_wood, 7);
        Cut("M-108 -172 C-130 -184 -126 -206 -112 -214 C-98 -202 -96 -184 -108 -172 Z", Paint("moss"), 3);
        Line("M2 -240 V-214", m_snow, 4);
        Shine(2, -110, 120, m_glow.Alpha(0.4f));
        Cut("M2 -222 C22 -214 26 -196 40 -178 C66 -142 68 -84 42 -52 C26 -34 -20 -34 -38 -52 "
            + "C-64 -84 -62 -142 -36 -178 C-22 -196 -18 -214 2 -222 Z",
            m_main, 11);
        Line("M-26 -190 Q6 -172 32 -190 M-46 -160 Q0 -136 52 -164 M-54 -74 Q4 -98 56 -72 M-40 -54 Q2 -74 44 -52",
            m_main.Shaded(0.28f), 4);
        Cut("M-36 -152 Q2 -172 42 -152 Q40 -134 2 -134 Q-36 -134 -36 -152 Z", m_dark, 0);
        Eye(-13, -148, 7.5f);
        Eye(18, -148, 7.5f);
        Ball(3, -100, 27, m_snow, 4);
        for (var i = 0; i < 12; i += 3) At(3, -100, i * 30, () => Line("M0 -20 V-16", m_dark, 3.5f));
        Line("M3 -100 L3 -117 M3 -100 L-9 -107", m_dark, 4.5f);
        Ball(3, -100, 4, Paint("madder"), 1);
    }

    /// <summary>A moth in a ruff with a thin sword; the wings are his cloak.</summary>
    private void DrawVelvetCourtier()
    {
        Feelers(-226, 50);
        Hold(Prop.Needle, -74, -84);
        foreach (var k in Sides)
            Cut($"M{k * 10} -146 C{k * 62} -146 {k * 96} -80 {k * 92} -14 "
                + $"Q{k * 66} -30 {k * 52} -8 C{k * 40} -40 {k * 24} -80 {k * 10} -100 Z",
                m_main.Shaded(0.12f), 8);
        foreach (var k in Sides)
        {
            Ball(k * 70, -62, 12, Paint("ochre"), 3);
            Dot(k * 70, -62, 5, 6, m_dark);
            Line($"M{k * 12} -60 L{k * 15} -8", m_snow, 11);
        }
        Boots(16, m_dark.Lit(0.1f), 22, 16);
        Cut("M-30 -146 H30 C40 -110 38 -80 34 -56 Q0 -40 -34 -56 C-38 -80 -40 -110 -30 -146 Z", m_main, 8);
        for (var i = 0; i < 4; i++) Ball(0, -124 + i * 18, 4, m_brass, 1.5f);
        Rod("M-26 -128 C-56 -126 -74 -110 -74 -88", m_main.Lit(0.08f), 16);
        Ball(-74, -84, 10, m_snow, 3);
        Rod("M26 -128 C56 -124 58 -100 38 -88", m_main.Lit(0.08f), 16);
        for (var i = -5; i <= 5; i++) At(0, -160, i * 15, () => Cut("M-12 8 C-16 26 -8 36 0 36 C8 36 16 26 12 8 Z", m_snow, 3));
        Cut("M-62 -158 Q0 -186 62 -158 Q0 -134 -62 -158 Z", m_snow.Shaded(0.1f), 4);
        Ball(0, -194, 34, m_main.Lit(0.28f), 7);
        Glare(-2, -198, 14, 9, 4);
        Line("M-14 -176 Q-2 -182 10 -176", m_dark, 3.5f);
        Line("M-4 -182 C-12 -186 -20 -182 -26 -186 M0 -182 C8 -186 16 -182 22 -186", m_dark, 3.5f);
    }

    /// <summary>A fat moth with a wax beard and the rest of his supper.</summary>
    private void DrawCandleEater()
    {
        Feelers(-200, 38);
        foreach (var k in Sides)
        {
            Cut($"M{k * 50} -130 C{k * 80} -190 {k * 124} -196 {k * 126} -166 C{k * 128} -130 {k * 104} -92 {k * 60} -90 Z",
                m_main.Lit(0.14f), 7);
            Ball(k * 100, -152, 10, Paint("straw"), 3);
        }
        Boots(30, m_wood, 32, 20);
        Cut("M0 -206 C46 -206 56 -176 56 -152 C92 -124 98 -60 66 -28 C40 -6 -40 -6 -66 -28 "
            + "C-98 -60 -92 -124 -56 -152 C-56 -176 -46 -206 0 -206 Z",
            m_main, 12);
        Line("M-72 -62 Q0 -34 72 -62 M-60 -38 Q0 -14 60 -38", m_main.Lit(0.3f), 5);
        Glare(0, -164, 21, 11, 0);
        foreach (var k in Sides) Cut($"M{k * 21 - 14} -166 Q{k * 21} -184 {k * 21 + 14} -166 Z", m_main.Shaded(0.15f), 2);
        Cut("M-46 -142 Q0 -158 46 -142 C48 -116 42 -104 38 -104 C32 -104 32 -122 26 -122 "
            + "C20 -122 20 -78 12 -74 C4 -76 6 -112 -2 -112 C-10 -112 -8 -92 -16 -90 "
            + "C-24 -92 -22 -120 -28 -120 C-34 -120 -32 -108 -38 -108 C-44 -112 -48 -124 -46 -142 Z",
            Paint("linen"), 5);
        Cut("M-18 -142 Q0 -134 18 -142 Q12 -128 0 -128 Q-12 -128 -18 -142 Z", m_dark, 0);
        Shine(-92, -146, 44, m_flame);
        Cut("M-92 -164 C-84 -150 -80 -146 -84 -138 Q-92 -132 -99 -138 C-104 -146 -96 -152 -92 -164 Z", m_flame, 2);
        Cut("M-106 -126 q7 8 12 0 q7 8 14 2 L-76 -66 H-108 Z", Paint("linen"), 5);
        Ball(-84, -76, 13, m_main.Lit(0.2f), 4);
        Ball(76, -84, 13, m_main.Lit(0.2f), 4);
    }

    /// <summary>An opera singer. Her wings are the gown, and the gown looks at the audience.</summary>
    private void DrawLadyVelveteen()
    {
        var fur = Paint("linen");
        foreach (var k in Sides)
        {
            Cut($"M{k * 6} -140 C{k * 46} -140 {k * 78} -104 {k * 104} -52 C{k * 118} -28 {k * 130} -12 {k * 126} 0 "
                + $"Q{k * 100} -12 {k * 84} 0 Q{k * 60} -12 {k * 42} 0 Q{k * 18} -10 0 0 V-120 Z",
                k < 0 ? m_main : m_main.Shaded(0.12f), 10);
            Line($"M{k * 18} -104 C{k * 34} -70 {k * 38} -40 {k * 40} -8 M{k * 30} -112 C{k * 66} -76 {k * 78} -40 {k * 84} -8",
                m_main.Shaded(0.4f), 3.5f);
            Ball(k * 66, -56, 24, Paint("ochre"), 4);
            Ball(k * 66, -56, 16, m_dark.Lit(0.08f), 2);
            Eye(k * 66, -56, 8);
        }
        Cut("M-24 -152 H24 C26 -128 20 -112 16 -96 Q0 -86 -16 -96 C-20 -112 -26 -128 -24 -152 Z", m_main.Lit(0.16f), 5);
        Rod("M24 -146 C60 -150 78 -176 92 -214", Paint("plum"), 14);
        Ball(95, -222, 10, Paint("plum").Lit(0.1f), 3);
        Rod("M-24 -146 C-52 -136 -58 -112 -22 -112", Paint("plum"), 14);
        Cut("M-44 -152 q-10 -16 8 -20 q8 -12 20 -4 q16 -8 30 0 q14 -8 22 4 "
            + "q18 4 8 20 q-4 16 -18 12 q-10 12 -24 4 q-14 8 -24 -4 q-18 4 -22 -12 Z",
            fur, 5);
        for (var i = -2; i <= 2; i++) Ball(i * 11, -146 + 5 - i * i * 2, 5, m_snow, 1.5f);
        Feelers(-238, 62);
        Cut("M-38 -206 C-40 -238 -22 -248 0 -248 C22 -248 40 -238 38 -206 C36 -180 20 -168 0 -168 C-20 -168 -36 -180 -38 -206 Z",
            fur.Shaded(0.06f), 7);
        Glare(0, -214, 16, 9.5f, 0);
        foreach (var k in Sides) Line($"M{k * 30} -220 Q{k * 18} -232 {k * 5} -222 M{k * 29} -218 l{k * 8} -6", m_dark, 4);
        Cut("M0 -200 C12 -200 14 -190 12 -182 C10 -174 -10 -174 -12 -182 C-14 -190 -12 -200 0 -200 Z", Paint("madder").Shaded(0.5f),
            0);
        Dot(0, -179, 7, 4, Paint("madder"));
        Cut("M-28 -240 L-24 -262 L-12 -248 L0 -272 L12 -248 L24 -262 L28 -240 Q0 -250 -28 -240 Z", m_brass, 4);
        Ball(0, -256, 5, m_glow, 1.5f);
    }
}
