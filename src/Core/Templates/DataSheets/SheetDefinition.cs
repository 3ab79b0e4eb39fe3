namespace Platform.GameDataSheet;

/// <summary>A sheet of the game designers: the names of its columns, and the classes that its rows describe.</summary>
public sealed class SheetDefinition()
{
    public const int MAX_LIST_MAPPINGS = 3;

    private readonly string m_name = "";
    private readonly string m_objectName = DataSheetAttribute.DEFAULT_OBJECT_NAME;
    private readonly string m_segmentName = DataSheetAttribute.DEFAULT_SEGMENT_NAME;
    private readonly string m_createPathName = DataSheetAttribute.DEFAULT_CREATE_PATH_NAME;
    private readonly List<ListMapping> m_listMappings = [];
    private readonly List<int> m_objectDefinitionIDs = [];

    [NonSerialized]
    private List<ObjectDefinition> m_objects = [];

    public SheetDefinition(DataSheetAttribute sheet, int objectDefinitionID, IEnumerable<DataSheetListLayoutAttribute> lists) : this()
    {
        m_name = sheet.Name ?? "";
        m_objectName = sheet.ObjectName;
        m_segmentName = sheet.SegmentName;
        m_createPathName = sheet.CreatePathName;
        m_objectDefinitionIDs.Add(objectDefinitionID);
        m_listMappings.AddRange(
            lists.Where(list => list.Validate()).Select(list => new ListMapping(list.FieldName, list.IndexColumnName, list.RootDataColumnName)));
    }

    public string Name => m_name;

    /// <summary>The column with the name of the row's object.</summary>
    public string ObjectName => m_objectName;

    /// <summary>The column with the name of the row's segment.</summary>
    public string SegmentName => m_segmentName;

    /// <summary>The column with the path for the file of a new template.</summary>
    public string CreatePathName => m_createPathName;

    public IReadOnlyList<ListMapping> ListMappings => m_listMappings;

    public IReadOnlyList<ObjectDefinition> Objects => m_objects;

    internal void Initialize(SheetIndex index)
    {
        m_objects = [.. m_objectDefinitionIDs.Select(id => index.ByID.GetValueOrDefault(id)).OfType<ObjectDefinition>()];
        if (m_listMappings.Count > MAX_LIST_MAPPINGS)
            index.Errors.Add($"The sheet {m_name} has more than {MAX_LIST_MAPPINGS} list mappings");
    }
}

/// <summary>A list whose entries have their own rows in the sheet.</summary>
public sealed class ListMapping(string fieldName = "", string indexColumnName = "", string dataRootColumnName = "")
{
    private readonly string m_fieldName = fieldName, m_indexColumnName = indexColumnName, m_dataRootColumnName = dataRootColumnName;

    public string FieldName => m_fieldName;

    public string IndexColumnName => m_indexColumnName;

    public string DataRootColumnName => m_dataRootColumnName;
}
