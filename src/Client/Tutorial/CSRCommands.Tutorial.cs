namespace MORV.Client;

// Commands that queue or complete tutorials at any time.
public sealed partial class CSRCommands
{
    private const string TUTORIAL = "Tutorial", NONE = "\nNONE";

    private static MORVTutorialServiceManager Tutorials => (MORVTutorialServiceManager)TutorialServiceManager.Instance;

    [CSRCommand(m_category = TUTORIAL, m_docsURL = DOC_URL, m_description = "Log all active and queued tutorials.")]
    private void ServiceListActiveTutorials()
    {
        var completed = Tutorials.CompletedTutorialIDs.Select(id =>
            (id, AssetCacher.Instance.CacheAsset<TutorialNodeGraphTemplate>(id)?.name ?? "null"));
        var active = Tutorials.ActiveTutorial is { } running ? $"\n{running.TID} : {running.name}" : NONE;
        CSR.SubSys.Status($"Completed:{Lines(completed)}\nActive:{active}"
            + $"\nQueued:{Lines(Named(Tutorials.QueuedTutorials))}\nErrors:{Lines(Named(Tutorials.ErroredTutorials))}");
    }

    [CSRCommand(m_category = TUTORIAL, m_docsURL = DOC_URL,
        m_description = "Force-queue the specified tutorial by template ID, even if it has already been completed.")]
    private void ServiceQueueTutorial([CSRParameterTID(typeof(TutorialNodeGraphTemplate))] int tutorialToQueueTID) =>
        Tutorials.QueueTutorial(tutorialToQueueTID, ignoreComplete: true);

    /// <param name="ignoreMarkAsComplete">Has no effect.</param>
    [CSRCommand(m_category = TUTORIAL, m_docsURL = DOC_URL,
        m_description = "Complete the specified tutorial by Template ID, or the current tutorial if none is specified.")]
    private void ServiceCompleteTutorial(
        [CSRParameterTID(typeof(TutorialNodeGraphTemplate))] int tid = 0, [CSRParameterBool] bool runResults = true,
        [CSRParameterBool] bool ignoreMarkAsComplete = true) =>
        Tutorials.CSRCompleteTutorial(tid == 0 ? Tutorials.ActiveTutorial?.TID ?? 0 : tid, runResults);

    [CSRCommand(m_category = TUTORIAL, m_docsURL = DOC_URL,
        m_description = "Abort all current and currently queued tutorials and mark them complete.")]
    private void ServiceCompleteQueuedTutorials()
    {
        IEnumerable<int> active = Tutorials.ActiveTutorial is { } running ? [running.TID] : [];
        Tutorials.CSRMassCompleteTutorials(
            [.. active, .. Tutorials.QueuedTutorials.Concat(Tutorials.ErroredTutorials).Select(pair => pair.m_tutorial.TID)]);
    }

    [CSRCommand(m_category = TUTORIAL, m_docsURL = DOC_URL, m_description = "removes a tutorial by TID from the completed list.")]
    private void ServiceRemoveCompleteTutorial([CSRParameterTID(typeof(TutorialNodeGraphTemplate))] int tid = 0) =>
        Tutorials.CSRRemoveCompleteTutorial(tid);

    [CSRCommand(m_category = TUTORIAL, m_docsURL = DOC_URL, m_description = "Skips the entire FTUE")]
    private void SkipFTUE()
    {
        if (GameManager.Instance.CurrentGamePhase is BoardGamePhase or CombatPhase)
            Tutorials.SkipFTUE();
        else
            CSR.SubSys.Error("Enter Board or Combat in order to use SkipFTUE.");
    }

    private static IEnumerable<(int, string)> Named(IEnumerable<TutorialEventParticipantPair> pairs) =>
        pairs.Select(pair => (pair.m_tutorial.TID, pair.m_tutorial.name));

    private static string Lines(IEnumerable<(int ID, string Name)> tutorials) =>
        string.Concat(tutorials.Select(tutorial => $"\n{tutorial.ID}:{tutorial.Name}")) is { Length: > 0 } lines ? lines : NONE;
}
