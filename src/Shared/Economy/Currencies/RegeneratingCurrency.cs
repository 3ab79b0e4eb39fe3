using Platform.Accounting;

namespace MORV.Shared;

/// <summary>A live currency that notices when a refill is due. It never raises its balance: the service does.</summary>
public sealed class RegeneratingCurrency(Exchange exchange, CurrencyCreator creator, RegeneratingCurrencyTemplate template)
    : Currency(exchange, creator.TenderType, creator.ProductID, creator.DebugName, creator.DefaultAmount), IUpdatingCurrency
{
    /// <summary>The game asks for the next refill so many seconds early, for the answer to be there on time.</summary>
    public const int UPDATE_WINDOW_DURATION = 2;

    /// <summary>The same for a refill at a time of day.</summary>
    private const float UPDATE_TIME_OF_DAY_CURRENCY_TIME = 60;

    public RegeneratingCurrencyTemplate Template => template;
    public RegeneratingCurrencyTemplate.RestoreMethodType RestoreType => template.m_restoreType;

    /// <summary>In seconds.</summary>
    public float RestoreTimeInterval => template.m_restoreTimeInterval;

    public int Capacity => template.GetCapacity(Exchange.Session);

    public void Update()
    {
        if (Balance >= Capacity || template.m_restoreAmount < 1
            || RestoreType == RegeneratingCurrencyTemplate.RestoreMethodType.None)
        {
            return;
        }

        var daily = RestoreType == RegeneratingCurrencyTemplate.RestoreMethodType.TimeOfDay;
        var window = daily ? UPDATE_TIME_OF_DAY_CURRENCY_TIME : UPDATE_WINDOW_DURATION;
        if (template.GetTimeRemainingForRestore(Exchange.Session) <= window)
            Exchange.RefreshNeeded(template);
    }
}
