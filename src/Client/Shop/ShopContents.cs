using Platform.Store;

namespace MORV.Client;

/// <summary>
/// Goes through all that something in the shop gives: what it holds, or what may come out of it. A subclass makes something of each.
/// </summary>
public abstract class ShopContents(EventParticipant participant)
{
    private static AssetLoader Loader => Session.Loader;

    /// <summary>What a set, a box or a group holds; of all else the products that are bought.</summary>
    public void Add(MORVShopItem? shopItem)
    {
        switch (shopItem?.ItemDefinition)
        {
            case SKUSetTemplate skuSet:
                Add(skuSet);
                break;
            case LootBoxBase lootBox:
                Add(lootBox);
                break;
            case GroupPurchaseTemplate groupPurchase:
                Add(groupPurchase);
                break;
            default:
                Add(shopItem?.Item?.Products ?? []);
                break;
        }
    }

    public void Add(SKUSetTemplate skuSet) => Add(skuSet.m_skus);

    public void Add(GroupPurchaseTemplate groupPurchase) => Add(groupPurchase.m_contents);

    public void Add(LootBoxBase lootBox)
    {
        foreach (var entry in lootBox.LootEntries)
            Add(entry);
    }

    public void Add(IReadOnlyList<SKUAmount> amounts)
    {
        foreach (var amount in amounts)
            AddAmount(amount.ID, amount.Amount, bonus: false);
    }

    /// <summary>A box among them is opened.</summary>
    public void Add(IReadOnlyList<Product> products)
    {
        foreach (var product in products)
        {
            if (ShopHelpers.GetLootBox(product) is { } lootBox)
                Add(lootBox);
            else
                AddAmount(product.ItemId, product.Quantity, bonus: false);
        }
    }

    /// <summary>With a descriptor of its own it is that, in the range that all its pulls together can give.</summary>
    public void Add(LootBoxEntryBase? entry)
    {
        if (entry is not { m_pullCount: > 0, Table: { Count: > 0 } table })
            return;
        if (tid.IsNull(entry.m_displayIconDescriptorTID))
        {
            Add(table);
            return;
        }
        var (min, max) = (int.MaxValue, int.MinValue);
        ShopHelpers.GetMinMax(table, ref min, ref max);
        if (min <= max)
            AddDescriptor(entry.m_displayIconDescriptorTID, min * entry.m_pullCount, max * entry.m_pullCount, entry.m_storeBonus);
    }

    /// <summary>Only what can come now.</summary>
    public void Add(WeightedList? list)
    {
        foreach (var entry in list?.Where(entry => entry is { m_weight: not 0 } && entry.IsAvailable(participant)) ?? [])
            Add(entry);
    }

    protected abstract void Add(string sku, int minAmount, int maxAmount, bool bonus);

    protected abstract void Add(DescriptorTemplate descriptor, int minAmount, int maxAmount, bool bonus);

    private void Add(WeightedList.Entry entry)
    {
        switch (entry)
        {
            case LootEntryItem item:
                AddAmount(item.Key, item.m_quantity, item.StoreBonus);
                break;
            case LootEntryMinMaxSKU { m_minAmount: >= 0, m_maxAmount: >= 0, m_sku: not "" } range:
                Add(range.m_sku, range.m_minAmount, range.m_maxAmount, range.m_storeBonus);
                break;
            case DescriptorLootEntry { DescriptorTIDs.Count: > 0 } any:
                AddDescriptor(any.m_displayDescriptorTID, any.m_minAmount, any.m_maxAmount, any.m_storeBonus);
                break;
            case LootTableLootEntry nested:
                Add(nested.GetNestedEntries(Session));
                break;
        }
    }

    private void AddAmount(string sku, int amount, bool bonus)
    {
        if (amount >= 0 && Session.ItemFactory.GetCreator(sku) is not null)
            Add(sku, amount, amount, bonus);
    }

    private void AddDescriptor(int descriptorTID, int minAmount, int maxAmount, bool bonus)
    {
        if (minAmount >= 0 && maxAmount >= 0 && Loader.LoadAsset<DescriptorTemplate>(descriptorTID) is { } descriptor)
            Add(descriptor, minAmount, maxAmount, bonus);
    }
}
