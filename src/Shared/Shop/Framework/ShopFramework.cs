namespace MORV.Shared;

/// <summary>
/// The rules of one store for one player: what can be bought, what it costs, when the store changes. The game asks them before
/// it asks the service, and the service before it grants anything.
/// </summary>
/// <remarks>The player's records are read and written in <c>ShopFramework.Records.cs</c>.</remarks>
public abstract partial class ShopFramework(GameSession session)
{
    public GameSession Session => session;

    /// <summary>Null while no store is open. An open one must be closed before another can take its place.</summary>
    public StoreTemplate? ActiveStore
    {
        get;
        set => field = SetOnce(field, value, nameof(ActiveStore));
    }

    /// <summary>Of the set-ups of the store the one that counts.</summary>
    public StoreConfiguration? ActiveConfig
    {
        get;
        set => field = SetOnce(field, value, nameof(ActiveConfig));
    }

    public RequirementsProcessor ReqsProcessor => field ??= CreateRequirementsProcessor();

    private int ActiveStoreID => ActiveStore?.TID ?? tid.NULL;

    /// <summary>Whether this many can be bought now. What the player can afford isn't asked.</summary>
    public virtual CanPurchaseResult CanPurchase(CatalogEntry? entry, int quantity)
    {
        if (entry is null)
            return CanPurchaseResult.InvalidCatalogEntry;
        if (quantity < 1)
            return CanPurchaseResult.InvalidQuantity;
        if (string.IsNullOrEmpty(entry.m_bundleSKU))
            return CanPurchaseResult.InvalidBundleSKU;
        if (!HasVIPLevel(entry.m_vipLevel))
            return CanPurchaseResult.InsufficientVIPLevel;
        if (!HasGuildLevel(entry.m_guildLevel))
            return CanPurchaseResult.InsufficientGuildLevel;
        if (entry.m_cooldownTime > 0 && quantity > 1)
            return CanPurchaseResult.BulkPurchaseDeniedWithCooldown;
        if (entry.m_cooldownTime > 0 && GetLastPurchaseTime(entry.m_bundleSKU).AddSeconds(entry.m_cooldownTime) > UtcNow)
            return CanPurchaseResult.CooldownIsActive;
        if (IsExpired(entry))
            return CanPurchaseResult.Expired;
        if (entry.m_purchaseLimit > 0 && (long)GetPurchaseCount(entry.m_bundleSKU) + quantity > entry.m_purchaseLimit)
            return CanPurchaseResult.BundlePurchaseLimitReached;
        if (!tid.IsNull(entry.m_gameItemID) && ItemPurchaseLimitWillBeExceeded(entry, quantity))
            return CanPurchaseResult.ItemPurchaseLimitReached;
        return ReqsProcessor.TestRequirements(entry.m_requirementsTemplateID)
            ? CanPurchaseResult.PurchaseAllowed
            : CanPurchaseResult.FailedRequirements;
    }

    /// <summary>Whether it can be bought now, or will be after a refresh, a wait or some more levels.</summary>
    public virtual bool CanEverPurchase(CatalogEntry? entry)
    {
        if (entry is null || string.IsNullOrEmpty(entry.m_bundleSKU) || IsExpired(entry))
            return false;
        var refreshes = ActiveConfig?.m_refreshSettings is { IsAutoRefreshEnabled: true } or { IsManualRefreshEnabled: true };
        if (entry.m_purchaseLimit > 0 && !refreshes && GetPurchaseCount(entry.m_bundleSKU) >= entry.m_purchaseLimit)
            return false;
        if (GetPurchaseStats(entry.m_gameItemID) is { } stats
            && entry.PeriodicityLimits.LifetimeLimit is > 0 and var limit && stats.LifetimeCount >= limit)
            return false;
        return ReqsProcessor.TestRequirements(entry.m_requirementsTemplateID);
    }

    /// <summary>A timed offer that has started, and whose time is over.</summary>
    public bool IsExpired(CatalogEntry? entry) =>
        entry is null
        || (entry.IsTimedOffer && GetOfferStartTime(entry.m_bundleSKU) is { } start && entry.m_duration!.CalculateExpiration(start) < UtcNow);

    public bool ItemPurchaseLimitReached(CatalogEntry? entry) => ItemPurchaseLimitWillBeExceeded(entry, 1);

    /// <summary>Whether so many more would pass the limit of a period.</summary>
    public bool ItemPurchaseLimitWillBeExceeded(CatalogEntry? entry, int amount)
    {
        if (amount <= 0)
            throw new ArgumentException("Amount must be > 0 for a meaningful result", nameof(amount));
        if (entry is null)
            return false;

        // Also who has never bought it may not pass the limit, by buying many at once.
        var stats = GetPurchaseStats(entry.m_gameItemID) ?? new();
        return Enum.GetValues<PurchasesByTimePeriod.TimePeriod>().Any(period =>
            entry.PeriodicityLimits.GetCount(period) is > 0 and var limit && limit < (long)amount + stats.GetCount(period, UtcNow));
    }

    /// <summary>The price of the next purchase: one, or one for each currency. Null: there is no entry.</summary>
    public IReadOnlyList<PricingInfo>? GetPurchaseCost(CatalogEntry? entry)
    {
        if (entry is null)
            return null;
        var count = GetPurchaseCount(entry.m_bundleSKU);
        if (entry.GetCost(count, out PricingInfo cost))
            return [cost];
        entry.GetCost(count, out IReadOnlyList<PricingInfo>? costs);
        return costs;
    }

    /// <summary>Starts the clock of the timed offers among these whose clock doesn't run yet.</summary>
    public void SetOfferStartTimes(IEnumerable<CatalogEntry?>? entries, Action? onSaveComplete = null)
    {
        if (entries is null)
        {
            SetOfferStartTimes((Dictionary<string, DateTime>?)null, onSaveComplete);
            return;
        }

        var now = UtcNow;
        Dictionary<string, DateTime> startTimes = [];
        foreach (var entry in entries)
        {
            if (entry is { IsTimedOffer: true } && GetOfferStartTime(entry.m_bundleSKU) is null)
                startTimes[entry.m_bundleSKU] = now;
        }
        SetOfferStartTimes(startTimes, onSaveComplete);
    }

    public void TrackPurchase(string bundleSKU, CatalogEntry? entry, int quantity, Action? onSaveComplete = null) =>
        TrackPurchase(bundleSKU, entry?.m_gameItemID ?? tid.NULL, quantity, onSaveComplete);

    /// <summary>Ends the periods that are over since the item was last bought.</summary>
    /// <returns>Null: none is. The caller stores the others.</returns>
    public PurchaseStats? CheckResetItemPurchaseCounts(int gameItemID)
    {
        if (tid.IsNull(gameItemID) || GetPurchaseStats(gameItemID) is not { } stats)
            return null;

        var now = UtcNow;
        var over = Array.FindAll(Enum.GetValues<PurchasesByTimePeriod.TimePeriod>(), period => stats.EndOf(period) <= now);
        Array.ForEach(over, stats.Reset);
        return over.Length > 0 ? stats : null;
    }

    protected virtual RequirementsProcessor CreateRequirementsProcessor() => new(session);

    /// <summary>Compared as the same objects: a template that was loaded anew is another one.</summary>
    private static T? SetOnce<T>(T? current, T? next, string what) where T : class =>
        current is null || next is null || ReferenceEquals(current, next) ? next
        : throw new InvalidOperationException($"Cannot change the {what}");
}
