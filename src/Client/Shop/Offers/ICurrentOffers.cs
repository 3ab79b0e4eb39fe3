namespace MORV.Client;

/// <summary>Keeps the offers that the player has at present.</summary>
public interface ICurrentOffers : ICoreManager
{
    /// <summary>Raised when offers were added, replaced or removed.</summary>
    event Action? OnOffersUpdated;

    /// <summary>In the order in which they are shown.</summary>
    IReadOnlyCollection<OfferPopupInitData> CurrentOffers { get; }

    /// <summary>Searches for offers.</summary>
    /// <param name="force">If false, nothing happens unless another search is due.</param>
    void UpdateCurrentOffers(bool force);
}
