namespace Platform.GameDataSheet;

/// <summary>
/// Writes the values of a player's segments into a template that was just read. Nothing is ever written back: for other
/// segments the template is read anew. It doesn't change once it is made, so the service shares one among all players.
/// </summary>
public sealed class GameDataSheetManager
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create("GameDataSheet");

    private readonly SheetTemplate? m_sheetTemplate;
    private readonly Dictionary<string, ILookup<int, ObjectRootNode>> m_segments = [];

    /// <summary>Where the two are missing, faulty or don't belong together, that is logged and nothing is ever changed.</summary>
    public GameDataSheetManager(SheetTemplate? sheetTemplate, SegmentDataAsset? data)
    {
        if (FaultOf(sheetTemplate, data) is { } fault)
        {
            sm_log.Error(fault);
            return;
        }
        m_sheetTemplate = sheetTemplate;
        foreach (var segment in data!.Segments.Where(segment => segment is { Name: not null }))
            m_segments.TryAdd(segment.Name!, segment.Objects.ToLookup(root => root.TID));
    }

    public IEnumerable<string> AllSegmentNames => m_segments.Keys;

    /// <summary>The default segment first, then the player's in their order: the last one wins.</summary>
    public void UpdateObject(TemplateObject template, IEnumerable<string> segments)
    {
        foreach (var segment in segments.Prepend(SegmentData.DEFAULT_SEGMENT))
        {
            if (m_segments.GetValueOrDefault(segment)?[template.TID].FirstOrDefault() is not { } root)
                continue;
            root.UpdateObject(m_sheetTemplate!, template);
            (template as ISegmentNotificationReceiver)?.OnOverridesApplied(segment);
        }
    }

    private static string? FaultOf(SheetTemplate? sheets, SegmentDataAsset? data) =>
        sheets is null ? "Failed to load SheetTemplate"
        : sheets.Errors.Any() ? $"SheetTemplate had errors in initialization, ignoring all SegmentData\n{string.Join('\n', sheets.Errors)}"
        : data is null ? "Failed to load SegmentDataAsset"
        : data.ID != sheets.ID ? $"SheetTemplate.ID {sheets.ID} != SegmentDataAsset.ID {data.ID}, ignoring all SegmentData"
        : null;
}
