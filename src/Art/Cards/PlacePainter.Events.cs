using static MORV.Art.CutPaper;

namespace MORV.Art;

// The places that are open only for some days.
internal sealed partial class PlacePainter
{
    /// <summary>A bay with the last sun in it, and palms on both sides.</summary>
    private void DrawLagoon()
    {
        Shine(196, 268, 190, Pot("flame").Alpha(0.55f));
        Ball(196, 262, 46, m_light, 0);
        DrawWater(284);
        for (var i = 0; i < 6; i++) Line($"M{196 - 42 + i * 5} {298 + i * 13} h{84 - i * 10}", m_light.Alpha(0.5f), 3);
        Layer(Canvas, "M-20 340 Q60 318 120 352 Q170 376 260 372 T380 330 V500 H-20 Z", Paints.Land("sand").Shaded(0.38f));
        DrawPalm(52, 360, 1.15f, 12);
        DrawPalm(322, 354, 0.9f, -14);
        Layer(Canvas, "M-20 392 Q170 366 380 392 V500 H-20 Z", Paints.Land("sand").Shaded(0.5f));
        for (var i = 0; i < 9; i++) Dot(i * 83 % 360, 410 + i * 37 % 62, 7, 3, Paints.Land("sand").Shaded(0.3f));
    }

    private void DrawPalm(float x, float y, float size, float lean) => At(x, y, lean, () =>
    {
        Layer(Canvas, "M-9 10 Q-2 -70 -4 -158 h9 Q8 -70 11 10 Z", Pot("leather").Shaded(0.35f), 3);
        foreach (var (turn, leaf) in (ReadOnlySpan<(float, float)>)[(-78, 0.2f), (-40, 0.05f), (0, 0.15f), (38, 0), (76, 0.2f)])
            At(0, -156, turn, () => Layer(Canvas, "M0 6 Q-22 -30 -4 -78 Q20 -40 0 6 Z", Pot("pine").Shaded(leaf), 3));
        Ball(-7, -150, 7, Pot("chestnut"));
        Ball(7, -148, 7, Pot("chestnut").Shaded(0.2f));
    }, size);
}
