using Platform.Accounting;

namespace MORV.Shared;

/// <summary>A live currency that notices when a refill is due. It never raises its balance: the service does.</summary>
public sealed class RegeneratingCurrency(Exchange exchange, CurrencyCreator creator, RegeneratingCurrencyTemplate template)
    : Currency(exchange, creator.TenderType, creator.ProductID, creator.DebugName, creator.DefaultAmount), IUpdatingCurrency
{
    // So many seconds early the asking begins, for the answer to be there on time.
    private const float UPDATE_WINDOW_DURATION = 2;
    private const float UPDATE_TIME_OF_DAY_CURRENCY_TIME = 60;

    public RegeneratingCurrencyTemplate Template => template;
    public int Capacity => template.GetCapacity(Exchange.Session);

    public void Update()
    {
        if (Balance >= Capacity || template.m_restoreAmount < 1
            || template.m_restoreType == RegeneratingCurrencyTemplate.RestoreMethodType.None)
        {
            return;
        }

        bool daily = template.m_restoreType == RegeneratingCurrencyTemplate.RestoreMethodType.TimeOfDay;
        float window = daily ? UPDATE_TIME_OF_DAY_CURRENCY_TIME : UPDATE_WINDOW_DURATION;
        if (template.GetTimeRemainingForRestore(Exchange.Session) <= window)
            Exchange.RefreshNeeded(template);
    }
}
