namespace MORV.Service;

/// <summary>Opening, filling and refreshing stores.</summary>
[Api(VADIV_EDA_API)]
internal sealed class StoreCalls(Call call)
{
    /// <summary>The player's records, for answers that change nothing else. One that is told twice does no harm.</summary>
    private InventoryModifyingResponseMessage StoreData => new() { StoreData = call.Session.StoreSaveData };

    public ServerTimeResponse RequestServerTime(ServerTimeRequest _) => new() { m_serverTime = call.UtcNow.ToUnixMS() };

    public MORVOpenShopResponse OpenShop(OpenShopRequest asked) => Opened(ServiceShop.Open(call, asked.m_shopID));

    public OpenShopListResponse OpenShopList(OpenShopListRequest asked) =>
        new() { m_openShopResponses = ForEach(asked, shop => (OpenShopResponse)Opened(shop), Failed<MORVOpenShopResponse>) };

    public MORVPopulateShopResponse PopulateShop(PopulateShopRequest asked) => Populated(ServiceShop.Open(call, asked.m_shopID));

    public PopulateShopListResponse PopulateShopList(PopulateShopListRequest asked) =>
        new() { m_populateShopResponses = ForEach(asked, shop => (PopulateShopResponse)Populated(shop), Failed<MORVPopulateShopResponse>) };

    public OpenShopListAndPopulateResponse OpenShopListAndPopulate(OpenShopListAndPopulateRequest asked) => new()
    {
        m_openShopResponses = ForEach(asked, shop => (OpenShopResponse)Opened(shop), Failed<MORVOpenShopResponse>),
        m_populateShopResponses = ForEach(asked, shop => (PopulateShopResponse)Populated(shop), Failed<MORVPopulateShopResponse>),
    };

    public MORVRefreshShopResponse RefreshShop(RefreshShopRequest asked)
    {
        var shop = ServiceShop.TryOpen(call, asked.m_shopID, out var fault) ?? throw new Refusal(fault);
        var isDue = shop.CanRefreshAuto();
        Refusal.Unless(isDue || (asked.m_manual && shop.CanRefreshManual(ignoreCost: false)), ShopServiceErrorCode.RefreshNotAllowed);
        if (asked.m_manual && shop.GetRefreshCost() is { IsFree: false } price)
            Pay(price, isDue);
        shop.Refresh(asked.m_manual && !isDue);

        // The game asks for the new things next. By then nothing may change any more.
        shop.Populate();
        call.Changes.SendStoreData();
        return new();
    }

    private MORVOpenShopResponse Opened(ServiceShop shop) => new() { m_config = shop.ActiveConfig, m_inventoryModMessage = StoreData };

    private MORVPopulateShopResponse Populated(ServiceShop shop) => new() { m_slots = shop.Populate(), m_inventoryModMessage = StoreData };

    /// <param name="isDue">It has become free since the player was asked. The game pays all the same, and is told what it really has.</param>
    private void Pay(PricingInfo price, bool isDue)
    {
        if (isDue)
            call.Changes.Apply(new CurrencyModification_LoadFromStorage { ID = price.m_currencyID, Balance = call.Session.GetBalance(price.m_currencyID) });
        else
            Refusal.IfError(call.Changes.ChargePaid(new(price.m_currencyID, (int)price.m_currentPrice), AccountingHelpers.SHOP_REFRESH));
    }

    private static T Failed<T>(ShopServiceErrorCode fault) where T : VadivEdaResponse, new() =>
        new() { m_errorCode = (VadivEdaServiceErrorCode)fault };

    /// <summary>A store that can't be opened doesn't keep the others closed.</summary>
    private Dictionary<int, T> ForEach<T>(ShopListRequest asked, Func<ServiceShop, T> answer, Func<ShopServiceErrorCode, T> fail)
    {
        Refusal.Unless(asked.IsValid, VadivEdaServiceErrorCode.InvalidRequest);
        return asked.m_shopIDList!.Distinct().ToDictionary(storeID => storeID,
            storeID => ServiceShop.TryOpen(call, storeID, out var fault) is { } shop ? answer(shop.RefreshedIfDue()) : fail(fault));
    }
}
