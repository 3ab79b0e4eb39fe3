namespace Platform.GameDataSheet;

/// <summary>One class that sheets can set.</summary>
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

    /// <summary>For a class that is marked in the code.</summary>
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

    /// <summary>Without those of its bases.</summary>
    public IReadOnlyList<FieldDefinition> Fields => m_fields;

    public int ID => m_id;

    /// <summary>0: it has no base.</summary>
    public int BaseID => m_baseID;

    /// <summary>An editor reads it from sheets, and never writes it back.</summary>
    public bool ImportOnly => m_importOnly;

    public ObjectDefinition? BaseObjectDefinition => m_baseObjectDefinition;

    public Type? ResolvedType => m_resolvedType ??= TypeNames.FindAuthored(m_typeName);

    /// <summary>Of a marked class: it follows from the full name, so a data file stays right while the code grows.</summary>
    public static int IDOf(Type type) => HashAlgorithms.DJBHash(type.FullName!);

    /// <summary>Its own first.</summary>
    public IEnumerable<FieldDefinition> FieldsIncludingInBaseObjectDefinitions() =>
        m_fields.Concat(BaseObjectDefinition?.FieldsIncludingInBaseObjectDefinitions() ?? []);

    public FieldDefinition? FindNamedField(string? fieldName) => FieldsIncludingInBaseObjectDefinitions().FirstOrDefault(it => it.Name == fieldName);

    /// <summary>Its own id counts too.</summary>
    public bool IsDerivedFrom(int objectID) => objectID > 0 && IsDerivedFromRecursive(objectID);

    public bool IsDerivedFromRecursive(int objectID) => objectID == m_id || BaseObjectDefinition?.IsDerivedFromRecursive(objectID) == true;

    internal void Initialize(SheetIndex index)
    {
        // A base that leads back to this one would be searched for ever.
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
