using Newtonsoft.Json.Linq;

namespace Platform.Accounting;

/// <summary>Why a balance changes.</summary>
/// <param name="TemplateId">What was bought, earned or spent for; 0: nothing in particular.</param>
public sealed record PurchaseInfo(LedgerReason Reason, int Quantity = 0, uint TemplateId = 0, string TransactionReferenceNumber = "",
    string Source = "", JObject? GameDetails = null, ItemType? ItemType = null)
{
    /// <summary>For a change that shall keep a ledger row of its own.</summary>
    public static string CreateNewTransactionRefNum() => $"{Guid.NewGuid()}-GC";
}

/// <summary>The kind of a change, as the ledger records it.</summary>
public enum LedgerReason { Purchase, Reward, Gift, Refund, CSR, AdOffer, Consume, Convert, Default, Reset, Other, Unknown }
