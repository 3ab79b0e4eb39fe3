namespace MORV.Art;

/// <summary>Headgear, drawn over the hair. The crown of the head is at y = -213.</summary>
internal sealed partial class HeroPainter
{
    /// <summary>Draws the parts of the headgear that are behind the head.</summary>
    private void DrawHatBack()
    {
        switch (look.Hat)
        {
            case Hat.Sails:
                for (var i = 0; i < 4; i++) At(0, -226, i * 90 + 28, () =>
                {
                    Cut("M-5 0 L-5 -112 H5 L5 0 Z", m_wood, 2);
                    Cut("M4 -24 H34 V-108 H4 Z", m_second, 4);
                    Line("M4 -45 H34 M4 -66 H34 M4 -87 H34 M19 -24 V-108", m_trim, 2.5f);
                }, 0.94f);
                break;
            case Hat.Sundial:
                Shine(0, -206, 130, Paint("lampglow").Alpha(0.8f));
                Ball(0, -206, 76, m_trim, 7);
                Ball(0, -206, 62, Paint("snow"), 4);
                for (var i = 0; i < 12; i++)
                    At(0, -206, i * 30, () => Line(i % 3 == 0 ? "M0 -58 V-46" : "M0 -57 V-51", Ink, i % 3 == 0 ? 5 : 3));
                for (var i = -4; i <= 4; i++) At(0, -206, i * 24, () => Cut("M-9 -74 L0 -98 L9 -74 Z", m_trim.Lit(0.15f), 3));
                break;
        }
    }

    private void DrawHat()
    {
        switch (look.Hat)
        {
            case Hat.Hood:
                Cut("M0 -236 C-46 -236 -62 -196 -56 -156 C-54 -138 -46 -126 -34 -120 C-42 -146 -42 -178 -28 -192 "
                    + "Q0 -208 28 -192 C42 -178 42 -146 34 -120 C48 -126 56 -138 57 -156 C62 -196 46 -236 0 -236 Z",
                    m_main, 7);
                Line("M-34 -122 C-42 -146 -42 -178 -28 -192 Q0 -208 28 -192 C42 -178 42 -146 34 -122", m_trim, 3.5f);
                break;
            case Hat.TopHat:
                Cut("M-33 -200 L-38 -264 Q0 -276 40 -264 L35 -200 Z", m_main, 7);
                Cut("M-58 -198 C-38 -214 40 -214 60 -200 C46 -184 -44 -184 -58 -198 Z", m_main.Lit(0.08f), 5);
                Cut("M-35 -220 Q0 -210 37 -220 L36 -206 Q0 -195 -34 -206 Z", m_second, 2);
                break;
            case Hat.Captain:
                Cut("M-64 -194 C-52 -238 -18 -226 2 -246 C22 -226 58 -238 68 -198 C40 -208 -34 -206 -64 -194 Z", m_main, 7);
                Line("M-62 -196 C-34 -208 40 -210 66 -200", m_trim, 5);
                Cut("M3 -234 l8 11 l-8 12 l-8 -12 Z", m_trim, 3);
                break;
            case Hat.Bowl:
                Cut("M-50 -244 H50 C46 -212 28 -202 0 -202 C-28 -202 -46 -212 -50 -244 Z", Paint("copper"), 7);
                Line("M-42 -226 Q0 -214 42 -226", Paint("linen"), 3);
                Dot(0, -244, 50, 10, Paint("copper").Shaded(0.3f));
                Dot(0, -243, 43, 7, Paint("lake").Lit(0.35f));
                Dot(-14, -245, 12, 2, White.WithAlpha(190));
                break;
            case Hat.Wig:
                Cut("M0 -226 C-40 -232 -60 -214 -78 -200 C-106 -196 -116 -170 -104 -154 C-120 -136 -110 -112 -92 -108 "
                    + "C-84 -92 -56 -92 -48 -106 C-38 -130 -48 -176 -22 -194 Q4 -206 28 -194 C54 -176 44 -130 54 -106 "
                    + "C62 -92 90 -92 98 -108 C116 -112 126 -136 110 -154 C122 -170 112 -196 84 -200 C66 -214 44 -232 0 -226 Z",
                    Paint("snow"), 7);
                foreach (var k in Sides)
                    for (var i = 0; i < 3; i++)
                        Line($"M{3 + k * (50 + i * 3)} {-180 + i * 28} c{k * 14} -12 {k * 38} -8 {k * 38} 4 c0 10 {k * -18} 10 {k * -18} 2",
                            Paint("ash").Shaded(0.15f), 3.5f);
                Line("M3 -224 V-200", Paint("ash").Shaded(0.15f), 3.5f);
                break;
            case Hat.Brim:
                if (look.Folk == Folk.Hare) { Ear(-1); Ear(1); }
                Cut("M-34 -202 C-36 -236 -20 -246 0 -242 C20 -248 38 -236 36 -202 Z", m_main, 6);
                Cut("M-66 -202 C-44 -190 44 -190 68 -208 C62 -186 34 -180 0 -181 C-32 -180 -58 -186 -66 -202 Z", m_main.Lit(0.06f),
                    5);
                Cut("M-35 -211 Q0 -200 37 -212 L36 -201 Q0 -190 -34 -201 Z", m_second, 2);
                Cut("M26 -210 C44 -246 66 -252 80 -250 C76 -232 58 -212 30 -204 Z", m_trim, 3);
                break;
            case Hat.Circlet:
                Cut("M-43 -190 Q0 -212 43 -190 L42 -181 Q0 -202 -42 -181 Z", m_trim, 2.5f);
                Cut("M2 -213 l8 11 l-8 12 l-8 -12 Z", ThemeColors.Element(look.Element), 2.5f);
                break;
            case Hat.Cap:
                Cut("M-46 -188 C-50 -232 -10 -240 20 -232 C46 -226 50 -206 46 -188 Q0 -206 -46 -188 Z", m_main, 6);
                Cut("M-48 -192 Q0 -212 48 -192 L47 -180 Q0 -200 -47 -180 Z", m_trim, 3);
                break;
            case Hat.Sails:
                Cut("M-26 -118 C-66 -130 -62 -232 2 -232 C66 -232 70 -130 30 -118 "
                    + "L24 -132 C40 -148 46 -194 2 -196 C-42 -194 -36 -148 -20 -132 Z",
                    Paint("snow"), 6);
                Ball(0, -226, 15, m_wood.Lit(0.2f), 4);
                Ball(0, -226, 5, m_trim, 2);
                break;
            case Hat.Sundial:
                Cut("M-43 -190 Q0 -212 43 -190 L42 -178 Q0 -200 -42 -178 Z", m_trim, 3);
                Cut("M-4 -204 L30 -204 L-4 -262 Z", m_trim.Lit(0.25f), 4);
                break;
            case Hat.Tower:
                Cut("M-48 -222 H48 L44 -130 Q0 -112 -44 -130 Z", m_main.Lit(0.2f), 9);
                Cut("M-56 -250 h18 v12 h17 v-12 h18 v12 h17 v-12 h18 v12 h8 v-12 h16 v34 H-56 Z", m_main.Lit(0.26f), 6);
                Line("M-46 -212 H46", m_main.Shaded(0.35f), 3);
                Cut("M-36 -190 H40 V-174 Q2 -166 -36 -174 Z", new(0x1B, 0x16, 0x20), 2);
                foreach (var x in new[] { -14f, 18f })
                {
                    Shine(x, -182, 15, Paint("lampglow"));
                    Dot(x, -182, 5, 5, Paint("lampglow").Lit(0.4f));
                }
                Cut("M-25 -162 H31 V-136 H-25 Z", m_trim, 4);
                Line("M-14 -149 H20", Ink, 6);
                foreach (var x in new[] { -38, 40 }) for (var y = -200; y < -134; y += 22) Dot(x, y, 3, 3, m_main.Shaded(0.3f));
                break;
            case Hat.Reed:
                Cut("M-68 -194 Q-16 -230 2 -262 Q20 -230 72 -194 Q2 -174 -68 -194 Z", m_main, 7);
                Line("M2 -256 L-36 -194 M2 -256 L2 -186 M2 -256 L40 -194 M-46 -206 Q2 -192 50 -206", m_main.Shaded(0.25f), 2.5f);
                break;
            case Hat.Kerchief:
                Cut("M0 -232 C-40 -232 -58 -204 -54 -160 C-52 -138 -40 -124 -20 -118 H24 "
                    + "C44 -124 54 -138 56 -160 C58 -204 40 -232 0 -232 Z M2 -204 C28 -204 38 -190 38 -168 "
                    + "C38 -146 24 -130 2 -130 C-22 -130 -36 -146 -36 -168 C-36 -190 -24 -204 2 -204 Z",
                    m_second, 6);
                foreach (var (x, y) in new[] { (-42, -186), (-22, -214), (4, -220), (30, -212), (46, -184), (-44, -152), (48, -150) })
                    Ball(x, y, 4.5f, m_trim, 1.5f);
                Cut("M-4 -122 q-22 -8 -26 10 q14 10 26 0 q14 10 28 -2 q-6 -16 -28 -8 Z", m_second.Lit(0.1f), 3);
                break;
            case Hat.Visor:
                Cut("M-46 -206 Q2 -230 50 -206 L50 -194 Q2 -216 -46 -194 Z", m_wood, 3);
                Cut("M-54 -206 Q4 -234 60 -206 C76 -198 88 -190 84 -182 C48 -204 -38 -206 -66 -184 C-72 -192 -64 -200 -54 -206 Z",
                    m_trim, 4);
                break;
            case Hat.Kepi:
                Cut("M-34 -196 L-38 -238 Q2 -252 44 -238 L38 -196 Z", m_main, 6);
                Cut("M-36 -206 Q2 -194 40 -206 L50 -190 Q4 -176 -44 -190 Z", Ink.Lit(0.12f), 3);
                Line("M-36 -210 Q2 -198 40 -210", m_trim, 4);
                Ball(3, -224, 8, m_trim, 3);
                break;
            case Hat.Band:
                Cut("M-45 -186 Q0 -212 45 -186 L44 -172 Q0 -198 -44 -172 Z", m_trim, 3);
                Cut("M-42 -182 L-74 -196 L-66 -178 L-80 -164 L-44 -170 Z", m_trim, 3);
                break;
        }
    }
}
