/// <summary>Tells an editor how to show a field of authored data.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class FieldMarkerAttribute : Attribute;

/// <summary>A mark that says what its field may hold. The content check asks it about every authored value.</summary>
public interface IFieldCheck
{
    void Check(ContentReport report, object owner, string field, object? value);
}

/// <summary>The members of the enumeration can be combined.</summary>
public sealed class EnumFlagAttribute : FieldMarkerAttribute;

/// <summary>The enumeration is shown bit by bit.</summary>
[AttributeUsage(AttributeTargets.Enum | AttributeTargets.Field)]
public sealed class BitEnumAttribute : FieldMarkerAttribute;

/// <summary>The number is a layer of the drawing order.</summary>
public sealed class LayerFieldAttribute : FieldMarkerAttribute;

/// <summary>The editor writes this text itself.</summary>
public sealed class FillStringAttribute : FieldMarkerAttribute;
