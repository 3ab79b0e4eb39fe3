namespace MORV.Client;

// Shows the offers that the player hasn't seen yet, one after another.
public sealed partial class OfferManager
{
    private const string OFFER_CLOSED_CR = "WatchForOfferClosed", REWARDS_CLOSED_CR = "WatchForRewardsClosed";

    private OfferPopupUI? m_currentPopup;

    static OfferManager() => AppStatics.OnReset(() => WaitForRewardScreen = false);

    [PublicAPI] public event Action? OnFinishedDisplayingOffers;

    /// <summary>Whether an offer is being bought, or the player hasn't closed its rewards yet. No other offer opens meanwhile.</summary>
    public static bool WaitForRewardScreen { get; set; }

    public bool HasUnseenOffers => m_offerDisplayQueue.Any(offer => !offer.IsOfferSeen());

    /// <summary>Whether an offer that has opened by itself is still open.</summary>
    public bool IsDisplayingOffer => m_currentPopup is not null;

    private static bool AreRewardsOpen => UIManager.Instance.GetUI<RewardsUI>()?.Owner.Get<UIScreen>() is { State: not UIState.Closing };

    public void DisplayQueuedOffers()
    {
        while (m_offerDisplayQueue.Count > 0)
        {
            if (AreRewardsOpen)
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

    /// <summary>Opens the next offer when it's its turn. In the hub, offers only open when the player arrives.</summary>
    public void DisplayQueuedOffersDelayedOneFrame()
    {
        if (GameManager.Instance.CurrentGamePhase is not HomePhase)
            QueueNextOffer();
    }

    public void StopQueuedOfferDisplayCheck() => PopUpQueue.Instance.Remove<OfferPopUp>();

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

    private void QueueNextOffer()
    {
        StopQueuedOfferDisplayCheck();
        if (!WaitForRewardScreen)
            PopUpQueue.Instance.Add(PopUpRank.Offers, new OfferPopUp());
    }

    private IEnumerator WatchForOfferClosed()
    {
        yield return Wait.Frame;
        while (m_currentPopup is { IsLive: true })
            yield return Wait.Frame;

        // In the hub, the next one follows as soon as the player has taken what they bought.
        while (WaitForRewardScreen && GameManager.Instance.CurrentGamePhase is HomePhase)
            yield return Wait.Frame;
        m_currentPopup = null;
        QueueNextOffer();
    }

    /// <summary>
    /// A purchase opens the rewards screen before it ends, unless there is nothing to show. On a board, the other offers then wait for the next
    /// search, or until the player comes home.
    /// </summary>
    private IEnumerator WatchForRewardsClosed()
    {
        yield return Wait.Frame;
        while (AreRewardsOpen)
            yield return Wait.Frame;
        WaitForRewardScreen = false;
        UpdateCurrentOffers(false);
    }
}

/// <summary>Shows the next offer that the player hasn't seen: at home when they arrive, on a board between two turns.</summary>
[ShownAtHome(PopUpRank.Offers)]
internal sealed class OfferPopUp : IPopUp
{
    public bool MustWait => BlockOfferManagerPopUps.IsBlocking || !GameManager.Instance.PhaseIsUpdating
        || GameManager.Instance.CurrentGamePhase is BoardGamePhase { BoardGame.Processor.IsProcessing: true };

    public bool IsOver => !OfferManager.HasInstance || !OfferManager.Instance.IsDisplayingOffer;

    public void TryShow()
    {
        OfferManager.WaitForRewardScreen = false;
        if (OfferManager.HasInstance)
            OfferManager.Instance.DisplayQueuedOffers();
    }
}
