using static MORV.Art.CutPaper;

namespace MORV.Art;

internal enum Place { Street, Road, Marsh, Shore, Hills }

/// <summary>The picture of a card, as written in <c>content/art/cards</c>: a place, and at most one thing in its light.</summary>
/// <param name="Figure">As "enemies/pinlet".</param>
/// <param name="Item">A name in <c>content/art/items</c>.</param>
/// <param name="Icon">Painted on a signboard.</param>
internal sealed record CardLook(Place Place, string? Figure = null, string? Item = null, string? Icon = null);

/// <summary>Paints a card's picture from layers of cut paper: far ones light and warm, near ones dark and cool.</summary>
internal sealed class CardPainter(SKCanvas canvas, Descriptions content) : Pen(canvas)
{
    public const float Width = 360, Height = 480;

    private readonly SKColor m_far = new(0x6C, 0x5A, 0x78), m_middle = new(0x4A, 0x46, 0x66), m_near = new(0x2E, 0x3C, 0x4C);
    private readonly SKColor m_light = Pot("lampglow"), m_water = Paints.Land("water");

    public void Draw(CardLook card)
    {
        DrawPlace(card.Place);

        if (card.Figure is { } who)
        {
            Shine(170, 330, 170, m_light.Alpha(0.5f));
            Dot(176, 446, 96, 13, Ink.Alpha(0.45f));
            Standee.Stand(Canvas, FigureWorks.Read(content, who), 170, 442, 250);
        }
        else if (card.Item is { } item)
        {
            Shine(170, 360, 170, m_light.Alpha(0.7f));
            Dot(174, 432, 88, 15, Ink.Alpha(0.45f));
            ItemPainter.Draw(Canvas, content.Read<ItemLook>($"art/items/{item}"), 170, 362, 180);
        }
        else if (card.Icon is { } icon)
        {
            Shine(170, 320, 160, m_light.Alpha(0.55f));
            Layer(Canvas, "M162 380 h16 v110 h-16 Z", Pot("chestnut"));
            Layer(Canvas, "M96 256 L246 250 L242 396 L100 392 Z", Pot("leather"));
            if (!Icons.Draw(Canvas, icon, 171, 323, 108, Paints.Cream))
                throw new InvalidDataException($"icon: there is no \"{icon}\"");
        }
    }

    private void DrawPlace(Place place)
    {
        DrawSky();
        Layer(Canvas, "M-20 280 Q40 216 110 252 T250 236 T380 262 V500 H-20 Z", m_far);
        switch (place)
        {
            case Place.Street:
                for (var i = 0; i < 6; i++) DrawHouse(-6 + i * 72, 330, 0.8f + i * 7 % 3 * 0.12f, m_middle);
                DrawHouse(24, 372, 1.5f, new(0x5C, 0x38, 0x40));
                DrawHouse(338, 372, 1.35f, m_near);
                DrawGround(Paints.Land("cobble"));
                for (var i = 0; i < 30; i++) Dot(i * 47 % 360, 384 + i * 29 % 92, 15, 5, Paints.Land("cobble").Shaded(0.4f));
                break;
            case Place.Road:
                for (var i = 0; i < 9; i++) DrawTree(i * 44, 350, 1 + i * 7 % 4 * 0.16f);
                DrawHouse(70, 362, 1.1f, new(0x5C, 0x38, 0x40));
                DrawGround(Paints.Land("grass"));
                Layer(Canvas, "M170 358 h30 C190 400 290 430 300 500 H40 C60 430 170 400 170 358 Z", Paints.Land("sand").Shaded(0.4f), 3);
                break;
            case Place.Marsh:
                DrawWater(310);
                for (var i = 0; i < 22; i++) DrawReed(i < 11 ? i * 9 : 165 + i * 9, 420, 110 + i * 37 % 70, i % 3 * 9 - 9);
                for (var i = 0; i < 9; i++) Shine(30 + i * 97 % 310, 220 + i * 53 % 130, 9, m_light);
                Layer(Canvas, "M-20 424 Q170 392 380 424 V500 H-20 Z", Paints.Land("moor").Shaded(0.55f));
                break;
            case Place.Shore:
                DrawWater(290);
                Layer(Canvas, "M40 318 h70 l-12 18 h-46 Z M74 314 V256 l30 58 Z", m_near, 3);
                DrawGround(Paints.Land("sand"));
                break;
            default:
                Layer(Canvas, "M-20 330 Q50 236 150 310 T380 280 V500 H-20 Z", m_middle);
                Layer(Canvas, "M36 364 v-30 a36 40 0 0 1 72 0 v30 Z", Pot("rust").Shaded(0.35f));
                Layer(Canvas, "M60 364 v-18 a12 14 0 0 1 24 0 v18 Z", m_light, 1);
                DrawGround(Paints.Land("moor"));
                break;
        }

        DrawLantern(300, 440);
    }

    private void DrawSky()
    {
        SKColor[] dusk = [new(0x1F, 0x2B, 0x44), new(0x4C, 0x5A, 0x7C), new(0xC0, 0x7A, 0x68), new(0xF0, 0xB4, 0x7A)];
        using var sky = Linear(new(0, 0), new(0, 290), dusk, [0, 0.45f, 0.82f, 1]);
        Canvas.DrawRect(0, 0, Width, Height, sky);
        for (var i = 0; i < 40; i++) Ball(i * i * 37 % 360, i * 59 % 160, 0.7f + i % 3 * 0.4f, Paints.Cream.Alpha(0.3f + i % 4 * 0.15f), 0);
        Shine(96, 84, 80, Paints.Cream.Alpha(0.45f));
        Layer(Canvas, "M96 58 a26 26 0 1 0 0.1 0 Z", Paints.Cream, 3);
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
        Dot(x + lean, y - height, 4, 13, Pot("chestnut").Shaded(0.3f));
    }

    private void DrawLantern(float x, float y) => At(x, y, 0, () =>
    {
        var iron = Pot("soot").Shaded(0.3f);
        Shine(0, -212, 110, m_light.Alpha(0.75f));
        Layer(Canvas, "M-12 0 l8 -18 V-194 h8 V-18 l8 18 Z", iron, 3);
        Cut("M-11 -194 L-17 -230 H17 L11 -194 Z", m_light.Lit(0.4f), 0);
        Line("M-11 -194 L-17 -230 M11 -194 L17 -230 M0 -194 V-230 M-11 -194 H11", iron, 3);
        Cut("M-23 -229 L0 -248 L23 -229 Z", iron, 2);
    });
}
