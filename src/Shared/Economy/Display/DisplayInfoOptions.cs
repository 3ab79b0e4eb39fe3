namespace MORV.Shared;

/// <summary>Defines which rewards in a list are combined into one entry.</summary>
public sealed class DisplayInfoOptions
{
    public HashSet<string> RollUpSKUs { get; } = [];

    /// <summary>Whether currency that comes from conversions is added to an existing entry for that currency.</summary>
    public bool RollUpCurrencyConversions { get; set; }

    public bool IsRollUpSKU(string sku) => RollUpSKUs.Contains(sku);

    public void AddToRollUp(string? sku)
    {
        if (!string.IsNullOrEmpty(sku))
            RollUpSKUs.Add(sku);
    }
}
