namespace MORV.Art;

/// <summary>Makes the large figures for dialogues: heroes, foes and townspeople, each with the layout that puts it on the stage.</summary>
internal static class SpeakerTasks
{
    private const int Size = 900;
    private const float Share = 0.76f;

    /// <summary>The lowest height of a speaker's eyes. Smaller speakers are raised, so that the name doesn't hide their mouth.</summary>
    private const float LowestEyes = 108;

    private static readonly string[] sm_kinds = ["heroes", "enemies", "folk"];

    public static IEnumerable<BuildTask> All(Descriptions content) =>
        from speaker in content.Names("speakers")
        let who = sm_kinds.Select(kind => $"{kind}/{speaker}").FirstOrDefault(path => content.Names($"art/{path.Split('/')[0]}").Contains(speaker))
            ?? throw new InvalidDataException($"speakers/{speaker}.json: there is no figure with this name in art/{string.Join(", art/", sm_kinds)}")
        let path = $"art/speakers/{speaker}"
        let figure = who.StartsWith("folk/") ? content.Read<HeroLook>($"art/{who}") : FigureTasks.Read(content, who)
        let rise = MathF.Max(0, (figure.Face.Eyes + LowestEyes) * 3.5f)
        let recipe = BuildTask.SourceHash("Figures") + ThemeColors.Recipe + content.Text($"art/{who}") + Size + Share + (rise > 0 ? $"{rise:0}" : "")
        select new BuildTask(path, recipe, output =>
        {
            output.Picture(path, Size, Size, canvas => Standee.Stand(canvas, figure, Size / 2, Size - 14, Size * Share));
            output.Text($"visuals/speakers/{speaker}.xml", $"""<Use layout="screens/Tutorial/DialogueModel" m_picture="{path}" m_defaultAnchorPosition="0 {rise:0}"/>""");
        });
}
