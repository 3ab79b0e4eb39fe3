namespace MORV.Shared;

// Refreshes, which change the contents of a store.
public abstract partial class ShopFramework
{
    public virtual bool CanRefreshAuto() => CanRefresh(false, ActiveStoreID, ActiveConfig?.RefreshSettings, ignoreCost: false);

    public virtual bool CanRefreshManual(bool ignoreCost) =>
        CanRefresh(true, ActiveStoreID, ActiveConfig?.RefreshSettings, ignoreCost);

    public bool CanRefresh(bool manual, int storeID, RefreshSettings? settings, bool ignoreCost)
    {
        if (settings is null || tid.IsNull(storeID))
            return false;
        if (!manual)
            return settings.IsAutoRefreshEnabled && !(settings.GetNextAutoRefreshInterval(GetLastRefreshTime(storeID)) > UtcNow);

        var count = GetVIPAdjustedRefreshCount(storeID);
        return settings.IsManualRefreshEnabled
            && (settings.ManualRefreshCap < 1 || count < settings.ManualRefreshCap)
            && (ignoreCost || PricingInfo.IsFreeCurrency(settings.ManualRefreshCurrencyID)
                || GetBalance(settings.ManualRefreshCurrencyID) >= settings.GetRefreshCost(count));
    }

    /// <summary>
    /// Returns the number of refreshes without those that the VIP level provides, so that they don't increase the price of the next one.
    /// </summary>
    public int GetVIPAdjustedRefreshCount(int storeID) => Math.Max(0, GetRefreshCount(storeID) - GetVIPRefreshCapBonus());

    /// <summary>Returns the price of the next refresh. Must only be called while a store is open.</summary>
    public PricingInfo GetRefreshCost()
    {
        var settings = ActiveConfig?.RefreshSettings ?? new();
        var currency = settings.ManualRefreshCurrencyID;
        return new(PricingInfo.IsFreeCurrency(currency) ? 0 : settings.GetRefreshCost(GetVIPAdjustedRefreshCount(ActiveStoreID)), currency);
    }

    /// <summary>Called after a refresh. Resets the purchase counts of everything that the store can sell.</summary>
    public void ResetAllActiveBundlePurchaseCounts(Action? onSaveComplete = null)
    {
        if (ActiveStore is null)
        {
            onSaveComplete?.Invoke();
            return;
        }
        foreach (var config in ActiveStore.Configurations)
        {
            if (LoadAsset<CatalogDefinitionTemplate>(config.CatalogDefinitionID) is { } catalog)
            {
                ResetBundlePurchaseCounts(
                    [.. catalog.Contents.Select(entry => entry.BundleSKU).Where(bundleSKU => GetPurchaseCount(bundleSKU) > 0)]);
            }
        }
        SaveLastRefreshTime(ActiveStore.TID, onSaveComplete);
    }
}
