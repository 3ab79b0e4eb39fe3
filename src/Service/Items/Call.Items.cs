namespace MORV.Service;

// The validation for all calls about an item.
public sealed partial class Call
{
    public ItemSaveData Item(string? inventoryID) =>
        Session.GetItemSaveData(inventoryID) ?? throw new Refusal(PlayerDataResponseStatus.InvalidInventoryID);
}
