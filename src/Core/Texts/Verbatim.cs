/// <summary>Text written by a player, as a value for a placeholder. Placeholders, options and tags in it have no effect.</summary>
public sealed record Verbatim(string? Text)
{
    /// <summary>A bracket followed by an invisible word joiner, so that labels don't treat it as the start of a tag.</summary>
    private const string HARMLESS_BRACKET = "<\u2060";

    /// <summary>Removes the word joiners again, for labels that don't support tags.</summary>
    public static string WithoutGuards(string words) => words.Replace(HARMLESS_BRACKET, "<");

    public override string ToString() => Text?.Replace("<", HARMLESS_BRACKET) ?? "";
}
