namespace MORV.Client;

/// <summary>One item of the inventory, whether its tile can be seen or not.</summary>
public sealed class InventoryItemCullNodeData(InventoryItemEntry.EntryInitData initData, int entryTID)
    : PoolCullNodeData<InventoryItemEntry>(entryTID)
{
    public InventoryItemEntry.EntryInitData InitData { get; } = initData;
    public ItemSaveData Item => InitData.SaveData!;

    public override bool Contains(object thing) => thing == Item || Equals(thing, Item.InventoryID);

    public void Refresh() => Instance?.Initialize(InitData);

    protected override void AttachObject()
    {
        base.AttachObject();
        Instance?.Owner.Name = Path.GetFileName(Item.Template.ContentPath) ?? "";
        Refresh();
    }
}
