namespace MORV.Shared;

/// <summary>Reports the walk, and asks what the landing brings.</summary>
public sealed class FinalizePlayerMovementRequestMessage : BoardTurnRequestMessage
{
    public MoveInfo? MoveInfo { get; set; }
}

public sealed class FinalizePlayerMovementResponseMessage : InventoryModifyingResponseMessage
{
    /// <summary>After a teleport, its destination.</summary>
    public int PlayerTileIndex { get; set; }

    public int LastStashSeed { get; set; }
    public List<DynamicStateSaveData>? DynamicStateChanges { get; set; }
}
