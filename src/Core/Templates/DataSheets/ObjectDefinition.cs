namespace Platform.GameDataSheet;

/// <summary>A class whose objects data sheets can change.</summary>
public sealed class ObjectDefinition()
{
    private readonly string m_name = "", m_typeName = "";
    private readonly List<FieldDefinition> m_fields = [];
    private readonly int m_id, m_baseID;
    private readonly bool m_importOnly;

    [NonSerialized]
    private Type? m_resolvedType;

    [NonSerialized]
    private ObjectDefinition? m_baseObjectDefinition;

    /// <summary>Creates the definition of a class that is marked in the code.</summary>
    internal ObjectDefinition(Type type, DataSheetObjectAttribute? marker, int baseID, List<FieldDefinition> fields) : this()
    {
        m_resolvedType = type;
        m_typeName = type.FullName!;
        m_name = marker?.Name ?? type.Name;
        m_id = IDOf(type);
        m_baseID = baseID;
        m_fields = fields;
        m_importOnly = marker?.ImportOnly ?? false;
    }

    public string Name => m_name;

    public string TypeName => m_typeName;

    /// <summary>The fields of the class, without those of its base classes.</summary>
    public IReadOnlyList<FieldDefinition> Fields => m_fields;

    public int ID => m_id;

    /// <summary>The id of the base class's definition, or 0 if there is none.</summary>
    public int BaseID => m_baseID;

    /// <summary>Whether an editor only reads these objects from sheets, and never writes them back.</summary>
    public bool ImportOnly => m_importOnly;

    public ObjectDefinition? BaseObjectDefinition => m_baseObjectDefinition;

    public Type? ResolvedType => m_resolvedType ??= TypeNames.FindAuthored(m_typeName);

    /// <summary>Returns the id of a marked class. It is calculated from the full name, so that data files stay valid when the code grows.</summary>
    public static int IDOf(Type type) => HashAlgorithms.DJBHash(type.FullName!);

    /// <summary>Returns the fields of this class, followed by those of its base classes.</summary>
    public IEnumerable<FieldDefinition> FieldsIncludingInBaseObjectDefinitions() =>
        m_fields.Concat(BaseObjectDefinition?.FieldsIncludingInBaseObjectDefinitions() ?? []);

    public FieldDefinition? FindNamedField(string? fieldName) => FieldsIncludingInBaseObjectDefinitions().FirstOrDefault(it => it.Name == fieldName);

    /// <summary>Whether this is the definition with the given id, or is derived from it.</summary>
    [PublicAPI]
    public bool IsDerivedFrom(int objectID) => objectID > 0 && IsDerivedFromRecursive(objectID);

    public bool IsDerivedFromRecursive(int objectID) => objectID == m_id || BaseObjectDefinition?.IsDerivedFromRecursive(objectID) == true;

    internal void Initialize(SheetIndex index)
    {
        // A circular base reference is ignored, because it would cause an endless search.
        var found = m_baseID == 0 ? null : index.ByID.GetValueOrDefault(m_baseID);
        m_baseObjectDefinition = found?.IsDerivedFromRecursive(m_id) == false ? found : null;
        if (m_baseID != 0 && m_baseObjectDefinition is null)
            index.Errors.Add($"Failed to find base object definition with ID {m_baseID}");

        foreach (var field in ResolvedType is null ? [] : m_fields)
        {
            if (!field.Initialize(index, ResolvedType!))
                index.Errors.Add($"Failed to get FieldInfo for ObjectDefinition {m_name} field {field.VariableName}");
        }
    }
}
