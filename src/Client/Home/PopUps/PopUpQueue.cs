namespace MORV.Client;

/// <summary>
/// All that comes up by itself, at home and elsewhere, one after another. Whoever has something to show hands it in, and it opens when the
/// player looks at nothing else and presses nothing: first what has the first <see cref="PopUpRank"/>.
/// </summary>
[StartsWithGame]
public sealed class PopUpQueue : MonoSingleton<PopUpQueue>
{
    /// <summary>So long after the hub has come into view something may still open by itself. Later the player is looking around.</summary>
    private const float SECONDS_TO_ARRIVE = 1;

    /// <summary>A slow machine needs longer until the player has seen anything at all.</summary>
    private const int FRAMES_TO_ARRIVE = 4;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(PopUpQueue));

    /// <summary>In the order in which they come up.</summary>
    private readonly List<(PopUpRank Rank, IPopUp PopUp)> m_queuedUIs = [];

    /// <summary>What has come up last, until it is over and no page is open.</summary>
    private IPopUp? m_current;

    /// <summary>The player has come home, and the hub hasn't been theirs since.</summary>
    private bool m_isArriving;

    /// <summary>The visit at home in which the player has already seen more than the hub, or pressed a button of it.</summary>
    private GamePhase? m_coveredVisit;

    /// <summary>Since when the bare hub has been the player's, and for how many frames.</summary>
    private double m_isFreeSince;
    private int m_freeFrames;

    /// <summary>
    /// Who comes home wants to see home. So of all that only tells of itself, such as an offer or news, one comes up by itself, and only if
    /// there was nothing else, nor a new level to be told. The others wait behind their marked buttons until the player comes home again.
    /// </summary>
    public static bool MayAnnounce =>
        GameManager.Instance.CurrentGamePhase is HomePhase home && Instance.m_coveredVisit != home && !PlayerPanel.IsLevelDue;

    /// <summary>At home the player reads what has come up by itself.</summary>
    public static bool IsShowingPopUp => Instance.m_current is not null && Hub is not null && UIManager.Instance.IsAnyPageOpen;

    /// <summary>
    /// The player looks at something else. What greets them doesn't wait for the loading screen, nor what comes next for a page that is
    /// leaving: in between a hand would reach for the bare hub.
    /// </summary>
    public static bool IsCovered => UIManager.Instance.IsTableBlocked
        || (!HomePhase.IsReadyingHub && (!LoadingScreen.IsHidden || LoadingOverlay.IsShown));

    /// <summary>What came up now would take a press away from what it is meant for. Behind the loading screen none is meant for anything.</summary>
    public static bool IsPressUnderWay =>
        !HomePhase.IsReadyingHub && Input.Pointers.Any(static pointer => pointer.Phase < PointerPhase.Ended);

    private static HomeUI? Hub => UIManager.Instance.GetUI<HomeUI>() is { IsLive: true } hub ? hub : null;

    /// <summary>The one question: may something open by itself now?</summary>
    private bool MayOpen => m_current is not { IsOver: false }
        && !IsCovered
        && !IsPressUnderWay
        && (!Ui.HasKeptClick || IsHubHeld)
        && !(GameManager.HasInstance && GameManager.Instance.NextGamePhase is not null)
        && (Hub is null || !(BlockHomeUIPopUps.IsBlocking || IsLookingAround));

    /// <summary>What opened now would come under a hand that is about to press something else.</summary>
    private bool IsLookingAround => m_freeFrames > FRAMES_TO_ARRIVE && Clock.Now > m_isFreeSince + SECONDS_TO_ARRIVE;

    /// <summary>Something that waited for the player at home has yet to come up, or to end.</summary>
    private bool IsHubHeld =>
        (m_isArriving && m_queuedUIs.Exists(static queued => queued.Rank != PopUpRank.Last)) || m_current is { IsOver: false };

    /// <summary>A click on the hub counts only when that is the player's.</summary>
    private bool KeepsClicks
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

    /// <summary>It comes behind all others of its rank.</summary>
    public void Add(PopUpRank rank, IPopUp popUp)
    {
        var place = m_queuedUIs.FindIndex(other => other.Rank > rank);
        m_queuedUIs.Insert(place < 0 ? m_queuedUIs.Count : place, (rank, popUp));
    }

    /// <summary>The player has come home. The hub is theirs when all that waits has had its turn.</summary>
    public void Arrive() => KeepsClicks = m_isArriving = true;

    /// <summary>The player goes elsewhere. There it is found out anew what there is to show: only what has the last rank goes along.</summary>
    public void Leave()
    {
        m_queuedUIs.RemoveAll(static queued => queued.Rank != PopUpRank.Last);
        m_current = null;
        KeepsClicks = m_isArriving = false;
    }

    /// <summary>All that waits would need the service, and that can't be reached.</summary>
    public void Clear()
    {
        m_queuedUIs.Clear();
        m_isArriving = false;
    }

    /// <summary>Until the player comes home again, nothing greets them any more.</summary>
    public void EndAnnouncements() => m_coveredVisit = GameManager.Instance.CurrentGamePhase;

    /// <summary>Those that wait.</summary>
    public IEnumerable<T> Find<T>() where T : IPopUp => m_queuedUIs.Select(static queued => queued.PopUp).OfType<T>();

    /// <summary>One of them waits, or isn't over.</summary>
    public bool Holds<T>() where T : IPopUp => m_current is T { IsOver: false } || Find<T>().Any();

    /// <summary>None of them comes up any more, and nothing waits for the end of the one that has.</summary>
    public void Remove<T>() where T : IPopUp
    {
        m_queuedUIs.RemoveAll(static queued => queued.PopUp is T);
        if (m_current is T)
            m_current = null;
    }

    /// <summary>PERF: what has nothing to show takes no frame. On a slow machine the hub would stand still for seconds before an offer.</summary>
    public void OpenNext()
    {
        while (TakeNext() is { } next)
            Open(next);
    }

    protected override void OnCreateInstance() => GameManager.OnCurrentPhaseSet += Leave;

    protected override void OnLateUpdate()
    {
        if (m_current is { IsOver: true } && !UIManager.Instance.IsAnyPageOpen)
            m_current = null;
        FollowPlayer();
        OpenNext();
        KeepsClicks = IsHubHeld;
        m_isArriving &= KeepsClicks;
    }

    /// <summary>A page that leaves, gains that still fly and a bar that still fills belong to the arrival: a new level follows them.</summary>
    private void FollowPlayer()
    {
        var isAtHub = Hub is not null;

        // What the player has opened counts as well, or is about to: who is on the way somewhere isn't held up by greetings.
        if (isAtHub && (Ui.HasKeptClick || UIManager.Instance.IsAnyPageOpen))
            EndAnnouncements();
        if (!isAtHub || IsCovered || UIManager.Instance.IsAnyPageOpen || KeepsClicks || SKUTravel.IsTraveling || PlayerPanel.Animating)
            (m_isFreeSince, m_freeFrames) = (Clock.Now, 0);
        else
            m_freeFrames++;
    }

    private IPopUp? TakeNext()
    {
        m_queuedUIs.RemoveAll(static queued => !queued.PopUp.IsDue);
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
            sm_log.Error($"What comes up by itself can't be shown: {fault}");
        }

        // This frame's animations are over. What is clear in its picture would already take the presses on the hub.
        var pages = UIManager.Instance.OpenUIs.Where(static screen => screen.State == UIState.Opening && screen.OpenedAt >= Clock.RealNow).ToList();
        pages.ForEach(UIManager.Instance.AdvanceAnimators);
        if (pages.Count > 0)
            UIManager.Instance.GetUI<ResourcesUI>()?.CatchUp();
    }
}
