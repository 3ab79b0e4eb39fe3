using static MORV.Shared.ShopGeneralSettings;

namespace MORV.Client;

/// <summary>Something waits in one of a shop's stores. The data is the shop's entry in the settings.</summary>
public abstract class ShopContentDataAlertHandler : MappedAlertHandlerT<ShopContentData>
{
    protected abstract bool ProcessStore(int storeID);

    protected void UpdateState()
    {
        if (GameManager.ShuttingDown)
            return;
        foreach (var shop in Session.ShopSettings.Shops)
            SetAlertActive(shop, shop.Stores.Any(ProcessStore));
    }
}

/// <summary>Something for nothing may come by itself, with the time: while the hub is open it looks every few seconds.</summary>
public sealed class FreeItemInShopContentDataAlertHandler : ShopContentDataAlertHandler
{
    private const float UPDATE_TIMER_DURATION = 15;

    private TimerAbsolute? m_updateStateTimer;

    public override string AlertName => "FreeItemInShopContentData";

    public override void Initialize()
    {
        HomeUI.OnHomeUIEnabled += OnHomeUIEnabled;
        HomeUI.OnHomeUIDisabled += OnHomeUIDisabled;
        Session.OnStoreDataUpdated += UpdateState;
    }

    protected override bool ProcessStore(int storeID) => MORVShopFrameworkClient.HasPurchasableFreeItem(storeID);

    private void OnHomeUIEnabled()
    {
        if (m_updateStateTimer is not null)
            return;
        m_updateStateTimer = new(recurring: true, _ => UpdateState(), UPDATE_TIMER_DURATION, enabled: true);
        UpdateState();
    }

    private void OnHomeUIDisabled()
    {
        m_updateStateTimer?.RemoveFromProcessing();
        m_updateStateTimer = null;
    }
}

public sealed class UnseenTimedOfferInShopContentDataAlertHandler : ShopContentDataAlertHandler
{
    public override string AlertName => "UnseenTimedOfferInShopContentData";

    public override void Initialize()
    {
        MORVShopFrameworkClient.OnCatalogDataUpdated += UpdateState;
        UpdateState();
    }

    protected override bool ProcessStore(int storeID) => MORVShopFrameworkClient.HasUnseenTimedOffer(storeID);
}
