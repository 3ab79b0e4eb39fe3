namespace MORV.Client;

// Screens that activities show by themselves, one after another, at home or between two turns on the board.
public sealed partial class MORVActivityManager
{
    /// <summary>Each opens a screen, and calls back when that is done.</summary>
    private readonly Queue<(MORVActivityInstance Activity, Action<MORVActivityInstance, Action> Open, bool IsIntroduction)> m_queuedUIs = [];

    private Routine? m_processQueueRoutine;
    private Action? m_onQueueProcessed;

    /// <summary>What else the hub has to show waits meanwhile: the first screen may have to wait too, and both would lie on each other.</summary>
    private IDisposable? m_homeHold;

    public bool HasQueuedUI => m_queuedUIs.Count > 0;

    /// <param name="openUIAction">Waits only once, however often it is queued.</param>
    /// <param name="isIntroduction">It is left out if the player has been greeted by something else, and has to be queued anew.</param>
    public void QueueUI(MORVActivityInstance instance, Action<MORVActivityInstance, Action> openUIAction, bool isIntroduction = false)
    {
        if (m_queuedUIs.Any(queued => queued.Open == openUIAction))
            return;
        m_queuedUIs.Enqueue((instance, openUIAction, isIntroduction));
        if (m_queuedUIs.Count > 1)
            return;

        if (UIManager.Instance.IsOpen<HomeUI>())
            HomeUI.QueueOrOpenPopUp(ProcessQueuedUI, pushToFront: !isIntroduction);
        if (GameManager.Instance.CurrentGamePhase is BoardGamePhase { BoardGame: { } game })
            game.QueueAction(new ShowActivityUIAction());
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
        m_homeHold ??= BlockHomeUIPopUps.Hold();
        m_processQueueRoutine = StartRoutine(ProcessQueueCR());
    }

    private IEnumerator ProcessQueueCR()
    {
        var place = GameManager.Instance.CurrentGamePhase;
        while (m_queuedUIs.Count > 0)
        {
            while (BlockActivityManagerPopUps.IsBlocking)
                yield return null;
            var isWaiting = true;
            var (activity, open, isIntroduction) = m_queuedUIs.Dequeue();
            if (isIntroduction && !HomePhase.MayGreet)
                continue;

            // On a board the player sees first what the turn has brought. At the hub a hand would already reach for a button.
            if (place is BoardGamePhase)
                yield return SKUTravel.WaitForArrival();

            // Meanwhile the player may open something, and wants to see that.
            while (!HasLeft() && !IsFree())
                yield return null;

            // Where the player is now, it is found out anew what there is to show.
            if (HasLeft())
            {
                m_queuedUIs.Clear();
                break;
            }
            open(activity, () => isWaiting = false);
            while (isWaiting)
                yield return null;
        }
        m_processQueueRoutine = null;
        NotifyQueueProcessed();

        bool HasLeft() => GameManager.Instance.CurrentGamePhase != place;

        static bool IsFree() => GameManager.Instance.NextGamePhase is null
            && !UIManager.Instance.OpenUIs.Any(static screen => screen is { IsModal: true, State: not UIState.Closing })
            && !HomeUI.IsCovered() && !HomeUI.IsPressUnderWay() && !Ui.HasKeptClick;
    }

    private void ClearQueuedUI()
    {
        m_processQueueRoutine?.Cancel();
        m_processQueueRoutine = null;
        m_queuedUIs.Clear();
        NotifyQueueProcessed();
    }

    private void NotifyQueueProcessed()
    {
        m_homeHold?.Dispose();
        var waiting = m_onQueueProcessed;
        (m_homeHold, m_onQueueProcessed) = (null, null);
        waiting?.Invoke();
    }
}

/// <summary>What activities have to show comes up before the next turn.</summary>
internal sealed class ShowActivityUIOnScreen(ShowActivityUIAction it) : OnScreen<ShowActivityUIAction>(it), IBoardSteps
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Await(MORVActivityManager.Instance.ProcessQueuedUI);
}

/// <summary>The same at home.</summary>
[ShownAtHome(HomePopUp.Activities)]
internal sealed class ActivitiesAtHome : IHomePopUp
{
    public void TryShow() => MORVActivityManager.Instance.ProcessQueuedUI();
}
