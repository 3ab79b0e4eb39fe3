namespace MORV.Tests;

/// <summary>
/// No effect has the same name or description as a skill or a passive, because a fighter's sheet lists them all, and would show it twice.
/// </summary>
internal sealed class EffectTextsAreUnique : IContentRule
{
    private const string EFFECTS = "EFFECT";

    public void Check(ContentLibrary content, ContentReport report)
    {
        foreach (var effects in content.Index.Paths.Where(path => path.StartsWith($"{StringTable.STRING_DIRECTORY}/{EFFECTS}")))
        {
            var others = new[] { "SKILL", "PASSIVE" }.SelectMany(table => Words(effects.Replace(EFFECTS, table)));
            foreach (var words in Words(effects).Intersect(others))
                report.Error(effects + StringTable.STRING_FILE_EXTENSION, $"a skill or a passive says \"{words}\" as well: give the effect words of its own");
        }

        IEnumerable<string> Words(string table) =>
            content.Index.ReadText(table + StringTable.STRING_FILE_EXTENSION)!.Split('\n').Chunk(2).Select(pair => pair[^1]).Where(words => words != "");
    }
}
