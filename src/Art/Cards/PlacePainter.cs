using static MORV.Art.CutPaper;

namespace MORV.Art;

/// <summary>Paints the place of a card from layers of cut paper: far ones light and warm, near ones dark and cool.</summary>
internal sealed partial class PlacePainter(SKCanvas canvas) : PainterBase(canvas)
{
    private const float Width = CardPainter.Width, Height = CardPainter.Height;

    /// <summary>Evening skies: the colours of each from the top down to the hills.</summary>
    private static readonly SKColor[][] sm_dusks =
    [
        [0xFF1F2B44, 0xFF4C5A7C, 0xFFC07A68, 0xFFF0B47A],
        [0xFF1B3040, 0xFF3F6A78, 0xFFB8A070, 0xFFF4D08A],
        [0xFF2A2142, 0xFF64507E, 0xFFC8707A, 0xFFF4A886],
    ];

    private static readonly SKColor[] sm_morning = [0xFF4F7FA6, 0xFF9DB8C0, 0xFFF4C892, 0xFFFFE0A0];

    private readonly SKColor m_far = new(0x6C, 0x5A, 0x78), m_middle = new(0x4A, 0x46, 0x66), m_near = new(0x2E, 0x3C, 0x4C);
    private readonly SKColor m_light = Paint("lampglow"), m_water = ThemeColors.Land("water");

    public void Draw(CardLook card, int variety)
    {
        Canvas.Save();
        if (variety % 2 == 1)
            Canvas.Scale(-1, 1, Width / 2, 0);
        if (card.Place is < Place.Cupboard or Place.Lagoon or Place.Candle)
            DrawSky(card.Festive, variety);
        DrawLand(card.Place);
        Canvas.Restore();

        if (card.Festive)
            DrawBunting();
        else if (card.Place is < Place.Cupboard or Place.Drawer)
            DrawLantern(card.Show.Length > 1 ? 318 : 306, card.Show.Length > 1 ? 404 : 440);
    }

    private void DrawLand(Place place)
    {
        switch (place)
        {
            case Place.Street:
                for (var i = 0; i < 6; i++) DrawHouse(-6 + i * 72, 330, 0.8f + i * 7 % 3 * 0.12f, m_middle);
                DrawHouse(24, 372, 1.5f, new(0x5C, 0x38, 0x40));
                DrawHouse(338, 372, 1.35f, m_near);
                DrawGround(ThemeColors.Land("cobble"));
                for (var i = 0; i < 30; i++) Dot(i * 47 % 360, 384 + i * 29 % 92, 15, 5, ThemeColors.Land("cobble").Shaded(0.4f));
                break;
            case Place.Road:
                for (var i = 0; i < 9; i++) DrawTree(i * 44, 350, 1 + i * 7 % 4 * 0.16f);
                DrawHouse(70, 362, 1.1f, new(0x5C, 0x38, 0x40));
                DrawGround(ThemeColors.Land("grass"));
                Layer(Canvas, "M170 358 h30 C190 400 290 430 300 500 H40 C60 430 170 400 170 358 Z", ThemeColors.Land("sand").Shaded(0.4f), 3);
                break;
            case Place.Marsh:
                DrawWater(310);
                for (var i = 0; i < 22; i++) DrawReed(i < 11 ? i * 9 : 165 + i * 9, 420, 110 + i * 37 % 70, i % 3 * 9 - 9);
                for (var i = 0; i < 9; i++) Shine(30 + i * 97 % 310, 220 + i * 53 % 130, 9, m_light);
                Layer(Canvas, "M-20 424 Q170 392 380 424 V500 H-20 Z", ThemeColors.Land("moor").Shaded(0.55f));
                break;
            case Place.Shore:
                DrawWater(290);
                Layer(Canvas, "M40 318 h70 l-12 18 h-46 Z M74 314 V256 l30 58 Z", m_near, 3);
                DrawGround(ThemeColors.Land("sand"));
                break;
            case Place.Hills:
                Layer(Canvas, "M-20 330 Q50 236 150 310 T380 280 V500 H-20 Z", m_middle);
                Layer(Canvas, "M36 364 v-30 a36 40 0 0 1 72 0 v30 Z", Paint("rust").Shaded(0.35f));
                Layer(Canvas, "M60 364 v-18 a12 14 0 0 1 24 0 v18 Z", m_light, 1);
                DrawGround(ThemeColors.Land("moor"));
                break;
            case Place.Clock:
                DrawClockTower();
                break;
            case Place.Hedges:
                DrawHedges();
                break;
            case Place.Downs:
                DrawDowns();
                break;
            case Place.Cupboard:
                DrawCupboard();
                break;
            case Place.SaltCellar:
                DrawSaltCellar();
                break;
            case Place.CoalCellar:
                DrawCoalCellar();
                break;
            case Place.WineCellar:
                DrawWineCellar();
                break;
            case Place.AppleCellar:
                DrawAppleCellar();
                break;
            case Place.Armoury:
                DrawArmoury();
                break;
            case Place.Lagoon:
                DrawLagoon();
                break;
            case Place.Halls:
                DrawHalls();
                break;
            case Place.Candle:
                DrawCandle();
                break;
            default:
                DrawDrawer();
                break;
        }
    }

    private void DrawSky(bool festive, int variety)
    {
        using var sky = Linear(new(0, 0), new(0, 290), festive ? sm_morning : sm_dusks[variety % sm_dusks.Length], [0, 0.45f, 0.82f, 1]);
        Canvas.DrawRect(0, 0, Width, Height, sky);
        if (festive)
        {
            DrawRays(250);
        }
        else
        {
            for (var i = 0; i < 40; i++)
                Ball((i * i * 37 + variety) % 360, i * 59 % 160, 0.7f + i % 3 * 0.4f, ThemeColors.Cream.Alpha(0.3f + i % 4 * 0.15f), 0);
            DrawMoon(96 + variety % 7 * 14 - variety % 5 * 10, 58 - variety % 11 * 2, isFull: variety % 5 < 3);
            if (variety % 7 > 3)
                Layer(Canvas, "M150 132 q4 -20 28 -16 q14 -24 42 -8 q26 -4 30 14 q20 0 20 10 Z", m_far.Lit(0.15f), 3);
        }

        Layer(Canvas, "M-20 280 Q40 216 110 252 T250 236 T380 262 V500 H-20 Z", m_far);
    }

    private void DrawMoon(float x, float top, bool isFull)
    {
        Shine(x, top + 26, 80, ThemeColors.Cream.Alpha(0.45f));
        Layer(Canvas, isFull ? $"M{x} {top} a26 26 0 1 0 0.1 0 Z" : $"M{x} {top} a26 26 0 1 0 22 40 a24 24 0 0 1 -22 -40 Z", ThemeColors.Cream, 3);
    }

    private void DrawRays(float y)
    {
        for (var i = -5; i <= 5; i++)
            At(Width / 2, y, i * 18, () => Cut("M0 0 L-26 -360 H26 Z", ThemeColors.Cream.Alpha(0.16f), 0));
        Shine(Width / 2, y, 200, m_light.Alpha(0.9f));
    }

    private void DrawBunting()
    {
        string[] paints = ["madder", "straw", "teal", "snow", "plum"];
        foreach (var (top, sag) in (ReadOnlySpan<(float, float)>)[(14, 52), (70, 64)])
        {
            Line($"M0 {top} Q180 {top + 2 * sag} 360 {top}", Paint("soot"), 2);
            for (var i = 1; i < 12; i++)
            {
                var along = i / 12f;
                var paint = paints[(i + (int)top) % paints.Length];
                At(along * Width, top + 4 * sag * along * (1 - along), 30 - 60 * along, () => Layer(Canvas, "M-12 0 H12 L0 30 Z", Paint(paint), 2));
            }
        }
    }

    private void DrawGround(SKColor land) => Layer(Canvas, "M-20 368 Q170 346 380 368 V500 H-20 Z", land.Shaded(0.55f));

    private void DrawWater(float top)
    {
        for (var i = 0; i < 5; i++)
            Layer(Canvas, $"M-30 {top + i * 24} q30 {-6 - i} 60 0 "
                + "t60 0 t60 0 t60 0 t60 0 t60 0 t60 0 V500 H-30 Z", m_water.Shaded(i * 0.1f), 3);
    }

    private void DrawHouse(float x, float y, float size, SKColor wall) => At(x, y, 0, () =>
    {
        Layer(Canvas, "M-30 60 V-74 H30 V60 Z", wall, 3);
        Layer(Canvas, "M-38 -70 L0 -118 L14 -100 V-116 h10 v28 L38 -70 Z", wall.Shaded(0.35f), 3);
        foreach (var k in Sides) Cut($"M{k * 13 - 6} -56 h12 v18 h-12 Z", m_light, 0);
        Shine(0, -47, 36, m_light.Alpha(0.3f));
    }, size);

    private void DrawTree(float x, float y, float size) =>
        At(x, y, 0, () => Layer(Canvas, "M-24 20 L-11 -24 h-5 L-5 -46 h-5 L0 -70 L10 -46 h-5 L16 -24 h-5 L24 20 Z", m_near, 3), size);

    private void DrawReed(float x, float y, float height, float lean)
    {
        Line($"M{x} {y} q0 {-height / 2} {lean} {-height}", m_near, 3);
        Dot(x + lean, y - height, 4, 13, Paint("chestnut").Shaded(0.3f));
    }

    private void DrawLantern(float x, float y) => At(x, y, 0, () =>
    {
        var iron = Paint("soot").Shaded(0.3f);
        Shine(0, -212, 110, m_light.Alpha(0.75f));
        Layer(Canvas, "M-12 0 l8 -18 V-194 h8 V-18 l8 18 Z", iron, 3);
        Cut("M-11 -194 L-17 -230 H17 L11 -194 Z", m_light.Lit(0.4f), 0);
        Line("M-11 -194 L-17 -230 M11 -194 L17 -230 M0 -194 V-230 M-11 -194 H11", iron, 3);
        Cut("M-23 -229 L0 -248 L23 -229 Z", iron, 2);
    });
}
