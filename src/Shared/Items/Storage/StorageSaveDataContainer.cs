namespace MORV.Shared;

/// <summary>Counted stacks of what isn't in the inventory: enchantments, and pieces that came while it was full.</summary>
public sealed class StorageSaveDataContainer : CGSSaveData
{
    private readonly List<StorageItemSaveData> m_storageItems = [];

    public override string PersistObjectName => "Storage";

    /// <summary>In the order of their first arrival.</summary>
    public IReadOnlyList<StorageItemSaveData> StorageItems => m_storageItems;

    public int GetBalance(string? sku) => m_storageItems.Find(stack => stack.ID == sku)?.Balance ?? 0;

    /// <param name="itemType">A class of type component; those derived from it count too.</param>
    public List<StorageItemSaveData> GetStorageItems(Type itemType) =>
        m_storageItems.FindAll(stack => stack.Balance > 0 && itemType.IsInstanceOfType(stack.GetTemplate(Session)?.m_subType));

    public int GetItemCount(Type itemType) => int.CreateSaturating(GetStorageItems(itemType).Sum(stack => (long)stack.Balance));

    public void UpdateStorage(StorageModifications mods)
    {
        foreach (var mod in mods.Mods.Passing(null))
            mod.UpdateStorage(this);
    }

    /// <summary>A stack keeps its place; an empty one goes.</summary>
    internal void SetBalance(string sku, int balance)
    {
        var index = m_storageItems.FindIndex(stack => stack.ID == sku);
        if (index >= 0)
            m_storageItems.RemoveAt(index);
        if (balance > 0)
            m_storageItems.Insert(index >= 0 ? index : m_storageItems.Count, new StorageItemSaveData(sku, balance));
    }
}

/// <summary>One stack.</summary>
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
