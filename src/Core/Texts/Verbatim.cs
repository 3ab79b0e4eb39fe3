/// <summary>What a player wrote, as the value for a gap. Nothing in it is a gap, a choice or a tag: it is shown as written.</summary>
public sealed record Verbatim(string? Text)
{
    /// <summary>A word joiner, which nobody sees, follows the bracket: no label takes that for the start of a tag.</summary>
    private const string HARMLESS_BRACKET = "<\u2060";

    /// <summary>Takes the joiners out again, for a place that reads no tags.</summary>
    public static string WithoutGuards(string words) => words.Replace(HARMLESS_BRACKET, "<");

    public override string ToString() => Text?.Replace("<", HARMLESS_BRACKET) ?? "";
}
