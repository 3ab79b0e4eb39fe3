namespace MORV.Shared;

/// <summary>
/// The rules of a store for one player: what can be bought, what it costs, and when the store is refreshed. The game checks them before it
/// sends a request, and the service before it grants anything.
/// </summary>
/// <remarks>The player's data is accessed in <c>ShopFramework.Records.cs</c>.</remarks>
public abstract partial class ShopFramework(GameSession session)
{
    public GameSession Session => session;

    /// <summary>The open store, or null. It has to be closed before another one can be opened.</summary>
    public StoreTemplate? ActiveStore
    {
        get;
        set => field = SetOnce(field, value, nameof(ActiveStore));
    }

    /// <summary>The configuration of the store that is in use.</summary>
    public StoreConfiguration? ActiveConfig
    {
        get;
        set => field = SetOnce(field, value, nameof(ActiveConfig));
    }

    public RequirementsProcessor ReqsProcessor => field ??= CreateRequirementsProcessor();

    private int ActiveStoreID => ActiveStore?.TID ?? tid.NULL;

    /// <summary>Whether this quantity can currently be bought. Doesn't consider whether the player can afford it.</summary>
    public virtual CanPurchaseResult CanPurchase(CatalogEntry? entry, int quantity)
    {
        if (entry is null)
            return CanPurchaseResult.InvalidCatalogEntry;
        if (quantity < 1)
            return CanPurchaseResult.InvalidQuantity;
        if (string.IsNullOrEmpty(entry.BundleSKU))
            return CanPurchaseResult.InvalidBundleSKU;
        if (!HasVIPLevel(entry.VIPLevel))
            return CanPurchaseResult.InsufficientVIPLevel;
        if (!HasGuildLevel(entry.GuildLevel))
            return CanPurchaseResult.InsufficientGuildLevel;
        if (entry.CooldownTime > 0 && quantity > 1)
            return CanPurchaseResult.BulkPurchaseDeniedWithCooldown;
        if (entry.CooldownTime > 0 && GetLastPurchaseTime(entry.BundleSKU).AddSeconds(entry.CooldownTime) > UtcNow)
            return CanPurchaseResult.CooldownIsActive;
        if (IsExpired(entry))
            return CanPurchaseResult.Expired;
        if (entry.PurchaseLimit > 0 && (long)GetPurchaseCount(entry.BundleSKU) + quantity > entry.PurchaseLimit)
            return CanPurchaseResult.BundlePurchaseLimitReached;
        if (!tid.IsNull(entry.GameItemID) && ItemPurchaseLimitWillBeExceeded(entry, quantity))
            return CanPurchaseResult.ItemPurchaseLimitReached;
        return ReqsProcessor.TestRequirements(entry.RequirementsTemplateID)
            ? CanPurchaseResult.PurchaseAllowed
            : CanPurchaseResult.FailedRequirements;
    }

    /// <summary>Whether the entry can be bought now or later, after a refresh, a cooldown or a higher level.</summary>
    public virtual bool CanEverPurchase(CatalogEntry? entry)
    {
        if (entry is null || string.IsNullOrEmpty(entry.BundleSKU) || IsExpired(entry))
            return false;
        var refreshes = ActiveConfig?.RefreshSettings is { IsAutoRefreshEnabled: true } or { IsManualRefreshEnabled: true };
        if (entry.PurchaseLimit > 0 && !refreshes && GetPurchaseCount(entry.BundleSKU) >= entry.PurchaseLimit)
            return false;
        if (GetPurchaseStats(entry.GameItemID) is { } stats
            && entry.PeriodicityLimits.LifetimeLimit is > 0 and var limit && stats.LifetimeCount >= limit)
            return false;
        return ReqsProcessor.TestRequirements(entry.RequirementsTemplateID);
    }

    /// <summary>Whether this is a timed offer that has started, and whose time is over. Also true if there is no entry.</summary>
    public bool IsExpired(CatalogEntry? entry) =>
        entry is null
        || (entry.IsTimedOffer && GetOfferStartTime(entry.BundleSKU) is { } start && entry.Duration!.CalculateExpiration(start) < UtcNow);

    [PublicAPI]
    public bool ItemPurchaseLimitReached(CatalogEntry? entry) => ItemPurchaseLimitWillBeExceeded(entry, 1);

    /// <summary>Whether buying this amount would exceed the limit of any period.</summary>
    public bool ItemPurchaseLimitWillBeExceeded(CatalogEntry? entry, int amount)
    {
        if (amount <= 0)
            throw new ArgumentException("Amount must be > 0 for a meaningful result", nameof(amount));
        if (entry is null)
            return false;

        // Players who have never bought the item could still exceed the limit by buying many at once.
        var stats = GetPurchaseStats(entry.GameItemID) ?? new();
        return Enum.GetValues<PurchasesByTimePeriod.TimePeriod>().Any(period =>
            entry.PeriodicityLimits.GetCount(period) is > 0 and var limit && limit < (long)amount + stats.GetCount(period, UtcNow));
    }

    /// <summary>Returns the price of the next purchase in each currency, or null if there is no entry.</summary>
    public IReadOnlyList<PricingInfo>? GetPurchaseCost(CatalogEntry? entry)
    {
        if (entry is null)
            return null;
        var count = GetPurchaseCount(entry.BundleSKU);
        if (entry.GetCost(count, out PricingInfo cost))
            return [cost];
        entry.GetCost(count, out IReadOnlyList<PricingInfo>? costs);
        return costs;
    }

    /// <summary>Starts the time of all timed offers in the list that haven't started yet.</summary>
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
            if (entry is { IsTimedOffer: true } && GetOfferStartTime(entry.BundleSKU) is null)
                startTimes[entry.BundleSKU] = now;
        }
        SetOfferStartTimes(startTimes, onSaveComplete);
    }

    public void TrackPurchase(string bundleSKU, CatalogEntry? entry, int quantity, Action? onSaveComplete = null) =>
        TrackPurchase(bundleSKU, entry?.GameItemID ?? tid.NULL, quantity, onSaveComplete);

    /// <summary>Resets the counts of all periods that have ended since the item was last bought.</summary>
    /// <returns>The changed counts, which the caller has to store, or null if there are no changes.</returns>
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

    /// <summary>Compares references, so that a reloaded template counts as a different one.</summary>
    private static T? SetOnce<T>(T? current, T? next, string what) where T : class =>
        current is null || next is null || ReferenceEquals(current, next) ? next
        : throw new InvalidOperationException($"Cannot change the {what}");
}
