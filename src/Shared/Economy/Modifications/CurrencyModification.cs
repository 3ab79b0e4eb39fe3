using Newtonsoft.Json.Linq;
using Platform.Accounting;

namespace MORV.Shared;

/// <summary>A change to a currency balance. Most kinds apply only the difference between the two balances.</summary>
public abstract class CurrencyModification : SourcedModification
{
    public string ID { get; set; } = "";
    public int PreModBalance { get; set; }
    public int Balance { get; set; }
    public LedgerReason Reason { get; set; }
    public uint TemplateID { get; set; }
    public string? TransRefNum { get; set; }
    public ItemType? ItemType { get; set; }
    public JObject? GameDetails { get; set; }

    /// <summary>The quantity for the ledger, or 0 to use the difference between the balances.</summary>
    public int PurchaseInfoQuantity { get; set; }

    /// <summary>Negative for a loss.</summary>
    protected int Gain => int.CreateSaturating((long)Balance - PreModBalance);

    /// <summary>
    /// Whether the balance is changed even if the caller says that it has already done so. This holds for the tiered spender event.
    /// </summary>
    public bool IsForceExchangeUpdate() => Source == AccountingHelpers.TIERED_SPENDER;

    /// <param name="updateExchange">False if the caller has already changed the balance itself.</param>
    /// <param name="endPoint">Used as the source if none is set.</param>
    public abstract void UpdateCurrency(Currency currency, bool updateExchange, bool queueCurrencyTravel, string endPoint);

    public virtual void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, DisplayInfoOptions? options = null) { }

    /// <summary>Copies the reason, source and other details for the ledger.</summary>
    public CurrencyModification Because(ItemCreateParams why)
    {
        Reason = why.Reason;
        Source = why.Source;
        TemplateID = why.OverrideTemplateID;
        TransRefNum = why.TransRefNum;
        ItemType = why.OverrideItemType;
        GameDetails = why.GameDetails;
        PurchaseInfoQuantity = why.Quantity;
        return this;
    }

    protected void DefaultSource(string endPoint) => Source = Source != "" ? Source : endPoint;

    protected void Adjust(Currency currency, int change, int quantity = 0)
    {
        quantity = quantity != 0 ? quantity : int.CreateSaturating(Math.Abs((long)change));
        currency.Adjust(change, new PurchaseInfo(Reason, quantity, TemplateID, TransRefNum ?? "", Source, GameDetails, ItemType));
    }

    /// <summary>
    /// Appends an amount of a currency to the list. With <paramref name="rollUp"/>, it is added to the currency's existing entry, which
    /// moves to the end.
    /// </summary>
    protected static void Show(ICollection<DisplayInfo> list, CurrencyTemplate template, int amount, bool rollUp,
        EntryOverlay overlay = EntryOverlay.None)
    {
        if (rollUp && TakeOut(list, template, lost: overlay == EntryOverlay.Lost) is { } earlier)
        {
            earlier.SetAmount(int.CreateSaturating((long)earlier.MinAmount + amount));
            list.Add(earlier);
            return;
        }

        var info = template.CreateDisplayInfo(amount);
        info.Overlay = overlay;
        list.Add(info);
    }

    /// <param name="lost">Whether to look for a lost amount: received and lost amounts never share an entry.</param>
    protected static AppearanceDisplayInfo? TakeOut(ICollection<DisplayInfo> list, CurrencyTemplate template, bool lost = false)
    {
        var found = list.OfType<AppearanceDisplayInfo>()
            .FirstOrDefault(info => info.OriginalObject == template && info.Overlay == EntryOverlay.Lost == lost);
        if (found is not null)
            list.Remove(found);
        return found;
    }
}
