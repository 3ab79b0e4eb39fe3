using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The player's currencies. A balance is changed in the exchange only; the stored one follows it.</summary>
public sealed partial class GameSession
{
    public event Action? OnCurrencyCacheUpdated;

    /// <summary>With the SKU, after each modification.</summary>
    public event Action<string>? OnCurrencyUpdated;

    /// <summary>A gain (SKU, reason, amount) that shall fly to its counter before it shows there.</summary>
    public event Action<string, string, int>? OnAmountTravels;

    /// <summary>The balance of a SKU as its counter shows it. Where there are no counters, it is the real one.</summary>
    public Func<string, int> ShownBalance { get => field ?? GetBalance; set; }

    public Exchange Exchange { get; }
    public ItemFactory ItemFactory => Settings<ItemFactory>(ItemFactory.ROOT_TID).Indexed(Loader);
    public CurrenciesSaveDataContainer CurrencySaveData => Container<CurrenciesSaveDataContainer>();

    public CurrencySaveData? GetCurrencySaveData(string? id) => CurrencySaveData.GetCurrencySaveData(id);

    public int GetBalance(string? id) => GetCurrencySaveData(id)?.Balance ?? 0;

    public long GetLastRestoreTime(string id) => CurrencySaveData.GetLastRestoreTime(id);

    public CurrencyTemplate? GetCurrencyTemplate(string? id) => ItemFactory.GetCreator<MORVCurrencyCreator>(id)?.GetTemplate(Loader);

    public bool CanSpendAmount(string? id, decimal amount) => CurrencySaveData.CanSpend(id, amount);

    public bool CanSpendAmount(SKUAmount? cost) => CurrencySaveData.CanSpend(cost);

    /// <inheritdoc cref="CurrenciesSaveDataContainer.CanSpend(IEnumerable{SKUAmount})"/>
    public bool CanSpendAmount(IEnumerable<SKUAmount?>? costs) => CurrencySaveData.CanSpend(costs);

    public void CurrenciesUpdated() => Raise(OnCurrencyCacheUpdated);

    public void UpdateCurrencies(CurrencyModifications? mods, bool queueCurrencyTravel, bool updateExchange, string endPoint,
        IReadOnlyCollection<string>? excludedCurrenciesForTravel = null)
    {
        if (mods is null or { Mods: null, RestoreInfo: null })
            return;
        UpdateCurrencies(mods.Mods, queueCurrencyTravel, updateExchange, endPoint, excludedCurrenciesForTravel);
        CurrencySaveData.UpdateCurrencies(mods.RestoreInfo);
        CurrenciesUpdated();
    }

    public void UpdateCurrencies(IEnumerable<CurrencyModification?>? mods, bool queueCurrencyTravel, bool updateExchange,
        string endPoint, IReadOnlyCollection<string>? excludedCurrenciesForTravel = null)
    {
        foreach (var mod in mods.Passing(null))
        {
            if (GetStoredCurrency(mod.ID) is not { } currency)
                continue;

            // What a Keeper level or a quest brings waits for the screen that tells of it, wherever it was reached.
            var travels = (queueCurrencyTravel
                    || mod.Source is AccountingHelpers.PLAYER_LEVEL_PROGRESSION or AccountingHelpers.BOARD_COLLECT_GOAL_REWARD)
                && excludedCurrenciesForTravel?.Contains(mod.ID) != true;
            mod.UpdateCurrency(currency, updateExchange, travels, endPoint);
            Raise(OnCurrencyUpdated, mod.ID);
        }
    }

    /// <summary>
    /// Holds a gain back from its counter until it has flown there. Without a reason nobody could start the flight.
    /// </summary>
    public void QueueTravel(string sku, string reason, int amount)
    {
        if (amount != 0 && sku != "" && !string.IsNullOrEmpty(reason))
            Tell(OnAmountTravels, listener => listener(sku, reason, amount));
    }

    private void QueueTravelOfItems(ItemsModifications? mods)
    {
        foreach (var gain in mods?.ItemMods.Where(mod => mod.ModType == ModificationType.Add) ?? [])
            QueueTravel(gain.Item?.GetTemplate(Loader)?.ProductID ?? "", gain.Source, 1);
    }

    /// <summary>The live currency, with a stored balance to follow it.</summary>
    internal Currency? GetStoredCurrency(string? id)
    {
        var currency = AccountingHelpers.GetCurrency(this, id);
        if (currency is not null && GetCurrencySaveData(id) is null)
            CurrencySaveData.AddCurrency(new CurrencySaveData(currency.ID, currency.WholeBalance));
        return currency;
    }

    private void InitializeCurrenciesFromStorage()
    {
        Exchange.LoadBalances();
        CurrenciesUpdated();
    }

    private void MirrorBalance(Currency currency, decimal change, PurchaseInfo why) =>
        GetCurrencySaveData(currency.ID)?.SetBalance(currency.WholeBalance);
}
