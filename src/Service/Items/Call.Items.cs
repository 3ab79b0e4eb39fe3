namespace MORV.Service;

// The test that all calls about an item begin with.
public sealed partial class Call
{
    public ItemSaveData Item(string? inventoryID) =>
        Session.GetItemSaveData(inventoryID) ?? throw new Refusal(PlayerDataResponseStatus.InvalidInventoryID);
}
