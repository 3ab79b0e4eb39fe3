namespace MORV.Client;

/// <summary>Lists the stored stacks of one item type, and stays up to date when they change.</summary>
public class ItemStoragePanel : Component
{
    [FromLayout, TemplateIDField] private readonly int m_storageEntryTID;
    [FromLayout] private readonly CullToRect m_entryList = null!;
    [FromLayout] private readonly SceneObject m_noInventoryAnchor = null!;

    /// <summary>Where the proceeds of a sale fly from. If null, from the panel itself.</summary>
    [FromLayout] private readonly SceneObject? m_travelAnchor;

    private readonly List<StorageEntryCullNodeData> m_storageEntries = [];
    private Type? m_itemType;

    public SceneObject TravelAnchor => m_travelAnchor ?? Owner;

    /// <summary>If null, the stacks are listed in the order in which they arrived.</summary>
    protected virtual IComparer<StorageItemSaveData>? Sorter => null;

    /// <param name="itemType">A type component class. Classes derived from it are included.</param>
    public virtual void ShowPanel(Type itemType)
    {
        m_itemType = itemType;
        Refresh();
    }

    public void Refresh()
    {
        RecreateStorageItems();
        m_entryList.ForceCullCheck();
        m_noInventoryAnchor.IsActive = m_storageEntries.Count == 0;
    }

    public void RecreateStorageItems()
    {
        DestroyStorageItems();
        CreateStorageItems();
    }

    /// <summary>Called when a row is clicked beside its tile and its buttons. By default, nothing happens.</summary>
    public virtual void HandleEntryClicked(StorageEntry entry)
    {
    }

    /// <summary>Whether the row with this item is highlighted.</summary>
    public virtual bool IsSelected(InventoryItemTemplate template) => false;

    [FromLayout]
    public void OnClose() => Owner.GetAbove<CharacterLibraryUI>()?.CloseInventoryStoragePanel();

    public virtual void CreateStorageItem(StorageItemSaveData stack) => AddCullNodeToLists(new(stack, this, m_storageEntryTID));

    public void AddCullNodeToLists(StorageEntryCullNodeData node)
    {
        m_entryList.AddCullNode(node);
        m_storageEntries.Add(node);
    }

    public void DestroyStorageItems()
    {
        m_storageEntries.Clear();
        m_entryList.Clear();
    }

    public void CreateStorageItems()
    {
        if (m_itemType is null)
            return;
        IEnumerable<StorageItemSaveData> stacks = Session.StorageSaveData.GetStorageItems(m_itemType);
        foreach (var stack in Sorter is { } sorter ? stacks.Order(sorter) : stacks)
            CreateStorageItem(stack);
    }

    public void OnStorageUpdated() => Refresh();

    protected override void OnActivated() => Listen(Session, nameof(Session.OnStorageCacheUpdated), OnStorageUpdated);

    protected override void OnDeactivated() => DestroyStorageItems();
}
