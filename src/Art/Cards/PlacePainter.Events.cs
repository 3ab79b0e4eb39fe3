using static MORV.Art.CutPaper;

namespace MORV.Art;

// The places of events, which are open only for some days.
internal sealed partial class PlacePainter
{
    /// <summary>A bay with the last sun in it, and palms on both sides.</summary>
    private void DrawLagoon()
    {
        Shine(196, 268, 190, Paint("flame").Alpha(0.55f));
        Ball(196, 262, 46, m_light, 0);
        DrawWater(284);
        for (var i = 0; i < 6; i++) Line($"M{196 - 42 + i * 5} {298 + i * 13} h{84 - i * 10}", m_light.Alpha(0.5f), 3);
        Layer(Canvas, "M-20 340 Q60 318 120 352 Q170 376 260 372 T380 330 V500 H-20 Z", ThemeColors.Land("sand").Shaded(0.38f));
        DrawPalm(52, 360, 1.15f, 12);
        DrawPalm(322, 354, 0.9f, -14);
        Layer(Canvas, "M-20 392 Q170 366 380 392 V500 H-20 Z", ThemeColors.Land("sand").Shaded(0.5f));
        for (var i = 0; i < 9; i++) Dot(i * 83 % 360, 410 + i * 37 % 62, 7, 3, ThemeColors.Land("sand").Shaded(0.3f));
    }

    private void DrawPalm(float x, float y, float size, float lean) => At(x, y, lean, () =>
    {
        Layer(Canvas, "M-9 10 Q-2 -70 -4 -158 h9 Q8 -70 11 10 Z", Paint("leather").Shaded(0.35f), 3);
        foreach (var (turn, leaf) in (ReadOnlySpan<(float, float)>)[(-78, 0.2f), (-40, 0.05f), (0, 0.15f), (38, 0), (76, 0.2f)])
            At(0, -156, turn, () => Layer(Canvas, "M0 6 Q-22 -30 -4 -78 Q20 -40 0 6 Z", Paint("pine").Shaded(leaf), 3));
        Ball(-7, -150, 7, Paint("chestnut"));
        Ball(7, -148, 7, Paint("chestnut").Shaded(0.2f));
    }, size);

    /// <summary>A candle as tall as a tower, with windows in its wax and a stair of drips around it.</summary>
    private void DrawCandle()
    {
        var wax = Paint("snow").Mix(Paint("straw"), 0.45f).Shaded(0.08f);
        Shine(180, 92, 210, Paint("flame").Alpha(0.6f));
        for (var i = 0; i < 6; i++) DrawHouse(-6 + i * 72, 376, 0.5f + i * 7 % 3 * 0.08f, m_middle);
        DrawGround(Paint("brass").Shaded(0.45f));

        Layer(Canvas, "M112 412 L122 160 Q180 140 238 160 L248 412 Q180 432 112 412 Z", wax, 4);
        Cut("M212 154 L238 160 L248 412 Q232 420 217 422 Z", wax.Shaded(0.07f), 0);
        for (var turn = 0; turn < 3; turn++)
        {
            var y = 222 + turn * 54;
            Layer(Canvas, $"M{118 - turn * 2} {y + 26} Q180 {y + 30} {242 + turn * 2} {y - 8} v12 Q180 {y + 44} {118 - turn * 2} {y + 38} Z", wax.Shaded(0.26f), 2);
            foreach (var x in (ReadOnlySpan<float>)[146, 196])
            {
                Cut($"M{x} {y + 64 - (x - 146) * 0.2f} v-16 a8 9 0 0 1 16 0 v16 Z", m_light, 0);
                Shine(x + 8, y + 50, 22, m_light.Alpha(0.4f));
            }
        }

        Layer(Canvas, "M116 166 Q180 128 244 166 V214 q-8 14 -14 0 V190 q-10 10 -18 -2 V236 q-8 14 -15 0 V194 H152 V212 q-7 12 -14 0 V190 H130 V222 q-7 12 -14 0 Z", wax.Lit(0.3f), 3);
        Line("M180 150 V118", Paint("soot"), 5);
        Layer(Canvas, "M180 130 C146 110 164 74 184 34 C192 74 216 104 180 130 Z", Paint("flame"), 2);
        Cut("M181 126 C164 112 174 92 184 70 C188 92 198 112 181 126 Z", m_light.Lit(0.5f), 0);
    }
}
