namespace MORV.Client;

/// <summary>Greets the player at home with an offer.</summary>
public interface IOfferDisplay : ICoreManager
{
    /// <summary>Some wait to be shown.</summary>
    bool HasUnseenOffers { get; }

    /// <summary>Shows one. Until the next search, the others only hang on the hub: the player has been shown enough.</summary>
    void ShowOneOffer();
}

/// <summary>
/// Who has just sat down wants to see home first: an offer comes when they come home from somewhere. It opens only while the hub can't be
/// seen yet. Later it would come under a hand that reaches for a button.
/// </summary>
[ShownAtHome(PopUpRank.Offers)]
internal sealed class OfferAtHome : IPopUp
{
    public bool IsDue => PopUpQueue.MayAnnounce && GameManager.Instance.PreviousGamePhase is not LobbyPhase;

    public void TryShow()
    {
        if (HomePhase.IsReadyingHub && CoreManagers.FindManager<IOfferDisplay>() is { HasUnseenOffers: true } offers)
            offers.ShowOneOffer();
    }
}
