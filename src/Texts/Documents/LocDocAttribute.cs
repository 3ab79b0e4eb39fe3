using System.Diagnostics.CodeAnalysis;

namespace TextResourceEditorHelpers;

/// <summary>The value of one field for the document, a section or a text.</summary>
public sealed class LocDocAttribute : ILocDocCollectionItem
{
    private string? m_value;

    public LocDocAttribute(LocDocField? field, string? value)
    {
        Field = field ?? throw LocDoc.CreateException("Field cannot be null");
        Value = value;
    }

    public LocDocField Field { get; }

    public string Name => Field.Name;

    /// <summary>The value with real line breaks. Setting it also accepts "\n" in their place.</summary>
    [AllowNull]
    public string Value
    {
        get => m_value ?? "";
        set
        {
            var wrapped = (value ?? "").Replace(LocDoc.REPL_NL_SUBST, LocDoc.REPL_NL);
            if (m_value != wrapped)
                Field.Fields?.Doc.IsDirty = true;
            m_value = wrapped;
        }
    }

    /// <summary>The value on a single line, as in the file.</summary>
    public string UnwrappedValue => Value.Replace(LocDoc.REPL_NL, LocDoc.REPL_NL_SUBST);

    /// <summary>False if there is no attribute.</summary>
    public static implicit operator bool(LocDocAttribute? attribute) => attribute?.ToBool() ?? false;

    /// <exception cref="InvalidOperationException">The field isn't a toggle.</exception>
    public bool ToBool() => Field.FieldType == LocDocField.LocDocFieldType.Toggle
        ? LocDocToggle.ToBool(Value)
        : throw new InvalidOperationException($"{Name} is not a toggle");

    public void Reload(LocDocAttribute source) => Value = source.Value;

    public override string ToString() => $"{Name} = {Value}";
}

public sealed class LocDocAttributeCollection(LocDocFieldCollection? fields) : LocDocCollection<LocDocAttribute>(fields?.Doc)
{
    /// <summary>The document's fields. Only these can have a value.</summary>
    public LocDocFieldCollection Fields { get; } = fields!;

    /// <summary>Returns "" if the field has no value here.</summary>
    public string TryGetValue(string name) => this[name]?.Value ?? "";

    /// <param name="value">"" removes the value.</param>
    /// <returns>Null if the document has no such field, or if the value was removed.</returns>
    public LocDocAttribute? SetValue(string name, string? value)
    {
        if (Fields[name] is not { } field)
            return null;
        if (string.IsNullOrEmpty(value))
        {
            Remove(name);
            return null;
        }
        if (this[name] is not { } attribute)
            return Add(new LocDocAttribute(field, value));
        attribute.Value = value;
        return attribute;
    }

    protected override LocDocAttribute DuplicateAdd(LocDocAttribute existing, LocDocAttribute added)
    {
        existing.Value = added.Value;
        return existing;
    }

    protected override LocDocAttribute Make(string name) => new(Fields[name], "");

    protected override void Reload(LocDocAttribute item, LocDocAttribute source) => item.Reload(source);
}

public static class LocDocToggle
{
    /// <summary>Accepts "1" and "true".</summary>
    public static bool ToBool(string? value) =>
        value is [>= '0' and <= '9', ..] ? value == "1" : bool.TryParse(value, out var isYes) && isYes;
}
