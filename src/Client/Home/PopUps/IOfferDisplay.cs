namespace MORV.Client;

/// <summary>Shows offers one after another, while <see cref="BlockOfferManagerPopUps"/> doesn't hold it back.</summary>
public interface IOfferDisplay : ICoreManager
{
    event Action? OnFinishedDisplayingOffers;

    /// <summary>Some wait to be shown.</summary>
    bool HasUnseenOffers { get; }

    /// <summary>Shows them as soon as nothing holds them back.</summary>
    void DisplayQueuedOffersDelayedOneFrame();

    /// <summary>The player has been shown enough: until the next search, the others only hang on the hub.</summary>
    void LeaveTheRest();
}
