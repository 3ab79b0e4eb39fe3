/// <summary>Marks an integer, or a list of them, that refers to other files by id. Content files contain the paths instead.</summary>
/// <param name="type">The template's type. Null if it refers to a layout, picture or sound.</param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TemplateIDFieldAttribute(Type? type = null, params Type[] alternateTypes) : FieldMarkerAttribute
{
    public Type? Type => type;

    /// <summary>The field's label in an editor. If null, its name is used.</summary>
    public string? Label { get; init; }

    public string? Tooltip { get; init; }

    /// <summary>Whether it is an error to omit the reference.</summary>
    public bool Required { get; init; }

    public bool Accepts(TemplateObject template) =>
        type is null || type.IsInstanceOfType(template) || alternateTypes.Any(other => other.IsInstanceOfType(template));
}
