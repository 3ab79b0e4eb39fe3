using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The creator of a currency.</summary>
[ETLObject("currency")]
public class CurrencyCreator : ItemCreator
{
    /// <summary>What a player has of it at first.</summary>
    [ETLData] public int m_defaultAmount;

    public decimal DefaultAmount => m_defaultAmount;
    public virtual TenderType TenderType => TenderType.Basic;
    public override PurchaseType ETLPurchaseType => PurchaseType.Resource;

    public virtual Currency CreateCurrency(Exchange exchange) => new(exchange, TenderType, ProductID, DebugName, DefaultAmount);

    public override void Grant(GrantContext work, int amount) => CurrencyGrant.Give(work, this, amount);
}

/// <summary>The creator of a currency that only stands in for something else, and needs no template.</summary>
public sealed class InterimCurrencyCreator : CurrencyCreator
{
    public override TenderType TenderType => TenderType.Interim;

    /// <summary>Nobody holds any.</summary>
    public override void Grant(GrantContext work, int amount) { }
}
