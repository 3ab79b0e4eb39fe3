using Platform.Store;

namespace MORV.Client;

/// <summary>
/// Goes through all that something in the shop gives: what it holds, or what may come out of it. A subclass makes something of each.
/// </summary>
public abstract class ShopItemVisitor(EventParticipant participant)
{
    /// <summary>The first of an entry's descriptors says what it is, the others how rare. What comes in several rarities is named once.</summary>
    private readonly HashSet<int> m_kinds = [];

    /// <summary>How often a row of the present table can come: one that names a single thing, and one that stands for several.</summary>
    private int m_timesOneThing = 1, m_timesAnyOf = 1;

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

    public void Add(SKUSetTemplate skuSet) => Add(skuSet.SKUs);

    public void Add(GroupPurchaseTemplate groupPurchase) => Add(groupPurchase.Contents);

    public void Add(LootBoxBase lootBox) => Add(lootBox.LootEntries);

    public void Add(IReadOnlyList<SKUAmount> amounts)
    {
        foreach (var amount in amounts.SelectMany(amount => HeroCreator.Resolve(amount, Session)).OfType<SKUAmount>())
            AddProduct(amount, bonus: false);
    }

    /// <summary>A box among them is opened.</summary>
    public void Add(IReadOnlyList<Product> products)
    {
        foreach (var product in products)
        {
            if (ShopHelpers.GetLootBox(product) is { } lootBox)
                Add(lootBox);
            else
                AddProduct(new(product.ItemId, product.Quantity), bonus: false);
        }
    }

    public void Add(IReadOnlyList<LootBoxEntryBase> lootEntries)
    {
        foreach (var entry in lootEntries)
            Add(entry);
    }

    public void Add(LootBoxEntryBase? entry)
    {
        if (entry is not { m_pullCount: > 0 })
            return;
        if (!tid.IsNull(entry.m_displayIconDescriptorTID))
        {
            AddDescriptor(entry, entry.m_displayIconDescriptorTID, entry.m_storeBonus);
            return;
        }
        m_timesOneThing = entry.m_allowDuplicates ? entry.m_pullCount : 1;
        m_timesAnyOf = entry.m_pullCount;
        Add(entry.Table);
        m_timesOneThing = m_timesAnyOf = 1;
    }

    public void Add(IEnumerable<WeightedList.Entry?>? list)
    {
        foreach (var entry in list ?? [])
            Add(entry);
    }

    /// <summary>Only what can come now.</summary>
    public void Add(WeightedList.Entry? entry)
    {
        if (entry is not { m_weight: not 0 } || !entry.IsAvailable(participant))
            return;
        switch (entry)
        {
            case LootEntryItem item:
                AddProduct(item.Key, item.m_quantity, item.m_quantity * m_timesOneThing, item.StoreBonus);
                break;
            case LootEntryMinMaxSKU range:
                AddProduct(range.m_sku, range.m_minAmount, range.m_maxAmount * m_timesOneThing, range.m_storeBonus);
                break;
            case DescriptorLootEntry { DescriptorTIDs.Count: > 0 } any:
                if (!tid.IsNull(any.m_displayDescriptorTID))
                    AddDescriptor(any.m_displayDescriptorTID, any.m_minAmount, any.m_maxAmount * m_timesAnyOf, any.m_storeBonus);
                else if (m_kinds.Add(any.DescriptorTIDs[0]))
                    AddDescriptor(any.DescriptorTIDs[0], any.m_minAmount, any.m_maxAmount * m_timesAnyOf, any.m_storeBonus);
                break;
            case LootTableLootEntry nested:
                Add(nested.GetNestedEntries(Session));
                break;
        }
    }

    public void AddProduct(SKUAmount amount, bool bonus) => AddProduct(amount.ID, amount.Amount, amount.Amount, bonus);

    /// <summary>Not what nobody can make.</summary>
    public void AddProduct(string sku, int minAmount, int maxAmount, bool bonus)
    {
        if (minAmount >= 0 && maxAmount >= 0 && Session.ItemFactory.GetCreator(sku) is not null)
            Add(sku, minAmount, maxAmount, bonus);
    }

    public void AddDescriptor(int descriptorTID, int minAmount, int maxAmount, bool bonus)
    {
        if (minAmount >= 0 && maxAmount >= 0 && Loader.LoadAsset<DescriptorTemplate>(descriptorTID) is { } descriptor)
            Add(descriptor, minAmount, maxAmount, bonus);
    }

    /// <summary>All that an entry gives as one thing, in the range that all its pulls together can give.</summary>
    public void AddDescriptor(LootBoxEntryBase entry, int descriptorTID, bool bonus)
    {
        var (min, max) = (int.MaxValue, int.MinValue);
        ShopHelpers.GetMinMax(entry.Table, ref min, ref max);
        if (min <= max)
            AddDescriptor(descriptorTID, min * entry.m_pullCount, max * entry.m_pullCount, bonus);
    }

    protected abstract void Add(string sku, int minAmount, int maxAmount, bool bonus);

    protected abstract void Add(DescriptorTemplate descriptor, int minAmount, int maxAmount, bool bonus);
}
