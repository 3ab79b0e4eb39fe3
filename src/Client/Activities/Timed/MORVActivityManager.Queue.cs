namespace MORV.Client;

// The queue of screens that activities open by themselves, in the hub or between two turns on a board.
public sealed partial class MORVActivityManager
{
    private Routine? m_processQueueRoutine;
    private Action? m_onQueueProcessed;

    public bool HasQueuedUI => PopUpQueue.Instance.Find<ActivityPopUp>().Any();

    /// <summary>Whether activities may open screens: always in the hub, but on a board only between two turns.</summary>
    internal bool MayShowUI { get => field || UIManager.Instance.IsOpen<HomeUI>(); private set; }

    /// <summary>Does nothing if the action is already queued for the activity. Several activities can share the same action.</summary>
    /// <param name="openUIAction">Opens a screen, and calls back when it was closed.</param>
    public void QueueUI(MORVActivityInstance instance, Action<MORVActivityInstance, Action> openUIAction)
    {
        if (PopUpQueue.Instance.Find<ActivityPopUp>().Any(queued => queued.Activity == instance && queued.OpenUIAction == openUIAction))
            return;
        if (!HasQueuedUI && GameManager.Instance.CurrentGamePhase is BoardGamePhase { BoardGame: { } game })
            game.QueueAction(new ShowActivityUIAction());
        PopUpQueue.Instance.Add(PopUpRank.Activities, new ActivityPopUp(instance, openUIAction));
    }

    public void ProcessQueuedUI() => ProcessQueuedUI(null);

    /// <param name="callback">Called when the queue is empty, in any case.</param>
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
            // On a board, let the player see the turn's rewards first.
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
        m_processQueueRoutine = null;
        m_onQueueProcessed = null;
        waiting?.Invoke();
    }
}

/// <summary>A screen that an activity shows by itself.</summary>
internal sealed class ActivityPopUp(MORVActivityInstance activity, Action<MORVActivityInstance, Action> openUIAction) : IPopUp
{
    private bool m_isDone;

    public MORVActivityInstance Activity => activity;

    public Action<MORVActivityInstance, Action> OpenUIAction => openUIAction;

    public bool MustWait => BlockActivityManagerPopUps.IsBlocking || !MORVActivityManager.Instance.MayShowUI;

    /// <summary>Also true if the player has left the screen for another place, because then nobody calls back.</summary>
    public bool IsOver => m_isDone || (ServiceManager.Instance.IsIdle && !PopUpQueue.IsCovered && !UIManager.Instance.IsAnyPageOpen);

    public void TryShow() => openUIAction(activity, () => m_isDone = true);
}

/// <summary>Opens the activities' screens before the next turn.</summary>
internal sealed class ShowActivityUIOnScreen(ShowActivityUIAction rule) : OnScreen<ShowActivityUIAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Await(MORVActivityManager.Instance.ProcessQueuedUI);
}

/// <summary>Opens the activities' screens in the hub.</summary>
[ShownAtHome(PopUpRank.Activities)]
internal sealed class ActivitiesAtHome : IPopUp
{
    public void TryShow() => MORVActivityManager.Instance.ProcessQueuedUI();
}
