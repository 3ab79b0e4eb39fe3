namespace MORV.Shared;

/// <summary>Finishes a journey at once, for a price.</summary>
public sealed class PerformRelicSweepRequestMessage : BoardRequestMessage;

public sealed class PerformRelicSweepResponseMessage : InventoryModifyingResponseMessage;
