namespace Platform.Marketing;

/// <summary>The network's own program, as far as the game uses it.</summary>
public interface IVideoAdsSDK
{
    /// <summary>With the zones that it serves; null or empty: it has failed.</summary>
    event Action<IReadOnlyList<string>?>? ConfigurationCompleted;

    event Action<Ad>? AdLoaded;

    /// <summary>With the zone.</summary>
    event Action<string>? AdLoadFailed;

    event Action<Ad>? AdOpened;

    event Action<Ad>? AdClicked;

    event Action<Ad>? AdClosed;

    /// <summary>It can't be shown much longer.</summary>
    event Action<Ad>? AdExpiring;

    event Action<AdReward>? RewardGranted;

    void Configure(string appID, AdOptions options, IReadOnlyCollection<string> zoneIDs);

    void RequestAd(string zoneID);

    void ShowAd(Ad ad);

    void DestroyAd(Ad ad);
}

/// <summary>One advertisement that is loaded.</summary>
public sealed record Ad(string ZoneID, string AdID);

/// <summary>What a network gives for a video.</summary>
public sealed record AdReward(string ZoneID, bool Success, string ProductID, int Quantity);

/// <summary>What the network must know of the player.</summary>
/// <param name="GDPRConsent">Null: that law doesn't hold here. So for the next.</param>
public sealed record AdOptions(string UserID, string? GDPRConsent, string? CCPAConsent, bool IsCOPPARequired);
