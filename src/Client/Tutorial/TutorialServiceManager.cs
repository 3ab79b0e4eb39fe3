namespace MORV.Client;

/// <summary>
/// Knows which tutorials the player has completed, queues those that wait for their conditions, and runs one at a time. The service is
/// notified of each start and end.
/// </summary>
public abstract partial class TutorialServiceManager : MonoSingleton<TutorialServiceManager>
{
    /// <summary>How many milliseconds after a failed start a tutorial is tried again.</summary>
    public const int RESTART_TIME = 60000;

    /// <summary>The seconds between two attempts to notify the service of a tutorial's end.</summary>
    private const double COMPLETE_RETRY_PAUSE = 2;

    /// <summary>The time that marks a tutorial whose start hasn't failed.</summary>
    public static readonly DateTime EPOCH_START = DateTime.UnixEpoch;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(TutorialServiceManager));

    private readonly List<TutorialEventParticipantPair> m_queuedTutorials = [];
    private readonly List<TutorialEventParticipantPair> m_erroredTutorials = [];
    private readonly List<TutorialEventParticipantPair> m_copy = [];
    private List<int> m_completedTutorialIDs = [];
    private List<int> m_toCompleteTutorialTIDs = [];
    private TutorialEventParticipantPair? m_activeTutorial, m_startingTutorial;
    private Routine? m_updateTutorials;

    /// <summary>Raised when the service has sent the player's tutorial progress.</summary>
    public event Action? TutorialStateUpdated;

    /// <summary>The completion ids of the completed tutorials. Several tutorials may share one.</summary>
    public IReadOnlyList<int> CompletedTutorialIDs => m_completedTutorialIDs;

    public IReadOnlyList<TutorialEventParticipantPair> QueuedTutorials => m_queuedTutorials;

    /// <summary>Tutorials whose start has failed and will be retried.</summary>
    public IReadOnlyList<TutorialEventParticipantPair> ErroredTutorials => m_erroredTutorials;

    public TutorialNodeGraphTemplate? ActiveTutorial => m_activeTutorial?.m_tutorial;

    [PublicAPI] public TutorialNodeGraphTemplate? StartingTutorial => m_startingTutorial?.m_tutorial;

    public bool IsStartingTutorial => m_startingTutorial is not null;

    /// <summary>
    /// Whether a tutorial that holds back the dice is about to start, has shown nothing yet, or is being reported to the service. Dice rolled
    /// in the meantime would take the player away from where the tutorial expects them.
    /// </summary>
    public bool IsTutorialDue => (m_startingTutorial ?? m_activeTutorial) is { } current
        ? (!current.HasBegun || current.m_completed) && HoldsBackDice(current.m_tutorial)
        : CopyOf(m_queuedTutorials).Exists(pair => HoldsBackDice(pair.m_tutorial) && pair.m_tutorial.CanStart(pair.m_eventParticipant));

    /// <param name="initData">The tutorial part of the player's data.</param>
    public void Initialize(TutorialInitData? initData)
    {
        AbortAllTutorials();
        UpdateTutorialState(initData);
    }

    /// <summary>Adopts the progress that the service has sent, and queues the tutorials that remain. Null has no effect.</summary>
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

    /// <param name="ignoreComplete">Whether to queue it even if the player has already completed it.</param>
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

    /// <summary>Returns the tutorial if it is running or queued, otherwise null.</summary>
    public TutorialNodeGraphTemplate? GetQueuedTutorial(int tutorialTID) =>
        tutorialTID == tid.NULL ? null
        : ActiveTutorial?.TID == tutorialTID ? ActiveTutorial
        : Find(m_queuedTutorials, tutorialTID)?.m_tutorial;

    /// <inheritdoc cref="GetQueuedTutorial"/>
    [PublicAPI]
    public TutorialNodeGraphTemplate? GetQueuedTutorialByID(int completionID) =>
        completionID == 0 ? null
        : ActiveTutorial?.CompletionID == completionID ? ActiveTutorial
        : m_queuedTutorials.Find(pair => pair.m_tutorial.CompletionID == completionID)?.m_tutorial;

    /// <summary>Whether any queued tutorial can start now. Checking this also starts the condition actions of the tutorials.</summary>
    public bool HasStartableTutorial() => m_queuedTutorials.ToList().Exists(pair => pair.m_tutorial.CanStart(pair.m_eventParticipant));

    public bool IsTutorialComplete(int completionID) => m_completedTutorialIDs.Contains(completionID);

    public void AbortTutorial(int tutorialTID) => AbortTutorial(GetQueuedTutorial(tutorialTID));

    /// <summary>Ends the tutorial or removes it from the queue, without completing it.</summary>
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

    /// <summary>Creates the context that a new tutorial's conditions and actions can use; null for an empty one.</summary>
    protected abstract EventParticipant? GetTutorialEventParticipant();

    /// <summary>Whether the player can't roll the dice between the moment when this tutorial is due and its first step.</summary>
    protected virtual bool HoldsBackDice(TutorialNodeGraphTemplate tutorial) => true;

    /// <summary>Called when the service has confirmed a tutorial's completion.</summary>
    protected abstract void OnTutorialCompleted(TutorialNodeGraphTemplate? tutorial);

    private static TutorialEventParticipantPair? Find(List<TutorialEventParticipantPair> pairs, int tutorialTID) =>
        pairs.Find(pair => pair.m_tutorial.TID == tutorialTID);

    protected static void Report(TutorialNodeGraphTemplate tutorial, string status, string detail = "") =>
        GameManager.Analytics.SubmitTutorialProgress(tutorial.TID, status, detail);

    /// <summary>
    /// Runs and starts tutorials, one pass per frame, while one is running or queued. If only failed ones are left, they wait until another
    /// is queued.
    /// </summary>
    private IEnumerator UpdateTutorials()
    {
        while (m_activeTutorial is not null || m_queuedTutorials.Count > 0)
        {
            while (m_activeTutorial is { } active && !HasEnded(active))
                yield return null;

            // The player's own request comes first: right after a dice roll, for instance, is no time to explain the roll button.
            if (m_startingTutorial is null && m_activeTutorial is null && !ServiceManager.Instance.BlockingNetworkCommunicationsActive)
            {
                foreach (var pair in CopyOf(m_erroredTutorials))
                {
                    if ((Clock.UtcNow - pair.m_timeErrored).Duration().TotalMilliseconds > RESTART_TIME)
                        RemoveFromErrorList(pair);
                }
                StartTutorial(CopyOf(m_queuedTutorials).Find(static pair => pair.m_tutorial.CanStart(pair.m_eventParticipant)));
            }
            yield return null;
        }
        m_updateTutorials = null;
    }

    /// <summary>Copies a list that may change during iteration. PERF: reuses one copy, as tutorials may stay queued for days.</summary>
    private List<TutorialEventParticipantPair> CopyOf(List<TutorialEventParticipantPair> pairs)
    {
        m_copy.Clear();
        m_copy.AddRange(pairs);
        return m_copy;
    }

    /// <returns>True once the tutorial no longer blocks others: the service has answered, or the tutorial was aborted.</returns>
    private bool HasEnded(TutorialEventParticipantPair active)
    {
        active.m_eventParticipant.GetDataByType<ActionSequenceData>()?.DeltaTime = Clock.Delta;
        var wasRunning = active.m_tutorial.IsInProgress;
        active.HasBegun = true;
        if (active.m_completed || Clock.Now < active.RetryAt || !active.m_tutorial.Evaluate())
            return false;

        // A tutorial that requests its own completion has done so by now, unless an earlier attempt failed.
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
        var queued = m_queuedTutorials.Find(IsMeant);
        var errored = m_erroredTutorials.Find(IsMeant);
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
        // The running tutorial may also be in the queue, as it isn't completed yet. Both share one graph, which must keep running.
        if (tutorial != ActiveTutorial)
            tutorial.Reset();
        m_queuedTutorials.Remove(pair);
        if (pair == m_startingTutorial)
            m_startingTutorial = null;
        Report(tutorial, "dequeue", "abort");
    }
}
