namespace MORV.Client;

/// <summary>For developers: lists all currencies. A click on one adds some of it.</summary>
public sealed class CurrencyTester : Component
{
    [FromLayout] private readonly EntryListElement m_entries = null!;
    [FromLayout] private readonly int m_entryTID;
    [FromLayout] private readonly int m_amount = 100;

    protected override void OnActivated()
    {
        foreach (var currency in Session.ItemFactory.AllCreators.OfType<MORVCurrencyCreator>())
        {
            var price = new CurrencyAmount(currency.ProductID, m_amount);
            m_entries.AddEntry<CurrencyButtonObjects>(m_entryTID)?.Initialize(
                null, () => Award(price), null, price, showAmtOnly: true, colorize: false, BalanceDisplayType.On);
        }
    }

    protected override void OnDeactivated() => m_entries.ClearEntries();

    private static void Award(CurrencyAmount amount) =>
        PlayerDataManager.Instance.CSRAwardSKU(null, new CSRNetworkErrorHandler(() => Award(amount)), amount);
}
