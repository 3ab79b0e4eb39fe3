namespace MORV.Client;

/// <summary>A stack of a storage list, whether its row is visible or not.</summary>
public sealed class StorageEntryCullNodeData(StorageItemSaveData initData, ItemStoragePanel parentUI, int rowTID)
    : PoolCullNodeData<StorageEntry>(rowTID)
{
    public override string NodeName => "StorageEntryCullNode";

    public StorageItemSaveData InitData { get; } = initData;

    public ItemStoragePanel ParentUI { get; } = parentUI;

    public override bool Contains(object thing) => thing == InitData;

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Initialize(InitData, ParentUI);
    }
}
