namespace MORV.Client;

/// <summary>
/// A store, as a place where items can be found. The location data is the SKU of a bundle, or
/// <see cref="FindSettings.GENERIC_LOCATION_DATA"/> for the whole store.
/// </summary>
internal sealed class StoreFindLocation(MORVStoreTemplate rule) : OnScreen<MORVStoreTemplate>(rule), IFindUIStore
{
    private IConditionallyReachableSpecialMarketFeature? RelatedFeature =>
        OnScreen.Of<IConditionallyReachableSpecialMarketFeature>(Session.Loader.LoadAsset<TemplateObject>(Rule.m_relatedFeatureTID));

    public int GetFindUISprite(string? locationData, FindLocationTypes locationType)
    {
        if (IsGeneric(locationType))
            return GetGenericFindUISprite(locationType);
        return GetCatalogEntryForBundle(locationData) is not { } entry ? tid.NULL
            : !tid.IsNull(entry.IconIDOverride) ? entry.IconIDOverride
            : ItemOf(entry)?.Appearance?.SpriteTID ?? tid.NULL;
    }

    public LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName)
    {
        if (IsGeneric(locationType))
            return GetGenericFindUIName(locationType);
        if (locationType != FindLocationTypes.Store)
            return Rule.Name;
        return GetCatalogEntryForBundle(locationData) is { } entry ? new MORVShopItem(null, entry, ItemOf(entry)).GetShopName() : null;
    }

    public int GetGenericFindUISprite(FindLocationTypes locationType) => GenericLook(locationType)?.SpriteTID ?? tid.NULL;

    public LocalizationText? GetGenericFindUIName(FindLocationTypes locationType) => GenericLook(locationType)?.Name;

    public CatalogEntry? GetCatalogEntry(string? locationData, FindLocationTypes locationType) => GetCatalogEntryForBundle(locationData);

    /// <summary>Returns null if the store is closed, or doesn't sell the bundle.</summary>
    public CatalogEntry? GetCatalogEntryForBundle(string? bundleSKU)
    {
        var config = Rule.GetActiveConfiguration(new MORVShopFrameworkClient().ReqsProcessor);
        return Session.Loader.LoadAsset<CatalogDefinitionTemplate>(config?.CatalogDefinitionID ?? tid.NULL)?.GetCatalogEntry(bundleSKU);
    }

    public IReadOnlyList<PricingInfo>? GetPricingDatas(string? locationData, FindLocationTypes locationType) =>
        new MORVShopFrameworkClient().GetPurchaseCost(GetCatalogEntry(locationData, locationType));

    public void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler)
    {
        if (GetCatalogEntry(locationData, locationType) is { } entry
            && CoreManagers.FindManager<IFindUIOffers>()?.OpenOffer(entry) == true)
        {
            completeHandler?.Invoke();
            return;
        }
        GameModeHelpers.TryChangeGameMode(Go, completeHandler);

        void Go()
        {
            if (locationType == FindLocationTypes.SpecialMarket)
                OpenRelatedFeatureSpecialMarketViaHomePhase(new(HomePhase.Destination.None, focusBundleSKU: locationData));
            else
                OpenStoreViaHomePhase(new(
                    locationType is FindLocationTypes.Market or FindLocationTypes.GenericMarket
                        ? HomePhase.Destination.Market
                        : HomePhase.Destination.Store,
                    destinationStoreTID: Rule.TID, focusBundleSKU: locationData));
            completeHandler?.Invoke();
        }
    }

    public void OpenStoreViaHomePhase(HomePhaseDestinationInfo destinationInfo) => HomePhase.GoToDestination(destinationInfo);

    /// <summary>Does nothing if the store doesn't belong to a feature with a market of its own.</summary>
    public void OpenRelatedFeatureSpecialMarketViaHomePhase(HomePhaseDestinationInfo? destinationInfo) =>
        RelatedFeature?.OpenFeatureSpecialMarket(Rule.TID, destinationInfo?.FocusBundleSKU);

    /// <summary>Leaves out items that the player can never buy, and those that they are being offered anyway.</summary>
    public bool GetShowInFindUI(string? locationData, FindLocationTypes locationType)
    {
        if (locationData == FindSettings.GENERIC_LOCATION_DATA)
            return true;
        return GetCatalogEntry(locationData, locationType) is { } entry
            && !(Session.GetOfferStartTime(entry.BundleSKU) > Session.UtcNow)
            && new MORVShopFrameworkClient().CanEverPurchase(entry)
            && CoreManagers.FindManager<IFindUIOffers>()?.IsOffered(entry.BundleSKU) != true;
    }

    public bool CanGoToLocation(string? locationData, FindLocationTypes locationType) => locationType switch
    {
        FindLocationTypes.Store or FindLocationTypes.Market or FindLocationTypes.GenericStore or FindLocationTypes.GenericMarket =>
            FindSettings.Instance.AreStoresOpen,
        FindLocationTypes.SpecialMarket => IsSpecialMarketReachable(),
        _ => false,
    };

    public bool IsSpecialMarketReachable() => RelatedFeature?.IsReachable(Session) == true;

    public LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        Session.LocSettings.SpecialMarketFeatureLockedText;

    public bool ReachedPurchaseLimit(CatalogEntry entry) => new MORVShopItem(null, entry, ItemOf(entry)).ReachedPurchaseLimit();

    private static bool IsGeneric(FindLocationTypes locationType) =>
        locationType is FindLocationTypes.GenericStore or FindLocationTypes.GenericMarket;

    private static AppearanceComponent? GenericLook(FindLocationTypes locationType) => locationType switch
    {
        FindLocationTypes.GenericStore => FindSettings.Instance.GenericStoreFindEntryAppearance,
        FindLocationTypes.GenericMarket => FindSettings.Instance.GenericMarketFindEntryAppearance,
        _ => null,
    };

    private static MORVItemDefinitionTemplate? ItemOf(CatalogEntry entry) =>
        Session.Loader.LoadAsset<MORVItemDefinitionTemplate>(entry.GameItemID);
}

/// <summary>The screen half of a feature that has a market of its own.</summary>
public interface IConditionallyReachableSpecialMarketFeature
{
    bool IsReachable(GameSession session);

    /// <param name="focusBundleSKU">The bundle to scroll to, or null for none.</param>
    void OpenFeatureSpecialMarket(int storeTID, string? focusBundleSKU);
}
