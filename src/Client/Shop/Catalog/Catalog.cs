using MORV.Client;

namespace Platform.Store;

/// <summary>All bundles that can be bought, by their SKUs.</summary>
public sealed class Catalog : Singleton<Catalog>
{
    private readonly OrderedDictionary<string, Item> m_itemsBySku = [];

    /// <summary>Purchases are taken: the player's balances are known.</summary>
    public static bool IsOpen => SaveDataManager.HasInstance && SaveDataManager.Instance.IsReady;

    /// <summary>Those of equal position in the order in which they came. None while the store is closed.</summary>
    public List<Item> GetAllItems() => IsOpen ? [.. m_itemsBySku.Values.OrderBy(item => item.Position)] : [];

    /// <summary>Null: there is none, or the store is closed.</summary>
    public Item? GetItem(string? sku) => IsOpen ? m_itemsBySku.GetValueOrDefault(sku ?? "") : null;

    /// <summary>One whose SKU is known already changes nothing.</summary>
    public void AddItem(Item item) => m_itemsBySku.TryAdd(item.Sku, item);
}
