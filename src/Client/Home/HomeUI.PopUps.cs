using System.Reflection;

namespace MORV.Client;

// What comes up by itself, one after another: each waits until the player is back at the bare hub.
public sealed partial class HomeUI
{
    /// <summary>Seconds for which nothing may happen before the hub is given back to the player.</summary>
    private const float LONGEST_STANDSTILL = 5;

    /// <summary>So long after the hub has come into view something may still open by itself. Later the player is looking around.</summary>
    private const float SECONDS_TO_ARRIVE = 1;

    /// <summary>A slow machine needs longer until the player has seen anything at all.</summary>
    private const int FRAMES_TO_ARRIVE = 4;

    /// <summary>Once the hub can be seen, an offer has only so long to come up.</summary>
    private const int FRAMES_FOR_AN_OFFER = 2;

    private static readonly Dictionary<HomePopUp, Type> sm_popUps = ReflectionFile.LoadTypes<IHomePopUp>(nameof(HomePopUp))
        .ToDictionary(type => type.GetCustomAttribute<ShownAtHomeAttribute>()!.PopUp);

    /// <summary>Null is dropped without being run.</summary>
    private readonly LinkedList<Action?> m_openPopUpActionList = [];

    /// <summary>Keeps all clicks on the hub until it is the player's.</summary>
    private readonly KeepsPress m_blockerAnchor = null!;

    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_dailyRewardsRequirementListTID;

    /// <summary>Nothing greets a player before: the hub's first lesson takes a moment to begin, and they would lie over it.</summary>
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_greetingsRequirementListTID;

    private Routine? m_displayRoutine;

    /// <summary>While the hub is open, offers wait until it is their turn.</summary>
    private IDisposable? m_offerBlock;

    /// <summary>Set while offers have their turn, and the queue waits.</summary>
    private IDisposable? m_waitForOffers;

    private int m_framesWithoutOffer;

    /// <summary>When the bare hub became the player's.</summary>
    private double m_isFreeSince;

    private int m_freeFrames;

    /// <summary>The player can't use the hub yet, and has nothing else to do either.</summary>
    public bool IsBetweenPopUps => m_blockerAnchor.IsLive && !IsCovered();

    /// <summary>Something may still come up by itself, and nothing has yet.</summary>
    public bool IsGreetingAhead => m_blockerAnchor.IsLive && !IsAnyPageOpen;

    /// <summary>The player has only come home, and reads what has come up by itself.</summary>
    public static bool IsGreetingOpen =>
        GameManager.HasInstance && GameManager.Instance.CurrentGamePhase is HomePhase { HasLedFurther: false } && IsAnyPageOpen;

    /// <summary>Nothing opens by itself any more, since it would come under a hand that is about to press something else.</summary>
    private bool IsLookingAround => m_freeFrames > FRAMES_TO_ARRIVE && Clock.Now > m_isFreeSince + SECONDS_TO_ARRIVE;

    private static IOfferDisplay? Offers => CoreManagers.FindManager<IOfferDisplay>();

    /// <summary>Who has just sat down wants to see home first. Offers wait until they come home from somewhere.</summary>
    private static bool ComesFromTitle => GameManager.Instance.PreviousGamePhase is LobbyPhase;

    private static bool IsAnyPageOpen => UIManager.Instance.OpenUIs.Any(static screen => screen.CoversTable);

    private static bool IsTaught => ITutorialService.IsTeaching;

    /// <summary>
    /// The player looks at something else, so nothing opens by itself. What greets them doesn't wait for the loading screen, nor what comes
    /// next for a page that is leaving: in between a hand would reach for the bare hub.
    /// </summary>
    public static bool IsCovered() =>
        HomePhase.IsReadyingHub ? IsAnyPageOpen : !LoadingScreen.IsHidden || LoadingOverlay.IsShown || UIManager.Instance.IsTableTaken;

    /// <summary>What came up now would take a press away from what it is meant for. Behind the loading screen none is meant for anything.</summary>
    public static bool IsPressUnderWay() => !HomePhase.IsReadyingHub
        && Input.Pointers.Any(static pointer => pointer.Phase < PointerPhase.Ended);

    /// <summary>
    /// Shows something when the player comes back to the bare hub, from a page or from elsewhere; at once if they have only just come.
    /// Where there is no hub, it only waits until nothing is open.
    /// </summary>
    /// <param name="pushToFront">Before all that waits there.</param>
    public static void QueueOrOpenPopUp(Action? openPopUpAction, bool pushToFront = false)
    {
        if (openPopUpAction is null)
            return;
        var ui = UIManager.HasInstance ? UIManager.Instance : null;
        if (ui?.GetUI<HomeUI>() is not { IsLive: true } home)
        {
            if (ui is null || !IsCovered())
                openPopUpAction();
            else
                Runnable.Run(QueueOnceUncovered(openPopUpAction, pushToFront), nameof(QueueOrOpenPopUp));
        }
        else if (pushToFront)
        {
            home.PushToFront(openPopUpAction);
        }
        else
        {
            home.m_openPopUpActionList.AddLast(openPopUpAction);
        }
    }

    /// <summary>For what has come up while the player is at home. Elsewhere it waits for the next time that the hub opens.</summary>
    public static void QueuePopUp(HomePopUp popUp)
    {
        if (!UIManager.HasInstance || UIManager.Instance.GetUI<HomeUI>() is not { IsLive: true } home)
            return;
        home.m_openPopUpActionList.AddLast(home.ShowFullScreenBlocker);
        home.m_openPopUpActionList.AddLast(() => Show(popUp));
        home.m_openPopUpActionList.AddLast(home.HideFullScreenBlocker);
    }

    /// <summary>At once, whatever is open.</summary>
    public static void Show(HomePopUp popUp)
    {
        if (sm_popUps.TryGetValue(popUp, out var type))
            ((IHomePopUp)Activator.CreateInstance(type)!).TryShow();
    }

    /// <summary>A page that leaves, gains that still fly and a bar that still fills belong to the arrival: a new level follows them.</summary>
    protected override void OnUpdate()
    {
        if (IsCovered() || IsAnyPageOpen || m_blockerAnchor.IsLive || SKUTravel.IsTraveling || PlayerPanel.Animating)
            (m_isFreeSince, m_freeFrames) = (Clock.Now, 0);
        else
            m_freeFrames++;
    }

    /// <summary>What was open may also lead to the hub. Nothing opens behind the loading screen in between.</summary>
    private static IEnumerator QueueOnceUncovered(Action openPopUpAction, bool pushToFront)
    {
        yield return Wait.Until(static () => !IsCovered());
        QueueOrOpenPopUp(openPopUpAction, pushToFront);
    }

    private void QueuePopUps()
    {
        if (!IsTaught && RequirementsHelper.TestRequirement(m_greetingsRequirementListTID, new EventParticipant(Session)))
        {
            ShowFullScreenBlocker();
            foreach (var popUp in Enum.GetValues<HomePopUp>())
                m_openPopUpActionList.AddLast(BringsResults(popUp) ? () => Show(popUp) : () => ShowIfNothingElseGreets(OpenerOf(popUp)));
            m_openPopUpActionList.AddLast(HideFullScreenBlocker);
        }
        m_displayRoutine?.Cancel();
        m_displayRoutine = StartRoutine(DisplayPopUps());
    }

    /// <summary>What was won is only paid when it is shown, and a new patron level is news: these wait for no other time.</summary>
    private static bool BringsResults(HomePopUp popUp) =>
        popUp is HomePopUp.SeasonRewards or HomePopUp.TournamentRewards or HomePopUp.VipLevelUp or HomePopUp.Activities;

    private Action OpenerOf(HomePopUp popUp) => popUp switch
    {
        HomePopUp.DailyReward => TryShowDailyReward,
        HomePopUp.Offers when ComesFromTitle => () => { },
        HomePopUp.Offers => WaitForDMOffers,
        _ => () => Show(popUp),
    };

    private static void ShowIfNothingElseGreets(Action show)
    {
        if (HomePhase.MayGreet)
            show();
    }

    private IEnumerator DisplayPopUps()
    {
        while (true)
        {
            // A lesson that ends with the screen before still has to be told to the service.
            yield return null;
            NoteCover();
            if (m_openPopUpActionList.Count == 0 || IsLookingAround)
                continue;

            yield return WaitWhileBlocked();

            // PERF: what has nothing to show takes no frame. On a slow machine the hub would stand still for seconds before an offer.
            while (m_openPopUpActionList.Count > 0 && !MustWait() && !IsLookingAround)
            {
                RunNext();
                if (ServiceManager.Instance.BlockingNetworkCommunicationsActive)
                    break;
            }
        }
    }

    private void RunNext()
    {
        if (m_openPopUpActionList.First is not { Value: var open })
            return;
        m_openPopUpActionList.RemoveFirst();
        try
        {
            open?.Invoke();
        }
        catch (Exception fault)
        {
            sm_log.Error($"A pop-up of the hub can't be shown: {fault}");
        }

        // This frame's animations are over. What is clear in its picture would already take the presses on the hub.
        var pages = UIManager.Instance.OpenUIs.Where(static screen => screen.State == UIState.Opening && screen.OpenedAt >= Clock.RealNow).ToList();
        pages.ForEach(UIManager.Instance.CatchUp);
        if (pages.Count > 0)
            UIManager.Instance.GetUI<ResourcesUI>()?.CatchUp();
    }

    private IEnumerator WaitWhileBlocked()
    {
        var standstill = 0f;
        yield return Wait.EndOfFrame;
        while (IsHeldUp())
        {
            yield return Wait.EndOfFrame;
            standstill = IsCovered() || !ServiceManager.Instance.IsIdle ? 0 : standstill + Clock.RealDelta;
            if (standstill < LONGEST_STANDSTILL)
                continue;

            // Whoever holds the queue has forgotten it. What is left may wait, but the player may not.
            EndWaitForOffers();
            HideFullScreenBlocker();
        }
    }

    private bool IsHeldUp()
    {
        NoteCover();
        if (m_waitForOffers is not null && (!IsCovered() || !HomePhase.MayGreet))
            LeaveOffersIfTooLate();
        return MustWait();
    }

    private void LeaveOffersIfTooLate()
    {
        if (!HomePhase.MayGreet)
        {
            // One offer was enough.
            EndWaitForOffers();
            Offers?.LeaveTheRest();
        }
        else if (!HomePhase.IsReadyingHub && m_framesWithoutOffer++ > FRAMES_FOR_AN_OFFER)
        {
            // It would come under a hand that reaches for a button. There is a next time.
            EndWaitForOffers();
        }
    }

    /// <summary>What the player has opened counts as well, or is about to: who is on the way somewhere isn't held up by greetings.</summary>
    private void NoteCover()
    {
        if (GameManager.Instance.CurrentGamePhase is HomePhase { HasBeenCovered: false } home)
            home.HasBeenCovered = Ui.HasKeptClick || IsAnyPageOpen;
    }

    /// <summary>
    /// Also for a press that is under way: a click takes two frames, and what came up between them would have it in vain. Then its button
    /// may lead away from here. One that was made while a page leaves is kept until that has gone. The hub's own cover keeps clicks until
    /// all has come up.
    /// </summary>
    private bool MustWait() => BlockHomeUIPopUps.IsBlocking || IsCovered() || IsPressUnderWay() || (Ui.HasKeptClick && !m_blockerAnchor.IsLive)
        || GameManager.Instance.NextGamePhase is not null;

    private void PushToFront(Action openPopUpAction)
    {
        // The offers get another turn afterwards, unless one was seen.
        if (EndWaitForOffers())
        {
            if (HomePhase.MayGreet)
                m_openPopUpActionList.AddFirst(() => ShowIfNothingElseGreets(WaitForDMOffers));
            else
                Offers?.LeaveTheRest();
        }
        m_openPopUpActionList.AddFirst(openPopUpAction);
    }

    private void ShowFullScreenBlocker() => m_blockerAnchor.Owner.IsActive = true;

    private void HideFullScreenBlocker() => m_blockerAnchor.Owner.IsActive = false;

    private void TryShowDailyReward()
    {
        if (!IsTaught && RequirementsHelper.TestRequirement(m_dailyRewardsRequirementListTID, new EventParticipant(Session)))
            Show(HomePopUp.DailyReward);
    }

    /// <summary>Only while the hub can't be seen yet: later an offer would come under a hand that reaches for a button.</summary>
    private void WaitForDMOffers()
    {
        if (!HomePhase.IsReadyingHub || Offers is not { HasUnseenOffers: true } offers)
            return;
        m_waitForOffers = BlockHomeUIPopUps.Hold();
        m_framesWithoutOffer = 0;
        m_offerBlock?.Dispose();
        offers.DisplayQueuedOffersDelayedOneFrame();
    }

    private void OnFinishedDisplayingOffers() => EndWaitForOffers();

    /// <returns>False: the queue wasn't waiting for them.</returns>
    private bool EndWaitForOffers()
    {
        if (m_waitForOffers is null)
            return false;
        m_waitForOffers.Dispose();
        m_waitForOffers = null;
        m_offerBlock = BlockOfferManagerPopUps.Hold();
        return true;
    }

    /// <summary>All that waits would need the service.</summary>
    private void OnReachabilityStatusChanged(ReachabilityStatus status)
    {
        if (status != ReachabilityStatus.No_Connection || m_openPopUpActionList.Count == 0)
            return;
        m_openPopUpActionList.Clear();
        m_openPopUpActionList.AddLast(HideFullScreenBlocker);
    }
}
