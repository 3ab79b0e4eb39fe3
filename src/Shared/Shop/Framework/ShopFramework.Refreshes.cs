namespace MORV.Shared;

// When the store changes what it sells.
public abstract partial class ShopFramework
{
    public virtual bool CanRefreshAuto() => CanRefresh(false, ActiveStoreID, ActiveConfig?.m_refreshSettings, ignoreCost: false);

    public virtual bool CanRefreshManual(bool ignoreCost) =>
        CanRefresh(true, ActiveStoreID, ActiveConfig?.m_refreshSettings, ignoreCost);

    public bool CanRefresh(bool manual, int storeID, RefreshSettings? settings, bool ignoreCost)
    {
        if (settings is null || tid.IsNull(storeID))
            return false;
        if (!manual)
            return settings.IsAutoRefreshEnabled && !(settings.GetNextAutoRefreshInterval(GetLastRefreshTime(storeID)) > UtcNow);

        var count = GetVIPAdjustedRefreshCount(storeID);
        return settings.IsManualRefreshEnabled
            && (settings.m_manualRefreshCap < 1 || count < settings.m_manualRefreshCap)
            && (ignoreCost || PricingInfo.IsFreeCurrency(settings.m_manualRefreshCurrencyID)
                || GetBalance(settings.m_manualRefreshCurrencyID) >= settings.GetRefreshCost(count));
    }

    /// <summary>Those that a VIP level brings don't count, so the player has them at the first prices.</summary>
    public int GetVIPAdjustedRefreshCount(int storeID) => Math.Max(0, GetRefreshCount(storeID) - GetVIPRefreshCapBonus());

    /// <summary>The price of the next refresh. Only asked while a store is open.</summary>
    public PricingInfo GetRefreshCost()
    {
        var settings = ActiveConfig?.m_refreshSettings ?? new();
        var currency = settings.m_manualRefreshCurrencyID;
        return new(PricingInfo.IsFreeCurrency(currency) ? 0 : settings.GetRefreshCost(GetVIPAdjustedRefreshCount(ActiveStoreID)), currency);
    }

    /// <summary>After a refresh: whatever the store can sell may be bought as often as before.</summary>
    public void ResetAllActiveBundlePurchaseCounts(Action? onSaveComplete = null)
    {
        if (ActiveStore is null)
        {
            onSaveComplete?.Invoke();
            return;
        }
        foreach (var config in ActiveStore.Configurations)
        {
            if (LoadAsset<CatalogDefinitionTemplate>(config.m_catalogDefinitionID) is { } catalog)
            {
                ResetBundlePurchaseCounts(
                    [.. catalog.Contents.Select(entry => entry.m_bundleSKU).Where(bundleSKU => GetPurchaseCount(bundleSKU) > 0)]);
            }
        }
        SaveLastRefreshTime(ActiveStore.TID, onSaveComplete);
    }
}
