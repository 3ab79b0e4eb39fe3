using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The creator of a currency.</summary>
[ETLObject("currency")]
public class CurrencyCreator : ItemCreator
{
    /// <summary>The balance of a new player.</summary>
    [ETLData] public int m_defaultAmount;

    public decimal DefaultAmount => m_defaultAmount;
    public virtual TenderType TenderType => TenderType.Basic;
    public override PurchaseType ETLPurchaseType => PurchaseType.Resource;

    public virtual Currency CreateCurrency(Exchange exchange) => new(exchange, TenderType, ProductID, DebugName, DefaultAmount);

    public override void Grant(GrantContext context, int amount) => CurrencyGrant.Give(context, this, amount);
}

/// <summary>The creator of a currency that only stands in for something else, and needs no template.</summary>
public sealed class InterimCurrencyCreator : CurrencyCreator
{
    public override TenderType TenderType => TenderType.Interim;

    /// <summary>Does nothing, because players have no balance of it.</summary>
    public override void Grant(GrantContext context, int amount) { }
}
