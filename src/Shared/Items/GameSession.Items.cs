namespace MORV.Shared;

/// <summary>The player's items, cards and storage.</summary>
public sealed partial class GameSession
{
    public event Action? OnItemCacheUpdated;
    public event Action? OnCardCacheUpdated;
    public event Action? OnStorageCacheUpdated;

    public ItemsSaveDataContainer ItemsSaveData => Container<ItemsSaveDataContainer>();
    public StorageSaveDataContainer StorageSaveData => Container<StorageSaveDataContainer>();
    public InventoryItemPowerCache PowerCache { get; }
    public IReadOnlyList<ItemSaveData> ItemSaveDatas => ItemsSaveData.ItemSaveDatas;
    public IReadOnlyDictionary<int, int> CardMappings => ItemsSaveData.Cards.CardMappings;

    public ItemSaveData? GetItemSaveData(string? inventoryID) => ItemsSaveData.GetItemSaveData(inventoryID);

    public int GetCardCount(int cardTID) => ItemsSaveData.Cards.GetCardCount(cardTID);

    public void ItemCacheUpdated() => Raise(OnItemCacheUpdated);

    public void CardsUpdated() => Raise(OnCardCacheUpdated);

    public void ClearPowerCache() => PowerCache.Clear();

    public void UpdatePowerCache() => PowerCache.UpdateCache(ItemSaveDatas);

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
