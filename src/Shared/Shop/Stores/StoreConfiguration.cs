namespace MORV.Shared;

/// <summary>A configuration of a store: who can use it, what it sells, and when it is refreshed.</summary>
[DataSheetObject("storeConfiguration")]
public sealed class StoreConfiguration : AutoPropertyBase, ITaggedItem
{
    /// <summary>Null if it is always available.</summary>
    [DataSheetField("timeRestrictions")] public DateTimeConstraints? m_timeRestrictions;

    [DataSheetField("weight")] public float m_weight;
    [DataSheetField("catalogID"), TemplateIDField(typeof(CatalogDefinitionTemplate))] private readonly int m_catalogDefinitionID;

    /// <summary>0 for as many as the catalogue has entries.</summary>
    [DataSheetField("slotsAvailable")] private readonly int m_numSlotsAvailable;

    [DataSheetField("requirements"), TemplateIDField(typeof(RequirementListTemplate))] public int m_requirementsTemplateID;

    /// <summary>The segments of players who can use this configuration; empty for all players.</summary>
    [DataSheetField("segments")] public List<string> m_segments = [];

    /// <summary>The item tags by which the store can be divided into sections.</summary>
    [DataSheetField("tags")] private readonly List<string> m_tags = [];

    [DataSheetField("refreshSettings")] private readonly RefreshSettings? m_refreshSettings;

    public DateTimeConstraints? TimeRestrictions => m_timeRestrictions;
    public float Weight => m_weight;
    public int CatalogDefinitionID => m_catalogDefinitionID;
    public int NumSlotsAvailable => m_numSlotsAvailable;
    public int RequirementsTemplateID => m_requirementsTemplateID;
    public IReadOnlyList<string>? Segments => m_segments;
    public IReadOnlyList<string>? Tags => m_tags;
    public RefreshSettings? RefreshSettings => m_refreshSettings;

    public bool IsAvailable(RequirementsProcessor reqsProcessor, IReadOnlyList<string> activeSegments) =>
        IsActiveInSegment(activeSegments)
        && m_timeRestrictions?.IsActiveNow(reqsProcessor.UtcNow) != false
        && reqsProcessor.TestRequirements(m_requirementsTemplateID);

    public bool IsActiveInSegment(IReadOnlyList<string>? activeSegments)
    {
        List<string> named = [.. (m_segments ?? []).Where(segment => !string.IsNullOrEmpty(segment))];
        return named.Count == 0 || named.Intersect(activeSegments ?? [], StringComparer.OrdinalIgnoreCase).Any();
    }
}
