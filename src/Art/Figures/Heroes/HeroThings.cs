namespace MORV.Art;

/// <summary>Heroes who are things: a button, a glove, a pawn, a cork, a scarecrow, a die, a curtain.</summary>
internal sealed partial class HeroPainter
{
    /// <summary>A big button: two of the four holes are eyes, a thread trails behind.</summary>
    private void DrawDisc()
    {
        Line("M30 -70 C90 -60 60 -20 96 -26 C122 -30 106 -62 124 -74", m_trim, 5);
        Boots(26);
        Cut("M0 -214 a98 98 0 1 0 0.1 0 Z", m_main, 11);
        using (var groove = Stroke(m_main.Shaded(0.35f), 5)) Canvas.DrawCircle(0, -116, 74, groove);
        using (var lip = Stroke(m_main.Lit(0.35f), 2.5f)) Canvas.DrawCircle(1.5f, -114, 71, lip);
        foreach (var k in Sides)
        {
            Dot(k * 25, -138, 14, 15, Ink);
            Dot(k * 25 - 5, -144, 4.5f, 5, White);
            Dot(k * 25, -92, 12, 12, Ink);
        }
        Line("M-25 -92 L25 -92 M-25 -88 L25 -96", m_trim, 5.5f);
        Line("M-40 -164 Q-26 -172 -12 -166 M12 -166 Q26 -172 40 -164", m_main.Shaded(0.5f), 5);
        Hand(-96, -84);
        Hand(94, -96);
    }

    /// <summary>A glove that walks on two fingers; the string it hung on is torn.</summary>
    private void DrawGlove()
    {
        Line("M60 -250 C108 -266 124 -236 106 -212 C98 -198 112 -188 124 -194", m_second, 6);
        Limb("M56 -132 C90 -140 102 -120 84 -104", m_main.Shaded(0.2f), 32, 6);
        Limb("M26 -104 C42 -76 34 -58 62 -22", m_main.Shaded(0.12f), 42, 7);
        Limb("M-46 -158 C-84 -162 -100 -142 -94 -116", m_main, 36, 6);
        Limb("M-24 -104 C-44 -76 -26 -58 -46 -21", m_main, 42, 7);
        Cut("M-52 -206 H54 C64 -168 64 -128 52 -96 Q2 -82 -50 -96 C-62 -128 -64 -168 -52 -206 Z", m_main, 10);
        Limb("M56 -158 C92 -170 106 -150 90 -132", m_main.Lit(0.06f), 32, 6);
        Line("M-24 -106 V-84 M2 -102 V-90 M26 -106 V-84", m_main.Shaded(0.4f), 3.5f);
        Line("M-64 -22 q14 6 30 2 M46 -30 q18 8 32 0", m_main.Shaded(0.35f), 3);
        Cut("M-66 -256 C-52 -236 -56 -216 -52 -200 Q0 -182 54 -200 C58 -216 54 -236 68 -256 Z", m_main.Shaded(0.12f), 7);
        for (var i = -4; i <= 4; i++) Line($"M{i * 14} -246 L{i * 11} {-194 - i * i * 0.4f}", m_main.Lit(0.14f), 4);
        Cut("M-70 -258 C-70 -278 72 -278 72 -258 C72 -238 -70 -238 -70 -258 Z", m_second, 5);
        Dot(1, -259, 56, 9, m_main.Shaded(0.75f));
        Features(-2, -154, 1.1f, m_main.Shaded(0.5f));
    }

    /// <summary>A plain peg. Its crown is only drawn on the paper around its head.</summary>
    private void DrawPawn()
    {
        Cut("M-46 -182 L-62 -250 L-30 -222 L2 -272 L32 -222 L64 -250 L48 -182 Z", ThemeColors.Paper, 0);
        var pencil = Paint("slate");
        Line("M-46 -196 L-58 -244 L-28 -216 L2 -264 L31 -216 L60 -244 L48 -196", pencil, 4);
        Line("M-44 -194 L-55 -240 L-27 -219 L0 -261 M4 -260 L33 -219 L57 -241 L45 -197 M-38 -204 L-26 -216 "
            + "M-30 -204 L-8 -230 M-16 -204 L8 -236 M0 -204 L18 -228 M16 -204 L28 -220 M30 -204 L40 -218",
            pencil.Alpha(0.75f), 2.5f);
        Boots(24);
        Cut("M-60 -16 C-62 -38 -48 -46 -38 -50 C-26 -78 -20 -100 -20 -132 H20 C20 -100 26 -78 38 -50 C48 -46 62 -38 60 -16 Q0 -4 -60 -16 Z",
            m_main, 10);
        Line("M-44 -46 Q0 -34 44 -46 M-52 -30 Q0 -16 52 -30", m_main.Shaded(0.3f), 3);
        Ball(1, -166, 46, m_main, 10);
        Cut("M-40 -132 Q0 -118 40 -132 L34 -114 Q0 -102 -34 -114 Z", m_main.Lit(0.1f), 4);
        Features(3, -166, 0.95f, m_main.Shaded(0.5f));
        DrawProp(look.Right, -1, -66, -78);
        Hand(-66, -78);
        Hand(32, -86);
    }

    /// <summary>A bottle's cork, with some of the sealing wax still on its head.</summary>
    private void DrawCork()
    {
        Boots(26);
        Cut("M-62 -204 H62 L50 -18 Q0 -4 -50 -18 Z", m_main, 11);
        for (var i = 0; i < 16; i++)
            Dot(-40 + i * 37 % 82, -150 + i * 53 % 126, 4 + i % 3, 2 + i % 2, m_main.Shaded(0.28f));
        Cut("M-64 -206 C-64 -234 64 -234 64 -206 C64 -184 -64 -184 -64 -206 Z", m_main.Lit(0.12f), 5);
        Cut("M-66 -206 C-62 -238 62 -238 66 -206 L62 -176 Q48 -158 38 -176 Q22 -146 6 -174 Q-14 -160 -28 -176 Q-48 -152 -60 -176 Z", m_trim, 6);
        Features(0, -112, 1.1f, m_main.Shaded(0.5f));
        Hand(-80, -86);
        Hand(78, -96);
    }

    /// <summary>Two sticks, a sack coat, and a crow that looks the other way.</summary>
    private void DrawScarecrow()
    {
        Rod("M0 0 V-180", m_wood, 13);
        foreach (var k in Sides)
            for (var i = -2; i <= 2; i++)
                Line($"M{k * 92} {-138} L{k * (118 - i * i * 3)} {-138 + i * 9}", Paint("straw").Shaded(i % 2 * -0.15f), 5);
        Rod("M-100 -140 L100 -136", m_wood, 11);
        for (var i = -4; i <= 4; i++) Line($"M{i * 11} -60 l{i * 2} 26", Paint("straw"), 5);
        Cut("M-96 -158 L96 -154 L100 -118 L52 -112 L60 -50 L44 -58 L32 -40 L14 -56 "
            + "L0 -38 L-16 -56 L-32 -42 L-46 -58 L-60 -48 L-52 -112 L-98 -120 Z",
            m_main, 8);
        Line("M-50 -86 Q0 -74 52 -86", m_trim, 7);
        Line("M14 -76 l4 18 M20 -76 l12 14", m_trim, 4);
        At(-26, -106, -8, () =>
        {
            Cut("M-12 -12 h24 v22 h-24 Z", m_second, 2);
            Line("M-15 -6 h6 M9 4 h6 M-4 -15 v6 M5 7 v6", Ink, 2);
        });
        Cut("M-40 -174 C-44 -206 -28 -216 2 -216 C32 -216 44 -206 42 -174 "
            + "C42 -150 26 -136 20 -130 L30 -118 H-28 L-18 -130 C-26 -136 -40 -150 -40 -174 Z",
            m_skin, 7);
        Eye(-13, -174);
        Eye(19, -174);
        Line("M-16 -150 Q4 -142 24 -151 M-10 -154 v9 M-1 -151 v9 M8 -150 v9 M17 -153 v9", Ink, 2.8f);
        Cut("M-74 -196 Q0 -224 78 -192 L66 -184 L56 -188 L44 -180 L28 -188 L8 -182 L-12 -190 L-30 -182 L-46 -190 L-60 -184 Z",
            Paint("straw"), 5);
        Cut("M-36 -202 C-32 -232 -20 -240 2 -240 C26 -240 36 -232 40 -200 Q2 -212 -36 -202 Z", Paint("straw"), 6);
        Cut("M-37 -206 Q2 -218 40 -205 L41 -196 Q2 -208 -38 -197 Z", Paint("madder"), 2);
        Line("M2 -244 V-236 M14 -244 V-236", Paint("ochre"), 4);
        Cut("M-18 -284 C-6 -296 12 -290 14 -276 C24 -268 42 -258 58 -256 L44 -246 "
            + "C24 -238 -4 -240 -8 -256 C-12 -264 -14 -268 -18 -270 L-38 -272 Z",
            Paint("soot"), 5);
        Dot(-6, -279, 4, 4, Paint("snow"));
        Dot(-7, -279, 2, 2.4f, Ink);
    }

    /// <summary>A die on its way: the corner towards you is the thirteenth face, and it opens like an eye.</summary>
    private void DrawDie()
    {
        Shine(0, -126, 170, m_trim.Alpha(0.5f));
        Cut("M-60 -190 C-118 -150 -130 -70 -118 -8 Q-92 -20 -76 -6 Q-40 -22 0 -10 Q40 -22 76 -6 Q92 -20 118 -8 C130 -70 118 -150 60 -190 Z",
            m_second, 7);
        Boots(30);
        Cut("M0 -222 L92 -180 L86 -72 L0 -22 L-86 -72 L-92 -180 Z", m_main, 0);
        Cut("M-92 -180 L0 -134 V-22 L-86 -72 Z", m_main.Shaded(0.08f), 5);
        Cut("M92 -180 L0 -134 V-22 L86 -72 Z", m_main.Shaded(0.36f), 5);
        Cut("M0 -222 L92 -180 L0 -134 L-92 -180 Z", m_main.Lit(0.2f), 4);
        Line("M-92 -180 L0 -134 L92 -180 M0 -134 V-22 M0 -222 L92 -180 L86 -72 L0 -22 L-86 -72 L-92 -180 Z", m_trim, 4);
        foreach (var (x, y) in new[] { (-74, -152), (-72, -92), (-22, -56), (-48, -74), (-74, -122) })
            Dot(x, y, 7, 9, m_trim.Lit(0.25f));
        foreach (var (x, y) in new[] { (74, -152), (72, -92), (22, -56) }) Dot(x, y, 7, 9, m_trim);
        foreach (var (x, y) in new[] { (0, -206), (-52, -182), (52, -182), (-22, -194), (22, -194) })
            Dot(x, y, 9, 5.5f, m_trim.Lit(0.25f));
        Cut("M-62 -128 C-34 -176 36 -176 62 -128 C36 -82 -34 -82 -62 -128 Z", m_main.Shaded(0.6f), 4);
        Cut("M-52 -128 C-28 -162 30 -162 52 -128 C30 -96 -28 -96 -52 -128 Z", Paint("snow"), 4);
        Shine(2, -128, 46, m_trim.Alpha(0.8f));
        Ball(2, -128, 25, m_trim, 4);
        Dot(2, -128, 12, 15, Ink);
        Dot(-6, -138, 6, 6, White);
        Line("M-62 -128 C-34 -176 36 -176 62 -128", m_trim, 5);
        Hand(-104, -96);
        Hand(104, -96);
    }

    /// <summary>A theatre curtain, held shut from inside; a pale face looks out between the folds.</summary>
    private void DrawCurtain()
    {
        Boots(20);
        Cut("M-50 -226 H52 V-110 H-50 Z", new SKColor(0x1D, 0x12, 0x1A), 0);
        Cut("M-36 -170 C-36 -204 -20 -214 2 -214 C26 -214 40 -204 40 -170 C40 -144 22 -124 2 -124 C-18 -124 -36 -144 -36 -170 Z",
            m_skin, 6);
        Cut("M-40 -172 C-46 -222 44 -226 42 -172 C38 -188 28 -200 10 -204 C-2 -190 -22 -186 -34 -190 Z", m_hair, 5);
        Features(3, -166, 0.95f, m_hair);
        foreach (var k in Sides)
        {
            Cut($"M{k * 100} -236 H{k * 4} C{k * 8} -216 {k * 46} -204 {k * 44} -164 C{k * 42} -132 {k * 8} -128 {k * 2} -96 "
                + $"L{k * 2} -14 Q{k * 60} 2 {k * 112} -14 C{k * 96} -80 {k * 108} -160 {k * 100} -236 Z",
                m_main, 9);
            Cut($"M{k * 4} -236 C{k * 8} -216 {k * 46} -204 {k * 44} -164 "
                + $"C{k * 42} -132 {k * 8} -128 {k * 2} -96 V-14 L{k * 12} -11 L{k * 14} -92 "
                + $"C{k * 20} -118 {k * 58} -126 {k * 58} -164 C{k * 58} -208 {k * 26} -216 {k * 20} -236 Z",
                m_second, 3);
            Line($"M{k * 56} -224 C{k * 80} -160 {k * 44} -100 {k * 50} -26 M{k * 82} -224 "
                + $"C{k * 94} -150 {k * 72} -90 {k * 86} -28 M{k * 28} -88 L{k * 26} -28",
                m_main.Shaded(0.5f), 5);
            Line($"M{k * 48} -224 C{k * 72} -160 {k * 36} -100 {k * 42} -26", m_main.Lit(0.22f), 3);
            Line($"M{k * 8} -20 Q{k * 62} -6 {k * 108} -20", m_trim, 7);
            Hand(k * 18, -112);
        }
        for (var i = -3; i <= 3; i++) Ball(i * 31, -238, 8, m_trim.Shaded(0.1f), 2);
        Rod("M-108 -246 H108", m_trim, 11);
        foreach (var k in Sides) Ball(k * 114, -246, 12, m_trim, 4);
    }
}
