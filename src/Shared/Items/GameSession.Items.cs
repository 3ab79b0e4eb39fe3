namespace MORV.Shared;

/// <summary>The player's items, cards and storage.</summary>
public sealed partial class GameSession
{
    private readonly InventoryItemPowerCache m_powerCache;
    private bool m_isPowerCacheStale = true;

    public event Action? OnItemCacheUpdated;
    public event Action? OnCardCacheUpdated;
    public event Action? OnStorageCacheUpdated;

    public ItemsSaveDataContainer ItemsSaveData => Container<ItemsSaveDataContainer>();
    public StorageSaveDataContainer StorageSaveData => Container<StorageSaveDataContainer>();
    public IReadOnlyList<ItemSaveData> ItemSaveDatas => ItemsSaveData.ItemSaveDatas;
    public IReadOnlyDictionary<int, int> CardMappings => ItemsSaveData.Cards.CardMappings;

    /// <summary>Filled on first access, so that calls that don't need it aren't slowed down by a full inventory.</summary>
    public InventoryItemPowerCache PowerCache
    {
        get
        {
            if (m_isPowerCacheStale)
                m_powerCache.UpdateCache(ItemSaveDatas);
            m_isPowerCacheStale = false;
            return m_powerCache;
        }
    }

    public ItemSaveData? GetItemSaveData(string? inventoryID) => ItemsSaveData.GetItemSaveData(inventoryID);

    public int GetCardCount(int cardTID) => ItemsSaveData.Cards.GetCardCount(cardTID);

    public void ItemCacheUpdated() => Raise(OnItemCacheUpdated);

    public void CardsUpdated() => Raise(OnCardCacheUpdated);

    public void ClearPowerCache()
    {
        m_powerCache.Clear();
        m_isPowerCacheStale = false;
    }

    public void UpdatePowerCache() => m_isPowerCacheStale = true;

    public void UpdateItems(ItemsModifications? mods)
    {
        UpdateCards(mods?.CardMods);
        if (mods?.ItemMods is not { Count: > 0 } itemMods)
            return;
        ItemsSaveData.UpdateItems(itemMods);
        UpdatePowerCache();
        ItemCacheUpdated();
    }

    public void UpdateCards(CardModifications? cardMods)
    {
        if (cardMods is null)
            return;
        ItemsSaveData.Cards.UpdateCards(cardMods);
        CardsUpdated();
    }

    public void UpdateStorage(StorageModifications? mods)
    {
        if (mods is not { HasModifications: true })
            return;
        StorageSaveData.UpdateStorage(mods);
        Raise(OnStorageCacheUpdated);
    }
}
