using static MORV.Shared.ShopGeneralSettings;

namespace MORV.Client;

/// <summary>Alerts the player to something in one of a shop's stores. The alert's data is the shop's entry in the settings.</summary>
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

public sealed class FreeItemInShopContentDataAlertHandler : ShopContentDataAlertHandler
{
    public override string AlertName => "FreeItemInShopContentData";

    public override void Initialize()
    {
        SaveDataManager.OnPlayerDataLoaded += UpdateState;
        Session.OnStoreDataUpdated += UpdateState;
        FreeItemTimer.Start(UpdateState);
    }

    protected override bool ProcessStore(int storeID) => MORVShopFrameworkClient.HasPurchasableFreeItem(storeID);
}

public sealed class UnseenTimedOfferInShopContentDataAlertHandler : ShopContentDataAlertHandler
{
    public override string AlertName => "UnseenTimedOfferInShopContentData";

    public override void Initialize()
    {
        MORVShopFrameworkClient.OnCatalogDataUpdated += UpdateState;
        SaveDataManager.OnPlayerDataLoaded += UpdateState;
        Session.OnStoreDataUpdated += UpdateState;
        UpdateState();
    }

    protected override bool ProcessStore(int storeID) => MORVShopFrameworkClient.HasUnseenTimedOffer(storeID);
}
