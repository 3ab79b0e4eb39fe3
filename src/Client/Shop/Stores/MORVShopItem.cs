using Platform.Store;
using static MORV.Shared.PurchasesByTimePeriod;

namespace MORV.Client;

/// <summary>
/// A shop item in the form that screens show: the platform's item, the store's entry, and the definition of its contents. Each can be null.
/// </summary>
public sealed class MORVShopItem(Item? shopItem, CatalogEntry? entry, MORVItemDefinitionTemplate? gameItem)
{
    private static readonly TimePeriod[] sm_longestFirst = [TimePeriod.Lifetime, TimePeriod.Monthly, TimePeriod.Weekly, TimePeriod.Daily];

    public Item? Item { get; set; } = shopItem;
    public CatalogEntry? CatalogEntry { get; set; } = entry;
    public MORVItemDefinitionTemplate? ItemDefinition { get; set; } = gameItem;

    public string SKU => CatalogEntry?.BundleSKU ?? Item?.Sku ?? "";

    private bool IsOffer => Item is { Offer: true };

    public PurchaseStats? GetPurchaseStats() => ItemDefinition is null ? null : Session.GetPurchaseStats(ItemDefinition.TID);

    /// <summary>Returns 0 if there is no limit.</summary>
    public int GetPurchaseLimitBySKU() => CatalogEntry?.PurchaseLimit ?? (IsOffer ? Item!.Purchasable : 0);

    public int GetPurchaseCountBySKU() => Session.GetPurchaseCount(SKU);

    /// <inheritdoc cref="GetPurchaseLimitBySKU"/>
    public int GetPurchaseLimitByItemDefinition(TimePeriod timePeriod) => CatalogEntry?.PeriodicityLimits.GetCount(timePeriod) ?? 0;

    public int GetPurchaseCountByItemDefinition(TimePeriod timePeriod) => GetPurchaseStats()?.GetCount(timePeriod, Session.UtcNow) ?? 0;

    public DateTime GetLastPurchaseTimeBySKU() => Session.GetLastPurchaseTime(SKU);

    [PublicAPI]
    public DateTime GetLastPurchaseTimeByItemDefinition() =>
        CatalogEntry is not null && GetPurchaseStats() is { } stats ? stats.LastPurchaseTime : Clock.UtcNow;

    /// <summary>Returns the limit that is shown to the player: the one for the bundle, or else the one for the longest period.</summary>
    public void GetFirstPurchaseLimitAndCount(out int purchaseLimit, out int purchaseCount)
    {
        purchaseLimit = GetPurchaseLimitBySKU();
        purchaseCount = 0;
        if (purchaseLimit >= 1)
        {
            purchaseCount = GetPurchaseCountBySKU();
            return;
        }
        foreach (var period in sm_longestFirst)
        {
            purchaseLimit = GetPurchaseLimitByItemDefinition(period);
            if (purchaseLimit >= 1)
            {
                purchaseCount = GetPurchaseCountByItemDefinition(period);
                return;
            }
        }
    }

    /// <summary>
    /// Without a store entry, only an offer with some left can still be bought. In a store entry, a limit of 0 means that there is none.
    /// </summary>
    public bool ReachedPurchaseLimit() =>
        (CatalogEntry is null && Item is not { Offer: true, Purchasable: > 0 })
        || (GetPurchaseLimitBySKU() is > 0 and var limit && GetPurchaseCountBySKU() >= limit)
        || Array.Exists(sm_longestFirst, HasReachedLimitOf);

    /// <summary>
    /// Returns when the item can be bought again: a time in the past if it can be bought now, <see cref="DateTime.MaxValue"/> if never.
    /// </summary>
    public DateTime GetNextPurchaseTime()
    {
        if (CatalogEntry is null)
            return DateTime.MinValue;
        if (CatalogEntry.PurchaseLimit is > 0 and var limit && GetPurchaseCountBySKU() >= limit)
            return DateTime.MaxValue;

        var afterCooldown = CatalogEntry.CooldownTime > 0
            ? GetLastPurchaseTimeBySKU().AddSeconds(CatalogEntry.CooldownTime)
            : DateTime.MinValue;
        var reached = Array.FindIndex(sm_longestFirst, HasReachedLimitOf);
        var afterPeriod = reached < 0 ? DateTime.MinValue : GetPurchaseStats()!.EndOf(sm_longestFirst[reached]);
        return afterCooldown > afterPeriod ? afterCooldown : afterPeriod;
    }

    /// <summary>Returns the reason why the player can't buy the item.</summary>
    public CanPurchaseFailReason CanPurchase(MORVShopFrameworkClient? framework, int quantity, bool checkCost)
    {
        if (framework is null)
            return CanPurchaseFailReason.NoFramework;
        if (quantity < 1)
            return CanPurchaseFailReason.InvalidQuantity;
        if (IsOffer && Session.GetPurchaseCount(Item!.Sku) >= Item.Purchasable)
            return CanPurchaseFailReason.PurchaseCountExceeded;

        // The screen that shows an offer may stay open after the offer has expired.
        if (Item is { ExpireTime: not "" } && Item.ExpireTime.TryParseUTC() <= Session.UtcNow)
            return CanPurchaseFailReason.Unavailable;
        if (CatalogEntry is not null && TestEntry(CatalogEntry, framework, quantity) is not CanPurchaseFailReason.None and var reason)
            return reason;
        if (!checkCost)
            return CanPurchaseFailReason.None;

        // An offer that doesn't belong to a store has a price of its own.
        var prices = framework.GetPurchaseCost(this)
            ?? (CatalogEntry is null && IsOffer ? [new(Item!.GetCurrentSalePrice(), Item.CurrencyType)] : null);
        return prices is not [var first, ..] ? CanPurchaseFailReason.NoCosts
            : first.IsFree || prices.All(price => Session.CanSpendAmount(price.m_currencyID, price.For(quantity))) ? CanPurchaseFailReason.None
            : CanPurchaseFailReason.CantAfford;
    }

    public LocalizationText? GetShopName() =>
        CatalogEntry?.DisplayNameOverride is { } own && !own.IsNullOrEmpty() ? own : ItemDefinition?.Appearance?.Name ?? GetNameForProduct();

    /// <summary>Returns the name of the item's first product, or null if it has none.</summary>
    public LocalizationText? GetNameForProduct() => ShowFirstProduct()?.Name;

    /// <summary>Returns the description of the item's first product, or null if it has none.</summary>
    public LocalizationText? GetDescForProduct() => ShowFirstProduct()?.Description;

    private static CanPurchaseFailReason TestEntry(CatalogEntry entry, MORVShopFrameworkClient framework, int quantity)
    {
        if (entry.BundleSKU == "")
            return CanPurchaseFailReason.NoAssociatedSKU;
        if (Session.UserSaveData.VipProgression.Level < entry.VIPLevel)
            return CanPurchaseFailReason.NeedVIPLevel;
        if (!framework.HasGuildLevel(entry.GuildLevel))
            return CanPurchaseFailReason.NeedGuildLevel;
        if (entry.CooldownTime > 0
            && (quantity > 1 || framework.GetLastPurchaseTime(entry.BundleSKU).AddSeconds(entry.CooldownTime) > framework.UtcNow))
            return CanPurchaseFailReason.OnCooldown;
        if (!framework.CanEverPurchase(entry))
            return CanPurchaseFailReason.Unavailable;
        if (entry.PurchaseLimit > 0 && entry.PurchaseLimit < (long)quantity + framework.GetPurchaseCount(entry.BundleSKU))
            return CanPurchaseFailReason.PurchaseCountExceeded;
        return !tid.IsNull(entry.GameItemID) && framework.ItemPurchaseLimitWillBeExceeded(entry, quantity)
            ? CanPurchaseFailReason.PurchaseLimitExceeeded
            : CanPurchaseFailReason.None;
    }

    private bool HasReachedLimitOf(TimePeriod period) =>
        GetPurchaseLimitByItemDefinition(period) is > 0 and var limit && GetPurchaseCountByItemDefinition(period) >= limit;

    private MORVDisplayInfo? ShowFirstProduct() => Item is { Products: [var product, ..] }
        ? Session.ItemFactory.GetCreator(product.ItemId)?.CreateDisplayInfo(Session, product.Quantity).FirstOrDefault() as MORVDisplayInfo
        : null;
}

/// <summary>The reasons that the player is given if an item can't be bought. One name is misspelled, but can't be changed.</summary>
public enum CanPurchaseFailReason
{
    None, NoFramework, PurchaseCountExceeded, CantAfford, NoCosts, NeedVIPLevel, NeedGuildLevel, InvalidQuantity, NoAssociatedSKU,
    OnCooldown, Unavailable, PurchaseLimitExceeeded, Unknown,
}
