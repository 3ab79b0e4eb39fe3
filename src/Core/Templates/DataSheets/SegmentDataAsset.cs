namespace Platform.GameDataSheet;

/// <summary>The data file of the sheets: other values for fields of templates, segment by segment.</summary>
public sealed class SegmentDataAsset
{
    public const string FILE_NAME = "GameDataSheetsData.json";

    /// <summary>Of the built-in one, in the content folder.</summary>
    public const string FILE_PATH = $"GameDataSheets/{FILE_NAME}";

    public int ID { get; init; }

    public List<SegmentData?> Segments { get; init; } = [];
}

/// <summary>What one segment changes, template by template.</summary>
public sealed class SegmentData
{
    /// <summary>Every player is in it.</summary>
    public const string DEFAULT_SEGMENT = "";

    [NonSerialized]
    private readonly Dictionary<int, ObjectRootNode> m_tidToObjectDataMap = [];

    public string? Name { get; init; }

    /// <summary>As the file has them: there may be gaps.</summary>
    public List<ObjectRootNode?> Objects { get; init; } = [];

    public IEnumerable<int> TIDs => m_tidToObjectDataMap.Keys;

    public ObjectRootNode? this[int tid] => m_tidToObjectDataMap.GetValueOrDefault(tid);

    /// <summary>Of two trees for one template the first counts.</summary>
    public void Initialize()
    {
        foreach (var root in Objects.OfType<ObjectRootNode>())
        {
            root.Initialize();
            m_tidToObjectDataMap.TryAdd(root.TID, root);
        }
    }
}

/// <summary>A template that wants to know when a segment's values were written into it.</summary>
public interface ISegmentNotificationReceiver
{
    void OnOverridesApplied(string segment);
}
