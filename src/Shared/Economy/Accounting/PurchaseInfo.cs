using Newtonsoft.Json.Linq;

namespace Platform.Accounting;

/// <summary>Why a balance changes.</summary>
/// <param name="TemplateId">What was bought or earned, or what the currency was spent on; 0 if it is nothing in particular.</param>
public sealed record PurchaseInfo(LedgerReason Reason, int Quantity = 0, uint TemplateId = 0, string TransactionReferenceNumber = "",
    string Source = "", JObject? GameDetails = null, ItemType? ItemType = null)
{
    /// <summary>Creates a number for changes that need their own row in the ledger.</summary>
    public static string CreateNewTransactionRefNum() => $"{Guid.NewGuid()}-GC";
}

/// <summary>The type of a change, as recorded in the ledger.</summary>
public enum LedgerReason { Purchase, Reward, Gift, Refund, CSR, AdOffer, Consume, Convert, Default, Reset, Other, Unknown }
