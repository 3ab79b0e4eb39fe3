namespace MORV.Shared;

/// <summary>
/// The player's items by id, with their power ratings and a sorted list of those that aren't equipped. Both are calculated on first access.
/// </summary>
public sealed class InventoryItemPowerCache(GameSession session)
{
    private readonly OrderedDictionary<string, ItemSaveData> m_itemCache = [];
    private readonly Dictionary<ItemSaveData, int?> m_powerCache = [];
    private List<(ItemSaveData Item, InventoryItemTemplate Template)>? m_spares;

    public GameSession Session => session;
    public IReadOnlyList<ItemSaveData> Items => m_itemCache.Values;

    /// <summary>
    /// The unequipped items, starting with the highest progress. PERF: whenever an item changes, the badges of all heroes search this list
    /// for each of their slots.
    /// </summary>
    public IReadOnlyList<(ItemSaveData Item, InventoryItemTemplate Template)> Spares => m_spares ??=
    [
        .. Items.Where(item => !item.IsEquipped && item.GetTemplate(session.Loader) is not null)
            .OrderDescending(Comparer<ItemSaveData>.Create(ItemProgressComparator))
            .Select(item => (item, item.GetTemplate(session.Loader)!)),
    ];

    public void UpdateCache(IEnumerable<ItemSaveData?>? items)
    {
        Clear();
        foreach (var item in (items ?? []).OfType<ItemSaveData>())
            m_itemCache[item.InventoryID] = item;
    }

    public void Clear()
    {
        m_itemCache.Clear();
        m_powerCache.Clear();
        m_spares = null;
    }

    public ItemSaveData? GetItem(string? itemID) => m_itemCache.GetValueOrDefault(itemID ?? "");

    /// <summary>An item that is null or has no template ranks below all others.</summary>
    public int ItemPowerComparator(ItemSaveData? lhs, ItemSaveData? rhs) => Nullable.Compare(GetPower(lhs), GetPower(rhs));

    /// <summary>Compares by level, then by stars. Null ranks below all others.</summary>
    public static int ItemProgressComparator(ItemSaveData? lhs, ItemSaveData? rhs) =>
        lhs?.Progress.CompareTo(rhs?.Progress) ?? (rhs is null ? 0 : -1);

    public ItemSaveData? GetMorePowerfulItem(ItemSaveData? lhs, ItemSaveData? rhs) => ItemPowerComparator(lhs, rhs) < 0 ? rhs : lhs;

    [PublicAPI]
    public static ItemSaveData? GetBetterItem(ItemSaveData? lhs, ItemSaveData? rhs) =>
        ItemProgressComparator(lhs, rhs) < 0 ? rhs : lhs;

    private int? GetPower(ItemSaveData? item)
    {
        if (item is null)
            return null;
        if (!m_powerCache.TryGetValue(item, out var power))
            m_powerCache[item] = power = item.GetTemplate(session.Loader)?.GetPowerRating(item, session);
        return power;
    }
}
