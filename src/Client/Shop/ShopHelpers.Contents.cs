using Platform.Store;

namespace MORV.Client;

// The contents of the items that the shop sells.
public static partial class ShopHelpers
{
    // Each method appends what is in the item, or in a part of it, in the form that lists show.

    public static void GetProductDisplayInfos(
        ICollection<DisplayInfo> outList, MORVShopItem? shopItem, EventParticipant? participant = null) =>
        new DisplayInfos(outList, participant).Add(shopItem);

    [PublicAPI]
    public static void GetProductDisplayInfos(ICollection<DisplayInfo> outList, SKUSetTemplate skuSet) =>
        new DisplayInfos(outList).Add(skuSet);

    [PublicAPI]
    public static void GetProductDisplayInfos(ICollection<DisplayInfo> outList, GroupPurchaseTemplate groupPurchase) =>
        new DisplayInfos(outList).Add(groupPurchase);

    [PublicAPI]
    public static void GetProductDisplayInfos(
        ICollection<DisplayInfo> outList, LootBoxBase lootBox, EventParticipant? participant = null) =>
        new DisplayInfos(outList, participant).Add(lootBox);

    [PublicAPI]
    public static void GetProductDisplayInfos(
        ICollection<DisplayInfo> outList, IReadOnlyList<LootBoxEntryBase> lootEntries, EventParticipant? participant = null) =>
        new DisplayInfos(outList, participant).Add(lootEntries);

    [PublicAPI]
    public static void GetProductDisplayInfos(
        ICollection<DisplayInfo> outList, LootBoxEntryBase? lootEntry, EventParticipant? participant = null) =>
        new DisplayInfos(outList, participant).Add(lootEntry);

    [PublicAPI]
    public static void GetProductDisplayInfos(
        ICollection<DisplayInfo> outList, IReadOnlyList<Product> products, EventParticipant? participant = null) =>
        new DisplayInfos(outList, participant).Add(products);

    [PublicAPI]
    public static void GetProductDisplayInfos(ICollection<DisplayInfo> outList, IReadOnlyList<SKUAmount> amounts) =>
        new DisplayInfos(outList).Add(amounts);

    [PublicAPI]
    public static void GetProductDisplayInfos(
        ICollection<DisplayInfo> outList, IEnumerable<WeightedList.Entry?>? entries, EventParticipant? participant = null) =>
        new DisplayInfos(outList, participant).Add(entries);

    [PublicAPI]
    public static void GetProductDisplayInfos(
        ICollection<DisplayInfo> outList, WeightedList.Entry? entry, EventParticipant? participant = null) =>
        new DisplayInfos(outList, participant).Add(entry);

    // The same for a single thing.

    [PublicAPI]
    public static void GetProductDisplayInfo(ICollection<DisplayInfo> outList, string id, int amount) =>
        new DisplayInfos(outList).AddProduct(id, amount, amount, bonus: false);

    [PublicAPI]
    public static void GetProductDisplayInfo(ICollection<DisplayInfo> outList, SKUAmount sku) =>
        new DisplayInfos(outList).AddProduct(sku, bonus: false);

    [PublicAPI]
    public static void GetProductDisplayInfo(ICollection<DisplayInfo> outList, string id, int minAmount, int maxAmount) =>
        new DisplayInfos(outList).AddProduct(id, minAmount, maxAmount, bonus: false);

    [PublicAPI]
    public static void GetProductDisplayInfo(ICollection<DisplayInfo> outList, int descriptorTID, int minAmount, int maxAmount) =>
        new DisplayInfos(outList).AddDescriptor(descriptorTID, minAmount, maxAmount, bonus: false);

    [PublicAPI]
    public static void GetProductDisplayInfo(ICollection<DisplayInfo> outList, LootBoxEntryBase lootEntry, int displayDescriptorTID) =>
        new DisplayInfos(outList).AddDescriptor(lootEntry, displayDescriptorTID, bonus: false);

    /// <summary>Returns the first hero that the item contains, whether complete or as shards.</summary>
    public static CombatantTemplate? GetCombatantInShopItem(MORVShopItem? shopItem)
    {
        List<DisplayInfo> contents = [];
        GetProductDisplayInfos(contents, shopItem);
        return contents.OfType<MORVDisplayInfo>().Select(info => info.GetAssociatedCombatant()).FirstOrDefault(hero => hero is not null);
    }

    /// <summary>Extends the range to everything that a single draw can give, whether it's available now or not.</summary>
    public static void GetMinMax(WeightedList? weightedList, ref int min, ref int max)
    {
        foreach (var entry in weightedList ?? [])
        {
            var (least, most) = entry switch
            {
                LootEntryItem item => (item.m_quantity, item.m_quantity),
                LootEntryMinMaxSKU range => (range.m_minAmount, range.m_maxAmount),
                DescriptorLootEntry any => (any.m_minAmount, any.m_maxAmount),
                _ => (int.MaxValue, int.MinValue),
            };
            min = Math.Min(min, least);
            max = Math.Max(max, most);
            if (entry is LootTableLootEntry nested)
                GetMinMax(nested.GetNestedEntries(Session), ref min, ref max);
        }
    }

    /// <summary>Returns null if the product isn't a box.</summary>
    internal static LootBoxBase? GetLootBox(Product product) =>
        Session.ItemFactory.GetCreator<LootBoxCreator>(product.ItemId)?.GetTemplate(Session.Loader);

    private static MORVDisplayInfo? Show(string sku, int minAmount, int maxAmount)
    {
        var creator = Session.ItemFactory.GetCreator(sku);
        return (creator as IHasMORVItemDefinition)?.GetItemDefinition(Session.Loader) is { } item
            ? item.CreateDisplayInfo(minAmount, maxAmount, BalanceDisplayType.Default)
            : (creator?.CreateDisplayInfo(Session, maxAmount).FirstOrDefault() as MORVDisplayInfo)
                ?.Showing(minAmount, maxAmount, BalanceDisplayType.Default);
    }

    private sealed class DisplayInfos(ICollection<DisplayInfo> outList, EventParticipant? participant = null) : ShopItemVisitor(participant)
    {
        protected override void Add(string sku, int minAmount, int maxAmount, bool bonus)
        {
            if (Show(sku, minAmount, maxAmount) is { } info)
                outList.Add(info);
        }

        protected override void Add(DescriptorTemplate descriptor, int minAmount, int maxAmount, bool bonus) =>
            outList.Add(descriptor.CreateDisplayInfo(minAmount, maxAmount, BalanceDisplayType.Default));
    }
}
