namespace MORV.Shared;

/// <summary>Which rewards of a list are added up into one entry.</summary>
public sealed class DisplayInfoOptions
{
    public HashSet<string> RollUpSKUs { get; } = [];

    /// <summary>What conversions yield joins the entry that is already there for that currency.</summary>
    public bool RollUpCurrencyConversions { get; set; }

    public bool IsRollUpSKU(string sku) => RollUpSKUs.Contains(sku);

    public void AddToRollUp(string? sku)
    {
        if (!string.IsNullOrEmpty(sku))
            RollUpSKUs.Add(sku);
    }
}
