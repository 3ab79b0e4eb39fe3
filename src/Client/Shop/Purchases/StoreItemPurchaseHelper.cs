using Platform.Marketing;
using Platform.Reporting;
using Platform.Store;

namespace MORV.Client;

/// <summary>Accompanies a purchase from the player's click to the end, and then shows what they receive or why it failed.</summary>
/// <param name="onPurchaseComplete">Called once, with whether the purchase succeeded.</param>
public sealed class StoreItemPurchaseHelper(Item storeItem, int count, Action<bool>? onPurchaseComplete)
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(StoreItemPurchaseHelper));

    public Item StoreItem { get; set; } = storeItem;
    public int Count { get; set; } = count;
    public Action<bool>? OnPurchaseComplete { get; set; } = onPurchaseComplete;

    public void OnPurchaseRequested() =>
        Purchasing.Purchase(StoreItem, Count, AccountingHelpers.STORE_PURCHASE, Session.GetGameDetails(), OnPurchaseResponse);

    public void OnPurchaseResponse(Purchasing.Response response)
    {
        MarketingManager.Instance?.RecordPurchase(response);
        CheckShowMessage(response, Purchasing.EvaluatePurchase(response));
    }

    /// <summary>Shows what the player receives, or why the purchase failed.</summary>
    public void CheckShowMessage(Purchasing.Response response, Purchasing.Result result)
    {
        if (result == Purchasing.Result.Success)
            ShowSuccess(response);
        else
            ShowFailure(response);
    }

    public void CancelPurchase() => PurchaseCompleted(false);

    public void PurchaseCompleted(bool successful) => OnPurchaseComplete?.Invoke(successful);

    private void ShowSuccess(Purchasing.Response response)
    {
        AudioManager.PlaySound(MORVUISettings.Instance.PurchaseCompleteSound);
        if (response.DisplayList is [_, ..] received)
            RewardsUI.OpenUI(received);
        else
            ReportNothingReceived($"display list empty when purchasing SKU={StoreItem.Sku} Response={response}");
        Session.CurrenciesUpdated();
        PurchaseCompleted(true);
    }

    private void ShowFailure(Purchasing.Response response)
    {
        var texts = Session.LocSettings;
        if (response is { ResponseCode: Purchasing.RESPONSE_CODE_OFFLINE, State: Purchasing.State.Validate })
        {
            MessageBox.RetryCancel(texts.OfflinePurchaseText, OnPurchaseRequested, CancelPurchase, Title());
            return;
        }
        MessageBox.OK(response.ResponseCode switch
        {
            Purchasing.RESPONSE_CODE_OFFLINE => texts.PurchaseIncompleteText,
            // The service may still have sold the item.
            Purchasing.RESPONSE_CODE_TIMEOUT => texts.PurchaseTimeoutText,
            (int)VadivEdaServiceErrorCode.ServerResponseNull when response.State == Purchasing.State.Creation => texts.PurchaseTimeoutText,
            _ => texts.CancelledPurchaseText,
        }, madlibs: response.ResponseCode == Purchasing.RESPONSE_CODE_OFFLINE ? ShopName() : Title());
        PurchaseCompleted(false);
    }

    private static void ReportNothingReceived(string error)
    {
        sm_log.Error(error);
        AnalyticsReporting.SubmitErrorMessage(nameof(StoreItemPurchaseHelper), (int)VadivEdaServiceErrorCode.Unknown, error, nameof(CheckShowMessage));
    }

    private MadlibBlock ShopName() => MORVCatalogManager.FillMadlibWithItemName(StoreItem, new());

    /// <summary>Returns the name in the shop for a store's item, because its title is made from its SKU.</summary>
    private MadlibBlock Title() => StoreItem.ManagedByClient ? ShopName() : new MadlibBlock().AddVerbatim("ITEM", StoreItem.Title);
}
