namespace MORV.Shared;

/// <summary>The segments that begin and end at certain dates, as defined in <c>content/settings/SegmentDefinitions.json</c>.</summary>
[CreateETLObjectType("segmentdefinitions")]
public sealed class SegmentDefinitions : TemplateObject
{
    public const string FILE_NAME = "SegmentDefinitions";
    public const int DEFAULT_TID = 1_080_583_410;

    [DataSheetField("timedSegments"), JsonProperty("TimedSegments")] [ReorderableListField] public List<TimedSegment?> m_timedSegments = [];

    public IReadOnlyList<TimedSegment?> TimedSegments => m_timedSegments;
}
