namespace MORV.Client;

/// <summary>Something waits in a store. The data is the store's id.</summary>
public abstract class StoreAlertHandler : MappedAlertHandlerT<int>
{
    public override void Initialize()
    {
        MORVShopFrameworkClient.OnCatalogDataUpdated += UpdateState;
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

/// <summary>It has something for nothing.</summary>
public sealed class FreeItemInStoreAlertHandler : StoreAlertHandler
{
    public override string AlertName => "FreeItemInStore";

    protected override bool ProcessStore(int storeID) => MORVShopFrameworkClient.HasPurchasableFreeItem(storeID);
}

/// <summary>It has an offer that the player hasn't looked at.</summary>
public sealed class UnseenTimedItemInStoreAlertHandler : StoreAlertHandler
{
    public override string AlertName => "UnseenTimedItemInStore";

    protected override bool ProcessStore(int storeID) => MORVShopFrameworkClient.HasUnseenTimedOffer(storeID);
}
