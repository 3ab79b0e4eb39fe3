namespace MORV.Client;

/// <summary>Alerts the player to something in a store. The alert's data is the store's id.</summary>
public abstract class StoreAlertHandler : MappedAlertHandlerT<int>
{
    public override void Initialize()
    {
        MORVShopFrameworkClient.OnCatalogDataUpdated += UpdateState;
        SaveDataManager.OnPlayerDataLoaded += UpdateState;
        Session.OnStoreDataUpdated += UpdateState;
        UpdateState();
    }

    protected abstract bool ProcessStore(int storeID);

    private void UpdateState()
    {
        if (GameManager.ShuttingDown)
            return;
        foreach (var storeID in Session.ShopSettings.AllStoreTIDs)
            SetAlertActive(storeID, ProcessStore(storeID));
    }
}

/// <summary>Alerts the player to free items in a store.</summary>
public sealed class FreeItemInStoreAlertHandler : StoreAlertHandler
{
    public override string AlertName => "FreeItemInStore";

    protected override bool ProcessStore(int storeID) => MORVShopFrameworkClient.HasPurchasableFreeItem(storeID);
}

/// <summary>Alerts the player to a store's offers that they haven't looked at yet.</summary>
public sealed class UnseenTimedItemInStoreAlertHandler : StoreAlertHandler
{
    public override string AlertName => "UnseenTimedItemInStore";

    protected override bool ProcessStore(int storeID) => MORVShopFrameworkClient.HasUnseenTimedOffer(storeID);
}
