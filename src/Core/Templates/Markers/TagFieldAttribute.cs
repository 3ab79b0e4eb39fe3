/// <summary>Marks a text that is the tag of scene objects.</summary>
/// <param name="noTagWarning">The message that is shown if the tag is missing.</param>
/// <param name="warnAsError">Whether a missing tag is an error.</param>
public sealed class TagFieldAttribute(string? noTagWarning = null, bool warnAsError = false) : FieldMarkerAttribute, IFieldCheck
{
    public const string DEFAULT_TAG = "Untagged";

    public string? NoTagWarning => noTagWarning;

    public bool WarnAsError => warnAsError;

    public static bool IsNullOrDefault(string? tag) => tag is null or "" or DEFAULT_TAG;

    public void Check(ContentReport report, object owner, string field, object? value)
    {
        if (warnAsError && IsNullOrDefault(value as string))
            report.Error(owner, field, noTagWarning ?? "needs a tag");
    }
}
