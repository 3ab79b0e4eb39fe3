namespace Platform.Marketing;

/// <summary>The part of an ad network's SDK that the game uses.</summary>
public interface IVideoAdsSDK
{
    /// <summary>Raised with the zones that the network serves. Null or empty if the configuration has failed.</summary>
    event Action<IReadOnlyList<string>?>? ConfigurationCompleted;

    event Action<Ad>? AdLoaded;

    /// <summary>Raised with the zone.</summary>
    event Action<string>? AdLoadFailed;

    event Action<Ad>? AdOpened;

    event Action<Ad>? AdClicked;

    event Action<Ad>? AdClosed;

    /// <summary>Raised when a loaded advertisement is about to expire.</summary>
    event Action<Ad>? AdExpiring;

    event Action<AdReward>? RewardGranted;

    void Configure(string appID, AdOptions options, IReadOnlyCollection<string> zoneIDs);

    void RequestAd(string zoneID);

    void ShowAd(Ad ad);

    void DestroyAd(Ad ad);
}

/// <summary>A loaded advertisement.</summary>
public sealed record Ad(string ZoneID, string AdID);

/// <summary>The reward that a network grants for a video.</summary>
public sealed record AdReward(string ZoneID, bool Success, string ProductID, int Quantity);

/// <summary>What the network needs to know about the player.</summary>
/// <param name="GDPRConsent">Null if that law doesn't apply here. The same goes for <paramref name="CCPAConsent"/>.</param>
public sealed record AdOptions(string UserID, string? GDPRConsent, string? CCPAConsent, bool IsCOPPARequired);
