namespace Platform.GameDataSheet;

/// <summary>The data file of the sheets: other values for fields of templates, segment by segment.</summary>
public sealed class SegmentDataAsset
{
    public const string FILE_NAME = "GameDataSheetsData.json";

    /// <summary>Of the built-in one, in the content folder.</summary>
    public const string FILE_PATH = $"GameDataSheets/{FILE_NAME}";

    public int ID { get; init; }

    public List<SegmentData> Segments { get; init; } = [];
}

public sealed class SegmentData
{
    /// <summary>Every player is in it.</summary>
    public const string DEFAULT_SEGMENT = "";

    public string? Name { get; init; }

    public List<ObjectRootNode> Objects { get; init; } = [];
}

/// <summary>A template that wants to know when a segment's values were written into it.</summary>
public interface ISegmentNotificationReceiver
{
    void OnOverridesApplied(string segment);
}
