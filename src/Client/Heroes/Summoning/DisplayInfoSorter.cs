namespace MORV.Client;

/// <summary>Sorts shards first, then currencies that were added up, then everything that isn't a currency.</summary>
public sealed class DisplayInfoSorter(DisplayInfoOptions options) : IComparer<DisplayInfo>
{
    public DisplayInfoOptions Options { get; } = options;

    public int Compare(DisplayInfo? x, DisplayInfo? y) => PlaceOf(x).CompareTo(PlaceOf(y));

    private int PlaceOf(DisplayInfo? info) => info switch
    {
        AppearanceDisplayInfo { OriginalObject: CurrencyTemplate currency } => Options.IsRollUpSKU(currency.ProductID) ? 1 : 0,
        AppearanceDisplayInfo => 2,
        _ => 3,
    };
}
