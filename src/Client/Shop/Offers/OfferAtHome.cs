namespace MORV.Client;

/// <summary>Greets the player with an offer when they come home.</summary>
public interface IOfferDisplay : ICoreManager
{
    /// <summary>Whether any offers are waiting to be shown.</summary>
    bool HasUnseenOffers { get; }

    /// <summary>Shows only one offer, because more would be a nuisance. Until the next search, the others can only be opened from the hub.</summary>
    void ShowOneOffer();
}

/// <summary>
/// Shows an offer when the player comes home from elsewhere, but not right after the start of the game. It only opens before the hub is
/// visible, because later it could appear just as the player clicks a button.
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
