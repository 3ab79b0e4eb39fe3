using Platform.Store;

namespace MORV.Client;

/// <summary>Goes through everything that a shop item contains or may contain. Subclasses decide what to do with each thing.</summary>
internal abstract class ShopItemVisitor(EventParticipant? participant)
{
    private readonly EventParticipant m_participant = participant ?? new(Session);

    private static AssetLoader Loader => Session.Loader;

    /// <summary>Adds the contents of a set, a box or a group. For anything else, the products of the item are added.</summary>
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

    /// <summary>For a box among the products, its contents are added.</summary>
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

    /// <summary>Adds the rows of the entry's table, each with the amount of a single draw, or the descriptor that is displayed instead.</summary>
    public void Add(LootBoxEntryBase? entry)
    {
        if (entry is not { m_pullCount: > 0 })
            return;
        if (tid.IsNull(entry.m_displayIconDescriptorTID))
            Add(entry.Table);
        else
            AddDescriptor(entry, entry.m_displayIconDescriptorTID, entry.m_storeBonus);
    }

    public void Add(IEnumerable<WeightedList.Entry?>? list)
    {
        foreach (var entry in list ?? [])
            Add(entry);
    }

    /// <summary>Ignores anything that isn't available now.</summary>
    public void Add(WeightedList.Entry? entry)
    {
        if (entry is not { Weight: not 0 } || !entry.IsAvailable(m_participant))
            return;
        switch (entry)
        {
            case LootEntryItem item:
                AddProduct(item.Key, item.m_quantity, item.m_quantity, item.StoreBonus);
                break;
            case LootEntryMinMaxSKU range:
                AddProduct(range.Key, range.m_minAmount, range.m_maxAmount, range.StoreBonus);
                break;
            case DescriptorLootEntry { DescriptorTIDs.Count: > 0 } any:
                AddDescriptor(any.m_displayDescriptorTID, any.m_minAmount, any.m_maxAmount, any.m_storeBonus);
                break;
            case LootTableLootEntry nested:
                Add(nested.GetNestedEntries(Session));
                break;
        }
    }

    public void AddProduct(SKUAmount amount, bool bonus) => AddProduct(amount.ID, amount.Amount, amount.Amount, bonus);

    /// <summary>Ignores products that the game can't create.</summary>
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

    /// <summary>Adds an entry as a single thing, with the range of amounts that all its draws together can give.</summary>
    public void AddDescriptor(LootBoxEntryBase entry, int descriptorTID, bool bonus)
    {
        var min = int.MaxValue;
        var max = int.MinValue;
        ShopHelpers.GetMinMax(entry.Table, ref min, ref max);
        if (min <= max)
            AddDescriptor(descriptorTID, min * entry.m_pullCount, max * entry.m_pullCount, bonus);
    }

    protected abstract void Add(string sku, int minAmount, int maxAmount, bool bonus);

    protected abstract void Add(DescriptorTemplate descriptor, int minAmount, int maxAmount, bool bonus);
}
