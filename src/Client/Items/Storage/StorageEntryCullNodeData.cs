namespace MORV.Client;

/// <summary>One stack of a storage list, whether its row can be seen or not.</summary>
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
