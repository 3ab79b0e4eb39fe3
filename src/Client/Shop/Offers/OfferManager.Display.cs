namespace MORV.Client;

// Shows the offers that the player hasn't seen yet, one after another.
public sealed partial class OfferManager : IOfferDisplay
{
    private const string OFFER_CLOSED_CR = "WatchForOfferClosed", REWARDS_CLOSED_CR = "WatchForRewardsClosed";

    private OfferPopupUI? m_currentPopup;

    static OfferManager() => AppStatics.OnReset(() => WaitForRewardScreen = false);

    public event Action? OnFinishedDisplayingOffers;

    /// <summary>Whether an offer is being bought. The next one then waits until the player has seen their purchase.</summary>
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

    /// <summary>Queues the next offer to open when it's its turn. At home this does nothing, because offers only greet the player there.</summary>
    public void DisplayQueuedOffersDelayedOneFrame()
    {
        StopQueuedOfferDisplayCheck();
        if (GameManager.Instance.CurrentGamePhase is not HomePhase)
            PopUpQueue.Instance.Add(PopUpRank.Offers, new NextOfferPopUp());
    }

    public void ShowOneOffer()
    {
        WaitForRewardScreen = false;
        DisplayQueuedOffers();
        m_offerDisplayQueue.Clear();
    }

    public void StopQueuedOfferDisplayCheck() => PopUpQueue.Instance.Remove<NextOfferPopUp>();

    /// <summary>For developers.</summary>
    /// <returns>Whether there are offers left that the player hasn't seen.</returns>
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

    private IEnumerator WatchForOfferClosed()
    {
        yield return Wait.Frame;
        while (m_currentPopup is { IsLive: true })
            yield return Wait.Frame;
        m_currentPopup = null;
        if (!WaitForRewardScreen)
            DisplayQueuedOffersDelayedOneFrame();
    }

    /// <summary>A purchase opens the rewards screen before it ends, unless there is nothing to show.</summary>
    private IEnumerator WatchForRewardsClosed()
    {
        yield return Wait.Frame;
        while (UIManager.Instance.GetUI<RewardsUI>() is { IsLive: true })
            yield return Wait.Frame;
        UpdateCurrentOffers(false);
        DisplayQueuedOffersDelayedOneFrame();
    }
}

/// <summary>Shows the next unseen offer between two turns on a board.</summary>
internal sealed class NextOfferPopUp : IPopUp
{
    public bool MustWait => BlockOfferManagerPopUps.IsBlocking || !GameManager.Instance.PhaseIsUpdating
        || GameManager.Instance.CurrentGamePhase is BoardGamePhase { BoardGame.Processor.IsProcessing: true };

    public void TryShow()
    {
        OfferManager.WaitForRewardScreen = false;
        OfferManager.Instance.DisplayQueuedOffers();
    }
}
