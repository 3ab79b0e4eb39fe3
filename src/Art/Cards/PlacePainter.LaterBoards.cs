using static MORV.Art.CutPaper;

namespace MORV.Art;

// The places of the second five boards.
internal sealed partial class PlacePainter
{
    private void DrawClockTower()
    {
        for (var i = 0; i < 6; i++) DrawHouse(-6 + i * 72, 350, 0.6f + i * 5 % 3 * 0.1f, m_middle);
        Layer(Canvas, "M120 380 V96 H260 V380 Z", new(0x5C, 0x48, 0x58));
        Layer(Canvas, "M106 100 L190 8 L274 100 Z", m_near, 3);
        Shine(190, 160, 110, m_light.Alpha(0.5f));
        Ball(190, 160, 58, Paint("brass"));
        Ball(190, 160, 50, Paint("linen"));
        for (var hour = 0; hour < 12; hour++) At(190, 160, hour * 30, () => Line("M0 -44 v8", Paint("chestnut"), 3));
        Line("M190 160 L184 122 M190 160 L188 134", Paint("soot"), 4);
        DrawCog(26, 350, 62, Paint("brass").Shaded(0.5f));
        DrawCog(340, 366, 44, Paint("copper").Shaded(0.5f));
        DrawGround(Paint("linen"));
        for (var i = -4; i <= 4; i++) Line($"M{180 + i * 42} {368 + i * i * 0.6f} l{i * 7} 18", Paint("chestnut").Shaded(0.3f), 4);
        Line("M-20 404 Q170 380 380 404", Paint("brass").Shaded(0.35f), 3);
    }

    private void DrawCog(float x, float y, float radius, SKColor metal)
    {
        for (var tooth = 0; tooth < 12; tooth++) At(x, y, tooth * 30, () => Cut($"M-9 0 V{-radius - 12} H9 V0 Z", metal, 2));
        Ball(x, y, radius, metal);
        Ball(x, y, radius * 0.3f, metal.Shaded(0.4f));
    }

    private void DrawHedges()
    {
        Layer(Canvas, "M120 300 V214 H108 L180 172 L252 214 H240 V300 Z", m_far.Lit(0.12f), 3);
        for (var i = 0; i < 4; i++) Cut($"M{134 + i * 27} 222 h11 v44 h-11 Z", m_light, 0);
        for (var row = 0; row < 3; row++)
        {
            var top = 262 + row * 16;
            var gap = 22 + row * 44;
            var leaf = Paint("pine").Shaded(0.1f + row * 0.2f);
            foreach (var side in Sides)
            {
                Layer(Canvas, $"M{180 + side * gap} 400 V{top + 12} q0 -12 {side * 12} -12 H{180 + side * 200} V400 Z", leaf, 4);
                Ball(180 + side * (gap + 24), top - 12 - row * 3, 14 + row * 5, leaf);
                for (var i = 0; i < 12; i++) Dot(180 + side * (gap + 10 + i * 37 % 90), top + 14 + i * 23 % 70, 4, 2.5f, leaf.Lit(0.16f));
            }
        }

        DrawGround(ThemeColors.Land("grass"));
        Layer(Canvas, "M160 358 h40 L300 500 H60 Z", ThemeColors.Land("cobble").Shaded(0.35f), 3);
    }

    private void DrawDowns()
    {
        foreach (var (x, top, shade) in (ReadOnlySpan<(float, float, float)>)[(250, 176, 0.3f), (60, 208, 0.42f), (330, 280, 0.52f)])
        {
            var turf = ThemeColors.Land("grass").Mix(m_middle, 0.35f).Shaded(shade);
            Layer(Canvas, $"M{x - 150} 400 Q{x - 100} {top} {x} {top} T{x + 150} 400 Z", turf);
            DrawHouse(x + 12, top - 6, 0.24f, m_middle);
            DrawTree(x - 22, top - 2, 0.4f);
            foreach (var side in Sides) Line($"M{x + side * 20 - 8} {top + 40} q8 7 16 0", turf.Shaded(0.5f), 3);
            for (var i = 0; i < 4; i++) Dot(x - 60 + i * 43 % 110, top + 76 + i * 17 % 40, 5, 3.5f, Paint("ash").Shaded(0.2f));
        }

        DrawGround(ThemeColors.Land("grass"));
        for (var i = 0; i < 18; i++) Ball(i * 67 % 360, 386 + i * 31 % 88, 2.2f, Paint(i % 2 == 0 ? "straw" : "ash").Shaded(0.2f), 0);
    }

    private void DrawCupboard()
    {
        string[] paints = ["madder", "lake", "ochre", "pine", "plum"];
        Cut("M0 0 H360 V480 H0 Z", new(0x45, 0x38, 0x52), 0);
        for (var i = 0; i < 9; i++) Line($"M{20 + i * 40} 0 V480", new(0x52, 0x44, 0x60), 14);
        Shine(70, 60, 300, m_light.Alpha(0.35f));
        for (var i = 0; i < 7; i++) Layer(Canvas, $"M{34 + i * 17} 130 v{-54 - i * 13 % 24} h15 V130 Z", Paint(paints[i % 5]).Shaded(0.25f), 2);
        Ball(196, 106, 24, Paint("madder").Shaded(0.2f));
        Line("M174 100 q22 14 44 0", Paint("linen").Shaded(0.2f), 5);
        for (var i = 0; i < 3; i++) Layer(Canvas, $"M{240 + i * 7} {130 - i * 20} v-19 h{84 - i * 16} v19 Z", Paint(paints[i + 1]).Shaded(0.25f), 2);
        for (var i = 0; i < 8; i++) Layer(Canvas, $"M{28 + i * 39} 262 v-30 h30 v30 Z", Paint(paints[i * 2 % 5]).Shaded(0.5f), 2);
        foreach (var shelf in (ReadOnlySpan<float>)[130, 262]) Layer(Canvas, $"M-20 {shelf} H380 v13 H-20 Z", Paint("leather").Shaded(0.2f));
        Layer(Canvas, "M-20 372 H380 V500 H-20 Z", Paint("leather").Shaded(0.3f));
        for (var i = 0; i < 4; i++) Line($"M0 {390 + i * 26} H360", Paint("chestnut").Shaded(0.4f), 1.5f);
        foreach (var side in Sides) Layer(Canvas, $"M{180 + side * 162} -20 h{side * 40} V500 h{side * -40} Z", Paint("chestnut").Shaded(0.25f));
    }

    /// <summary>Everything here is grey.</summary>
    private void DrawDrawer()
    {
        using var air = Linear(new(0, 0), new(0, 330), [0xFF24222E, 0xFF4A4858, 0xFF8A8690, 0xFFB4AEAC]);
        Canvas.DrawRect(0, 0, Width, Height, air);
        Cut("M70 40 H150 L290 400 H20 Z", m_light.Alpha(0.13f), 0);
        Layer(Canvas, "M-20 -20 H380 V44 H150 V34 H70 V44 H-20 Z", Paint("chestnut").Shaded(0.5f));
        Shine(110, 40, 70, m_light.Alpha(0.7f));

        for (var row = 0; row < 3; row++)
        {
            for (var i = 0; i < 7; i++)
            {
                var fold = Paint("grey").Shaded(0.08f + row * 0.17f);
                var x = i * 62 - row * 27;
                var top = 196 + row * 46 + (i + row) * 5 % 3 * 9;
                Layer(Canvas, $"M{x} 400 V{top + 24} l26 -24 l26 24 V400 Z", fold, 3);
                Cut($"M{x + 26} 400 V{top} l26 24 V400 Z", fold.Shaded(0.18f), 0);
                Cut($"M{x + 8} {top + 30} h11 v14 h-11 Z", fold.Lit(0.2f), 0);
            }
        }

        Layer(Canvas, "M-20 372 H380 V500 H-20 Z", Paint("ash").Shaded(0.5f));
        for (var i = 0; i < 28; i++) Ball(i % 7 * 56 + i / 7 % 2 * 28, 388 + i / 7 * 26, 3, Paint("plum").Lit(0.1f), 0);
    }
}
