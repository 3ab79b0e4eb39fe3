/// <summary>Tells an editor how to show a field of authored data.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class FieldMarkerAttribute : Attribute;

/// <summary>An attribute that restricts the values of its field. The content check uses it to validate every authored value.</summary>
public interface IFieldCheck
{
    void Check(ContentReport report, object owner, string field, object? value);
}

/// <summary>Marks an enumeration whose members can be combined.</summary>
public sealed class EnumFlagAttribute : FieldMarkerAttribute;

/// <summary>Marks an enumeration whose bits are shown one by one.</summary>
[AttributeUsage(AttributeTargets.Enum | AttributeTargets.Field)]
public sealed class BitEnumAttribute : FieldMarkerAttribute;

/// <summary>Marks a layer in the drawing order.</summary>
public sealed class LayerFieldAttribute : FieldMarkerAttribute;

/// <summary>Marks a text that the editor itself fills in.</summary>
public sealed class FillStringAttribute : FieldMarkerAttribute;
