using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The player's currencies. Balances are changed only through the exchange, and the saved ones are updated from there.</summary>
public sealed partial class GameSession
{
    public event Action? OnCurrencyCacheUpdated;

    /// <summary>Raised with the SKU after each modification.</summary>
    public event Action<string>? OnCurrencyUpdated;

    /// <summary>Raised with the SKU, reason and amount of a reward that should fly to its counter before it is shown there.</summary>
    public event Action<string, string, int>? OnAmountTravels;

    /// <summary>Returns the balance that a currency's counter shows. If there are no counters, this is the real one.</summary>
    public Func<string, int> ShownBalance { get => field ?? GetBalance; set; }

    public Exchange Exchange { get; }
    public ItemFactory ItemFactory => Settings<ItemFactory>(ItemFactory.ROOT_TID).Indexed(Loader);
    public CurrenciesSaveDataContainer CurrencySaveData => Container<CurrenciesSaveDataContainer>();

    public CurrencySaveData? GetCurrencySaveData(string? id) => CurrencySaveData.GetCurrencySaveData(id);

    public int GetBalance(string? id) => GetCurrencySaveData(id)?.Balance ?? 0;

    [PublicAPI]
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

            // Rewards for player levels are always queued for the screen that shows them, wherever they were earned.
            var travels = (queueCurrencyTravel || mod.Source == AccountingHelpers.PLAYER_LEVEL_PROGRESSION)
                && excludedCurrenciesForTravel?.Contains(mod.ID) != true;
            mod.UpdateCurrency(currency, updateExchange, travels, endPoint);
            Raise(OnCurrencyUpdated, mod.ID);
        }
    }

    /// <summary>
    /// Queues a reward that changes its counter only once it has flown there. The animation is started by its reason, which is required.
    /// </summary>
    public void QueueTravel(string sku, string reason, int amount)
    {
        if (amount != 0 && sku != "" && !string.IsNullOrEmpty(reason))
            Tell(OnAmountTravels, listener => listener(sku, reason, amount));
    }

    public void InitializeCurrenciesFromStorage()
    {
        Exchange.LoadBalances();
        CurrenciesUpdated();
    }

    private void QueueTravelOfItems(ItemsModifications? mods)
    {
        foreach (var gain in mods?.ItemMods.Where(mod => mod.ModType == ModificationType.Add) ?? [])
            QueueTravel(gain.Item?.GetTemplate(Loader)?.ProductID ?? "", gain.Source, 1);
    }

    /// <summary>Returns the currency, and makes sure that it has a saved balance.</summary>
    internal Currency? GetStoredCurrency(string? id)
    {
        var currency = AccountingHelpers.GetCurrency(this, id);
        if (currency is not null && GetCurrencySaveData(id) is null)
            CurrencySaveData.AddCurrency(new CurrencySaveData(currency.ID, currency.WholeBalance));
        return currency;
    }

    private void MirrorBalance(Currency currency, decimal change, PurchaseInfo why) =>
        GetCurrencySaveData(currency.ID)?.SetBalance(currency.WholeBalance);
}
