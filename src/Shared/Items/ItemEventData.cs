namespace MORV.Shared;

/// <summary>Notifies goals that the player has received items.</summary>
/// <param name="sourceTID">The board, dungeon or other template that granted them.</param>
public sealed class ItemAddedData(int itemTID, int amount, int sourceTID, AssetLoader loader) : EventData
{
    public int ItemTID { get; } = itemTID;
    public int Amount { get; } = amount;
    public int SourceTID { get; } = sourceTID;
    public AssetLoader Loader { get; } = loader;
}

/// <summary>Notifies goals that an item has reached a level.</summary>
public sealed class ItemLevelReachedData(int itemTID, int level, AssetLoader loader) : EventData
{
    public int ItemTID { get; } = itemTID;
    public int Level { get; } = level;
    public AssetLoader Loader { get; } = loader;
}

/// <summary>The changes made by a card on the board, from which its presentation is chosen.</summary>
public sealed class InventoryModificationEventData(ItemsModifications? itemsMods, StorageModifications? storageMods,
    CurrencyModifications? currencyMods, int stashXPMods) : EventData
{
    public ItemsModifications? ItemsMods { get; } = itemsMods;
    public StorageModifications? StorageMods { get; } = storageMods;
    public CurrencyModifications? CurrencyMods { get; } = currencyMods;
    public int StashXPMods { get; } = stashXPMods;
}
