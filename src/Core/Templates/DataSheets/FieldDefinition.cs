using System.Reflection;
using Newtonsoft.Json;

namespace Platform.GameDataSheet;

/// <summary>One field that sheets can set.</summary>
public sealed class FieldDefinition()
{
    private readonly string m_name = "", m_variableName = "";
    private readonly int m_objectDefinitionID;
    private readonly bool m_importOnly;

    /// <summary>For a field that is marked in the code.</summary>
    internal FieldDefinition(FieldInfo field) : this()
    {
        var marker = field.GetCustomAttribute<DataSheetFieldAttribute>();
        m_name = marker?.Name ?? field.Name;
        m_variableName = field.Name;
        m_importOnly = marker?.ImportOnly ?? false;
    }

    /// <summary>What the sheet calls it.</summary>
    public string Name => m_name;

    /// <summary>What the class calls it.</summary>
    public string VariableName => m_variableName;

    public bool ImportOnly => m_importOnly;

    /// <summary>Null: the class has no such field.</summary>
    [JsonIgnore]
    public FieldInfo? FieldInfo { get; private set; }

    /// <summary>Of the object that it holds.</summary>
    [JsonIgnore]
    public ObjectDefinition? ObjectDefinition { get; private set; }

    /// <summary>Of the objects that it holds a list of.</summary>
    [JsonIgnore]
    public ObjectDefinition? GenericObjectDefinition { get; private set; }

    /// <summary>It names other files.</summary>
    public bool IsAsset =>
        FieldInfo is not null && (FieldInfo.IsDefined(typeof(AssetDataSheetFieldAttribute)) || FieldInfo.IsDefined(typeof(TemplateIDFieldAttribute)));

    public bool IsList => ListGenericType is not null;

    public Type? ListType => IsList ? FieldInfo!.FieldType : null;

    public Type? ListGenericType => ItemTypeOf(FieldInfo?.FieldType);

    /// <summary>That of the class, else of its nearest base that has one.</summary>
    public static T? GetMostDerivedAttribute<T>(Type? type) where T : Attribute =>
        type is null ? null : type.GetCustomAttributes<T>(inherit: false).FirstOrDefault() ?? GetMostDerivedAttribute<T>(type.BaseType);

    /// <summary>Null for what is no list.</summary>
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
