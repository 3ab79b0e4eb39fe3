namespace MORV.Service;

/// <summary>One store for one player, as the service keeps it. It goes by its own records and templates, never by what a game says.</summary>
internal sealed class ServiceShop : ShopFramework
{
    private readonly Call m_call;

    /// <summary>Without a store, for the rules that need none.</summary>
    public ServiceShop(Call call) : base(call.Session) => m_call = call;

    /// <summary>That of the open store.</summary>
    public CatalogDefinitionTemplate Catalog { get; private set; } = null!;

    private Shelf Shelf => new(m_call, ActiveStore!.TID);

    /// <summary>Makes a refresh that is due.</summary>
    /// <exception cref="Refusal">There is no such store, or it is closed today.</exception>
    public static ServiceShop Open(Call call, int storeID) =>
        TryOpen(call, storeID, out var fault) is { } shop ? shop.RefreshedIfDue() : throw new Refusal(fault);

    /// <summary>As it stands, also if a refresh is due: what the player pays must be what they were shown.</summary>
    /// <returns>Null: it can't be opened.</returns>
    public static ServiceShop? TryOpen(Call call, int storeID, out ShopServiceErrorCode fault)
    {
        var shop = new ServiceShop(call) { ActiveStore = call.Session.Loader.LoadAsset<StoreTemplate>(storeID) };
        shop.ActiveConfig = shop.ActiveStore?.GetActiveConfiguration(shop.ReqsProcessor);
        var catalog = shop.LoadAsset<CatalogDefinitionTemplate>(shop.ActiveConfig?.m_catalogDefinitionID ?? tid.NULL);
        fault = shop.ActiveStore is null ? ShopServiceErrorCode.LoadShopFailed
            : shop.ActiveConfig is null ? ShopServiceErrorCode.ConfigUnavailable
            : ShopServiceErrorCode.LoadCatalogFailed;
        if (catalog is null)
            return null;
        shop.Catalog = catalog;
        return shop;
    }

    public ServiceShop RefreshedIfDue()
    {
        if (CanRefreshAuto() || Shelf.IsOutdated(this))
            Refresh(manual: false);
        return this;
    }

    /// <summary>What the player sees there, slot by slot. It stays until the next refresh.</summary>
    public List<string?> Populate()
    {
        var shown = OnShow() ?? Shelf.Fill(this, SlotCount);

        // As the game will do when it gets them.
        SetOfferStartTimes(shown);
        return [.. shown.Select(entry => entry.m_bundleSKU)];
    }

    /// <summary>Other things are put on show, and all of them can be bought as often as before.</summary>
    /// <param name="manual">The player has paid for it.</param>
    public void Refresh(bool manual)
    {
        ResetAllActiveBundlePurchaseCounts();
        Shelf.Clear();
        if (manual)
            IncrementRefreshCounter(ActiveStore!.TID);
        else
            ResetRefreshCounter(ActiveStore!.TID);
    }

    /// <summary>By what they have bought and reached. Clippings that would only turn into gold are kept from them.</summary>
    public bool CanHave(CatalogEntry entry) => !entry.IsPlaceholder
        && entry.HasPrerequisites(itemID => GetPurchaseStats(itemID)?.LifetimeCount > 0)
        && ReqsProcessor.TestRequirements(entry.m_requirementsTemplateID)
        && !WouldBeConverted(entry);

    /// <summary>Not an offer that has ended.</summary>
    public bool IsOnSale(CatalogEntry entry) => CanHave(entry) && !IsExpired(entry);

    /// <summary>Null: it isn't on show, and isn't an offer that the player has been made.</summary>
    public CatalogEntry? FindOnSale(string bundleSKU) =>
        Catalog.GetCatalogEntry(bundleSKU) is { IsPlaceholder: false } entry
            && ((entry.IsTimedOffer && GetOfferStartTime(bundleSKU) is not null) || OnShow()?.Contains(entry) == true) ? entry : null;

    public override void TrackPurchase(string bundleSKU, int gameItemID, int quantity, Action? onSaveComplete = null)
    {
        // Only here: a game whose clock is wrong would end a day that still lasts.
        CheckResetItemPurchaseCounts(gameItemID);

        // Each call counts the bundle once.
        for (var i = 0; i < quantity; i++)
            Session.TrackPurchase(bundleSKU, gameItemID, UtcNow, 1);
        base.TrackPurchase(bundleSKU, gameItemID, quantity, onSaveComplete);
    }

    /// <summary>Null: the things of this store are drawn, and haven't been yet.</summary>
    private List<CatalogEntry>? OnShow() => ActiveStore!.m_storeType switch
    {
        StoreTemplate.LayoutType.Static => [.. Catalog.Contents.Where(IsOnSale).Take(SlotCount)],
        StoreTemplate.LayoutType.Rotating => Shelf.Find(this)?.FindAll(entry => !IsExpired(entry)),
        _ => [],
    };

    private int SlotCount => ActiveConfig!.m_numSlotsAvailable is > 0 and var count ? count : int.MaxValue;

    private bool WouldBeConverted(CatalogEntry entry) => LoadAsset<CurrencyTemplate>(entry.m_gameItemID) is { } currency
        && currency.AmountRequiresConversion(Session, Session.GetBalance(currency.ProductID) + 1);
}
