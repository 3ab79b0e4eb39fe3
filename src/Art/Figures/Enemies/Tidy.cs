namespace MORV.Art;

/// <summary>The Tidy: paper and polished steel, grey, every edge a right angle.</summary>
internal sealed partial class EnemyPainter
{
    /// <summary>Draws a folded sheet: the half that faces the lamp is light, the other one dark.</summary>
    private void Fold(string left, string right, float tone = 0)
    {
        Cut(left, m_main.Lit(0.28f - tone), 0);
        Cut(right, m_main.Shaded(0.24f + tone), 0);
    }

    private void DrawCreaseman()
    {
        Hold(Prop.Needle, 74, -92, 1);
        Fold("M-38 -36 L-8 -32 L-12 0 H-52 Z", "M38 -36 L8 -32 L12 0 H52 Z");
        Fold("M-48 -152 L0 -162 V-66 L-56 -74 Z", "M48 -152 L0 -162 V-66 L56 -74 Z");
        Fold("M-58 -76 L0 -68 L-6 -20 L-72 -34 Z", "M58 -76 L0 -68 L6 -20 L72 -34 Z", 0.08f);
        Line("M-40 -128 L0 -118 L40 -128 M-46 -102 L0 -92 L46 -102", m_main.Shaded(0.4f), 2.5f);
        Fold("M-46 -152 L-92 -112 L-82 -84 L-44 -112 Z", "M46 -152 L92 -112 L82 -84 L44 -112 Z", 0.04f);
        Fold("M0 -236 L-40 -208 L-32 -166 L0 -154 Z", "M0 -236 L40 -208 L32 -166 L0 -154 Z");
        Fold("M0 -268 L-62 -208 L0 -224 Z", "M0 -268 L62 -208 L0 -224 Z", 0.02f);
        Eye(-19, -194, 6);
        Eye(21, -194, 6);
        Cut("M4 -200 L-48 -176 L4 -172 Z", m_main.Lit(0.45f), 2);
        Line("M-10 -162 L12 -164", m_dark, 3.5f);
    }

    /// <summary>Scissors on their points. The eyes sit in the rings.</summary>
    private void DrawCornerCutter()
    {
        foreach (var k in Sides)
        {
            Cut($"M{k * -20} -152 L{k * 16} -138 L{k * 62} -8 L{k * 56} 0 L{k * 44} -12 L{k * -14} -112 Z",
                k < 0 ? m_main.Lit(0.1f) : m_main.Shaded(0.15f), 5);
            Line($"M{k * 4} -116 L{k * 52} -10", m_main.Lit(0.6f), 2.5f);
        }
        foreach (var k in Sides)
        {
            Rod($"M{k * -8} -122 C{k * 4} -150 {k * 14} -160 {k * 30} -172", m_main.Shaded(0.1f), 20);
            Dot(k * 50, -194, 34, 36, m_dark);
            Rod($"M{k * 50} -232 a36 38 0 1 0 0.1 0 Z", m_main, 17);
            Eye(k * 48, -192, 12);
            Line($"M{k * 74} -216 L{k * 26} -200", m_dark, 8);
        }
        Ball(0, -126, 15, m_brass, 4);
        Line("M-7 -122 L7 -131", m_brass.Shaded(0.5f), 4);
    }

    /// <summary>A tall drawer with its hands in its own handles.</summary>
    private void DrawFilingClerk()
    {
        foreach (var (x, y, turn) in new[] { (-30, -232, -12), (2, -236, 5), (34, -232, 16) })
            At(x, y, turn, () => Cut("M-17 -26 H10 L17 -19 V14 H-17 Z", Paint("linen"), 3));
        Cut("M-62 -230 L-44 -242 H80 L62 -230 Z", m_main.Lit(0.4f), 0);
        Cut("M62 -230 L80 -242 V-28 L62 -10 Z", m_main.Shaded(0.45f), 0);
        Cut("M-62 -230 H62 V-10 H-62 Z", m_main.Shaded(0.1f), 0);
        foreach (var y in new[] { -222, -116, -64 }) Cut($"M-54 {y} H54 v46 H-54 Z", m_main.Lit(0.16f), 5);
        Glare(-2, -194, 24, 9, 5);
        Cut("M-54 -170 H54 V-124 H-54 Z", m_dark, 0);
        for (var i = 0; i < 6; i++) Cut($"M{-50 + i * 17} -168 h14 v{16 + i * 5 % 3 * 4} h-14 Z", Paint("linen"), 2);
        Cut("M-66 -138 H66 V-120 H-66 Z", m_main.Lit(0.25f), 4);
        foreach (var y in new[] { -96, -44 }) Rod($"M-20 {y} v12 H20 v-12", m_brass, 6);
        foreach (var k in Sides)
        {
            var y = k < 0 ? -84 : -32;
            Rod($"M{k * 64} -150 C{k * 112} -150 {k * 104} {y} {k * 30} {y}", Paint("slate"), 15);
            Cut($"M{k * 44 - 8} {y - 11} h16 v22 h-16 Z", Paint("linen"), 3);
            Ball(k * 24, y, 12, m_snow.Shaded(0.08f), 3);
        }
    }

    /// <summary>An open envelope; the letter is its tongue.</summary>
    private void DrawEnvelope()
    {
        foreach (var k in Sides)
            Fold($"M{k * 56} -40 L{k * 34} -34 L{k * 40} 0 L{k * 56} 0 Z",
                $"M{k * 56} -40 L{k * 74} -46 L{k * 78} 0 L{k * 56} 0 Z");
        Cut("M-104 -142 L-10 -252 H10 L104 -142 Z", m_main.Shaded(0.14f), 7);
        Cut("M-76 -146 L-8 -226 H8 L76 -146 Z", Paint("navy").Mix(m_main, 0.25f), 3);
        Glare(0, -172, 24, 11, 6);
        Cut("M-104 -144 H104 V-34 H-104 Z", m_dark, 0);
        for (var i = 0; i < 9; i++) Cut($"M{-94 + i * 21} -146 h20 l-10 18 Z", m_main.Lit(0.5f), 2);
        Cut("M-104 -144 L0 -60 L104 -144 V-34 H-104 Z", m_main.Lit(0.2f), 7);
        Line("M-104 -34 L-22 -78 M104 -34 L22 -78", m_main.Shaded(0.3f), 3);
        Cut("M-24 -118 H24 C30 -80 34 -46 26 -16 Q0 2 -26 -16 C-34 -46 -30 -80 -24 -118 Z", Paint("madder"), 6);
        Line("M0 -100 V-30", Paint("madder").Shaded(0.35f), 4);
        Cut("M66 -128 h28 v32 h-28 Z", Paint("lake"), 3);
        Line("M58 -108 q10 -8 18 0 q10 8 20 0 M58 -100 q10 -8 18 0 q10 8 20 0", m_dark, 2.5f);
    }

    /// <summary>A rocking half circle that takes the stains of others on itself.</summary>
    private void DrawBlotter()
    {
        Cut("M-112 -118 H112 C108 -44 60 0 0 0 C-60 0 -108 -44 -112 -118 Z", Paint("linen"), 0);
        foreach (var (x, y, r) in new[] { (-88f, -54f, 15f), (-44f, -14f, 12f), (16f, -6f, 16f), (72f, -34f, 13f), (102f, -84f, 9f) })
            Dot(x, y, r, r * 0.8f, Paint("navy").Shaded(0.2f));
        Cut("M-96 -118 H96 C92 -54 50 -16 0 -16 C-50 -16 -92 -54 -96 -118 Z", m_main, 9);
        Glare(-4, -82, 28, 11, 6);
        Line("M-24 -48 Q-4 -56 16 -48", m_dark, 5);
        Cut("M-118 -140 H118 V-114 H-118 Z", m_main.Lit(0.18f), 6);
        Cut("M-22 -142 L-14 -178 H14 L22 -142 Z", m_wood, 5);
        Cut("M-52 -186 C-52 -222 52 -222 52 -186 C52 -168 -52 -168 -52 -186 Z", m_wood.Lit(0.12f), 7);
    }

    /// <summary>A flatiron seen from the prow, in a maid's cap, under her own steam.</summary>
    private void DrawGreyIroner()
    {
        foreach (var k in Sides)
            Cut($"M{k * 74} -60 q{k * 34} 6 {k * 40} -22 q{k * 20} -20 {k * -4} -40 "
                + $"q{k * 12} -30 {k * -20} -38 q{k * -10} -24 {k * -34} -6 Z",
                Paint("linen").Lit(0.3f), 6);
        foreach (var k in Sides) Rod($"M{k * 44} -150 V-212", m_steel.Shaded(0.3f), 13);
        Fold("M0 -176 C-58 -170 -84 -116 -98 -40 L0 -14 Z", "M0 -176 C58 -170 84 -116 98 -40 L0 -14 Z", 0.04f);
        Line("M0 -172 V-18", m_main.Lit(0.7f), 4);
        Glare(0, -122, 36, 14, 8);
        foreach (var k in Sides)
            for (var i = 0; i < 3; i++)
            {
                Line($"M{k * (14 + i * 20)} {-60 - i * 5} V{-82 + i * 1}", m_dark, 12);
                Line($"M{k * (14 + i * 20)} {-60 - i * 5} V{-82 + i * 1}", Paint("flame"), 6);
            }
        Cut("M-106 -46 L0 -18 L106 -46 L112 -26 L0 6 L-112 -26 Z", m_main.Lit(0.4f), 5);
        Limb("M-82 -204 Q0 -226 82 -204", m_wood.Lit(0.08f), 28, 7);
        Cut("M-42 -238 C-52 -290 52 -290 42 -238 Q0 -248 -42 -238 Z", m_snow, 7);
        for (var i = -3; i <= 3; i++) Ball(i * 15, -236 + i * i * 0.8f, 12, m_snow.Shaded(0.04f), 3);
        Cut("M0 -258 L-22 -270 V-246 Z M0 -258 L22 -270 V-246 Z", Paint("madder"), 3);
    }

    /// <summary>A kind old face on a folded screen, and more arms than one needs.</summary>
    private void DrawMotherCrease()
    {
        SKColor sleeve = Paint("plum").Mix(m_main, 0.3f), skin = Paint("peach").Mix(m_main, 0.22f), hair = Paint("steel").Lit(0.35f);
        foreach (var k in Sides)
            foreach (var (y, hand) in new[] { (-186, -226), (-130, -142) })
            {
                Limb($"M{k * 60} {y} C{k * 90} {y + 14} {k * 110} {y + 6} {k * 112} {hand + 20}", sleeve.Shaded(0.1f), 20, 5);
                Cut($"M{k * 112 - 13} {hand + 8} h26 v10 h-26 Z", m_snow, 2);
                Ball(k * 112, hand, 11, skin, 3);
            }
        At(-112, -236, -10, () =>
        {
            Cut("M-19 2 V-24 L0 -42 L19 -24 V2 Z", Paint("linen"), 4);
            Cut("M-6 2 v-15 h12 v15 Z", m_flame, 0);
        });
        At(112, -234, 12, () => Cut("M0 -52 L14 -34 H7 L18 -16 H5 V0 H-5 V-16 H-18 L-7 -34 H-14 Z", Paint("pine").Mix(m_main, 0.35f),
            4));
        Line("M-112 -150 v-26 M-112 -172 h-11 M-112 -163 h-8", m_brass, 6);
        At(112, -154, -8, () =>
        {
            Cut("M-17 -22 h34 v24 h-34 Z", m_snow, 3);
            Line("M-17 -22 L0 -8 L17 -22", m_main.Shaded(0.3f), 2.5f);
        });
        Cut("M-104 -200 L-46 -220 V-2 L-104 -20 Z", m_main.Lit(0.1f), 0);
        Cut("M104 -200 L46 -220 V-2 L104 -20 Z", m_main.Shaded(0.3f), 0);
        foreach (var k in Sides)
            Line($"M{k * 94} -182 L{k * 56} -195 V-28 L{k * 94} -38 Z M{k * 75} -164 V-60 M{k * 75} -136 l{k * 11} -13 "
                + $"M{k * 75} -116 l{k * -11} -18 M{k * 75} -88 l{k * 11} -13 M{k * 75} -70 l{k * -11} -18",
                m_main.Shaded(0.45f), 3);
        Cut("M-50 -222 H50 V-2 H-50 Z", m_main.Lit(0.3f), 4);
        Ball(0, -264, 22, hair.Shaded(0.06f), 5);
        Line("M-26 -276 L26 -254", m_brass, 4);
        Cut("M-56 -192 C-62 -262 62 -262 56 -192 C54 -164 44 -150 34 -146 H-34 C-44 -150 -54 -164 -56 -192 Z", hair, 6);
        Cut("M0 -232 C26 -226 46 -214 46 -184 C46 -156 26 -138 0 -138 C-26 -138 -46 -156 -46 -184 C-46 -214 -26 -226 0 -232 Z",
            skin, 6);
        foreach (var k in Sides)
        {
            Dot(k * 29, -168, 10, 7, new(0xD8, 0x5F, 0x48, 90));
            Shine(k * 18, -188, 26, m_glow.Alpha(0.6f));
            Dot(k * 18, -188, 14, 14, m_glow.Lit(0.5f));
            Line($"M{k * 18 - 8} -186 Q{k * 18} -194 {k * 18 + 8} -186", m_dark, 3);
            Line($"M{k * 36} -181 l{k * 5} 3 M{k * 36} -187 l{k * 6} -1", skin.Shaded(0.3f), 2);
            Line($"M{k * 29} -210 Q{k * 18} -216 {k * 8} -209", hair.Shaded(0.2f), 4.5f);
            using var rim = Stroke(m_brass.Shaded(0.15f), 3);
            Canvas.DrawCircle(k * 18, -188, 15, rim);
        }
        Line("M-3 -189 H3", m_brass, 3);
        Cut("M0 -182 Q8 -172 5 -168 Q0 -165 -5 -168 Q-8 -172 0 -182 Z", skin.Mix(Paint("madder"), 0.15f), 2);
        Line("M-16 -158 Q0 -146 16 -158", m_dark, 3.5f);
        Cut("M-52 -128 Q0 -144 52 -128 V-2 H-52 Z", sleeve, 6);
        Cut("M-30 -138 L0 -118 L30 -138 L40 -122 L0 -98 L-40 -122 Z", m_snow, 3);
        Cut("M-38 -76 H38 V-2 H-38 Z", m_snow.Shaded(0.06f), 4);
        foreach (var (x, pot) in new[] { (-19, "madder"), (0, "lake"), (19, "pine") })
        {
            Cut($"M{x - 7} -30 V-46 h14 V-30 Z", Paint(pot).Mix(m_main, 0.3f), 2);
            Ball(x, -52, 7, skin, 2);
        }
        Cut("M-30 -38 H30 V-14 Q0 -6 -30 -14 Z", Paint("linen").Shaded(0.06f), 3);
        foreach (var k in Sides)
        {
            Limb($"M{k * 48} -116 C{k * 62} -92 {k * 42} -80 {k * 20} -84", sleeve.Lit(0.08f), 20, 5);
            Ball(k * 10, -84, 11, skin, 3);
        }
    }
}
