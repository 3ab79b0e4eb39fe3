namespace MORV.Service;

/// <summary>One store for one player. It relies on the service's own records and templates, never on what a game says.</summary>
internal sealed class ServiceShop : ShopFramework
{
    private readonly Call m_call;

    /// <summary>Creates a shop without a store, for rules that don't need one.</summary>
    public ServiceShop(Call call) : base(call.Session) => m_call = call;

    /// <summary>The catalogue of the open store.</summary>
    public CatalogDefinitionTemplate Catalog { get; private set; } = null!;

    private Shelf Shelf => new(m_call, ActiveStore!.TID);

    /// <summary>Opens a store, and refreshes it if that is due.</summary>
    /// <exception cref="Refusal">There is no such store, or it is closed today.</exception>
    public static ServiceShop Open(Call call, int storeID) =>
        TryOpen(call, storeID, out var fault) is { } shop ? shop.RefreshedIfDue() : throw new Refusal(fault);

    /// <summary>Opens a store without refreshing it, even if that is due, because players must pay the price that they were shown.</summary>
    /// <returns>Null if the store can't be opened.</returns>
    public static ServiceShop? TryOpen(Call call, int storeID, out ShopServiceErrorCode fault)
    {
        var shop = new ServiceShop(call) { ActiveStore = call.Session.Loader.LoadAsset<StoreTemplate>(storeID) };
        shop.ActiveConfig = shop.ActiveStore?.GetActiveConfiguration(shop.ReqsProcessor);
        var catalog = shop.LoadAsset<CatalogDefinitionTemplate>(shop.ActiveConfig?.CatalogDefinitionID ?? tid.NULL);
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

    /// <summary>Returns what the player sees in each slot. It stays the same until the next refresh.</summary>
    public List<string?> Populate()
    {
        var shown = OnShow() ?? Shelf.Fill(this, SlotCount);

        // The game does the same when it receives them.
        SetOfferStartTimes(shown);
        return [.. shown.Select(entry => entry.BundleSKU)];
    }

    /// <summary>Puts other things on show, and resets how often each can be bought.</summary>
    /// <param name="manual">Whether the player has paid for the refresh.</param>
    public void Refresh(bool manual)
    {
        ResetAllActiveBundlePurchaseCounts();
        Shelf.Clear();
        if (manual)
            IncrementRefreshCounter(ActiveStore!.TID);
        else
            ResetRefreshCounter(ActiveStore!.TID);
    }

    /// <summary>Whether the player has bought and reached enough for an entry. Shards that would only turn into gold aren't sold.</summary>
    public bool CanHave(CatalogEntry entry) => !entry.IsPlaceholder
        && entry.HasPrerequisites(itemID => GetPurchaseStats(itemID)?.LifetimeCount > 0)
        && ReqsProcessor.TestRequirements(entry.RequirementsTemplateID)
        && !WouldBeConverted(entry);

    /// <summary>Whether the player may buy an entry, and it isn't an expired offer.</summary>
    public bool IsOnSale(CatalogEntry entry) => CanHave(entry) && !IsExpired(entry);

    /// <summary>Returns an entry that is on show or was offered to the player, otherwise null.</summary>
    public CatalogEntry? FindOnSale(string bundleSKU) =>
        Catalog.GetCatalogEntry(bundleSKU) is { IsPlaceholder: false } entry
            && ((entry.IsTimedOffer && GetOfferStartTime(bundleSKU) is not null) || OnShow()?.Contains(entry) == true) ? entry : null;

    public override void TrackPurchase(string bundleSKU, int gameItemID, int quantity, Action? onSaveComplete = null)
    {
        // Only the service resets the daily counts: a game with a wrong clock would do so before the day is over.
        CheckResetItemPurchaseCounts(gameItemID);

        // Each call counts the bundle once.
        for (var i = 0; i < quantity; i++)
            Session.TrackPurchase(bundleSKU, gameItemID, UtcNow, 1);
        base.TrackPurchase(bundleSKU, gameItemID, quantity, onSaveComplete);
    }

    /// <summary>Returns what is on show, or null if this store's entries are drawn at random and haven't been drawn yet.</summary>
    private List<CatalogEntry>? OnShow() => ActiveStore!.StoreType switch
    {
        StoreTemplate.LayoutType.Static => [.. Catalog.Contents.Where(IsOnSale).Take(SlotCount)],
        StoreTemplate.LayoutType.Rotating => Shelf.Find(this)?.FindAll(entry => !IsExpired(entry)),
        _ => [],
    };

    private int SlotCount => ActiveConfig!.NumSlotsAvailable is > 0 and var count ? count : int.MaxValue;

    private bool WouldBeConverted(CatalogEntry entry) => LoadAsset<CurrencyTemplate>(entry.GameItemID) is { } currency
        && currency.AmountRequiresConversion(Session, Session.GetBalance(currency.ProductID) + 1);
}
