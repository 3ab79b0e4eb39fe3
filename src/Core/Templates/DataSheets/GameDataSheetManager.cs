namespace Platform.GameDataSheet;

/// <summary>
/// Applies the values of a player's segments to templates that were just loaded. This can't be undone, so templates are loaded again for
/// other segments. Immutable, so that the service can share one instance among all players.
/// </summary>
public sealed class GameDataSheetManager
{
    private readonly Dictionary<string, SegmentData> m_segmentNameToSegmentDataMap = [];

    // PERF: evaluated lazily, because resolving the definitions takes time, and is only needed if a value must be changed.
    private readonly Lazy<bool> m_isFitToWrite;

    /// <summary>If the sheets or their data are missing, or if they don't match, this is logged, and no template is ever changed.</summary>
    public GameDataSheetManager(SheetTemplate? sheetTemplate, SegmentDataAsset? data)
    {
        SheetTemplate = sheetTemplate;
        m_isFitToWrite = new(() =>
        {
            if (!SheetTemplate!.AnyErrors)
                return true;
            SheetTemplate.SubSys.Error("SheetTemplate had errors in initialization, ignoring all SegmentData");
            return false;
        });
        if (FaultOf(sheetTemplate, data) is { } fault)
        {
            SheetTemplate.SubSys.Error(fault);
            return;
        }
        foreach (var segment in data!.Segments)
        {
            if (segment is { Name: not null } && m_segmentNameToSegmentDataMap.TryAdd(segment.Name, segment))
                segment.Initialize();
        }
    }

    public SheetTemplate? SheetTemplate { get; }

    public IEnumerable<string> AllSegmentNames => m_segmentNameToSegmentDataMap.Keys;

    [PublicAPI]
    public ObjectDefinition? GetObjectDefinition(int id) => SheetTemplate?.FindObjectDefinition(id);

    /// <summary>Adds the names of all segments that players can be assigned to, which excludes the default one.</summary>
    public void AddSegmentNamesToList(List<string> segmentList) =>
        segmentList.AddRange(AllSegmentNames.Where(name => name != SegmentData.DEFAULT_SEGMENT));

    /// <summary>Returns the ids of the templates and layouts that these segments and the default segment change.</summary>
    public IEnumerable<int> ChangedTIDs(IEnumerable<string> segments) =>
        segments.Prepend(SegmentData.DEFAULT_SEGMENT).SelectMany(segment => m_segmentNameToSegmentDataMap.GetValueOrDefault(segment)?.TIDs ?? []);

    /// <summary>Applies the default segment and then the given ones in order, so that the last one wins.</summary>
    public void UpdateObject(TemplateObject template, IEnumerable<string> segments) =>
        UpdateObject(template.TID, template, type => type.IsInstanceOfType(template) ? template : null, segments);

    /// <summary>Applies the segments to something that consists of parts, like a layout with its components.</summary>
    /// <param name="partOf">Returns the first part of a given class, or null.</param>
    public void UpdateObject(int tid, object loaded, Func<Type, object?> partOf, IEnumerable<string> segments)
    {
        foreach (var segment in segments.Prepend(SegmentData.DEFAULT_SEGMENT))
        {
            if (tid == 0 || m_segmentNameToSegmentDataMap.GetValueOrDefault(segment)?[tid] is not { } root || !m_isFitToWrite.Value)
                continue;
            root.UpdateObject(SheetTemplate!, partOf);
            (loaded as ISegmentNotificationReceiver)?.OnOverridesApplied(segment);
        }
    }

    private static string? FaultOf(SheetTemplate? sheets, SegmentDataAsset? data) =>
        sheets is null ? "Failed to load SheetTemplate"
        : data is null ? "Failed to load SegmentDataAsset"
        : data.ID != sheets.ID ? $"SheetTemplate.ID {sheets.ID} != SegmentDataAsset.ID {data.ID}, ignoring all SegmentData"
        : null;
}
