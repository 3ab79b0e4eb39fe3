namespace MORV.Art;

/// <summary>Faces, hair and beards. The chin is at y = -127, the crown at y = -213.</summary>
internal sealed partial class HeroPainter
{
    private void DrawHead()
    {
        switch (look.Folk)
        {
            case Folk.Hare: DrawHare(); break;
            case Folk.Lizard or Folk.Gecko: DrawLizard(); break;
            case Folk.Fox: DrawFox(); break;
            case Folk.Owl: DrawOwl(); break;
            case Folk.Badger: DrawBadger(); break;
            case Folk.Crocodile: DrawCrocodile(); break;
            case Folk.Mole: DrawMole(); break;
            default: DrawFace(); break;
        }
        DrawHat();
    }

    private void DrawFace()
    {
        foreach (var k in Sides)
            if (look.Folk is Folk.Elf or Folk.Orc)
            {
                float reach = look.Folk == Folk.Orc ? 68 : 62;
                Cut($"M{k * 34} -182 C{k * 52} -190 {k * (reach - 8)} -196 {k * reach} -200 "
                    + $"C{k * (reach - 6)} -176 {k * 52} -158 {k * 34} -158 Z",
                    m_skin, 4);
            }
            else Cut($"M{k * 36} -178 a10 12 0 1 0 0.1 0 Z", m_skin, 3);

        var jaw = look.Folk == Folk.Orc || look.Build == Build.Broad ? 30 : 22;
        Cut($"M-41 -174 C-42 -202 -26 -213 0 -213 C26 -213 42 -202 41 -174 C41 -146 {jaw} -127 0 -127 C{-jaw} -127 -41 -146 -41 -174 Z",
            m_skin, 7);

        if (look.Mark == Mark.Shadow)
        {
            Cut("M-38 -172 C-38 -200 -24 -206 1 -206 C26 -206 38 -198 37 -172 C37 -150 22 -132 0 -132 C-22 -132 -38 -150 -38 -172 Z",
                new SKColor(0x22, 0x18, 0x24), 4);
            foreach (var x in new[] { -14f, 18f })
            {
                Dot(x, -168, 7, 8.5f, Paint("lampglow"));
                Dot(x + 1, -167, 2.6f, 6, Ink);
            }
            return;
        }

        var blush = new SKColor(0xD8, 0x5F, 0x48, 70);
        Dot(-21, -154, 9, 6, blush);
        Dot(29, -154, 8, 6, blush);
        Eye(-13, -168);
        Eye(21, -168);
        var brow = look.Hair == Hair.None && !look.Beard ? m_skin.Shaded(0.5f) : m_hair.Shaded(0.15f);
        Line(look.Mood switch
        {
            Mood.Stern => "M-23 -185 L-5 -179 M13 -179 L30 -185",
            Mood.Merry => "M-22 -182 Q-14 -190 -5 -184 M13 -184 Q21 -190 29 -182",
            _ => "M-22 -181 Q-14 -186 -5 -181 M13 -181 Q21 -186 29 -180"
        }, brow, 4);
        // The nose is turned a little to the right.
        float n = look.Folk is Folk.Orc ? 10 : 6;
        Cut($"M4 -170 Q{4 + n * 1.6f} -160 {4 + n} -153 Q4 -148 {4 - n} -153 Q{3 - n} -158 4 -170 Z",
            m_skin.Mix(blush.WithAlpha(255), 0.16f), 3);
        if (!look.Beard)
        {
            if (look.Mood == Mood.Merry)
            {
                Cut("M-8 -145 Q5 -140 18 -146 Q15 -131 5 -131 Q-5 -131 -8 -145 Z", Ink, 0);
                Cut("M-4 -143 Q5 -139 14 -144 L13 -140 Q5 -136 -3 -139 Z", Paint("snow"), 0);
            }
            else Line(look.Mood == Mood.Stern ? "M-3 -139 Q6 -142 14 -138" : "M-3 -141 Q6 -135 15 -142", Ink.Mix(m_skin, 0.2f), 3);
        }
        if (look.Folk == Folk.Orc)
            foreach (var k in Sides) Cut($"M{5 + k * 13} -138 q{k * 7} -3 {k * 8} -19 q{k * -10} 3 {k * -14} 15 Z", Paint("snow"), 3);
        DrawMark();

        DrawBeard();
        DrawFrontHair();
    }

    private void DrawMark()
    {
        switch (look.Mark)
        {
            case Mark.Ribbons:
                foreach (var k in Sides)
                {
                    Cut($"M{5 + k * 21} -150 q{k * 14} -10 {k * 20} 0 q{k * -4} 12 {k * -20} 0 Z", m_trim, 2);
                    Line($"M{5 + k * 21} -148 q{k * 2} 14 {k * 8} 24 M{5 + k * 21} -148 q{k * 10} 10 {k * 18} 16", m_trim, 4);
                }
                break;
            case Mark.Dice:
                foreach (var k in Sides)
                {
                    Line($"M{k * 56} -170 V-152", ThemeColors.Gold, 3);
                    Cut($"M{k * 56 - 14} -154 h28 v28 h-28 Z", Paint("snow"), 4);
                    foreach (var (x, y) in k < 0
                        ? new[] { (-7, -147), (0, -140), (7, -133) }
                        : [(-7, -147), (7, -147), (-7, -133), (7, -133)])
                        Dot(k * 56 + x, y, 3, 3, Ink);
                }
                break;
            case Mark.Crack:
                Line("M-34 -196 L-24 -184 L-32 -174 L-24 -160", Paint("lampglow"), 4);
                break;
            case Mark.Plaster:
                foreach (var turn in new[] { 35, -55 }) At(-20, -196, turn, () => Cut("M-15 -5 h30 v10 h-30 Z", Paint("linen"), 2));
                break;
        }
    }

    private void Eye(float x, float y)
    {
        Dot(x, y, 4.6f, 6.2f, Ink);
        Dot(x - 1.5f, y - 2.4f, 1.6f, 1.8f, White);
    }

    private void DrawBeard()
    {
        if (!look.Beard) return;
        Cut("M-42 -170 C-46 -130 -34 -96 2 -82 C36 -96 48 -130 42 -170 "
            + "C36 -152 24 -149 14 -151 Q4 -155 -6 -151 C-20 -149 -36 -152 -42 -170 Z",
            m_hair, 7);
        Line("M-18 -132 Q-14 -112 -4 -100 M20 -132 Q18 -114 10 -102 M2 -134 V-108", m_hair.Shaded(0.3f), 2.5f);
        Cut("M4 -150 C-6 -158 -18 -152 -28 -144 C-16 -138 -4 -138 4 -144 C12 -138 24 -138 36 -144 C26 -152 14 -158 4 -150 Z",
            m_hair.Lit(0.1f), 3);
    }

    private void DrawFrontHair()
    {
        if (look.Hat is Hat.Hood) return;
        switch (look.Hair)
        {
            case Hair.Short:
                Cut("M-44 -168 C-52 -214 -18 -228 6 -222 C36 -222 50 -200 44 -168 "
                    + "C40 -184 34 -192 22 -194 C2 -192 -16 -200 -22 -200 C-32 -192 -38 -184 -44 -168 Z",
                    m_hair);
                break;
            case Hair.Bob:
                Cut("M-46 -146 C-56 -206 -26 -226 2 -224 C34 -224 54 -204 46 -146 "
                    + "C40 -156 38 -172 34 -188 C10 -184 -18 -192 -26 -198 C-34 -184 -38 -164 -46 -146 Z",
                    m_hair);
                break;
            case Hair.Long:
            case Hair.Braids:
                Cut("M-46 -150 C-54 -208 -24 -226 0 -224 C32 -224 54 -206 46 -150 C40 -172 30 -194 2 -204 C-22 -194 -40 -172 -46 -150 Z",
                    m_hair);
                if (look.Hair == Hair.Braids)
                    foreach (var k in Sides)
                        for (var i = 0; i < 4; i++)
                            Cut($"M{k * 42 - 9} {-150 + i * 13} q9 -8 18 0 q2 12 -9 16 q-11 -4 -9 -16 Z", m_hair, 3);
                break;
            case Hair.Bun:
                Cut("M0 -246 a19 17 0 1 0 0.1 0 Z", m_hair);
                Cut("M-43 -168 C-50 -210 -22 -224 0 -222 C24 -224 50 -210 43 -168 C38 -188 24 -200 0 -200 C-22 -200 -36 -188 -43 -168 Z",
                    m_hair);
                break;
            case Hair.Curls:
                Cut("M-46 -172 q-8 -22 8 -30 q4 -20 24 -16 q12 -14 28 -2 q20 -2 22 16 q16 10 8 32 "
                    + "q-10 2 -14 -10 q-12 4 -18 -6 q-12 8 -22 -2 q-10 10 -20 2 q-6 14 -16 16 Z",
                    m_hair);
                break;
        }
    }
}
