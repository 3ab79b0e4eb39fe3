using Platform.Store;

namespace MORV.Client;

// The contents of the items that the shop sells.
public static partial class ShopHelpers
{
    /// <summary>Appends a row for each thing that the item contains.</summary>
    /// <param name="detailsEntryTID">The layout of a row.</param>
    /// <param name="parent">If null, no rows are created.</param>
    public static void CreateProductEntries(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList, MORVShopItem? shopItem,
        EventParticipant? participant = null) =>
        CreateProductEntries(detailsEntryTID, parent, outList, participant).Add(shopItem);

    /// <summary>
    /// Returns an object for the parts of an item: for each set, box, row of a box's table or single thing that is added to it, it appends
    /// what that contains.
    /// </summary>
    public static ShopItemVisitor CreateProductEntries(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList, EventParticipant? participant = null) =>
        new Rows(participant ?? new(Session), detailsEntryTID, parent, outList);

    /// <summary>Appends each thing that the item contains, in the form that lists show.</summary>
    public static void GetProductDisplayInfos(ICollection<DisplayInfo> outList, MORVShopItem? shopItem, EventParticipant? participant = null) =>
        GetProductDisplayInfos(outList, participant).Add(shopItem);

    /// <inheritdoc cref="CreateProductEntries(int, SceneObject, ICollection{StoreItemDetailsEntry}, EventParticipant)"/>
    public static ShopItemVisitor GetProductDisplayInfos(ICollection<DisplayInfo> outList, EventParticipant? participant = null) =>
        new DisplayInfos(participant ?? new(Session), outList);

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

    private sealed class DisplayInfos(EventParticipant participant, ICollection<DisplayInfo> outList) : ShopItemVisitor(participant)
    {
        protected override void Add(string sku, int minAmount, int maxAmount, bool bonus)
        {
            if (Show(sku, minAmount, maxAmount) is { } info)
                outList.Add(info);
        }

        protected override void Add(DescriptorTemplate descriptor, int minAmount, int maxAmount, bool bonus) =>
            outList.Add(descriptor.CreateDisplayInfo(minAmount, maxAmount, BalanceDisplayType.Default));
    }

    private sealed class Rows(
        EventParticipant participant, int entryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList) : ShopItemVisitor(participant)
    {
        protected override void Add(string sku, int minAmount, int maxAmount, bool bonus) =>
            AddRow(row => row.Initialize(sku, minAmount, maxAmount, bonus));

        protected override void Add(DescriptorTemplate descriptor, int minAmount, int maxAmount, bool bonus) =>
            AddRow(row => row.Initialize(descriptor, minAmount, maxAmount, bonus));

        private void AddRow(Action<StoreItemDetailsEntry> fill)
        {
            if (parent is null || GameObjectPool.GetFromPool<StoreItemDetailsEntry>(entryTID, parent) is not { } row)
                return;
            row.Owner.IsActive = true;
            fill(row);
            outList.Add(row);
        }
    }
}
