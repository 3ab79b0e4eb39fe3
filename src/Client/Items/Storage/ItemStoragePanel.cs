namespace MORV.Client;

/// <summary>The stacks of one kind that wait in storage.</summary>
public class ItemStoragePanel : Component
{
    private readonly int m_storageEntryTID;
    private readonly CullToRect m_entryList = null!;
    private readonly SceneObject m_noInventoryAnchor = null!;

    public void ShowPanel(Type itemType)
    {
        m_entryList.Clear();
        foreach (var stack in Sort(GameManager.Session.StorageSaveData.GetStorageItems(itemType)))
            m_entryList.AddCullNode(new StorageEntryCullNodeData(stack, this));
        m_noInventoryAnchor.IsActive = m_entryList.NodeCount == 0;
        m_entryList.ForceCullCheck();
    }

    public virtual void HandleEntryClicked(InventoryItemTemplate template) => InventoryItemInspectorUI.OpenUI(template);

    public virtual bool IsSelected(InventoryItemTemplate template) => false;

    protected virtual IEnumerable<StorageItemSaveData> Sort(List<StorageItemSaveData> stacks) => stacks;

    protected override void OnDeactivated() => m_entryList.Clear();

    private sealed class StorageEntryCullNodeData(StorageItemSaveData stack, ItemStoragePanel panel)
        : PoolCullNodeData<StorageEntry>(panel.m_storageEntryTID)
    {
        protected override void AttachObject()
        {
            base.AttachObject();
            Instance!.Initialize(stack, panel);
        }
    }
}
