using Newtonsoft.Json.Linq;
using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The circumstances of a grant or a charge, as the ledger and goals learn them.</summary>
public sealed record ItemCreateParams
{
    public int Quantity { get; init; } = 1;
    public LedgerReason Reason { get; init; } = LedgerReason.Unknown;
    public string Source { get; init; } = "";
    public string Sku { get; init; } = "";
    public string TransRefNum { get; init; } = "";
    public uint OverrideTemplateID { get; init; }
    public ItemType? OverrideItemType { get; init; }
    public JObject? GameDetails { get; init; }
}
