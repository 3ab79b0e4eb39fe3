namespace MORV.Client;

/// <summary>
/// Knows which lessons the player has done, keeps those that wait for their conditions, and runs one at a time. The service is told
/// of its start and of its end.
/// </summary>
public abstract partial class TutorialServiceManager : MonoSingleton<TutorialServiceManager>
{
    /// <summary>In milliseconds: a lesson whose start has failed is tried again after longer than this.</summary>
    public const int RESTART_TIME = 60000;

    /// <summary>In seconds, between two attempts to tell the service of a lesson's end.</summary>
    private const double COMPLETE_RETRY_PAUSE = 2;

    /// <summary>The time that marks a lesson whose start hasn't failed.</summary>
    public static readonly DateTime EPOCH_START = DateTime.UnixEpoch;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(TutorialServiceManager));

    private readonly List<TutorialEventParticipantPair> m_queuedTutorials = [];
    private readonly List<TutorialEventParticipantPair> m_erroredTutorials = [];
    private readonly List<TutorialEventParticipantPair> m_copy = [];
    private List<int> m_completedTutorialIDs = [];
    private List<int> m_toCompleteTutorialTIDs = [];
    private TutorialEventParticipantPair? m_activeTutorial, m_startingTutorial;
    private Routine? m_updateTutorials;

    /// <summary>The service has told where the player stands.</summary>
    public event Action? TutorialStateUpdated;

    /// <summary>By completion id, which several lessons may share.</summary>
    public IReadOnlyList<int> CompletedTutorialIDs => m_completedTutorialIDs;

    public IReadOnlyList<TutorialEventParticipantPair> QueuedTutorials => m_queuedTutorials;

    /// <summary>Their start has failed, and is tried again.</summary>
    public IReadOnlyList<TutorialEventParticipantPair> ErroredTutorials => m_erroredTutorials;

    public TutorialNodeGraphTemplate? ActiveTutorial => m_activeTutorial?.m_tutorial;

    public TutorialNodeGraphTemplate? StartingTutorial => m_startingTutorial?.m_tutorial;

    public bool IsStartingTutorial => m_startingTutorial is not null;

    /// <summary>
    /// A lesson that holds the player would start now, has shown nothing yet, or the service is just told of its start or end. Who throws
    /// before that would stand elsewhere than the lesson counts on.
    /// </summary>
    public bool IsTutorialDue => (m_startingTutorial ?? m_activeTutorial) is { } current
        ? (!current.HasBegun || current.m_completed) && BlocksInput(current.m_tutorial)
        : CopyOf(m_queuedTutorials).Exists(pair => BlocksInput(pair.m_tutorial) && pair.m_tutorial.CanStart(pair.m_eventParticipant));

    /// <param name="initData">What the player's data says of the lessons.</param>
    public void Initialize(TutorialInitData? initData)
    {
        AbortAllTutorials();
        UpdateTutorialState(initData);
    }

    /// <summary>Takes over what the service says, and queues what the player still has to do. Nothing happens for an answer without it.</summary>
    public void UpdateTutorialState(TutorialInitData? initData)
    {
        if (initData is null)
            return;
        GameManager.Session.TutorialSaveData.UpdateFromInitData(initData);
        m_completedTutorialIDs = [.. initData.CompletedTutorialIDs];
        if (!initData.ToCompleteTutorialTIDs.Contains(ActiveTutorial?.TID ?? tid.NULL))
            AbortTutorial(ActiveTutorial);
        foreach (var completionID in m_completedTutorialIDs)
            AbortWaiting(tutorial => tutorial.CompletionID == completionID);
        foreach (var tutorialTID in m_toCompleteTutorialTIDs)
            AbortWaiting(tutorial => tutorial.TID == tutorialTID);
        foreach (var tutorialTID in initData.ToCompleteTutorialTIDs)
        {
            if (Find(m_queuedTutorials, tutorialTID) is null && Find(m_erroredTutorials, tutorialTID) is null)
                QueueTutorial(tutorialTID, ignoreComplete: false);
        }
        m_toCompleteTutorialTIDs = [.. initData.ToCompleteTutorialTIDs];
        TutorialStateUpdated?.Invoke();
    }

    /// <param name="ignoreComplete">Also one that the player has completed.</param>
    public void QueueTutorial(int tutorialTID, bool ignoreComplete)
    {
        if (tutorialTID != tid.NULL && GetQueuedTutorial(tutorialTID) is null)
            QueueTutorial(AssetCacher.Instance.CacheAsset<TutorialNodeGraphTemplate>(tutorialTID), ignoreComplete);
    }

    /// <inheritdoc cref="QueueTutorial(int, bool)"/>
    public virtual void QueueTutorial(TutorialNodeGraphTemplate? tutorial, bool ignoreComplete)
    {
        if (tutorial is null || GetQueuedTutorial(tutorial.TID) is not null || !ignoreComplete && IsTutorialComplete(tutorial.CompletionID))
            return;
        var data = new ActionSequenceData(tutorial);
        data.OnMarkTutorialComplete += CompleteByCompletionID;
        var participant = GetTutorialEventParticipant() ?? new EventParticipant();
        participant.AddData(data);
        m_queuedTutorials.Add(new(tutorial, participant, ignoreComplete));
        Report(tutorial, "queue");
        m_updateTutorials ??= StartRoutine(UpdateTutorials());
    }

    /// <summary>The running one, or one that waits for its conditions.</summary>
    public TutorialNodeGraphTemplate? GetQueuedTutorial(int tutorialTID) =>
        tutorialTID == tid.NULL ? null
        : ActiveTutorial?.TID == tutorialTID ? ActiveTutorial
        : Find(m_queuedTutorials, tutorialTID)?.m_tutorial;

    /// <inheritdoc cref="GetQueuedTutorial"/>
    public TutorialNodeGraphTemplate? GetQueuedTutorialByID(int completionID) =>
        completionID == 0 ? null
        : ActiveTutorial?.CompletionID == completionID ? ActiveTutorial
        : m_queuedTutorials.Find(pair => pair.m_tutorial.CompletionID == completionID)?.m_tutorial;

    /// <summary>The question starts the conditions of those that it asks.</summary>
    public bool HasStartableTutorial() => m_queuedTutorials.ToList().Exists(pair => pair.m_tutorial.CanStart(pair.m_eventParticipant));

    public bool IsTutorialComplete(int completionID) => m_completedTutorialIDs.Contains(completionID);

    public void AbortTutorial(int tutorialTID) => AbortTutorial(GetQueuedTutorial(tutorialTID));

    /// <summary>Ends it, or takes it out of the queue. It isn't completed.</summary>
    public void AbortTutorial(TutorialNodeGraphTemplate? tutorial)
    {
        if (tutorial is null)
            return;
        if (tutorial == ActiveTutorial)
        {
            EndActiveTutorial();
            return;
        }
        RemoveFromErrorList(m_erroredTutorials.Find(pair => pair.m_tutorial == tutorial));
        RemoveFromQueue(tutorial);
    }

    public virtual void AbortAllTutorials()
    {
        EndActiveTutorial();
        m_startingTutorial = null;
        foreach (var pair in m_queuedTutorials.Concat(m_erroredTutorials).ToList())
            AbortTutorial(pair.m_tutorial);
        m_queuedTutorials.Clear();
        m_erroredTutorials.Clear();
        m_updateTutorials?.Cancel();
        m_updateTutorials = null;
    }

    protected override void OnDestroyed()
    {
        AbortAllTutorials();
        base.OnDestroyed();
    }

    /// <summary>What a new lesson's conditions and actions may know; null: nothing.</summary>
    protected abstract EventParticipant? GetTutorialEventParticipant();

    /// <summary>The service has confirmed it.</summary>
    protected abstract void OnTutorialCompleted(TutorialNodeGraphTemplate? tutorial);

    private static TutorialEventParticipantPair? Find(List<TutorialEventParticipantPair> pairs, int tutorialTID) =>
        pairs.Find(pair => pair.m_tutorial.TID == tutorialTID);

    protected static void Report(TutorialNodeGraphTemplate tutorial, string status, string detail = "") =>
        GameManager.Analytics.SubmitTutorialProgress(tutorial.TID, status, detail);

    /// <summary>One pass a frame, while there is anything to run or to start.</summary>
    private IEnumerator UpdateTutorials()
    {
        while (m_activeTutorial is not null || m_queuedTutorials.Count > 0 || m_erroredTutorials.Count > 0)
        {
            while (m_activeTutorial is { } active && !HasEnded(active))
                yield return null;

            // What the player has just asked for comes first: after a throw, say, is no time to tell of the throw button.
            if (m_startingTutorial is null && m_activeTutorial is null && !ServiceManager.Instance.BlockingNetworkCommunicationsActive)
            {
                foreach (var pair in CopyOf(m_erroredTutorials))
                {
                    if ((Clock.UtcNow - pair.m_timeErrored).TotalMilliseconds > RESTART_TIME)
                        RemoveFromErrorList(pair);
                }
                StartTutorial(CopyOf(m_queuedTutorials).Find(static pair => pair.m_tutorial.CanStart(pair.m_eventParticipant)));
            }
            yield return null;
        }
        m_updateTutorials = null;
    }

    /// <summary>The lists change while they are looked through. PERF: always the same copy, as notes may wait for many evenings.</summary>
    private List<TutorialEventParticipantPair> CopyOf(List<TutorialEventParticipantPair> pairs)
    {
        m_copy.Clear();
        m_copy.AddRange(pairs);
        return m_copy;
    }

    /// <returns>True once it no longer stands in the way: the service has answered, or it was broken off.</returns>
    private bool HasEnded(TutorialEventParticipantPair active)
    {
        active.m_eventParticipant.GetDataByType<ActionSequenceData>()?.DeltaTime = Clock.Delta;
        var wasRunning = active.m_tutorial.IsInProgress;
        active.HasBegun = true;
        if (active.m_completed || Clock.Now < active.RetryAt || !active.m_tutorial.Evaluate())
            return false;

        // One that asks for its completion itself has done so by now, unless that failed before.
        if (active == m_activeTutorial && !(wasRunning && active.m_tutorial.MarksItselfComplete))
            CompleteTutorial(active);
        return active != m_activeTutorial;
    }

    private void EndActiveTutorial()
    {
        if (m_activeTutorial is not { } ended)
            return;
        ended.m_tutorial.Reset();
        Report(ended.m_tutorial, "end");
        m_activeTutorial = null;
    }

    private void AbortWaiting(Predicate<TutorialNodeGraphTemplate> isMeant)
    {
        var (queued, errored) = (m_queuedTutorials.Find(IsMeant), m_erroredTutorials.Find(IsMeant));
        RemoveFromErrorList(errored);
        foreach (var pair in new[] { queued, errored }.OfType<TutorialEventParticipantPair>())
            RemoveFromQueue(pair.m_tutorial);

        bool IsMeant(TutorialEventParticipantPair pair) => isMeant(pair.m_tutorial);
    }

    private void AddToErrorList(TutorialEventParticipantPair pair)
    {
        if (m_erroredTutorials.Contains(pair))
            return;
        pair.m_timeErrored = Clock.UtcNow;
        m_queuedTutorials.Remove(pair);
        m_erroredTutorials.Add(pair);
    }

    private void RemoveFromErrorList(TutorialEventParticipantPair? pair)
    {
        if (pair is null || !m_erroredTutorials.Remove(pair))
            return;
        pair.m_timeErrored = EPOCH_START;
        m_queuedTutorials.Add(pair);
    }

    private void RemoveFromQueue(TutorialNodeGraphTemplate tutorial)
    {
        if (m_queuedTutorials.Find(pair => pair.m_tutorial == tutorial) is not { } pair)
            return;
        // The running lesson may wait here too, as it is still to do. Both share one graph, which runs on.
        if (tutorial != ActiveTutorial)
            tutorial.Reset();
        m_queuedTutorials.Remove(pair);
        if (pair == m_startingTutorial)
            m_startingTutorial = null;
        Report(tutorial, "dequeue", "abort");
    }
}
