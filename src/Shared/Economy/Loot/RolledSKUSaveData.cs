namespace MORV.Shared;

/// <summary>A reward that was already drawn, but not granted yet.</summary>
[Tagged]
public class RolledSKUSaveData(SKUAmount? sku = null)
{
    private RolledSKUSaveData() : this(null) { }

    public SKUAmount? SKU { get; set; } = sku;

    public bool IsValid(GameSession session) => SKU is { Amount: > 0 } && SKU.IsValid(session);
}

/// <summary>A drawn reward that is an individual item.</summary>
public sealed class SKURolledItemSaveData : RolledSKUSaveData
{
    public ItemSaveData? Item { get; set; }
}
