using System.Reflection;
using Newtonsoft.Json;

namespace Platform.GameDataSheet;

/// <summary>A field that data sheets can change.</summary>
public sealed class FieldDefinition()
{
    private readonly string m_name = "", m_variableName = "";
    private readonly int m_objectDefinitionID;
    private readonly bool m_importOnly;

    /// <summary>Creates the definition of a field that is marked in the code.</summary>
    internal FieldDefinition(FieldInfo field) : this()
    {
        var marker = field.GetCustomAttribute<DataSheetFieldAttribute>();
        m_name = marker?.Name ?? field.Name;
        m_variableName = field.Name;
        m_importOnly = marker?.ImportOnly ?? false;
    }

    /// <summary>The field's name in the sheet.</summary>
    public string Name => m_name;

    /// <summary>The field's name in the class.</summary>
    public string VariableName => m_variableName;

    public bool ImportOnly => m_importOnly;

    /// <summary>The field itself, or null if the class has no such field.</summary>
    [JsonIgnore]
    public FieldInfo? FieldInfo { get; private set; }

    /// <summary>The definition of the object in the field.</summary>
    [JsonIgnore]
    public ObjectDefinition? ObjectDefinition { get; private set; }

    /// <summary>The definition of the list entries, if the field is a list.</summary>
    [JsonIgnore]
    public ObjectDefinition? GenericObjectDefinition { get; private set; }

    /// <summary>Whether the field refers to other files.</summary>
    [PublicAPI]
    public bool IsAsset =>
        FieldInfo is not null && (FieldInfo.IsDefined(typeof(AssetDataSheetFieldAttribute)) || FieldInfo.IsDefined(typeof(TemplateIDFieldAttribute)));

    public bool IsList => ListGenericType is not null;

    [PublicAPI] public Type? ListType => IsList ? FieldInfo!.FieldType : null;

    public Type? ListGenericType => ItemTypeOf(FieldInfo?.FieldType);

    /// <summary>Returns the attribute of the class, or of the nearest base class that has it.</summary>
    [PublicAPI]
    public static T? GetMostDerivedAttribute<T>(Type? type) where T : Attribute =>
        type is null ? null : type.GetCustomAttributes<T>(inherit: false).FirstOrDefault() ?? GetMostDerivedAttribute<T>(type.BaseType);

    /// <summary>Returns the type of the entries, or null if the type isn't a list.</summary>
    internal static Type? ItemTypeOf(Type? type) =>
        type is null ? null
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0]
        : ItemTypeOf(type.BaseType);

    /// <returns>Whether the class has the field.</returns>
    internal bool Initialize(SheetIndex index, Type owner)
    {
        FieldInfo = owner.GetFieldIncludeBase(m_variableName, DataContracts.OWN);
        if (FieldInfo is null)
            return false;
        ObjectDefinition = index.ByID.GetValueOrDefault(m_objectDefinitionID) ?? index.ByType.GetValueOrDefault(FieldInfo.FieldType);
        GenericObjectDefinition = ListGenericType is { } item ? index.ByType.GetValueOrDefault(item) : null;
        return true;
    }
}
