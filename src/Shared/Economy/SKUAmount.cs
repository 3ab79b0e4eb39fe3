namespace MORV.Shared;

/// <summary>An amount of a product, as a reward or a cost.</summary>
[Tagged]
[DataSheetObject(AllFields = true)]
public class SKUAmount(string sku, int amount) : SingleLineAutoProperty, IValidatable
{
    private readonly string m_sku = sku;
    private readonly int m_amount = amount;

    public SKUAmount() : this("", 0) { }

    public string ID => m_sku;
    public int Amount => m_amount;

    /// <summary>The type of creator that the SKU must have.</summary>
    public virtual Type CreatorType => typeof(ItemCreator);

    public ItemCreator? GetCreator(GameSession session) => session.ItemFactory.GetCreator(m_sku);

    public virtual bool IsValid(GameSession session) => CreatorType.IsInstanceOfType(GetCreator(session));

    public virtual void Check(ContentReport report)
    {
        ItemFactory.CheckSKU(CreatorType, report, this, nameof(m_sku), m_sku);
        if (m_amount < 1)
            report.Error(this, nameof(m_amount), "must be at least 1");
    }

    public override string ToString() => $"{m_amount} {m_sku}";
}

/// <summary>An amount of a currency.</summary>
public class CurrencyAmount(string currencyID, int amount) : SKUAmount(currencyID, amount)
{
    public CurrencyAmount() : this("", 0) { }

    public override Type CreatorType => typeof(CurrencyCreator);

    public bool CanSpendAmount(GameSession session) => session.Exchange.GetCurrency(ID)?.Balance >= Amount;
}
