namespace MORV.Art;

/// <summary>The large figures of those who speak in dialogues: heroes, foes and townspeople, each with the layout that puts it on the stage.</summary>
internal static class SpeakerWorks
{
    private const int Size = 900;
    private const float Share = 0.76f;

    private static readonly string[] sm_kinds = ["heroes", "enemies", "folk"];

    public static IEnumerable<Work> All(Descriptions content) =>
        from speaker in content.Names("speakers")
        let who = sm_kinds.Select(kind => $"{kind}/{speaker}").FirstOrDefault(path => content.Names($"art/{path.Split('/')[0]}").Contains(speaker))
            ?? throw new InvalidDataException($"speakers/{speaker}.json: nobody of that name is drawn in art/{string.Join(", art/", sm_kinds)}")
        let path = $"art/speakers/{speaker}"
        let recipe = Work.Tools("Figures") + Paints.Recipe + content.Text($"art/{who}") + Size + Share
        select new Work(path, recipe, output =>
        {
            var figure = who.StartsWith("folk/") ? content.Read<HeroLook>($"art/{who}") : FigureWorks.Read(content, who);
            output.Picture(path, Size, Size, canvas => Standee.Stand(canvas, figure, Size / 2, Size - 14, Size * Share));
            output.Text($"visuals/speakers/{speaker}.xml", $"""<Use layout="screens/Tutorial/DialogueModel" m_picture="{path}"/>""");
        });
}
