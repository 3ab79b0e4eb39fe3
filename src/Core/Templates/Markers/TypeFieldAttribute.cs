/// <summary>Marks a text that contains the name of a class derived from this one.</summary>
public sealed class TypeFieldAttribute(Type baseType) : FieldMarkerAttribute, IFieldCheck
{
    public Type BaseType => baseType;

    public void Check(ContentReport report, object owner, string field, object? value)
    {
        if (value is string { Length: > 0 } name && !baseType.IsAssignableFrom(TypeNames.FindAuthored(name)))
            report.Error(owner, field, $"\"{name}\" isn't the name of a class derived from {baseType.Name}");
    }
}
