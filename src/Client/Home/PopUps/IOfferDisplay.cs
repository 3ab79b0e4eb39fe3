namespace MORV.Client;

/// <summary>Shows offers by itself, one after another, while <see cref="BlockOfferManagerPopUps"/> doesn't hold it back.</summary>
public interface IOfferDisplay : ICoreManager
{
    event Action? OnFinishedDisplayingOffers;

    /// <summary>Some wait, and will be shown as soon as they may.</summary>
    bool HasUnseenOffers { get; }
}
