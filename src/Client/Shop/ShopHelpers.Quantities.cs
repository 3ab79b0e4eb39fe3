using Platform.Store;

namespace MORV.Client;

// How much of a certain thing a shop item contains, as a text such as "5" or "3 to 15", or null for nothing.
public static partial class ShopHelpers
{
    public static string? GetQuantityTextOfCurrencyInShopItem(MORVShopItem? shopItem, string itemID) =>
        GetQuantityTextOfCurrencyInItemDefinitionTemplate(shopItem?.ItemDefinition, itemID)
            ?? GetQuantityTextOfCurrencyInItem(shopItem?.Item, itemID);

    public static string? GetQuantityTextOfCurrencyInItemDefinitionTemplate(ItemDefinitionTemplate? itemDef, string itemID) =>
        GetQuantityTextOfCurrencyInSKUSetTemplate(itemDef as SKUSetTemplate, itemID)
            ?? GetQuantityTextOfCurrencyInLootBox(itemDef as LootBoxBase, itemID);

    public static string? GetQuantityTextOfCurrencyInSKUSetTemplate(SKUSetTemplate? skuSet, string itemID) =>
        skuSet?.m_skus.Find(sku => sku.ID == itemID) is { } found ? TextFor(found.Amount, found.Amount) : null;

    /// <summary>Returns the amount for a single draw.</summary>
    public static string? GetQuantityTextOfCurrencyInLootBox(LootBoxBase? lootBox, string itemID) => lootBox?.LootEntries
        .Where(entry => entry is { m_pullCount: > 0 })
        .Select(entry => GetQuantityTextOfCurrencyInWeightedList(entry.Table, itemID)).FirstOrDefault(text => text is not null);

    public static string? GetQuantityTextOfCurrencyInItem(Item? item, string itemID) => item?.Products
        .Select(product => product.ItemId == itemID
            ? TextFor(product.Quantity, product.Quantity)
            : GetQuantityTextOfCurrencyInLootBox(GetLootBox(product), itemID))
        .FirstOrDefault(text => text is not null);

    /// <summary>The search ends at the first nested table, whatever that contains.</summary>
    public static string? GetQuantityTextOfCurrencyInWeightedList(WeightedList? list, string itemID)
    {
        foreach (var entry in list?.Where(entry => entry is { Weight: not 0 }) ?? [])
        {
            switch (entry)
            {
                case LootEntryItem { m_quantity: > 0 } item when item.Key == itemID:
                    return TextFor(item.m_quantity, item.m_quantity);
                case LootEntryMinMaxSKU { m_minAmount: >= 0, m_maxAmount: > 0 } range when range.Key == itemID:
                    return TextFor(range.m_minAmount, range.m_maxAmount);
                case DescriptorLootEntry { m_minAmount: >= 0, m_maxAmount: > 0 } any when CanGive(any, itemID):
                    return TextFor(any.m_minAmount, any.m_maxAmount);
                case LootTableLootEntry nested:
                    return GetQuantityTextOfCurrencyInWeightedList(nested.GetNestedEntries(Session), itemID);
            }
        }
        return null;
    }

    private static string TextFor(int min, int max) => Session.LocSettings.GetTextForRange(min, max);

    private static bool CanGive(DescriptorLootEntry entry, string itemID) =>
        entry.DescriptorTIDs.Count > 0 && itemID != ""
        && Session.ItemFactory.GetCreator(itemID) is IHasDescriptors { DescriptorTIDs: { Count: > 0 } carried }
        && entry.DescriptorTIDs.All(descriptor => tid.IsNull(descriptor) || carried.Contains(descriptor));
}
