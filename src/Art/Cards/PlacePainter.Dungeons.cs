using static MORV.Art.CutPaper;

namespace MORV.Art;

// The dungeons, which lie below the houses: vaults of the same shape, each with its own stone and its own goods.
internal sealed partial class PlacePainter
{
    private void DrawSaltCellar()
    {
        DrawVault(Paint("slate").Lit(0.1f), Paint("snow").Shaded(0.25f));
        foreach (var (x, top, width) in (ReadOnlySpan<(float, float, float)>)[(40, 250, 90), (330, 276, 80), (250, 318, 60)])
            Layer(Canvas, $"M{x - width} 400 Q{x - width * 0.3f} {top} {x} {top} T{x + width} 400 Z", Paint("snow").Shaded(0.18f), 3);
        for (var i = 0; i < 24; i++) Ball(i * 61 % 360, 340 + i * 37 % 120, 1.6f, Paint("snow"), 0);
    }

    private void DrawCoalCellar()
    {
        DrawVault(Paint("umber").Shaded(0.25f), Paint("soot").Lit(0.08f));
        for (var i = 0; i < 26; i++)
        {
            var x = i * 67 % 360;
            var y = 392 - Math.Abs(i * 67 % 360 - 180) * 0.5f + i * 29 % 40;
            At(x, y, i * 47, () => Layer(Canvas, "M-24 12 L-16 -16 L10 -22 L26 -2 L12 18 Z", Paint("soot").Lit(i % 3 * 0.06f), 2));
        }

        Shine(180, 410, 90, Paint("flame").Alpha(0.35f));
    }

    private void DrawWineCellar()
    {
        DrawVault(Paint("plum").Shaded(0.25f), Paint("chestnut"));
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(34, 300), (326, 300), (34, 204), (326, 204), (80, 370), (290, 372)])
        {
            Ball(x, y, 46, Paint("leather").Shaded(0.1f));
            Ball(x, y, 37, Paint("tan").Shaded(0.25f), 0);
            for (var i = -1; i <= 1; i++) Line($"M{x + i * 16} {y - 32 + Math.Abs(i) * 6} V{y + 32 - Math.Abs(i) * 6}", Paint("chestnut"), 2);
            Ball(x, y + 20, 5, Paint("madder"));
        }
    }

    private void DrawAppleCellar()
    {
        string[] skins = ["madder", "moss", "straw"];
        DrawVault(Paint("pine").Shaded(0.1f), Paint("leather"));
        foreach (var shelf in (ReadOnlySpan<float>)[212, 282, 352])
        {
            foreach (var side in Sides)
            {
                for (var i = 0; i < 5; i++)
                    Ball(180 + side * (96 + i * 27), shelf - 13, 13, Paint(skins[(i + (int)shelf) % 3]).Shaded(0.12f));
                Layer(Canvas, $"M{180 + side * 76} {shelf} h{side * 140} v10 h{side * -140} Z", Paint("leather").Shaded(0.2f), 3);
            }
        }
    }

    /// <summary>The armoury is above the ground and better kept: racks of drawers under velvet.</summary>
    private void DrawArmoury()
    {
        DrawVault(Paint("navy").Shaded(0.1f), Paint("madder").Shaded(0.35f));
        foreach (var side in Sides)
        {
            for (var row = 0; row < 5; row++)
            {
                for (var i = 0; i < 3; i++)
                {
                    var x = 180 + side * (100 + i * 44);
                    var y = 150 + row * 46;
                    Layer(Canvas, $"M{x - 19} {y} h38 v38 h-38 Z", Paint("leather").Shaded(0.08f * (i + row) % 0.3f), 2);
                    Ball(x, y + 19, 4, Paint("brass"));
                }
            }
        }
    }

    /// <summary>Draws a vault with an arch at the back, through which the lamp's light falls.</summary>
    private void DrawVault(SKColor stone, SKColor ground)
    {
        Cut("M0 0 H360 V480 H0 Z", stone.Shaded(0.5f), 0);
        for (var row = 0; row < 14; row++)
            for (var i = 0; i < 6; i++)
                Line($"M{i * 70 - row % 2 * 35} {row * 30} h62 v24", stone.Shaded(0.35f), 2);
        Layer(Canvas, "M74 400 V196 Q74 76 180 76 T286 196 V400 Z", stone.Lit(0.06f), 4);
        Cut("M92 400 V200 Q92 96 180 96 T268 200 V400 Z", Paint("lampglow").Mix(Paint("rust"), 0.45f), 0);
        Shine(180, 210, 150, m_light.Alpha(0.75f));
        Layer(Canvas, "M92 400 Q140 300 200 330 T268 300 V400 Z", stone.Mix(Paint("rust"), 0.4f), 3);
        DrawGround(ground);
    }
}
