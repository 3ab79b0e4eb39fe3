namespace MORV.Client;

/// <summary>Alerts the player to something in any store of any shop.</summary>
public abstract class AnyStoreAlertHandler : BasicAlertHandler
{
    public override void Initialize()
    {
        MORVShopFrameworkClient.OnCatalogDataUpdated += UpdateState;
        SaveDataManager.OnPlayerDataLoaded += UpdateState;
        Session.OnStoreDataUpdated += UpdateState;
        UpdateState();
    }

    public void UpdateState() => SetAlertActive(null, !GameManager.ShuttingDown && Session.ShopSettings.AllStoreTIDs.Any(ShouldAlert));

    protected abstract bool ShouldAlert(int storeID);
}

public sealed class AnyStoreHasFreeItemHandler : AnyStoreAlertHandler
{
    public override string AlertName => "AnyStoreHasFreeItem";

    public override void Initialize()
    {
        base.Initialize();
        FreeItemTimer.Start(UpdateState);
    }

    protected override bool ShouldAlert(int storeID) => MORVShopFrameworkClient.HasPurchasableFreeItem(storeID);
}

public sealed class AnyStoreHasUnseenTimedOfferHandler : AnyStoreAlertHandler
{
    public override string AlertName => "AnyStoreHasUnseenTimedOffer";

    protected override bool ShouldAlert(int storeID) => MORVShopFrameworkClient.HasUnseenTimedOffer(storeID);
}
