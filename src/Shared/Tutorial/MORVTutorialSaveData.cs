namespace MORV.Shared;

/// <summary>The lessons that the player has done, and those still to do.</summary>
public sealed class MORVTutorialSaveData : CGSSaveData
{
    private bool m_csrTutorialsEnabled = true;
    private List<int>? m_completedTutorialIDs = [];
    private List<int>? m_toCompleteTutorialTIDs = [];
    private bool m_tutorialUpgradeActive;

    public override string PersistObjectName => "Tutorial";

    /// <summary>Off, a developer's player is taught nothing.</summary>
    public bool CSRTutorialsEnabled => m_csrTutorialsEnabled;

    /// <summary>By completion id, which several may share.</summary>
    public IReadOnlyList<int> CompletedTutorialIDS => Completed;

    /// <summary>By template id.</summary>
    public IReadOnlyList<int> ToCompleteTutorialTIDs => ToComplete;

    public bool TutorialUpgradeActive => m_tutorialUpgradeActive;

    private List<int> Completed => m_completedTutorialIDs ??= [];

    private List<int> ToComplete => m_toCompleteTutorialTIDs ??= [];

    public override void EnsureValid() => (m_completedTutorialIDs, m_toCompleteTutorialTIDs) = (Completed, ToComplete);

    public bool HasCompletedTutorial(int completionID) => Completed.Contains(completionID);

    public void AddCompletedTutorial(int completionID) => AddOnce(Completed, completionID);

    public void RemoveCompletedTutorial(int completionID) => Completed.Remove(completionID);

    public void AddToCompleteTutorial(int tutorialTID) => AddOnce(ToComplete, tutorialTID);

    public void RemoveToCompleteTutorial(int tutorialTID) => ToComplete.Remove(tutorialTID);

    public bool IsToBeCompleted(int tutorialTID) => ToComplete.Contains(tutorialTID);

    public void SetCSRTutorialsEnabled(bool value) => m_csrTutorialsEnabled = value;

    public void SetTutorialUpgradeActive(bool value) => m_tutorialUpgradeActive = value;

    /// <summary>The player knows it all: the first lessons, with all that they hand out, count as done.</summary>
    public void CompleteStartingTutorials()
    {
        var waiting = new Queue<int>(Session.GameSettings.m_startingTutorials);
        while (waiting.TryDequeue(out var tutorialTID))
        {
            RemoveToCompleteTutorial(tutorialTID);
            if (Session.Loader.LoadAsset<TutorialNodeGraphTemplate>(tutorialTID) is not { } tutorial || HasCompletedTutorial(tutorial.CompletionID))
                continue;
            AddCompletedTutorial(tutorial.CompletionID);
            foreach (var next in tutorial.ServiceCompleteResults.OfType<StartReplayableTutorialResult>())
                waiting.Enqueue(next.TutorialTID);
        }
    }

    public TutorialInitData ToInitData() => new() { CompletedTutorialIDs = [.. Completed], ToCompleteTutorialTIDs = [.. ToComplete] };

    /// <summary>What the service has answered. Nothing happens for an answer without it.</summary>
    public void UpdateFromInitData(TutorialInitData? initData)
    {
        if (initData is not null)
            (m_completedTutorialIDs, m_toCompleteTutorialTIDs) = ([.. initData.CompletedTutorialIDs], [.. initData.ToCompleteTutorialTIDs]);
    }

    private static void AddOnce(List<int> ids, int id)
    {
        if (!ids.Contains(id))
            ids.Add(id);
    }
}
