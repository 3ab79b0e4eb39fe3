namespace MORV.Shared;

/// <summary>Protects an item from being sold or destroyed, or ends that.</summary>
public sealed record ChangeItemLockStatusRequestMessage(string InventoryID, bool Locked);
