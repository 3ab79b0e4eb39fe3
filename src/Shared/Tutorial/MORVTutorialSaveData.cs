namespace MORV.Shared;

/// <summary>The tutorials that the player has completed, and those still to do.</summary>
public sealed class MORVTutorialSaveData : CGSSaveData
{
    private bool m_csrTutorialsEnabled = true;
    private List<int>? m_completedTutorialIDs = [];
    private List<int>? m_toCompleteTutorialTIDs = [];
    private bool m_tutorialUpgradeActive;

    public override string PersistObjectName => "Tutorial";

    /// <summary>False if a developer has disabled the tutorials.</summary>
    public bool CSRTutorialsEnabled => m_csrTutorialsEnabled;

    /// <summary>Completion ids, which several tutorials can share.</summary>
    public IReadOnlyList<int> CompletedTutorialIDS => Completed;

    /// <summary>Template ids.</summary>
    public IReadOnlyList<int> ToCompleteTutorialTIDs => ToComplete;

    public bool TutorialUpgradeActive => m_tutorialUpgradeActive;

    private List<int> Completed => m_completedTutorialIDs ??= [];

    private List<int> ToComplete => m_toCompleteTutorialTIDs ??= [];

    public override void EnsureValid()
    {
        m_completedTutorialIDs = Completed;
        m_toCompleteTutorialTIDs = ToComplete;
    }

    public bool HasCompletedTutorial(int completionID) => Completed.Contains(completionID);

    public void AddCompletedTutorial(int completionID) => AddOnce(Completed, completionID);

    public void RemoveCompletedTutorial(int completionID) => Completed.Remove(completionID);

    public void AddToCompleteTutorial(int tutorialTID) => AddOnce(ToComplete, tutorialTID);

    public void RemoveToCompleteTutorial(int tutorialTID) => ToComplete.Remove(tutorialTID);

    [PublicAPI]
    public bool IsToBeCompleted(int tutorialTID) => ToComplete.Contains(tutorialTID);

    public void SetCSRTutorialsEnabled(bool value) => m_csrTutorialsEnabled = value;

    public void SetTutorialUpgradeActive(bool value) => m_tutorialUpgradeActive = value;

    /// <summary>Adds the starting tutorials that aren't completed, including those that were written after the player began.</summary>
    public void HandOutStartingTutorials()
    {
        foreach (var tutorialTID in Session.GameSettings.StartingTutorials)
        {
            if (Load(tutorialTID) is { } tutorial && !HasCompletedTutorial(tutorial.CompletionID))
                AddToCompleteTutorial(tutorialTID);
        }
    }

    /// <summary>
    /// Completes the introduction: the starting tutorials that lead to others, and all tutorials that follow from them. All other starting
    /// tutorials explain something later, and are still to do.
    /// </summary>
    public void CompleteFirstTutorials()
    {
        var starting = Session.GameSettings.StartingTutorials;
        var waiting = new Queue<int>(starting.Where(tutorialTID => NextAfter(tutorialTID).Any()));
        while (waiting.TryDequeue(out var tutorialTID))
        {
            RemoveToCompleteTutorial(tutorialTID);
            if (Load(tutorialTID) is not { } tutorial || HasCompletedTutorial(tutorial.CompletionID))
                continue;
            AddCompletedTutorial(tutorial.CompletionID);
            foreach (var nextTID in NextAfter(tutorialTID).Except(starting))
                waiting.Enqueue(nextTID);
        }
    }

    public TutorialInitData ToInitData() => new() { CompletedTutorialIDs = [.. Completed], ToCompleteTutorialTIDs = [.. ToComplete] };

    /// <summary>Replaces the tutorials with those in a response of the service. Does nothing if it is null.</summary>
    public void UpdateFromInitData(TutorialInitData? initData)
    {
        if (initData is not null)
        {
            m_completedTutorialIDs = [.. initData.CompletedTutorialIDs];
            m_toCompleteTutorialTIDs = [.. initData.ToCompleteTutorialTIDs];
        }
    }

    private TutorialNodeGraphTemplate? Load(int tutorialTID) => Session.Loader.LoadAsset<TutorialNodeGraphTemplate>(tutorialTID);

    private IEnumerable<int> NextAfter(int tutorialTID) =>
        Load(tutorialTID)?.ServiceCompleteResults.OfType<StartReplayableTutorialResult>().Select(next => next.TutorialTID) ?? [];

    private static void AddOnce(List<int> ids, int id)
    {
        if (!ids.Contains(id))
            ids.Add(id);
    }
}
