using Platform.Accounting;

namespace MORV.Shared;

/// <summary>A currency that notices when a refill is due. It never increases its own balance, because only the service may do that.</summary>
public sealed class RegeneratingCurrency(Exchange exchange, CurrencyCreator creator, RegeneratingCurrencyTemplate template)
    : Currency(exchange, creator.TenderType, creator.ProductID, creator.DebugName, creator.DefaultAmount), IUpdatingCurrency
{
    /// <summary>How many seconds early the game requests the next refill, so that the answer arrives in time.</summary>
    public const int UPDATE_WINDOW_DURATION = 2;

    /// <summary>How many seconds early the game requests a refill that happens at a certain time of day.</summary>
    private const float UPDATE_TIME_OF_DAY_CURRENCY_TIME = 60;

    public RegeneratingCurrencyTemplate Template => template;
    public RegeneratingCurrencyTemplate.RestoreMethodType RestoreType => template.m_restoreType;

    /// <summary>In seconds.</summary>
    [PublicAPI] public float RestoreTimeInterval => template.m_restoreTimeInterval;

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
