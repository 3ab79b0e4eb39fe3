namespace MORV.Shared;

/// <summary>A reward that is decided, and not yet granted.</summary>
[Tagged]
public class RolledSKUSaveData(SKUAmount? sku = null)
{
    private RolledSKUSaveData() : this(null) { }

    public SKUAmount? SKU { get; set; } = sku;

    public bool IsValid(GameSession session) => SKU is { Amount: > 0 } && SKU.IsValid(session);
}

/// <summary>A decided reward that is one particular item.</summary>
public sealed class SKURolledItemSaveData : RolledSKUSaveData
{
    public ItemSaveData? Item { get; set; }
}
