namespace MORV.Client;

/// <summary>A badge on a shop item that shows how many points of the current tiered spender it contains.</summary>
public sealed class TieredSpenderBadge : Component
{
    [FromLayout] private readonly DisplayInfoVisual m_visualForCurrency = null!;
    [FromLayout] private readonly SceneObject m_badge = null!;

    private readonly List<MORVActivityInstance> m_activeActivities = [];
    private MORVShopItem? m_item;

    public void Init(MORVShopItem? item)
    {
        m_item = item;
        Refresh();
    }

    /// <summary>Returns the points for the first active spender in which they count. Null if there is none.</summary>
    public MORVDisplayInfo? GetDisplayInfo(MORVShopItem? item)
    {
        MORVActivityManager.Instance.GetActiveActivities<TieredSpenderActivityBase>(m_activeActivities);
        foreach (var activity in m_activeActivities)
        {
            if (activity.Template is TieredSpenderActivityBase template
                && GetSpendPointQuantity(template.SpendPointsCurrencyID, item) is not 0 and var quantity
                && Session.GetCurrencyTemplate(template.SpendPointsCurrencyID) is { } currency)
                return currency.CreateDisplayInfo(quantity, BalanceDisplayType.Default);
        }
        return null;
    }

    public static int GetSpendPointQuantity(string? currencyID, MORVShopItem? item)
    {
        if (string.IsNullOrEmpty(currencyID) || item is null)
            return 0;
        var (isFound, quantity) = GetSpendPointQuantityFromProducts(currencyID, item);
        return isFound ? quantity : GetSpendPointQuantityFromLootBox(currencyID, item).Quantity;
    }

    public static (bool IsFound, int Quantity) GetSpendPointQuantityFromProducts(string currencyID, MORVShopItem item) =>
        item.Item?.Products?.FirstOrDefault(product => product?.ItemId == currencyID && product.Quantity != 0) is { } product
            ? (true, product.Quantity)
            : default;

    /// <summary>Returns the points in the loot box's first matching entry, whatever its chance.</summary>
    public static (bool IsFound, int Quantity) GetSpendPointQuantityFromLootBox(string currencyID, MORVShopItem item) =>
        (item.ItemDefinition as LootBoxBase)?.LootEntries.Where(entry => entry is { m_pullCount: not 0 }).SelectMany(entry => entry.Table)
            .OfType<LootEntryItem>().FirstOrDefault(row => row.Weight != 0 && row.Key == currencyID) is { } row
            ? (true, row.m_quantity)
            : default;

    /// <summary>Updates the badge when a spender begins or ends while the shop is open, and after purchases, which reload all activities.</summary>
    protected override void OnActivated() => Listen(typeof(ActivityManager), nameof(ActivityManager.OnActivitiesUpdated), Refresh);

    private void Refresh()
    {
        var points = GetDisplayInfo(m_item);
        m_badge.IsActive = points is not null;
        if (points is not null)
            m_visualForCurrency.Initialize(points);
    }
}
