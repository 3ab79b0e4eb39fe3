namespace MORV.Service;

/// <summary>Opening, filling and refreshing stores.</summary>
[Api(VADIV_EDA_API)]
internal sealed class StoreCalls(Call call)
{
    /// <summary>The player's store records, for answers that contain no other changes. Sending them twice does no harm.</summary>
    private InventoryModifyingResponseMessage StoreData => new() { StoreData = call.Session.StoreSaveData };

    public ServerTimeResponse RequestServerTime(ServerTimeRequest _) => new(call.UtcNow.ToUnixMS());

    public MORVOpenShopResponse OpenShop(OpenShopRequest asked) => Opened(ServiceShop.Open(call, asked.m_shopID));

    public OpenShopListResponse OpenShopList(OpenShopListRequest asked) =>
        new(ForEach(asked, shop => (OpenShopResponse)Opened(shop), Failed<MORVOpenShopResponse>));

    public MORVPopulateShopResponse PopulateShop(PopulateShopRequest asked) => Populated(ServiceShop.Open(call, asked.m_shopID));

    public PopulateShopListResponse PopulateShopList(PopulateShopListRequest asked) =>
        new(ForEach(asked, shop => (PopulateShopResponse)Populated(shop), Failed<MORVPopulateShopResponse>));

    public OpenShopListAndPopulateResponse OpenShopListAndPopulate(OpenShopListAndPopulateRequest asked) => new(
        ForEach(asked, shop => (OpenShopResponse)Opened(shop), Failed<MORVOpenShopResponse>),
        ForEach(asked, shop => (PopulateShopResponse)Populated(shop), Failed<MORVPopulateShopResponse>));

    public MORVRefreshShopResponse RefreshShop(RefreshShopRequest asked)
    {
        var shop = ServiceShop.TryOpen(call, asked.m_shopID, out var fault) ?? throw new Refusal(fault);
        var isDue = shop.CanRefreshAuto();
        Refusal.Unless(isDue || (asked.m_manual && shop.CanRefreshManual(ignoreCost: false)), ShopServiceErrorCode.RefreshNotAllowed);
        if (asked.m_manual && shop.GetRefreshCost() is { IsFree: false } price)
            Pay(price, isDue);
        shop.Refresh(asked.m_manual && !isDue);

        // The game requests the new entries next. They are drawn now, because that request may no longer change anything.
        shop.Populate();
        call.Changes.SendStoreData();
        return new();
    }

    private MORVOpenShopResponse Opened(ServiceShop shop) => new(shop.ActiveConfig, StoreData);

    private MORVPopulateShopResponse Populated(ServiceShop shop) => new(shop.Populate(), StoreData);

    /// <param name="isDue">Whether the refresh has become free since. The game has already deducted the price, so it gets the true balance.</param>
    private void Pay(PricingInfo price, bool isDue)
    {
        if (isDue)
            call.Changes.Apply(new CurrencyModification_LoadFromStorage { ID = price.m_currencyID, Balance = call.Session.GetBalance(price.m_currencyID) });
        else
            Refusal.IfError(call.Changes.ChargePaid(new(price.m_currencyID, (int)price.m_currentPrice), AccountingHelpers.SHOP_REFRESH));
    }

    private static T Failed<T>(ShopServiceErrorCode fault) where T : VadivEdaResponse, new() =>
        new() { m_errorCode = (VadivEdaServiceErrorCode)fault };

    /// <summary>Runs an action for each store. One that can't be opened doesn't affect the others.</summary>
    private Dictionary<int, T> ForEach<T>(ShopListRequest asked, Func<ServiceShop, T> answer, Func<ShopServiceErrorCode, T> fail)
    {
        Refusal.Unless(asked.IsValid, VadivEdaServiceErrorCode.InvalidRequest);
        return asked.m_shopIDList!.Distinct().ToDictionary(storeID => storeID,
            storeID => ServiceShop.TryOpen(call, storeID, out var fault) is { } shop ? answer(shop.RefreshedIfDue()) : fail(fault));
    }
}
