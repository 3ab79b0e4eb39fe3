namespace MORV.Client;

/// <summary>
/// A place where products can be found. Templates implement it through their <see cref="OnScreen{TRule}"/> half. The location data says
/// which part of the place is meant.
/// </summary>
public interface IFindUILocation
{
    /// <summary>Returns the picture's id, or 0 to use the one that the find settings have for the type.</summary>
    int GetFindUISprite(string? locationData, FindLocationTypes locationType) => tid.NULL;

    LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName);

    /// <param name="completeHandler">Called in any case, even if the player decides to stay.</param>
    void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler);

    CatalogEntry? GetCatalogEntry(string? locationData, FindLocationTypes locationType) => null;

    [PublicAPI]
    IReadOnlyList<PricingInfo>? GetPricingDatas(string? locationData, FindLocationTypes locationType) => null;

    bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => true;

    bool CanGoToLocation(string? locationData, FindLocationTypes locationType);

    /// <summary>Whether the player is already on the place's board. The way there would only end the run.</summary>
    bool IsHere => false;

    LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType);
}

/// <summary>A store or market. Its location data refers to entries of its catalogue.</summary>
public interface IFindUIStore : IFindUILocation
{
    bool ReachedPurchaseLimit(CatalogEntry entry);
}

/// <summary>An activity whose next start is announced while it isn't running.</summary>
public interface IFindUIActivity : IFindUILocation
{
    bool IsActiveNow { get; }

    DateTime GetNextStartTime(DateTime utcNow);
}

/// <summary>The manager of the offers, which are places that aren't listed in any file.</summary>
public interface IFindUIOffers : ICoreManager
{
    /// <summary>Whether an available offer contains the product.</summary>
    bool HasOfferOf(string productID);

    /// <summary>Whether the bundle is currently shown as an offer. Then its store isn't listed for it.</summary>
    bool IsOffered(string bundleSKU) => false;

    /// <returns>False if the entry isn't an offer that the player has at the moment.</returns>
    bool OpenOffer(CatalogEntry entry) => false;
}
