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

    /// <summary>With real line breaks; it may be given with "\n" in their place.</summary>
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

    /// <summary>On one line, as the file has it.</summary>
    public string UnwrappedValue => Value.Replace(LocDoc.REPL_NL, LocDoc.REPL_NL_SUBST);

    /// <summary>False where there is none.</summary>
    public static implicit operator bool(LocDocAttribute? attribute) => attribute?.ToBool() ?? false;

    /// <exception cref="InvalidOperationException">The field isn't one for yes or no.</exception>
    public bool ToBool() => Field.FieldType == LocDocField.LocDocFieldType.Toggle
        ? LocDocToggle.ToBool(Value)
        : throw new InvalidOperationException($"{Name} is not a toggle");

    public void Reload(LocDocAttribute source) => Value = source.Value;

    public override string ToString() => $"{Name} = {Value}";
}

public sealed class LocDocAttributeCollection(LocDocFieldCollection? fields) : LocDocCollection<LocDocAttribute>(fields?.Doc)
{
    /// <summary>The document's; only these can have a value.</summary>
    public LocDocFieldCollection Fields { get; } = fields!;

    /// <summary>"" where the field has no value here.</summary>
    public string TryGetValue(string name) => this[name]?.Value ?? "";

    /// <param name="value">"" takes the value away.</param>
    /// <returns>Null: the document has no such field, or the value is gone.</returns>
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
    /// <summary>"1" and "true" are yes.</summary>
    public static bool ToBool(string? value) =>
        value is [>= '0' and <= '9', ..] ? value == "1" : bool.TryParse(value, out var isYes) && isYes;
}
