using Platform.Accounting;

namespace MORV.Service;

/// <summary>The developer console's calls for the shop. They give things away for free and reset records, so only developers may use them.</summary>
[Api(VADIV_EDA_API, Developer = true)]
internal sealed class ShopConsoleCalls(Call call)
{
    private GameSession Session => call.Session;

    public MORVVadivEdaResponse CreateItem(CreateItemRequest asked)
    {
        Refusal.Unless(asked.m_quantity is >= 1 and <= MORVConsts.COUNT_EXCEEDED_LIMIT, VadivEdaServiceErrorCode.InvalidRequest);
        Refusal.Unless(Session.ItemFactory.GetCreator(asked.m_productID) is not null, VadivEdaServiceErrorCode.CreateProductFailed);
        new GrantContext(call.Changes, AccountingHelpers.STORE_PURCHASE, LedgerReason.Purchase).Grant(asked.m_productID, asked.m_quantity);
        return new();
    }

    // The game makes the same changes to its own records once these calls have succeeded.

    public VadivEdaResponse CSRClearAllSlots(CSRClearAllSlotsRequest asked) => Done(() => Shelf.Clear(call, asked.m_storeID));

    public VadivEdaResponse CSRResetItemPurchaseCount(CSRResetItemPurchaseCountRequest asked) =>
        Reset(asked.m_gameItemID, Session.ResetItemPurchaseCounts, Session.ResetItemPurchaseCounts);

    public VadivEdaResponse CSRResetOfferCooldown(CSRResetOfferCooldownRequest asked) =>
        Reset(asked.m_bundleSKU, Session.ClearOfferStartTime, Session.ClearOfferStartTime);

    public VadivEdaResponse CSRResetPurchaseCooldown(CSRResetPurchaseCooldownRequest asked) =>
        Reset(asked.m_bundleSKU, Session.ClearLastPurchaseTime, Session.ClearLastPurchaseTime);

    public VadivEdaResponse CSRResetPurchaseCount(CSRResetPurchaseCountRequest asked) =>
        Reset(asked.m_bundleSKU, Session.ResetBundlePurchaseCounts, bundleSKU => Session.ResetBundlePurchaseCounts([bundleSKU]));

    public VadivEdaResponse CSRResetRefresh(CSRResetRefreshRequest asked) =>
        Reset(asked.m_storeID, Session.ResetRefreshData, Session.ResetRefreshData);

    public VadivEdaResponse CSRResetRefreshCooldown(CSRResetRefreshCooldownRequest asked) =>
        Reset(asked.m_storeID, Session.ClearLastRefreshTime, Session.ClearLastRefreshTime);

    public VadivEdaResponse CSRResetRefreshCounter(CSRResetRefreshCounterRequest asked) =>
        Reset(asked.m_storeID, Session.ResetRefreshCounter, Session.ResetRefreshCounter);

    public VadivEdaResponse CSRResetOfferCheckCooldown(CSRResetOfferCheckCooldownRequest _) =>
        Done(() => Session.NextOfferCheckTime = default);

    private static VadivEdaResponse Reset(int id, Action all, Action<int> one) => Done(() =>
    {
        if (tid.IsNull(id))
            all();
        else
            one(id);
    });

    private static VadivEdaResponse Reset(string? bundleSKU, Action all, Action<string> one) => Done(() =>
    {
        if (string.IsNullOrEmpty(bundleSKU))
            all();
        else
            one(bundleSKU);
    });

    private static VadivEdaResponse Done(Action action)
    {
        action();
        return new();
    }
}
