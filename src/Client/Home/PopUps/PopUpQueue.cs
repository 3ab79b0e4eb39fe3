namespace MORV.Client;

/// <summary>
/// The queue of everything that opens by itself, at home and elsewhere. A pop-up opens when the player isn't looking at anything else or
/// pressing anything, in the order of <see cref="PopUpRank"/>.
/// </summary>
[StartsWithGame]
public sealed class PopUpQueue : MonoSingleton<PopUpQueue>
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(PopUpQueue));

    /// <summary>The queued pop-ups, in the order in which they will open.</summary>
    private readonly List<(PopUpRank Rank, IPopUp PopUp)> m_queuedUIs = [];

    /// <summary>The pop-up that opened last, until it is finished and no page is open.</summary>
    private IPopUp? m_current;

    /// <summary>Whether the player has come home, and can't use the hub yet.</summary>
    private bool m_isArriving;

    /// <summary>
    /// Whether something else covers the table. Pop-ups at home don't wait for the loading screen to disappear, nor for a closing page,
    /// because the player might reach for the bare hub in between.
    /// </summary>
    public static bool IsCovered => UIManager.Instance.IsTableBlocked
        || (!HomePhase.IsReadyingHub && (!LoadingScreen.IsHidden || LoadingOverlay.IsShown));

    /// <summary>
    /// Whether the player is pressing something. A pop-up that opened now would take that press. Behind the loading screen, presses don't
    /// matter.
    /// </summary>
    public static bool IsPressUnderWay =>
        !HomePhase.IsReadyingHub && Input.Pointers.Any(static pointer => pointer.Phase < PointerPhase.Ended);

    private static HomeUI? Hub => UIManager.Instance.GetUI<HomeUI>() is { IsLive: true } hub ? hub : null;

    /// <summary>Whether a pop-up may open now.</summary>
    private bool MayOpen => m_current is not { IsOver: false }
        && !IsCovered
        && !IsPressUnderWay
        && !(GameManager.HasInstance && GameManager.Instance
            is { NextGamePhase: not null } or { CurrentGamePhase: HomePhase { WaitingForServiceToGoToDestination: true } })
        && (Hub is null || !BlockHomeUIPopUps.IsBlocking);

    /// <summary>Whether the map still has a star to show. Pop-ups wait for it, so the player must be able to go there.</summary>
    private static bool IsStarWaiting => AdventureMapUI.AdventureMapCompletedBoardTID != tid.NULL;

    /// <summary>Whether the hub is still blocked by pop-ups that have yet to open or to finish.</summary>
    private bool IsHubHeld =>
        (m_isArriving && !IsStarWaiting && m_queuedUIs.Exists(static queued => queued.Rank != PopUpRank.Last)) || m_current is { IsOver: false };

    /// <summary>Whether clicks on the hub are blocked.</summary>
    private bool BlocksClicks
    {
        get;
        set
        {
            if (value == field)
                return;
            field = value;
            if (value)
                Hub?.ShowFullScreenBlocker();
            else
                Hub?.HideFullScreenBlocker();
        }
    }

    /// <summary>Adds a pop-up behind all others of its rank.</summary>
    public void Add(PopUpRank rank, IPopUp popUp)
    {
        var place = m_queuedUIs.FindIndex(other => other.Rank > rank);
        m_queuedUIs.Insert(place < 0 ? m_queuedUIs.Count : place, (rank, popUp));
    }

    /// <summary>Called when the player comes home. The hub stays blocked until all waiting pop-ups have been shown.</summary>
    public void Arrive()
    {
        m_isArriving = true;
        BlocksClicks = IsHubHeld;
    }

    /// <summary>
    /// Called when the player goes elsewhere. Only pop-ups of the last rank are kept, because the next place finds out for itself what to
    /// show.
    /// </summary>
    public void Leave()
    {
        m_queuedUIs.RemoveAll(static queued => queued.Rank != PopUpRank.Last);
        m_current = null;
        BlocksClicks = m_isArriving = false;
    }

    /// <summary>Empties the queue when the service can't be reached, because all pop-ups need it.</summary>
    public void Clear()
    {
        m_queuedUIs.Clear();
        m_isArriving = false;
    }

    /// <summary>Returns the queued pop-ups of that type.</summary>
    public IEnumerable<T> Find<T>() where T : IPopUp => m_queuedUIs.Select(static queued => queued.PopUp).OfType<T>();

    /// <summary>Whether a pop-up of that type is queued or open.</summary>
    public bool Holds<T>() where T : IPopUp => m_current is T { IsOver: false } || Find<T>().Any();

    /// <summary>Removes all pop-ups of that type from the queue, and no longer waits for one that is open.</summary>
    public void Remove<T>() where T : IPopUp
    {
        m_queuedUIs.RemoveAll(static queued => queued.PopUp is T);
        if (m_current is T)
            m_current = null;
    }

    /// <summary>
    /// Opens the next pop-up, if one may open now. PERF: if it has nothing to show, the one after it follows within the same frame.
    /// Otherwise a slow machine would show the idle hub for seconds before an offer.
    /// </summary>
    public void OpenNext()
    {
        while (TakeNext() is { } next)
        {
            if (next.IsDue)
                Open(next);
        }
    }

    protected override void OnCreateInstance() => GameManager.OnCurrentPhaseSet += Leave;

    protected override void OnLateUpdate()
    {
        if (m_current is { IsOver: true } && !UIManager.Instance.IsAnyPageOpen)
            m_current = null;
        OpenNext();
        BlocksClicks = IsHubHeld;
        m_isArriving &= BlocksClicks;
    }

    private IPopUp? TakeNext()
    {
        var place = m_queuedUIs.Count > 0 && MayOpen ? m_queuedUIs.FindIndex(static queued => !queued.PopUp.MustWait) : -1;
        if (place < 0)
            return null;
        var next = m_queuedUIs[place].PopUp;
        m_queuedUIs.RemoveAt(place);
        return next;
    }

    private void Open(IPopUp popUp)
    {
        m_current = popUp;
        try
        {
            popUp.TryShow();
        }
        catch (Exception fault)
        {
            m_current = null;
            sm_log.Error("A pop-up can't be shown", fault);
        }

        // This frame's animations have already run. Without this, the lit hub and its bar would be visible for another frame.
        var pages = UIManager.Instance.OpenUIs.Where(static screen => screen.State == UIState.Opening && screen.OpenedAt >= Clock.RealNow).ToList();
        pages.ForEach(UIManager.Instance.AdvanceAnimators);
        if (pages.Count > 0)
            UIManager.Instance.GetUI<ResourcesUI>()?.CatchUp();
    }
}
