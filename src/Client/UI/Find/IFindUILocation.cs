namespace MORV.Client;

/// <summary>
/// A place where things are found. A template of the rules is one through its <see cref="OnScreen{TRule}"/> half; the location
/// data says which part of it is meant.
/// </summary>
public interface IFindUILocation
{
    /// <summary>0: the find settings have the picture for its type.</summary>
    int GetFindUISprite(string? locationData, FindLocationTypes locationType) => tid.NULL;

    LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName);

    /// <param name="completeHandler">Called in any case, also when the player stays.</param>
    void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler);

    CatalogEntry? GetCatalogEntry(string? locationData, FindLocationTypes locationType) => null;

    IReadOnlyList<PricingInfo>? GetPricingDatas(string? locationData, FindLocationTypes locationType) => null;

    bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => true;

    bool CanGoToLocation(string? locationData, FindLocationTypes locationType);

    /// <summary>The player stands there: no way leads to it, and it isn't locked.</summary>
    bool IsHere(string? locationData) => false;

    LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType);
}

/// <summary>A store or market. Its places are entries of its catalogue.</summary>
public interface IFindUIStore : IFindUILocation
{
    bool ReachedPurchaseLimit(CatalogEntry entry);
}

/// <summary>An activity that comes and goes.</summary>
public interface IFindUIActivity : IFindUILocation
{
    bool IsActiveNow { get; }

    /// <summary>The player may go there whenever it is open.</summary>
    bool IsUnlocked => true;

    DateTime GetNextStartTime(DateTime utcNow);
}

/// <summary>The manager of the offers, which are places that no file lists.</summary>
public interface IFindUIOffers : ICoreManager
{
    /// <summary>An offer that waits and hasn't expired holds this product.</summary>
    bool HasOfferOf(string productID);

    /// <summary>The bundle is being shown as an offer, so its store isn't listed as a place for it.</summary>
    bool IsOffered(string bundleSKU) => false;

    /// <returns>False: the entry is no offer that the player has now.</returns>
    bool OpenOffer(CatalogEntry entry) => false;
}
