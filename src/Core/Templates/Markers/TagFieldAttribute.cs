/// <summary>A text that is the tag of scene objects.</summary>
/// <param name="noTagWarning">What is said when there is none.</param>
/// <param name="warnAsError">Having none is a mistake.</param>
public sealed class TagFieldAttribute(string? noTagWarning = null, bool warnAsError = false) : FieldMarkerAttribute, IFieldCheck
{
    public const string DEFAULT_TAG = "Untagged";

    public string? NoTagWarning => noTagWarning;

    public bool WarnAsError => warnAsError;

    public static bool IsNullOrDefault(string? tag) => tag is null or "" or DEFAULT_TAG;

    public void Check(ContentReport report, object owner, string field, object? value)
    {
        if (warnAsError && IsNullOrDefault(value as string))
            report.Error(owner, field, noTagWarning ?? "it needs a tag");
    }
}
