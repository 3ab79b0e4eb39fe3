using static MORV.Art.CutPaper;

namespace MORV.Art;

// The corridor that exists only at twilight.
internal sealed partial class PlacePainter
{
    /// <summary>One doorway behind the other, each lit a little warmer, and a carpet that runs through all of them.</summary>
    private void DrawHalls()
    {
        var wall = Paint("plum").Mix(Paint("navy"), 0.4f);
        Cut("M0 0 H360 V480 H0 Z", m_light.Lit(0.2f), 0);
        Shine(180, 250, 90, ThemeColors.Cream.Alpha(0.9f));
        for (var i = 0; i < 5; i++)
        {
            var half = 26 + i * 27;
            var top = 196 - i * 36;
            var foot = 300 + i * 24;
            Layer(Canvas, $"M-20 -20 H380 V500 H{180 + half} V{top + half} Q{180 + half} {top} 180 {top} T{180 - half} {top + half} V500 H-20 Z",
                wall.Mix(Paint("rust"), 0.5f - i * 0.12f).Shaded(i * 0.09f), 4);
            Cut($"M{180 - half} {foot} H{180 + half} V500 H{180 - half} Z", wall.Shaded(0.1f + i * 0.06f), 0);
        }

        Layer(Canvas, "M168 300 H192 L262 500 H98 Z", Paint("madder").Shaded(0.2f), 3);
        foreach (var side in Sides)
        {
            Layer(Canvas, $"M{180 + side * 158} 196 l-9 -34 h18 Z", Paint("brass").Shaded(0.2f), 2);
            Shine(180 + side * 158, 148, 54, m_light.Alpha(0.8f));
            Ball(180 + side * 158, 150, 7, m_light.Lit(0.5f), 0);
        }
    }
}
