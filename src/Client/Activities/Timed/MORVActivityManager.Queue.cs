namespace MORV.Client;

// Screens that activities show by themselves, at home or between two turns on the board.
public sealed partial class MORVActivityManager
{
    private Routine? m_processQueueRoutine;
    private Action? m_onQueueProcessed;

    public bool HasQueuedUI => PopUpQueue.Instance.Find<ActivityPopUp>().Any();

    /// <summary>At the hub always, on a board only between two turns.</summary>
    internal bool MayShowUI { get => field || UIManager.Instance.IsOpen<HomeUI>(); private set; }

    /// <param name="openUIAction">Opens a screen, and calls back when that is done. It waits only once, however often it is queued.</param>
    /// <param name="isIntroduction">It is left out if the player has been greeted by something else, and has to be queued anew.</param>
    public void QueueUI(MORVActivityInstance instance, Action<MORVActivityInstance, Action> openUIAction, bool isIntroduction = false)
    {
        if (PopUpQueue.Instance.Find<ActivityPopUp>().Any(queued => queued.OpenUIAction == openUIAction))
            return;
        if (!HasQueuedUI && GameManager.Instance.CurrentGamePhase is BoardGamePhase { BoardGame: { } game })
            game.QueueAction(new ShowActivityUIAction());
        PopUpQueue.Instance.Add(isIntroduction ? PopUpRank.Activities : PopUpRank.First, new ActivityPopUp(instance, openUIAction, isIntroduction));
    }

    public void ProcessQueuedUI() => ProcessQueuedUI(null);

    /// <param name="callback">Called in any case, when nothing waits any more.</param>
    public void ProcessQueuedUI(Action? callback)
    {
        m_onQueueProcessed += callback;
        if (m_processQueueRoutine is { IsDone: false })
            return;
        foreach (var activity in ActivityState.Activities.ToList())
            CheckForUIToShow(activity);
        m_processQueueRoutine = StartRoutine(ProcessQueueCR());
    }

    private IEnumerator ProcessQueueCR()
    {
        while (PopUpQueue.Instance.Holds<ActivityPopUp>())
        {
            // On a board the player sees first what the turn has brought.
            MayShowUI = false;
            yield return SKUTravel.WaitForArrival();
            MayShowUI = true;
            yield return null;
        }
        NotifyQueueProcessed();
    }

    private void ClearQueuedUI()
    {
        m_processQueueRoutine?.Cancel();
        PopUpQueue.Instance.Remove<ActivityPopUp>();
        NotifyQueueProcessed();
    }

    private void NotifyQueueProcessed()
    {
        MayShowUI = false;
        var waiting = m_onQueueProcessed;
        (m_processQueueRoutine, m_onQueueProcessed) = (null, null);
        waiting?.Invoke();
    }
}

/// <summary>A screen that an activity shows by itself.</summary>
internal sealed class ActivityPopUp(MORVActivityInstance activity, Action<MORVActivityInstance, Action> openUIAction, bool isIntroduction) : IPopUp
{
    private bool m_isDone;

    public Action<MORVActivityInstance, Action> OpenUIAction => openUIAction;

    public bool IsDue => !isIntroduction || PopUpQueue.MayAnnounce;

    public bool MustWait => BlockActivityManagerPopUps.IsBlocking || !MORVActivityManager.Instance.MayShowUI;

    /// <summary>Who has gone elsewhere from its screen has left nobody to call back.</summary>
    public bool IsOver => m_isDone || (ServiceManager.Instance.IsIdle && !PopUpQueue.IsCovered && !UIManager.Instance.IsAnyPageOpen);

    public void TryShow() => openUIAction(activity, () => m_isDone = true);
}

/// <summary>What activities have to show comes up before the next turn, but behind the turn's renown and a new level.</summary>
internal sealed class ShowActivityUIOnScreen(ShowActivityUIAction it) : OnScreen<ShowActivityUIAction>(it), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        steps.AddStep(new PendingXPStep(), new WaitForPlayerPanelStep());
        return steps.Await(MORVActivityManager.Instance.ProcessQueuedUI);
    }
}

/// <summary>The same at home.</summary>
[ShownAtHome(PopUpRank.Activities)]
internal sealed class ActivitiesAtHome : IPopUp
{
    public void TryShow() => MORVActivityManager.Instance.ProcessQueuedUI();
}
