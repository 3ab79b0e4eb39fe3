namespace Platform.GameDataSheet;

/// <summary>The data file of the sheets. For each segment it contains changed values for the fields of templates.</summary>
public sealed class SegmentDataAsset
{
    public const string FILE_NAME = "GameDataSheetsData.json";

    /// <summary>The path of the built-in file in the content folder.</summary>
    public const string FILE_PATH = $"GameDataSheets/{FILE_NAME}";

    public int ID { get; init; }

    public List<SegmentData?> Segments { get; init; } = [];
}

/// <summary>All changes of a segment, by template.</summary>
public sealed class SegmentData
{
    /// <summary>The segment that every player belongs to.</summary>
    public const string DEFAULT_SEGMENT = "";

    [NonSerialized]
    private readonly Dictionary<int, ObjectRootNode> m_tidToObjectDataMap = [];

    public string? Name { get; init; }

    /// <summary>The changed templates as read from the file. Some may be null.</summary>
    public List<ObjectRootNode?> Objects { get; init; } = [];

    public IEnumerable<int> TIDs => m_tidToObjectDataMap.Keys;

    public ObjectRootNode? this[int tid] => m_tidToObjectDataMap.GetValueOrDefault(tid);

    /// <summary>Prepares the changes for use. If a template appears twice, the first entry counts.</summary>
    public void Initialize()
    {
        foreach (var root in Objects.OfType<ObjectRootNode>())
        {
            root.Initialize();
            m_tidToObjectDataMap.TryAdd(root.TID, root);
        }
    }
}

/// <summary>A template that is notified after the values of a segment were applied to it.</summary>
public interface ISegmentNotificationReceiver
{
    void OnOverridesApplied(string segment);
}
