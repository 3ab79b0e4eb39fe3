namespace MORV.Shared;

/// <summary>Stacks of items that aren't in the inventory: enchantments, and items that were received while it was full.</summary>
public sealed class StorageSaveDataContainer : CGSSaveData
{
    private readonly List<StorageItemSaveData> m_storageItems = [];

    public override string PersistObjectName => "Storage";

    /// <summary>In the order in which the stacks were first added.</summary>
    public IReadOnlyList<StorageItemSaveData> StorageItems => m_storageItems;

    public int GetBalance(string? sku) => m_storageItems.Find(stack => stack.ID == sku)?.Balance ?? 0;

    /// <param name="itemType">A type of type component. Derived types count, too.</param>
    public List<StorageItemSaveData> GetStorageItems(Type itemType) =>
        m_storageItems.FindAll(stack => stack.Balance > 0 && itemType.IsInstanceOfType(stack.GetTemplate(Session)?.m_subType));

    public int GetItemCount(Type itemType) => int.CreateSaturating(GetStorageItems(itemType).Sum(stack => (long)stack.Balance));

    public void UpdateStorage(StorageModifications mods)
    {
        foreach (var mod in mods.Mods.Passing(null))
            mod.UpdateStorage(this);
    }

    /// <summary>Updates a stack without changing its position, or removes it if it is empty.</summary>
    internal void SetBalance(string sku, int balance)
    {
        var index = m_storageItems.FindIndex(stack => stack.ID == sku);
        if (index >= 0)
            m_storageItems.RemoveAt(index);
        if (balance > 0)
            m_storageItems.Insert(index >= 0 ? index : m_storageItems.Count, new StorageItemSaveData(sku, balance));
    }
}

/// <summary>A stack of equal items.</summary>
public sealed class StorageItemSaveData(string id, int balance)
{
    private readonly string m_id = id;
    private readonly int m_balance = balance;

    private StorageItemSaveData() : this("", 0) { }

    /// <summary>The item's SKU.</summary>
    public string ID => m_id;

    public int Balance => m_balance;

    public InventoryItemTemplate? GetTemplate(GameSession session) =>
        session.ItemFactory.GetCreator<MORVInventoryItemCreator>(m_id)?.GetTemplate(session.Loader);
}
