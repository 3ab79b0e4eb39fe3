namespace MORV.Shared;

/// <summary>Changes of the player's records in the shop.</summary>
public sealed partial class PlayerChanges
{
    /// <summary>The answer brings the records whole, as they will stand at the end of the call.</summary>
    public void SendStoreData() => Answer.StoreData = Session.StoreSaveData;
}
