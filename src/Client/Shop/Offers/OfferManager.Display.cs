namespace MORV.Client;

// Showing the offers that the player hasn't seen, one after another.
public sealed partial class OfferManager : IOfferDisplay
{
    private const string DISPLAY_CR = "DisplayQueuedOffersDelayedOneFrame", OFFER_CLOSED_CR = "WatchForOfferClosed";
    private const string REWARDS_CLOSED_CR = "WatchForRewardsClosed";

    private OfferPopupUI? m_currentPopup;

    static OfferManager() => AppStatics.OnReset(() => WaitForRewardScreen = false);

    public event Action? OnFinishedDisplayingOffers;

    /// <summary>An offer is being bought: the next one waits until the player has seen what they got.</summary>
    public static bool WaitForRewardScreen { get; set; }

    public bool HasUnseenOffers => m_offerDisplayQueue.Any(offer => !offer.IsOfferSeen());

    public void DisplayQueuedOffers()
    {
        while (m_offerDisplayQueue.Count > 0)
        {
            if (UIManager.Instance.GetUI<RewardsUI>() is not null)
            {
                Runnable.Run(WatchForRewardsClosed(), REWARDS_CLOSED_CR);
                return;
            }
            if (m_currentPopup is not null)
                return;

            var offer = m_offerDisplayQueue.Dequeue();
            if (offer.IsOfferSeen() || (m_currentPopup = offer.OpenOffer()) is null)
                continue;
            Runnable.Run(WatchForOfferClosed(), OFFER_CLOSED_CR);
            return;
        }
        m_framework = null;
        NotifyFinishedDisplayingOffers();
    }

    public void DisplayQueuedOffersDelayedOneFrame() => Runnable.Run(DisplayQueuedOffersDelayedOneFrameCR(), DISPLAY_CR);

    public void LeaveTheRest() => m_offerDisplayQueue.Clear();

    public void StopQueuedOfferDisplayCheck() => Runnable.Stop(DISPLAY_CR);

    /// <summary>For the developer.</summary>
    /// <returns>Whether any is left that wasn't seen.</returns>
    public bool CSRUpdateAndDisplayCurrentOffers(bool force)
    {
        UpdateCurrentOffers(force);
        DisplayQueuedOffers();
        return HasUnseenOffers;
    }

    public void NotifyFinishedDisplayingOffers() => OnFinishedDisplayingOffers?.Invoke();

    public void OnPurchaseComplete(bool purchaseCompleted)
    {
        if (!purchaseCompleted)
        {
            WaitForRewardScreen = false;
            return;
        }
        Runnable.Run(WatchForRewardsClosed(), REWARDS_CLOSED_CR);
    }

    /// <summary>Waits for a quiet moment: an offer never lies over a screen that the player has just opened, nor comes under a press. A change of phase ends the wait.</summary>
    private IEnumerator DisplayQueuedOffersDelayedOneFrameCR()
    {
        yield return Wait.Frame;
        while (HomeUI.IsCovered() || !GameManager.Instance.PhaseIsUpdating || IsBoardBusy() || IsAwayFromHub()
            || BlockOfferManagerPopUps.IsBlocking || ServiceManager.Instance.BlockingNetworkCommunicationsActive
            || Ui.HasKeptClick || HomeUI.IsPressUnderWay())
            yield return Wait.Frame;
        WaitForRewardScreen = false;
        DisplayQueuedOffers();
    }

    private static bool IsBoardBusy() =>
        GameManager.Instance.CurrentGamePhase is BoardGamePhase { BoardGame.Processor.IsProcessing: true };

    /// <summary>The player has gone on to a map or a list that lies on the table as the hub does.</summary>
    private static bool IsAwayFromHub() => GameManager.Instance.CurrentGamePhase is HomePhase && !UIManager.Instance.IsOpen<HomeUI>();

    private IEnumerator WatchForOfferClosed()
    {
        yield return Wait.Frame;
        while (m_currentPopup is { IsLive: true })
            yield return Wait.Frame;
        m_currentPopup = null;
        if (!WaitForRewardScreen)
            DisplayQueuedOffersDelayedOneFrame();
    }

    /// <summary>A purchase opens them before it ends. One that has brought nothing to show opens none.</summary>
    private IEnumerator WatchForRewardsClosed()
    {
        yield return Wait.Frame;
        while (UIManager.Instance.GetUI<RewardsUI>() is { IsLive: true })
            yield return Wait.Frame;
        UpdateCurrentOffers(false);

        // Whoever has made room for the offers waits for their end.
        DisplayQueuedOffersDelayedOneFrame();
    }
}
