namespace MORV.Art;

/// <summary>Draws things that are held in a hand. The origin is the grip, up is -y, and side is -1 for screen left or 1 for screen right.</summary>
internal sealed class Props(SKCanvas canvas, SKColor trim, SKColor spark) : PainterBase(canvas)
{
    private readonly SKColor m_wood = Paint("leather"), m_steel = Paint("steel").Lit(0.25f);

    public static void Draw(SKCanvas canvas, Prop prop, int side, SKColor trim, string element)
    {
        canvas.Save();
        canvas.Scale(side, 1);
        new Props(canvas, trim, ThemeColors.Element(element)).Draw(prop);
        canvas.Restore();
    }

    private void Draw(Prop prop)
    {
        switch (prop)
        {
            case Prop.Sword:
                Canvas.RotateDegrees(14);
                Cut("M-8 -18 L-8 -104 L0 -122 L8 -104 L8 -18 Z", m_steel, 5);
                Line("M0 -24 V-100", m_steel.Shaded(0.3f), 2);
                Cut("M-23 -22 Q0 -14 23 -22 L22 -12 Q0 -4 -22 -12 Z", trim, 3);
                Cut("M-4.5 -12 h9 v30 h-9 Z", m_wood, 2);
                Cut("M0 14 a7 7 0 1 0 0.1 0 Z", trim, 2);
                break;
            case Prop.Staff:
                Canvas.RotateDegrees(5);
                Line("M0 74 C3 20 -4 -40 0 -104", m_wood.Shaded(0.25f), 9);
                Line("M-1 74 C2 20 -5 -40 -1 -104", m_wood.Lit(0.15f), 4);
                Shine(0, -122, 46, spark.Lit(0.4f).Alpha(0.8f));
                Line("M0 -100 C-26 -106 -24 -142 -4 -146 M0 -100 C24 -106 24 -132 14 -140", m_wood, 7);
                Cut("M0 -138 l11 14 l-11 18 l-11 -18 Z", spark.Lit(0.3f), 4);
                break;
            case Prop.Bow:
                Canvas.RotateDegrees(8);
                Line("M-4 -74 L-4 74", ThemeColors.Paper, 1.8f);
                Line("M-6 -78 C30 -56 8 -14 8 0 C8 14 30 56 -6 78", m_wood.Shaded(0.2f), 8);
                Line("M-6 -78 C29 -57 6 -14 6 0 C6 14 29 57 -6 78", m_wood.Lit(0.2f), 3);
                Line("M7 -12 V12", trim, 9);
                break;
            case Prop.StreetLamp:
                Canvas.RotateDegrees(6);
                Shine(0, -152, 78, Paint("lampglow").Alpha(0.9f));
                Line("M0 72 V-122", Paint("slate").Shaded(0.35f), 10);
                Line("M-2 70 V-120", Paint("slate").Lit(0.15f), 3);
                Cut("M-14 -128 h28 l-5 12 h-18 Z", Paint("slate").Shaded(0.2f), 3);
                Cut("M-15 -128 L-21 -172 H21 L15 -128 Z", Paint("lampglow"), 0);
                Shine(0, -148, 20, White);
                Line("M-15 -128 L-21 -172 M15 -128 L21 -172 M0 -128 V-172", Paint("slate").Shaded(0.3f), 3.5f);
                Cut("M-28 -170 L0 -196 L28 -170 Z", Paint("slate").Shaded(0.15f), 4);
                Cut("M0 -204 a6 6 0 1 0 0.1 0 Z", trim, 2);
                break;
            case Prop.Brush:
                Canvas.RotateDegrees(7);
                Line("M0 72 V-150", m_wood.Shaded(0.2f), 7);
                Line("M-1 70 V-148", m_wood.Lit(0.25f), 2.5f);
                for (var i = 0; i < 18; i++)
                {
                    Canvas.Save();
                    Canvas.RotateDegrees(i * 20, 0, -164);
                    Line("M0 -172 V-204", Paint("soot").Lit(i % 2 * 0.18f), 7);
                    Canvas.Restore();
                }
                Cut("M0 -180 a16 16 0 1 0 0.1 0 Z", m_wood, 4);
                break;
            case Prop.Needle:
                Canvas.RotateDegrees(8);
                Line("M0 44 C-26 60 -40 40 -30 22 C-20 6 -44 -6 -52 8", ThemeColors.Health, 3.5f);
                Cut("M-5 52 Q-8 30 -4 -60 L0 -176 L4 -60 Q8 30 5 52 Q0 60 -5 52 Z", m_steel, 3);
                Cut("M0 34 a2.5 7 0 1 0 0.1 0 Z", Ink, 0);
                break;
            case Prop.Hatpins:
                for (var i = -1; i <= 1; i++)
                {
                    Canvas.Save();
                    Canvas.RotateDegrees(i * 17 + 14);
                    Line("M0 10 V-78", m_steel, 3.5f);
                    Cut("M0 -94 a8 8 0 1 0 0.1 0 Z", i == 0 ? ThemeColors.Health : i < 0 ? Paint("lampglow") : spark, 3);
                    Canvas.Restore();
                }
                break;
            case Prop.CowBell:
                var bronze = Paint("brass").Shaded(0.12f);
                Canvas.Translate(10, -32);
                Canvas.Scale(1.4f);
                Line("M-12 2 C-14 -22 14 -22 12 2", m_wood, 8);
                Cut("M-26 0 H26 C36 20 44 52 48 74 H-48 C-44 52 -36 20 -26 0 Z", bronze, 9);
                Line("M-42 56 H42", bronze.Shaded(0.35f), 4);
                Cut("M0 20 l9 12 l-9 12 l-9 -12 Z", trim.Lit(0.3f), 3);
                Cut("M0 70 a10 8 0 1 0 0.1 0 Z", bronze.Shaded(0.4f), 3);
                break;
            case Prop.BoatHook:
                Canvas.RotateDegrees(8);
                Line("M0 70 V-110", m_wood.Shaded(0.1f), 8);
                Cut("M-5 -104 h10 v-30 C26 -136 30 -116 20 -104 L30 -100 C44 -124 30 -150 2 -150 L-5 -166 Z", m_steel, 4);
                break;
            case Prop.Fan:
                for (var i = -3; i <= 3; i++)
                {
                    Canvas.Save();
                    Canvas.RotateDegrees(i * 17 + 8);
                    Cut("M0 4 L-11 -60 Q0 -70 11 -60 Z", i % 2 == 0 ? trim : ThemeColors.Paper, 3);
                    Canvas.Restore();
                }
                break;
            case Prop.Letter:
                Canvas.RotateDegrees(-8);
                Cut("M-32 -34 h64 v44 h-64 Z", ThemeColors.Paper, 4);
                Line("M-32 -34 L0 -8 L32 -34", ThemeColors.PaperShade.Shaded(0.3f), 3);
                Cut("M0 -18 a10 10 0 1 0 0.1 0 Z", ThemeColors.Health, 3);
                break;
            case Prop.Flask:
                Shine(0, -22, 40, spark.Alpha(0.7f));
                Cut("M-6 -52 h12 v14 C24 -32 26 -4 10 0 H-10 C-26 -4 -24 -32 -6 -38 Z", spark.Lit(0.25f), 5);
                Cut("M-8 -60 h16 v10 h-16 Z", m_wood.Lit(0.2f), 2);
                break;
            case Prop.Loaf:
                At(14, -2, -24, () =>
                {
                    Cut("M-40 8 C-46 -14 -20 -24 6 -24 C32 -24 52 -14 46 8 Q4 20 -40 8 Z", Paint("ochre"), 6);
                    Line("M-18 -14 l8 12 M-2 -18 l8 12 M14 -18 l8 12", Paint("linen"), 4.5f);
                });
                break;
            case Prop.Portcullis:
                var iron = Paint("slate").Lit(0.1f);
                Cut("M-44 -74 Q4 -92 54 -74 L50 62 H-40 Z", Paint("navy").Shaded(0.45f), 0);
                for (var i = 0; i < 5; i++) Cut($"M{-42 + i * 22} -78 h9 V60 l-4.5 16 l-4.5 -16 Z", iron.Lit(0.2f), 3);
                for (var i = 0; i < 4; i++) Cut($"M-48 {-62 + i * 33} h106 v9 h-106 Z", iron, 3);
                Cut("M-52 -70 Q4 -102 62 -70 L60 -56 Q4 -86 -50 -56 Z", trim, 4);
                Cut("M5 -24 a14 14 0 1 0 0.1 0 Z", trim, 4);
                break;
            case Prop.Moon:
                Canvas.RotateDegrees(32);
                Shine(0, -62, 60, trim.Alpha(0.7f));
                Rod("M0 16 V-34", m_wood, 7);
                Cut("M10 -98 A34 34 0 1 0 34 -56 A27 27 0 1 1 10 -98 Z", trim.Lit(0.3f), 4);
                break;
            case Prop.GlueBrush:
                Canvas.RotateDegrees(4);
                Rod("M0 66 V-134", m_wood.Lit(0.1f), 10);
                Cut("M-15 -148 H15 L12 -126 H-12 Z", m_steel, 3);
                Shine(0, -178, 44, Paint("lampglow").Alpha(0.8f));
                Cut("M-16 -148 C-24 -172 -14 -194 2 -212 C14 -194 24 -172 16 -148 Z", Paint("straw"), 4);
                Cut("M-20 -170 C-18 -190 -8 -202 2 -214 C14 -200 22 -186 20 -168 "
                    + "C16 -158 12 -176 6 -168 C2 -148 -6 -150 -6 -166 C-10 -176 -16 -158 -20 -170 Z",
                    ThemeColors.Gold, 3);
                break;
            case Prop.Pencil:
                Canvas.RotateDegrees(7);
                Cut("M-9 72 V-96 H9 V72 Z", Paint("ochre"), 5);
                Line("M-2 66 V-92", Paint("ochre").Lit(0.35f), 3);
                Cut("M-9 -96 L0 -130 L9 -96 Z", Paint("linen"), 2);
                Cut("M-4 -115 L0 -131 L4 -115 Z", Ink, 0);
                Cut("M-10 56 h20 v10 h-20 Z", m_steel, 2);
                Cut("M-9 66 h18 v10 q-9 8 -18 0 Z", Paint("madder").Lit(0.2f), 2);
                break;
            case Prop.Gavel:
                Canvas.RotateDegrees(172);
                Rod("M0 24 V-46", m_wood.Lit(0.15f), 10);
                Cut("M-38 -80 h12 v36 h-12 Z M28 -80 h12 v36 h-12 Z", m_wood, 4);
                Cut("M-28 -76 Q0 -82 30 -76 V-48 Q0 -42 -28 -48 Z", m_wood.Lit(0.12f), 6);
                Cut("M-4 -79 h10 v34 h-10 Z", trim, 2);
                break;
            case Prop.Map:
                Canvas.RotateDegrees(5);
                Cut("M-34 -52 L-6 -44 L24 -54 L54 -44 V32 L24 22 L-6 32 L-34 24 Z", ThemeColors.Paper, 5);
                Line("M-6 -44 V32 M24 -54 V22", ThemeColors.PaperShade.Shaded(0.15f), 2.5f);
                Line("M-24 -34 C-8 -38 -4 -12 14 -18 C30 -24 34 -40 50 -36", Paint("lake"), 3.5f);
                Line("M12 -44 l10 10 M22 -44 l-10 10", Paint("madder"), 4);
                At(40, 2, 185, () =>
                {
                    Cut("M0 -14 L8 6 L0 1 L-8 6 Z", Paint("madder"), 1);
                    Line("M-5 -20 V-30 L5 -20 V-30", Ink, 3);
                });
                break;
            case Prop.Cloud:
                Line("M0 10 C20 -40 10 -110 34 -180", ThemeColors.Paper, 4);
                Canvas.Translate(36, -46);
                Canvas.Scale(1.2f);
                Cut("M-2 -168 L-24 -124 L-8 -128 L-20 -90 L18 -140 L2 -136 L16 -168 Z", Paint("lampglow"), 4);
                Cut("M-52 -162 C-72 -164 -74 -194 -52 -198 C-54 -224 -18 -236 -4 -218 "
                    + "C12 -236 44 -226 42 -202 C66 -204 72 -172 50 -164 Q0 -150 -52 -162 Z",
                    Paint("slate").Lit(0.25f), 9);
                Line("M-30 -190 q10 -12 22 -2 M8 -200 q12 -10 22 2", Paint("slate"), 4);
                break;
            case Prop.Abacus:
                Canvas.RotateDegrees(6);
                Cut("M-40 -92 h100 v118 h-100 Z M-28 -80 v94 h76 v-94 Z", m_wood.Lit(0.1f), 5);
                for (var i = 0; i < 3; i++)
                {
                    Line($"M-28 {-66 + i * 30} H48", m_steel.Shaded(0.3f), 3.5f);
                    for (var n = 0; n < 3; n++)
                        Cut($"M{-26 + n * 19 + (n > i ? 17 : 0)} {-76 + i * 30} q8 -5 16 0 q2 12 -3 22 l-5 -8 l-5 8 q-5 -10 -3 -22 Z",
                            Paint("snow"), 3);
                }
                break;
            case Prop.Anchor:
                Canvas.Translate(0, -28);
                Rod("M26 -2 C34 6 18 12 24 20", m_steel.Shaded(0.2f), 6);
                Cut("M19 24 h10 V84 C40 82 50 74 54 62 L44 62 L62 42 L70 66 L62 66 C56 90 40 100 24 106 "
                    + "C8 100 -8 90 -14 66 L-22 66 L-14 42 L4 62 L-6 62 C-2 74 8 82 19 84 Z",
                    Paint("slate").Lit(0.12f), 6);
                Cut("M2 32 h44 v9 h-44 Z", m_wood, 3);
                Ball(24, 18, 9, m_steel.Shaded(0.2f), 3);
                break;
            case Prop.Drumstick:
                Canvas.RotateDegrees(24);
                Rod("M0 16 V-52", m_wood.Lit(0.3f), 7);
                Ball(0, -58, 12, trim, 4);
                break;
            case Prop.Plate:
                Cut("M-29 -6 C-28 -24 -14 -30 2 -30 L-2 -16 L10 -8 L6 4 L26 12 C18 26 6 30 -4 29 C-20 27 -30 12 -29 -6 Z",
                    Paint("snow"), 5);
                Line("M-20 -6 C-18 -16 -10 -20 -6 -20 M-20 2 C-18 16 -6 21 4 20 C10 19 14 16 16 13", Paint("lake"), 4);
                break;
        }
    }
}
