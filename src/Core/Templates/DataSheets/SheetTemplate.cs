namespace Platform.GameDataSheet;

/// <summary>
/// Defines which fields of which classes data sheets may change, and their names in the sheets. These are the ones listed in its file, and
/// those marked in the code: single fields with <see cref="DataSheetFieldAttribute"/>, whole classes with
/// <see cref="DataSheetObjectAttribute.AllFields"/>. Safe on any thread.
/// </summary>
[CreateETLObjectType("sheet")]
public sealed class SheetTemplate : TemplateObject
{
    public const string FACTORY_FILE_PATH = "GameDataSheets/GameDataSheets";

    private readonly int m_id;
    [ReorderableListField] private readonly List<SheetDefinition> m_sheets = [];
    [ReorderableListField] private readonly List<ObjectDefinition> m_objectDefinitions = [];

    [NonSerialized]
    private readonly Lock m_initializing = new();

    [NonSerialized]
    private volatile SheetIndex? m_index;

    /// <summary>Whether errors in the definitions aren't logged. They still have an effect.</summary>
    public static bool SuppressErrors { get; set; }

    internal static LogSubSystem SubSys { get; } = LogSubSystem.Create("GameDataSheet");

    /// <summary>Identifies the definitions. A data file with another id doesn't match them.</summary>
    public int ID => m_id;

    public IReadOnlyList<SheetDefinition> Sheets => Index.Sheets;

    public IReadOnlyList<ObjectDefinition> ObjectDefinitions => Index.Definitions;

    /// <summary>Whether the definitions refer to anything that doesn't exist in this program.</summary>
    public bool AnyErrors => Index.Errors.Count > 0;

    private SheetIndex Index => m_index ?? InitializeOnce();

    /// <summary>Resolves the classes and fields now instead of on first use.</summary>
    [PublicAPI]
    public void Initialize(bool forceReinit)
    {
        if (forceReinit)
            m_index = null;
        InitializeOnce();
    }

    [PublicAPI]
    public SheetDefinition? FindSheetDefinition(string? sheetName) => Sheets.FirstOrDefault(sheet => sheet.Name == sheetName);

    public ObjectDefinition? FindObjectDefinition(int objectDefinitionID) => Index.ByID.GetValueOrDefault(objectDefinitionID);

    [PublicAPI]
    public ObjectDefinition? FindObjectDefinition(string? objectName) =>
        string.IsNullOrEmpty(objectName) ? null : ObjectDefinitions.FirstOrDefault(definition => definition.Name == objectName);

    [PublicAPI]
    public ObjectDefinition? FindObjectDefinition(Type? type) => type is null ? null : Index.ByType.GetValueOrDefault(type);

    [PublicAPI]
    public List<ObjectDefinition> FindObjectDefinitionsDerivedFromType(Type type) =>
        [.. ObjectDefinitions.Where(definition => definition.ResolvedType != type && type.IsAssignableFrom(definition.ResolvedType))];

    public override void Check(ContentReport report)
    {
        foreach (var error in Index.Errors)
            report.Error(this, nameof(m_objectDefinitions), error);
    }

    private SheetIndex InitializeOnce()
    {
        lock (m_initializing)
        {
            if (m_index is { } done)
                return done;
            var index = new SheetIndex(m_sheets, m_objectDefinitions);
            if (index.Errors.Count > 0 && !SuppressErrors)
            {
                index.Errors.ForEach(error => SubSys.Error(error));
                SubSys.Error("SheetTemplate had errors during initialization and might need to be regenerated.");
            }
            return m_index = index;
        }
    }
}
