namespace MORV.Shared;

/// <summary>The player's inventory, with a record for each item and a count for each kind of card.</summary>
public sealed class ItemsSaveDataContainer : CGSSaveData
{
    private readonly List<ItemSaveData> m_itemsSaveDatas = [];
    private readonly CardSaveData m_cards = new();
    private bool m_startingInventoryGiven;

    public override string PersistObjectName => "Items";
    public IReadOnlyList<ItemSaveData> ItemSaveDatas => m_itemsSaveDatas;
    public CardSaveData Cards => m_cards;
    public bool StartingInventoryGiven => m_startingInventoryGiven;

    public ItemSaveData? GetItemSaveData(string? inventoryID) =>
        InventoryHelpers.IsBadInventoryID(inventoryID) ? null : m_itemsSaveDatas.Find(item => item?.InventoryID == inventoryID);

    /// <summary>Returns items in the order of the ids. Ids without an item are skipped.</summary>
    public List<ItemSaveData> GetItemSaveDatas(IEnumerable<string?> inventoryIDs) =>
        [.. inventoryIDs.Select(GetItemSaveData).OfType<ItemSaveData>()];

    /// <param name="itemType">A type of type component. Derived types count, too.</param>
    public int GetItemCount(Type itemType) =>
        m_itemsSaveDatas.Count(item => itemType.IsInstanceOfType(item?.GetTemplate(Session.Loader)?.m_subType));

    /// <summary>Returns how many more items of this kind fit into the inventory.</summary>
    public int GetRoomFor(InventoryItemTemplate template) =>
        template.m_subType is { } kind && kind.GetInventoryLimit() is > 0 and var limit
            ? Math.Max(limit - GetItemCount(kind.InventoryKind), 0)
            : 0;

    /// <summary>Updates an existing record in place, so that everything that refers to it stays up to date.</summary>
    public void UpdateItem(ItemSaveData item)
    {
        if (GetItemSaveData(item.InventoryID) is { } stored)
            stored.CopyFrom(item);
        else
            m_itemsSaveDatas.Add(item);
    }

    public void UpdateItems(IEnumerable<ItemModification?> itemMods)
    {
        foreach (var mod in itemMods)
        {
            if (mod?.Item is not { } item)
                continue;
            if (mod.ModType == ModificationType.Remove)
                m_itemsSaveDatas.RemoveAll(stored => stored is null || stored.InventoryID == item.InventoryID);
            else
                UpdateItem(item);
        }
    }

    internal void MarkStartingInventoryGiven() => m_startingInventoryGiven = true;
}
