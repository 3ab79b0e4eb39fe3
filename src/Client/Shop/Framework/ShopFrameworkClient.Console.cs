namespace MORV.Client;

// The developers' commands. The service goes first, and then the game makes the same change to its own records.
public abstract partial class ShopFrameworkClient
{
    private static readonly LogSubSystem sm_csrLog = LogSubSystem.Create("CSR");

    public override bool AllowCSR => Session.Switches.CSREnabled;

    /// <summary>Has the service fill the store again.</summary>
    public void CSRClearAllSlots(int storeID) =>
        ExecuteOnService(answer => ShopVadivEdaService.Instance?.CSRClearAllSlots(storeID, answer), null);

    // An id of 0 or an empty SKU means all records.

    public void CSRResetItemPurchaseCount(int gameItemID) => ExecuteOnService(
        answer => ShopVadivEdaService.Instance?.CSRResetItemPurchaseCount(gameItemID, answer),
        () => Reset(gameItemID, ResetItemPurchaseCounts, ResetItemPurchaseCounts));

    public void CSRResetOfferCooldown(string bundleSKU) => ExecuteOnService(
        answer => ShopVadivEdaService.Instance?.CSRResetOfferCooldown(bundleSKU, answer),
        () => Reset(bundleSKU, ClearOfferStartTime, ClearOfferStartTime));

    public void CSRResetPurchaseCooldown(string bundleSKU) => ExecuteOnService(
        answer => ShopVadivEdaService.Instance?.CSRResetPurchaseCooldown(bundleSKU, answer),
        () => Reset(bundleSKU, ClearLastPurchaseTime, ClearLastPurchaseTime));

    public void CSRResetPurchaseCount(string bundleSKU) => ExecuteOnService(
        answer => ShopVadivEdaService.Instance?.CSRResetPurchaseCount(bundleSKU, answer),
        () => Reset(bundleSKU, ResetBundlePurchaseCounts, (one, saved) => ResetBundlePurchaseCounts([one], saved)));

    public void CSRResetRefresh(int storeID) => ExecuteOnService(
        answer => ShopVadivEdaService.Instance?.CSRResetRefresh(storeID, answer),
        () => Reset(storeID, ResetRefreshData, ResetRefreshData));

    public void CSRResetRefreshCooldown(int storeID) => ExecuteOnService(
        answer => ShopVadivEdaService.Instance?.CSRResetRefreshCooldown(storeID, answer),
        () => Reset(storeID, ClearLastRefreshTime, ClearLastRefreshTime));

    public void CSRResetRefreshCounter(int storeID) => ExecuteOnService(
        answer => ShopVadivEdaService.Instance?.CSRResetRefreshCounter(storeID, answer),
        () => Reset(storeID, ResetRefreshCounter, ResetRefreshCounter));

    /// <param name="sendCommand">Receives the handler for the answer.</param>
    /// <param name="executeOnClient">Only called after the service has succeeded.</param>
    protected void ExecuteOnService(Action<Action<VadivEdaResponse?>> sendCommand, Action? executeOnClient)
    {
        if (!AllowCSR)
        {
            sm_csrLog.Error("CSR commands disabled");
            return;
        }
        sendCommand(response =>
        {
            if (response is null)
                sm_csrLog.Error("Service failed to execute CSR command");
            else
                executeOnClient?.Invoke();
        });
    }

    private static void Reset(int id, Action<Action?> all, Action<int, Action?> one)
    {
        if (tid.IsNull(id))
            all(null);
        else
            one(id, null);
    }

    private static void Reset(string? bundleSKU, Action<Action?> all, Action<string, Action?> one)
    {
        if (string.IsNullOrEmpty(bundleSKU))
            all(null);
        else
            one(bundleSKU, null);
    }
}
