namespace MORV.Shared;

/// <summary>Changes to the player's shop data.</summary>
public sealed partial class PlayerChanges
{
    /// <summary>Adds the shop data to the response. Later changes during the same call are included.</summary>
    public void SendStoreData() => Answer.StoreData = Session.StoreSaveData;
}
