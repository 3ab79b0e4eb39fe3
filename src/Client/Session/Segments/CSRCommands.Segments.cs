namespace MORV.Client;

// Commands for the segments that the player is in.
public sealed partial class CSRCommands
{
    private const string SEGMENTATION = "Segmentation";

    private static SegmentationManager Segmentation => SegmentationManager.Instance;

    [CSRCommand(m_category = SEGMENTATION, m_description = "AddSegment: Place the user in a given segment")]
    private void AddSegment(string segment)
    {
        var known = MatchStringCasingFromList(segment, GetAvailableSegments());
        CSR.SubSys.Status($"Adding segment {known}");
        Segmentation.AddSegment(known);
        LogActiveSegments();
    }

    [CSRCommand(m_category = SEGMENTATION, m_description = "RemoveSegment: Remove the user from a given segment")]
    private void RemoveSegment(string segment)
    {
        var known = MatchStringCasingFromList(segment, Segmentation.Segments);
        CSR.SubSys.Status($"Removing segment {known}");
        Segmentation.RemoveSegment(known);
        LogActiveSegments();
    }

    [CSRCommand(m_category = SEGMENTATION, m_description = "ClearSegments: Removes all segments from the current user")]
    private void ClearSegments()
    {
        CSR.SubSys.Status("Clearing segments");
        Segmentation.ClearSegments();
        LogActiveSegments();
    }

    [CSRCommand(m_category = SEGMENTATION, m_description = "UpdateSegments: Triggers an update that checks if segments have changed")]
    private void UpdateSegments()
    {
        CSR.SubSys.Status("Updating segments");
        Segmentation.CheckForUpdates((_, _) =>
        {
            CSR.SubSys.Status("Segment update complete");
            LogActiveSegments();
        });
    }

    [CSRCommand(m_category = SEGMENTATION, m_description = "LogActiveSegments: Log the segments the user is currently in")]
    private void LogActiveSegments() => Log(Segmentation.Segments);

    [CSRCommand(m_category = SEGMENTATION, m_description = "LogAvailableSegments: Log the segments any systems have registered")]
    private void LogAvailableSegments() => Log(GetAvailableSegments());

    [CSRCommand(m_category = TUTORIAL, m_docsURL = DOC_URL, m_description = "jumps directly testable position for segmentation")]
    private void SegmentTest() => Tutorials.SkipFTUE(ReloadBoard2146213730);

    /// <summary>Loads the first board from its beginning.</summary>
    private static void ReloadBoard2146213730() =>
        PlayerDataManager.Instance.CSRLoadBoard(2146213730, storyStepIndex: 0, new CSRNetworkErrorHandler(ReloadBoard2146213730));

    private static void Log(IEnumerable<string> segments) => CSR.SubSys.Status($"Segments: {string.Join(", ", segments)}");

    private static List<string> GetAvailableSegments() => SegmentationManager.GetKnownSegments();

    /// <summary>Returns the known spelling of a name, or the name as it was typed if it's unknown.</summary>
    private static string MatchStringCasingFromList(string name, IEnumerable<string> known) =>
        known.FirstOrDefault(segment => segment.Equals(name, StringComparison.OrdinalIgnoreCase)) ?? name;
}
