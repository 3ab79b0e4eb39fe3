namespace MORV.Shared;

/// <summary>Locks an item so that it can't be sold or destroyed, or unlocks it.</summary>
public sealed record ChangeItemLockStatusRequestMessage(string InventoryID, bool Locked);
