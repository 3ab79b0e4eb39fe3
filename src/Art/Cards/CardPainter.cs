namespace MORV.Art;

/// <summary>Paints a card's picture: the place, and in front of it the card's subjects in the lamp's light.</summary>
internal sealed class CardPainter(SKCanvas canvas, Descriptions content) : PainterBase(canvas)
{
    public const float Width = 360, Height = 480;

    private const float PropSize = 1.14f;

    private static readonly float[] sm_toGrey = [0.3f, 0.6f, 0.1f, 0, 0.05f, 0.3f, 0.6f, 0.1f, 0, 0.05f, 0.3f, 0.6f, 0.1f, 0, 0.07f, 0, 0, 0, 1, 0];

    /// <summary>Positions and heights for one, two and three subjects, the main one first.</summary>
    private static readonly (float X, float Feet, float Height)[][] sm_spots =
    [
        [],
        [(168, 446, 272)],
        [(138, 436, 250), (262, 462, 168)],
        [(180, 428, 216), (78, 462, 176), (282, 462, 176)],
    ];

    /// <param name="variety">Any number from 0 up. It selects the evening sky, and whether the place is mirrored.</param>
    public void Draw(CardLook card, int variety)
    {
        var spots = sm_spots.ElementAtOrDefault(card.Show.Length) ?? throw new InvalidDataException("show: a card has room for at most three");
        new PlacePainter(Canvas).Draw(card, card.Show is [] ? 0 : variety);
        if (spots is [var main, ..])
            Shine(main.X, 330, 180, Paint("lampglow").Alpha(0.5f));

        using var faded = new SKPaint { ColorFilter = SKColorFilter.CreateColorMatrix(sm_toGrey) };
        Canvas.SaveLayer(card.Grey ? faded : null);
        foreach (var (subject, (x, feet, height)) in card.Show.Zip(spots))
        {
            Dot(x + 5, feet + 2, height * 0.36f, height * 0.05f, Ink.Alpha(0.45f));
            if (subject.StartsWith("items/"))
                ItemPainter.Draw(Canvas, content.Read<ItemLook>($"art/{subject}"), x, feet - height * 0.3f, height * 0.7f);
            else
                Standee.Stand(Canvas, Read(subject), x, feet, height * (subject.StartsWith("props/") ? PropSize : 1));
        }

        Canvas.Restore();
    }

    private IFigure Read(string subject) => subject.Split('/')[0] switch
    {
        "props" => new PropFigure([.. CardTasks.Files(content, subject).SelectMany(file => content.Read<PropLook>(file).Strokes)]),
        "folk" => content.Read<HeroLook>($"art/{subject}"),
        _ => FigureTasks.Read(content, subject),
    };
}
