namespace Platform.GameDataSheet;

/// <summary>
/// Writes the values of a player's segments into a template that was just read. Nothing is ever written back: for other
/// segments the template is read anew. It doesn't change once it is made, so the service shares one among all players.
/// </summary>
public sealed class GameDataSheetManager
{
    private readonly Dictionary<string, SegmentData> m_segmentNameToSegmentDataMap = [];

    // PERF: the definitions take some time, and only a value that is to be written needs them.
    private readonly Lazy<bool> m_isFitToWrite;

    /// <summary>Where the two are missing, faulty or don't belong together, that is logged and nothing is ever changed.</summary>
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

    public ObjectDefinition? GetObjectDefinition(int id) => SheetTemplate?.FindObjectDefinition(id);

    /// <summary>Those that a player can be put into: all but the default one.</summary>
    public void AddSegmentNamesToList(List<string> segmentList) =>
        segmentList.AddRange(AllSegmentNames.Where(name => name != SegmentData.DEFAULT_SEGMENT));

    /// <summary>The templates and layouts that these segments change, with the default one.</summary>
    public IEnumerable<int> ChangedTIDs(IEnumerable<string> segments) =>
        segments.Prepend(SegmentData.DEFAULT_SEGMENT).SelectMany(segment => m_segmentNameToSegmentDataMap.GetValueOrDefault(segment)?.TIDs ?? []);

    /// <summary>The default segment first, then the player's in their order: the last one wins.</summary>
    public void UpdateObject(TemplateObject template, IEnumerable<string> segments) =>
        UpdateObject(template.TID, template, type => type.IsInstanceOfType(template) ? template : null, segments);

    /// <summary>For what is made of parts, as a layout is of components.</summary>
    /// <param name="partOf">Gives its first part of a class, or null.</param>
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
