namespace MORV.Client;

/// <summary>The stacks of one kind that lie in storage. The list follows every change.</summary>
public class ItemStoragePanel : Component
{
    [TemplateIDField] private readonly int m_storageEntryTID;
    private readonly CullToRect m_entryList = null!;
    private readonly SceneObject m_noInventoryAnchor = null!;

    /// <summary>Null: what a sale brings flies from the panel itself.</summary>
    private readonly SceneObject? m_travelAnchor;

    private readonly List<StorageEntryCullNodeData> m_storageEntries = [];
    private Type? m_itemType;

    /// <summary>The player has asked for it, and hasn't closed it.</summary>
    public bool IsActive { get; private set; }

    public SceneObject TravelAnchor => m_travelAnchor ?? Owner;

    /// <summary>Null: in the order of arrival.</summary>
    protected virtual IComparer<StorageItemSaveData>? Sorter => null;

    /// <param name="itemType">A class of type component; those derived from it count too.</param>
    public virtual void ShowPanel(Type itemType)
    {
        (m_itemType, IsActive) = (itemType, true);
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

    /// <summary>A stack was clicked.</summary>
    public virtual void HandleEntryClicked(StorageEntry entry) => InventoryItemInspectorUI.OpenUI(entry.GetTemplate(), null);

    /// <summary>Whether its row is lit.</summary>
    public virtual bool IsSelected(InventoryItemTemplate template) => false;

    /// <summary>The player has closed it.</summary>
    public void OnClose()
    {
        Owner.GetAbove<BagUI>()?.CloseInventoryStoragePanel();
        IsActive = false;
    }

    protected virtual void CreateStorageItem(StorageItemSaveData stack) => AddCullNodeToLists(new(stack, this, m_storageEntryTID));

    protected void AddCullNodeToLists(StorageEntryCullNodeData node)
    {
        m_entryList.AddCullNode(node);
        m_storageEntries.Add(node);
    }

    protected override void OnActivated() => Listen(Session, nameof(Session.OnStorageCacheUpdated), OnStorageUpdated);

    protected override void OnDeactivated() => DestroyStorageItems();

    private void DestroyStorageItems()
    {
        m_storageEntries.Clear();
        m_entryList.Clear();
    }

    private void CreateStorageItems()
    {
        if (m_itemType is null)
            return;
        IEnumerable<StorageItemSaveData> stacks = Session.StorageSaveData.GetStorageItems(m_itemType);

        // Enchantments never leave storage. Who has no amulet to open yet finds them here.
        if (m_itemType == typeof(GearTypeComponent))
            stacks = stacks.Concat(Session.StorageSaveData.GetStorageItems(typeof(EnchantmentTypeComponent)));
        foreach (var stack in Sorter is { } sorter ? stacks.Order(sorter) : stacks)
            CreateStorageItem(stack);
    }

    private void OnStorageUpdated() => Refresh();
}
