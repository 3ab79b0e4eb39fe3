using Platform.Accounting;
using static MORV.Shared.PlayerDataResponseStatus;
using static MORV.Shared.RegeneratingCurrencyTemplate;

namespace MORV.Service;

/// <summary>Lets developers set any balance, and change when currencies refill.</summary>
[Api(PLAYER_DATA_SERVICE, Developer = true)]
internal sealed class CurrencyConsoleCalls(Call call)
{
    private GameSession Session => call.Session;

    public InventoryModifyingResponseMessage CSRSetCurrencyBalance(CSRSetCurrencyBalanceRequestMessage asked) =>
        Set([Find(asked.CurrencyID)], asked.Amount);

    public InventoryModifyingResponseMessage CSRSetAllCurrencyBalances(CSRSetAllCurrencyBalancesRequestMessage asked) =>
        Set(Session.ItemFactory.CurrencyCreators.Where(IsHeld), asked.Amount);

    /// <summary>Treated like any other gain: the amount may be converted, or there may be no room for it.</summary>
    public InventoryModifyingResponseMessage CSRAddCurrencyBalance(CSRSetCurrencyBalanceRequestMessage asked)
    {
        Refusal.Unless(asked.Amount >= 0, InvalidRequest);
        new GrantContext(call.Changes, AccountingHelpers.CSR_ADD_CURRENCY, LedgerReason.CSR).Grant(Find(asked.CurrencyID).ProductID, asked.Amount);
        return new();
    }

    /// <summary>Uses only the one of the two times that applies to the currency's kind of refill.</summary>
    public InventoryModifyingResponseMessage CSRChangeRegenCurrencyTimer(CSRChangeRegenCurrencyTimerRequest asked)
    {
        var currency = Session.Loader.LoadAsset<RegeneratingCurrencyTemplate>(asked.RegenCurrencyTID) ?? throw new Refusal(InvalidCurrency);
        Refusal.Unless(currency.m_restoreType switch
        {
            RestoreMethodType.TimeInterval => asked.RestoreSecondsInterval is >= 1 and < float.PositiveInfinity,
            RestoreMethodType.TimeOfDay => asked.RestoreTimeOfDay is >= 0 and < TimeHelpers.SECONDS_PER_DAY,
            _ => false,
        }, InvalidRequest);

        // A time of 0 stands for the default, so midnight is set to one second later.
        Override(currency.GetRegenCurrencySaveData(Session),
            currency.m_restoreType == RestoreMethodType.TimeOfDay ? Math.Max(asked.RestoreTimeOfDay, 1) : 0,
            currency.m_restoreType == RestoreMethodType.TimeInterval ? asked.RestoreSecondsInterval : 0);
        return new();
    }

    public InventoryModifyingResponseMessage CSRRemoveOverrideRegenCurrencyTimers()
    {
        foreach (var creator in Session.ItemFactory.CurrencyCreators)
        {
            if (Session.CurrencySaveData.GetRegeneratingCurrencySaveData(creator.ProductID) is { } record)
                Override(record, timeOfDay: 0, interval: 0);
        }
        return new();
    }

    /// <summary>Whether players can own this currency. Some only stand for something else.</summary>
    private static bool IsHeld(CurrencyCreator creator) => creator is { ProductID: not "", TenderType: not (TenderType.Interim or TenderType.Real) };

    private CurrencyCreator Find(string? currencyID) =>
        Session.ItemFactory.GetCreator<CurrencyCreator>(currencyID) is { } creator && IsHeld(creator) ? creator : throw new Refusal(InvalidCurrency);

    private InventoryModifyingResponseMessage Set(IEnumerable<CurrencyCreator> currencies, int amount)
    {
        Refusal.Unless(amount >= 0, InvalidRequest);
        foreach (var currency in currencies)
        {
            call.Changes.Apply(new CurrencyModification_CSRSet
            {
                ID = currency.ProductID,
                PreModBalance = Session.GetBalance(currency.ProductID),
                Balance = amount,
                TemplateID = currency.ID,
                ItemType = currency.ItemType,
            });
        }
        return new();
    }

    private void Override(RegeneratingCurrencySaveData record, float timeOfDay, float interval)
    {
        var changed = record.RestoredAt(record.LastRestoreTime);
        changed.SetCSROverrideRestoreTimeOfDay(timeOfDay);
        changed.SetCSROverrideRestoreInterval(interval);
        call.Changes.Apply(changed);
    }
}
