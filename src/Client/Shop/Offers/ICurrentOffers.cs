namespace MORV.Client;

/// <summary>Who keeps the offers that the player has now.</summary>
public interface ICurrentOffers : ICoreManager
{
    /// <summary>There are others than before, or fewer.</summary>
    event Action? OnOffersUpdated;

    /// <summary>The first to be shown comes first.</summary>
    IReadOnlyCollection<OfferPopupInitData> CurrentOffers { get; }

    /// <summary>Looks for offers, if it is time again.</summary>
    void UpdateCurrentOffers(bool force);
}
