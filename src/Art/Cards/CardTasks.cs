namespace MORV.Art;

/// <summary>Makes the pictures of cards, quests and boards. All pictures of one board are in a folder of its name.</summary>
internal static class CardTasks
{
    private const int Width = 600, Height = 816;

    public static IEnumerable<BuildTask> All(Descriptions content)
    {
        var common = BuildTask.SourceHash("Cards") + BuildTask.SourceHash("Figures") + ThemeColors.Recipe;
        foreach (var path in content.Names("art/cards").Select(name => $"art/cards/{name}"))
        {
            var card = content.Read<CardLook>(path);
            var shown = card.Show.SelectMany(subject => Files(content, subject)).Select(content.Text);
            yield return new(path, common + content.Text(path) + string.Concat(shown), output => output.Picture(path, Width, Height, canvas =>
            {
                canvas.Scale(Width / CardPainter.Width, Height / CardPainter.Height);
                new CardPainter(canvas, content).Draw(card, variety: path.Aggregate(0, (sum, letter) => (sum * 31 + letter) % 9973));
            }));
        }
    }

    /// <summary>Returns the description files that a subject is drawn from, the bottom one first.</summary>
    public static IEnumerable<string> Files(Descriptions content, string subject) =>
        subject.StartsWith("props/") && content.Read<PropLook>($"art/{subject}").On is { } under
            ? [.. Files(content, $"props/{under}"), $"art/{subject}"]
            : [$"art/{subject}"];
}
