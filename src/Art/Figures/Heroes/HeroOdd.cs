namespace MORV.Art;

/// <summary>Heroes with unusual bodies, and the faces, hands and boots that all of these share.</summary>
internal sealed partial class HeroPainter
{
    private void Boots(float spread) => Boots(spread, m_wood.Shaded(0.2f));

    private void Hand(float x, float y) => Cut($"M{x} {y - 11} a11 11 0 1 0 0.1 0 Z", m_skin, 3.5f);

    /// <summary>Draws eyes, brows and a mouth around a point, for faces of any size.</summary>
    private void Features(float x, float y, float scale, SKColor brow)
    {
        Canvas.Save();
        Canvas.Translate(x, y);
        Canvas.Scale(scale);
        Eye(-17, 0);
        Eye(17, 0);
        Line(look.Mood == Mood.Stern ? "M-28 -18 L-9 -11 M9 -11 L28 -18" : "M-26 -13 Q-17 -19 -8 -14 M8 -14 Q17 -19 26 -13", brow,
            4.5f);
        if (look.Mood == Mood.Merry) Cut("M-13 15 Q0 20 13 15 Q10 29 0 29 Q-10 29 -13 15 Z", Ink, 0);
        else Line(look.Mood == Mood.Stern ? "M-9 20 Q0 15 9 20" : "M-9 17 Q0 24 9 17", Ink.Mix(m_skin, 0.15f), 3.5f);
        Canvas.Restore();
    }

    /// <summary>Half a ball of spines with a small, serious face.</summary>
    private void DrawSpines()
    {
        Boots(24);
        foreach (var (radius, tone, count) in new[] { (122f, 0.25f, 17), (104f, 0.08f, 15), (84f, -0.12f, 13) })
        {
            using var coat = new SKPathBuilder();
            for (var i = 0; i <= count * 2; i++)
            {
                var a = (198 - 216f * i / (count * 2)) * MathF.PI / 180;
                var r = radius * (i % 2 == 0 ? 0.82f : 1);
                var p = new SKPoint(MathF.Cos(a) * r, -78 - MathF.Sin(a) * r);
                if (i == 0) coat.MoveTo(p); else coat.LineTo(p);
            }
            coat.QuadTo(new(60, -14), new(0, -12));
            coat.QuadTo(new(-60, -14), new(-radius * 0.8f, -52));
            coat.Close();
            using var path = coat.Detach();
            Form(Canvas, path, tone > 0 ? m_main.Shaded(tone) : m_main.Lit(-tone), 5);
        }
        Cut("M2 -128 C42 -128 54 -98 50 -70 C46 -34 28 -20 2 -20 C-24 -20 -42 -34 -46 -70 C-50 -98 -38 -128 2 -128 Z", m_skin, 6);
        Features(2, -86, 1, m_main.Shaded(0.3f));
        Cut("M-8 -76 Q2 -83 12 -76 Q9 -66 2 -65 Q-5 -66 -8 -76 Z", Ink, 2);
        Cut("M-30 -186 C-30 -216 -16 -224 0 -224 C16 -224 30 -216 30 -186 Q0 -196 -30 -186 Z", m_second, 6);
        Cut("M-34 -190 Q0 -202 34 -190 L33 -182 Q0 -194 -33 -182 Z", Paint("brass"), 2);
        Cut("M-4 -222 C-12 -246 12 -258 34 -248 C30 -236 18 -228 6 -222 Z", m_trim, 4);
        DrawProp(look.Right, -1, -84, -62);
        Hand(-84, -62);
        Hand(72, -52);
    }

    /// <summary>A small person on two long lines.</summary>
    private void DrawStilts()
    {
        foreach (var k in Sides)
        {
            Rod($"M{k * 18} -150 L{k * 42} -4", m_wood.Lit(0.15f), 11);
            Line($"M{k * 37} -34 L{k * 40} -16", m_second, 12);
            Cut($"M{k * 6} -122 H{k * 34} V-112 H{k * 6} Z", m_wood, 3);
        }
        At(0, -120, 0, DrawPerson, 0.72f);
    }

    /// <summary>Two half figures joined at the belt, like the queen on a playing card.</summary>
    private void DrawTwo()
    {
        Shine(0, -136, 120, m_trim.Alpha(0.5f));
        var other = look with { Main = look.Second, Second = look.Main, Skin = look.HairColor, HairColor = look.Skin,
            Mood = Mood.Merry };
        foreach (var (half, turn) in new[] { (other, 180), (look, 0) })
            At(0, -136, turn, () =>
            {
                Canvas.ClipRect(new SKRect(-200, -200, 200, 2), SKClipOperation.Intersect, true);
                Canvas.Translate(0, 78 * 0.92f);
                Canvas.Scale(0.92f);
                new HeroPainter(Canvas, half).DrawPerson();
            });
        Cut("M-48 -146 Q0 -136 48 -146 L50 -126 Q0 -136 -50 -126 Z", m_wood, 3);
        Ball(0, -136, 20, m_trim, 5);
        Cut("M6 -150 A14 14 0 1 0 6 -122 A18 18 0 0 1 6 -150 Z", Paint("snow"), 2);
    }

    /// <summary>A heron in mourning. It is the umbrella that looks at you.</summary>
    private void DrawHeron()
    {
        foreach (var k in Sides)
            Line($"M{k * 13} -48 L{k * 15} -6 M{k * 15} -6 L{k * 15 + 20} -2 M{k * 15} -6 L{k * 15 - 10} -2",
                Paint("ochre").Shaded(0.2f), 7);
        Rod("M-30 -214 L-44 -74", m_wood, 7);
        Cut("M-4 -136 C40 -134 62 -98 54 -62 C46 -34 -8 -34 -68 -14 C-62 -40 -64 -64 -54 -90 C-44 -120 -28 -136 -4 -136 Z",
            m_main.Lit(0.08f), 9);
        Line("M-40 -52 C-20 -48 8 -50 30 -62 M-46 -36 C-26 -36 -8 -40 8 -44", m_main.Lit(0.3f), 3);
        Cut("M-46 -112 C-20 -142 30 -142 48 -104 L38 -92 L28 -98 L18 -86 L6 -94 L-6 -84 L-18 -92 L-30 -84 L-38 -96 Z", m_second, 4);
        Line("M6 -122 C38 -138 -6 -152 12 -176", Paint("ash"), 24);
        Cut("M-12 -186 C-10 -204 12 -212 28 -202 C38 -196 40 -190 40 -184 L114 -162 L36 -166 C14 -158 -14 -164 -12 -186 Z",
            Paint("ash"), 5);
        Cut("M38 -186 L116 -161 L34 -166 Z", Paint("ochre"), 3);
        Cut("M20 -206 C0 -216 -26 -204 -44 -184 C-24 -188 -8 -190 4 -190 Z", m_main, 3);
        Line("M14 -186 Q21 -180 28 -186", Ink, 4);
        Ball(20, -170, 3.5f, Paint("lake").Lit(0.4f), 1);
        Ball(-41, -100, 11, m_main.Lit(0.15f), 3);
        Cut("M-118 -206 C-112 -268 -56 -298 -4 -298 C52 -298 106 -268 112 -206 Q92 -224 74 -206 "
            + "Q56 -226 36 -208 Q16 -226 -4 -208 Q-24 -226 -42 -208 Q-62 -226 -80 -206 Q-98 -224 -118 -206 Z",
            m_main, 10);
        Line("M-4 -296 C-30 -274 -40 -240 -42 -212 M-4 -296 C22 -274 34 -240 36 -212 "
            + "M-4 -296 C-60 -276 -78 -236 -80 -210 M-4 -296 C54 -276 72 -236 74 -210",
            m_main.Lit(0.2f), 2.5f);
        Line("M-4 -298 V-316", m_trim, 7);
        foreach (var x in new[] { -38f, 32f })
        {
            Shine(x, -246, 40, Paint("lampglow").Alpha(0.7f));
            Cut($"M{x - 23} -244 Q{x} -270 {x + 23} -244 Q{x} -224 {x - 23} -244 Z", Paint("lampglow"), 3);
            Dot(x + 2, -246, 6, 10, Ink);
        }
    }

    /// <summary>A satchel shaped like an owl with an owl in it.</summary>
    private void DrawSatchel()
    {
        Boots(28);
        Line("M-78 -120 C-126 -290 126 -290 78 -120", m_wood.Shaded(0.15f), 10);
        foreach (var (x, turn) in new[] { (-62f, -16f), (64f, 14f) })
            At(x, -150, turn, () => Props.Draw(Canvas, Prop.Letter, 1, m_trim, look.Element));
        At(0, -30, 0, DrawHead);
        Cut("M-100 -176 L-62 -150 Q0 -138 62 -150 L100 -176 C112 -120 104 -50 82 -18 Q0 0 -82 -18 C-104 -50 -112 -120 -100 -176 Z",
            m_main, 10);
        foreach (var k in Sides)
            Cut($"M{k * 98} -120 C{k * 124} -90 {k * 116} -50 {k * 88} -34 C{k * 78} -60 {k * 80} -94 {k * 98} -120 Z",
                m_main.Shaded(0.2f), 5);
        Cut("M-76 -150 Q0 -136 76 -150 C82 -106 48 -78 0 -56 C-48 -78 -82 -106 -76 -150 Z", m_main.Lit(0.16f), 6);
        foreach (var k in Sides)
        {
            Ball(k * 33, -112, 25, Paint("linen"), 4);
            Ball(k * 33, -112, 14, m_trim, 3);
            Dot(k * 33, -112, 4, 8, Ink);
        }
        Cut("M-11 -98 H11 L0 -68 Z", m_trim, 4);
        Line("M-50 -36 q10 10 20 0 M-10 -30 q10 10 20 0 M30 -36 q10 10 20 0", m_main.Shaded(0.4f), 3.5f);
    }

    /// <summary>A turtle with a rock pool on her back and a live star in it.</summary>
    private void DrawTurtle()
    {
        Boots(34);
        Cut("M-110 -52 C-120 -136 -92 -188 -58 -200 H58 C92 -188 120 -136 110 -52 Q0 -24 -110 -52 Z", m_main, 12);
        Line("M-62 -192 L-80 -148 L-112 -126 M-80 -148 L-76 -88 L-112 -76 M62 -192 L80 -148 "
            + "L112 -126 M80 -148 L76 -88 L112 -76 M-76 -88 L-56 -44 M76 -88 L56 -44",
            m_main.Shaded(0.38f), 4.5f);
        Cut("M-74 -190 C-88 -212 -64 -228 -48 -216 C-38 -230 -14 -230 -8 -216 "
            + "C4 -230 28 -230 36 -214 C50 -230 82 -214 72 -190 Q0 -176 -74 -190 Z",
            Paint("grey"), 6);
        Dot(0, -203, 54, 10, Paint("lake").Lit(0.35f));
        Line("M-58 -210 C-66 -228 -52 -236 -60 -256 M-46 -212 C-48 -226 -36 -232 -42 -246", Paint("pine").Lit(0.15f), 6);
        for (var i = 0; i < 5; i++)
            At(24, -222, i * 72 + 14, () =>
            {
                Cut("M-10 2 C-10 -16 -7 -32 0 -36 C7 -32 10 -16 10 2 Z", m_trim, 4);
                Dot(0, -22, 2, 2, m_trim.Lit(0.6f));
                Dot(0, -13, 2.4f, 2.4f, m_trim.Lit(0.6f));
            });
        Dot(0, -112, 62, 26, m_main.Shaded(0.6f));
        Cut("M-48 -110 C-64 -60 -58 -18 -44 -12 H44 C58 -18 64 -60 48 -110 Z", Paint("linen"), 8);
        Line("M-54 -66 Q0 -52 54 -66 M-52 -40 Q0 -28 52 -40 M0 -92 V-14", Paint("linen").Shaded(0.25f), 3);
        Cut("M-24 -130 H24 L30 -92 Q0 -78 -30 -92 Z", m_skin.Shaded(0.15f), 4);
        Cut("M-50 -146 C-52 -178 -28 -188 2 -188 C34 -188 54 -178 54 -146 C58 -128 38 -112 2 -110 C-34 -112 -56 -128 -50 -146 Z",
            m_skin, 8);
        Cut("M-44 -134 Q2 -148 50 -134 Q40 -112 2 -111 Q-36 -112 -44 -134 Z", m_skin.Lit(0.3f), 3);
        foreach (var x in new[] { -20f, 26f })
        {
            Eye(x, -154);
            Line($"M{x - 12} -158 Q{x} -168 {x + 12} -158", m_skin.Shaded(0.3f), 5);
        }
        Line("M-26 -131 Q2 -116 34 -132", m_skin.Shaded(0.6f), 3.5f);
        Cut("M-52 -104 Q0 -80 54 -104 L58 -86 Q0 -60 -56 -86 Z", m_second, 4);
        for (var i = -2; i <= 2; i++) Ball(i * 21, -79 + i * i * -3, 6.5f, i % 2 == 0 ? m_trim : Paint("snow"), 2);
        DrawProp(look.Right, -1, -94, -76);
        foreach (var k in Sides) Limb($"M{k * 52} -90 C{k * 74} -90 {k * 90} -80 {k * 94} -62", m_skin, 24, 5);
    }

    /// <summary>A drowned bell for a gown, a neck longer than a swan's, a lantern for a clapper.</summary>
    private void DrawBell()
    {
        foreach (var k in Sides)
            Cut($"M{k * 30} -150 C{k * 70} -206 {k * 116} -208 {k * 124} -180 L{k * 106} -166 "
                + $"L{k * 116} -140 L{k * 94} -132 L{k * 96} -108 L{k * 40} -100 Z",
                m_second, 6);
        Boots(44);
        Cut("M-108 -46 Q0 -66 108 -46 Q0 -14 -108 -46 Z", new SKColor(0x1C, 0x1A, 0x26), 0);
        Cut("M-26 -170 C-62 -164 -66 -112 -72 -88 C-78 -68 -100 -60 -112 -46 "
            + "Q0 -66 112 -46 C100 -60 78 -68 72 -88 C66 -112 62 -164 26 -170 Z",
            m_main, 13);
        Line("M-70 -98 Q0 -114 70 -98 M-74 -84 Q0 -100 74 -84", m_trim, 4);
        Shine(0, -26, 74, Paint("lampglow"));
        Cut("M-16 -48 H16 L22 -6 H-22 Z", Paint("lampglow").Lit(0.35f), 0);
        Line("M-16 -48 L-22 -5 H22 L16 -48 M0 -48 V-5", m_trim.Shaded(0.3f), 4.5f);
        Cut("M-22 -46 Q0 -66 22 -46 Z M-27 -6 H27 V2 H-27 Z", m_trim, 3);
        Line("M-52 -128 q9 -14 18 0 q9 14 18 0 q9 -14 18 0 q9 14 18 0 q9 -14 18 0 q8 12 16 0", m_trim.Lit(0.2f), 4);
        Rod("M0 -162 C-34 -186 34 -214 4 -250", m_skin, 25);
        Cut("M-26 -160 Q0 -146 26 -160 L24 -172 Q0 -160 -24 -172 Z", m_trim, 3);
        Cut("M-14 -290 L-40 -300 L-30 -280 L-46 -270 L-28 -262 L-38 -248 L-12 -250 Z", m_second, 4);
        Cut("M-24 -264 C-24 -288 -4 -296 14 -292 C30 -290 36 -280 48 -276 C60 -272 60 -256 46 -252 C30 -244 -24 -240 -24 -264 Z",
            m_skin, 6);
        Line("M50 -262 Q34 -254 18 -258", Ink, 3);
        Dot(8, -274, 8.5f, 9, Paint("lampglow"));
        Dot(10, -274, 3, 7, Ink);
        Cut("M-18 -284 Q2 -302 26 -292 L24 -284 Q4 -292 -14 -276 Z", m_trim, 2);
        Ball(8, -298, 7, Paint("snow"), 2);
        foreach (var k in Sides)
        {
            Limb($"M{k * 38} -152 C{k * 66} -136 {k * 62} -118 {k * 14} -122", m_skin, 15, 4);
        }
    }
}
