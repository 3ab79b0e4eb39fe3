using Platform.Store;

namespace MORV.Client;

// Rows for the contents of the items that the shop sells.
public static partial class ShopHelpers
{
    // Each method appends a row for everything in the item, or in a part of it. The first argument is the layout of a row. Without a
    // parent, no rows are created.

    public static void CreateProductEntries(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList,
        MORVShopItem? shopItem, EventParticipant? participant = null) =>
        new Rows(detailsEntryTID, parent, outList, participant).Add(shopItem);

    [PublicAPI]
    public static void CreateProductEntries(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList, SKUSetTemplate skuSet) =>
        new Rows(detailsEntryTID, parent, outList).Add(skuSet);

    [PublicAPI]
    public static void CreateProductEntries(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList, GroupPurchaseTemplate groupPurchase) =>
        new Rows(detailsEntryTID, parent, outList).Add(groupPurchase);

    [PublicAPI]
    public static void CreateProductEntries(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList,
        LootBoxBase lootBox, EventParticipant? participant = null) =>
        new Rows(detailsEntryTID, parent, outList, participant).Add(lootBox);

    [PublicAPI]
    public static void CreateProductEntries(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList,
        IReadOnlyList<LootBoxEntryBase> lootEntries, EventParticipant? participant = null) =>
        new Rows(detailsEntryTID, parent, outList, participant).Add(lootEntries);

    [PublicAPI]
    public static void CreateProductEntries(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList,
        LootBoxEntryBase? lootEntry, EventParticipant? participant = null) =>
        new Rows(detailsEntryTID, parent, outList, participant).Add(lootEntry);

    [PublicAPI]
    public static void CreateProductEntries(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList,
        IReadOnlyList<Product> products, EventParticipant? participant = null) =>
        new Rows(detailsEntryTID, parent, outList, participant).Add(products);

    [PublicAPI]
    public static void CreateProductEntries(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList, IReadOnlyList<SKUAmount> amounts) =>
        new Rows(detailsEntryTID, parent, outList).Add(amounts);

    [PublicAPI]
    public static void CreateProductEntries(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList,
        IEnumerable<WeightedList.Entry?>? entries, EventParticipant? participant = null) =>
        new Rows(detailsEntryTID, parent, outList, participant).Add(entries);

    [PublicAPI]
    public static void CreateProductEntries(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList,
        WeightedList.Entry? entry, EventParticipant? participant = null) =>
        new Rows(detailsEntryTID, parent, outList, participant).Add(entry);

    // The same for a single thing.

    [PublicAPI]
    public static void CreateProductEntry(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList, string id, int amount, bool bonus) =>
        new Rows(detailsEntryTID, parent, outList).AddProduct(id, amount, amount, bonus);

    [PublicAPI]
    public static void CreateProductEntry(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList, SKUAmount sku, bool bonus) =>
        new Rows(detailsEntryTID, parent, outList).AddProduct(sku, bonus);

    [PublicAPI]
    public static void CreateProductEntry(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList,
        string id, int minAmount, int maxAmount, bool bonus) =>
        new Rows(detailsEntryTID, parent, outList).AddProduct(id, minAmount, maxAmount, bonus);

    [PublicAPI]
    public static void CreateProductEntry(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList,
        int descriptorTID, int minAmount, int maxAmount, bool bonus) =>
        new Rows(detailsEntryTID, parent, outList).AddDescriptor(descriptorTID, minAmount, maxAmount, bonus);

    [PublicAPI]
    public static void CreateProductEntry(
        int detailsEntryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList,
        LootBoxEntryBase lootEntry, int displayDescriptorTID, bool bonus) =>
        new Rows(detailsEntryTID, parent, outList).AddDescriptor(lootEntry, displayDescriptorTID, bonus);

    private sealed class Rows(
        int entryTID, SceneObject? parent, ICollection<StoreItemDetailsEntry> outList, EventParticipant? participant = null)
        : ShopItemVisitor(participant)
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
