/// <summary>Marks an integer, or a list of them, that names other files. Content writes their paths.</summary>
/// <param name="type">The kind of template; none for a layout, picture or sound.</param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TemplateIDFieldAttribute(Type? type = null, params Type[] alternateTypes) : FieldMarkerAttribute
{
    public Type? Type => type;

    /// <summary>What an editor calls the field; null: its name.</summary>
    public string? Label { get; init; }

    public string? Tooltip { get; init; }

    /// <summary>Leaving it out is a mistake.</summary>
    public bool Required { get; init; }

    public bool Accepts(TemplateObject template) =>
        type is null || type.IsInstanceOfType(template) || alternateTypes.Any(other => other.IsInstanceOfType(template));
}
