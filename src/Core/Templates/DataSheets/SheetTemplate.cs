using Newtonsoft.Json.Serialization;

namespace Platform.GameDataSheet;

/// <summary>Says which fields of which classes a data sheet may set, and by which names it calls them.</summary>
public sealed class SheetTemplate : TemplateObject
{
    public const string FACTORY_FILE_PATH = "GameDataSheets/GameDataSheets";

    private readonly int m_id;
    private readonly List<ObjectDefinition> m_objectDefinitions = [];

    /// <summary>A data file that doesn't repeat it was made for other definitions.</summary>
    public int ID => m_id;

    public IReadOnlyList<ObjectDefinition> ObjectDefinitions => m_objectDefinitions;

    /// <summary>What the definitions name that this program doesn't have.</summary>
    public IEnumerable<string> Errors => m_objectDefinitions.SelectMany(ErrorsOf);

    public ObjectDefinition? FindObjectDefinition(int objectDefinitionID) => m_objectDefinitions.Find(it => it.ID == objectDefinitionID);

    /// <summary>Among the definition's own fields, then among those of its bases.</summary>
    public JsonProperty? FindNamedField(ObjectDefinition definition, string? fieldName)
    {
        if (definition.Fields.FirstOrDefault(it => it.Name == fieldName) is { } own)
            return definition.MemberOf(own);
        return FindObjectDefinition(definition.BaseID) is { } baseDefinition ? FindNamedField(baseDefinition, fieldName) : null;
    }

    public override void Check(ContentReport report)
    {
        foreach (var error in Errors)
            report.Error(this, nameof(m_objectDefinitions), error);
    }

    private IEnumerable<string> ErrorsOf(ObjectDefinition definition)
    {
        if (definition.ResolvedType is null)
            return [$"Failed to get type {definition.TypeName}"];
        if (definition.BaseID != 0 && FindObjectDefinition(definition.BaseID) is null)
            return [$"Failed to find base object definition with ID {definition.BaseID}"];
        return definition.Fields.Where(it => definition.MemberOf(it) is null)
            .Select(it => $"Failed to get FieldInfo for ObjectDefinition {definition.Name} field {it.VariableName}");
    }
}

/// <summary>One class that sheets can set.</summary>
public sealed class ObjectDefinition
{
    private readonly string m_name = "", m_typeName = "";
    private readonly List<FieldDefinition> m_fields = [];
    private readonly int m_id, m_baseID;

    public string Name => m_name;

    public string TypeName => m_typeName;

    public IReadOnlyList<FieldDefinition> Fields => m_fields;

    public int ID => m_id;

    /// <summary>0: it has no base.</summary>
    public int BaseID => m_baseID;

    public Type? ResolvedType => TypeNames.FindAuthored(m_typeName);

    internal JsonProperty? MemberOf(FieldDefinition definition) =>
        ResolvedType is { } type && DataContracts.Instance.ResolveContract(type) is JsonObjectContract contract
            ? contract.Properties.GetProperty(definition.VariableName, StringComparison.Ordinal)
            : null;
}

/// <summary>One field that sheets can set.</summary>
public sealed class FieldDefinition
{
    private readonly string m_name = "", m_variableName = "";

    /// <summary>What the sheet calls it.</summary>
    public string Name => m_name;

    /// <summary>What the class calls it.</summary>
    public string VariableName => m_variableName;
}
