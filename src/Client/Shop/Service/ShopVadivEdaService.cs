namespace MORV.Client;

/// <summary>The calls about stores. Each callback receives null if anything went wrong.</summary>
public abstract class ShopVadivEdaService : VadivEdaService
{
    public static new ShopVadivEdaService? Instance => VadivEdaService.Instance as ShopVadivEdaService;

    // The classes of the answers. A subclass can replace some of them by classes with more data.

    public virtual Type BuildOfferBundleListResponseType => typeof(BuildOfferBundleListResponse);
    public virtual Type OpenShopResponseType => typeof(OpenShopResponse);
    public virtual Type PopulateShopResponseType => typeof(PopulateShopResponse);
    public virtual Type RefreshShopResponseType => typeof(RefreshShopResponse);
    public Type OpenShopListResponseType => typeof(OpenShopListResponse);
    public Type OpenShopListAndPopulateResponseType => typeof(OpenShopListAndPopulateResponse);
    public Type PopulateShopListResponseType => typeof(PopulateShopListResponse);
    public Type TriggerLimitedTimeOffersResponseType => typeof(TriggerLimitedTimeOffersResponse);

    public void OpenShop(int shopID, Action<OpenShopResponse?>? onComplete) =>
        Ask(new OpenShopRequest { m_shopID = shopID }, OpenShopResponseType, onComplete);

    public void OpenShopList(IEnumerable<int> shopIDList, Action<OpenShopListResponse?>? onComplete) =>
        Ask(new OpenShopListRequest { m_shopIDList = [.. shopIDList] }, OpenShopListResponseType, onComplete);

    public void OpenShopListAndPopulate(IEnumerable<int> shopIDList, Action<OpenShopListAndPopulateResponse?>? onComplete) =>
        Ask(new OpenShopListAndPopulateRequest { m_shopIDList = [.. shopIDList] }, OpenShopListAndPopulateResponseType, onComplete);

    public void PopulateShop(int shopID, Action<PopulateShopResponse?>? onComplete) =>
        Ask(new PopulateShopRequest { m_shopID = shopID }, PopulateShopResponseType, onComplete);

    public void PopulateShopList(IEnumerable<int> shopIDList, Action<PopulateShopListResponse?>? onComplete) =>
        Ask(new PopulateShopListRequest { m_shopIDList = [.. shopIDList] }, PopulateShopListResponseType, onComplete);

    public void RefreshShop(int shopID, bool manual, Action<VadivEdaResponse?>? onComplete) =>
        Ask(new RefreshShopRequest { m_shopID = shopID, m_manual = manual }, RefreshShopResponseType, onComplete);

    /// <param name="offers">The id of each offer's store, and the SKU of its bundle.</param>
    public void TriggerLimitedTimeOffers(
        IEnumerable<KeyValuePair<int, string>> offers, Action<TriggerLimitedTimeOffersResponse?>? onComplete) =>
        Ask(new TriggerLimitedTimeOffersRequest { m_offers = [.. offers] }, TriggerLimitedTimeOffersResponseType, onComplete);

    public void BuildOfferBundleList(IEnumerable<int> offerBundleIDList, Action<BuildOfferBundleListResponse?>? onComplete) =>
        Ask(new BuildOfferBundleListRequest { m_offerBundleIDList = [.. offerBundleIDList] }, BuildOfferBundleListResponseType, onComplete);

    // The developers' commands. An id of 0 or an empty SKU means all records.

    public void CSRClearAllSlots(int storeID, Action<VadivEdaResponse?>? onComplete) =>
        SendCSRRequest(new CSRClearAllSlotsRequest { m_storeID = storeID }, onComplete);

    public void CSRResetItemPurchaseCount(int gameItemID, Action<VadivEdaResponse?>? onComplete) =>
        SendCSRRequest(new CSRResetItemPurchaseCountRequest { m_gameItemID = gameItemID }, onComplete);

    public void CSRResetOfferCooldown(string bundleSKU, Action<VadivEdaResponse?>? onComplete) =>
        SendCSRRequest(new CSRResetOfferCooldownRequest { m_bundleSKU = bundleSKU }, onComplete);

    public void CSRResetPurchaseCooldown(string bundleSKU, Action<VadivEdaResponse?>? onComplete) =>
        SendCSRRequest(new CSRResetPurchaseCooldownRequest { m_bundleSKU = bundleSKU }, onComplete);

    public void CSRResetPurchaseCount(string bundleSKU, Action<VadivEdaResponse?>? onComplete) =>
        SendCSRRequest(new CSRResetPurchaseCountRequest { m_bundleSKU = bundleSKU }, onComplete);

    public void CSRResetRefresh(int storeID, Action<VadivEdaResponse?>? onComplete) =>
        SendCSRRequest(new CSRResetRefreshRequest { m_storeID = storeID }, onComplete);

    public void CSRResetRefreshCooldown(int storeID, Action<VadivEdaResponse?>? onComplete) =>
        SendCSRRequest(new CSRResetRefreshCooldownRequest { m_storeID = storeID }, onComplete);

    public void CSRResetRefreshCounter(int storeID, Action<VadivEdaResponse?>? onComplete) =>
        SendCSRRequest(new CSRResetRefreshCounterRequest { m_storeID = storeID }, onComplete);

    protected bool SendCSRRequest(CSRRequest request, Action<VadivEdaResponse?>? onComplete) => Ask(request, onComplete);

    /// <returns>False if it can't be sent. The callback isn't called then.</returns>
    protected bool Ask<T>(VadivEdaRequest request, Action<T?>? onComplete) where T : VadivEdaResponse =>
        Ask(request, typeof(T), onComplete);

    private bool Ask<T>(VadivEdaRequest request, Type responseType, Action<T?>? onComplete) where T : VadivEdaResponse =>
        SendRequest(request, response =>
        {
            var answer = ValidateResponse(response, responseType);
            onComplete?.Invoke(IsSuccessful(answer) ? answer as T : null);
        });

    protected override VadivEdaRequest.RequestData? CreateCustomDataForCreateRequest(string productID, ItemCreateParams createParams) =>
        CreateCustomDataForOfferBundle(productID, createParams) ?? base.CreateCustomDataForCreateRequest(productID, createParams);

    protected override VadivEdaRequest.RequestData? CreateCustomDataForPurchaseRequest(string productID, ItemCreateParams createParams) =>
        CreateCustomDataForCatalogEntry(productID, createParams) ?? CreateCustomDataForOfferBundle(productID, createParams)
            ?? base.CreateCustomDataForPurchaseRequest(productID, createParams);

    /// <summary>Names the catalogue from which the item is bought. Null if it isn't sold in one.</summary>
    public static PurchaseCatalogEntryRequestData? CreateCustomDataForCatalogEntry(string productID, ItemCreateParams createParams) =>
        createParams.GetCatalogDefinitionID() is not tid.NULL and var catalogID ? new() { m_catalogDefinitionID = catalogID } : null;

    /// <summary>Contains the player's selections. Null if the item isn't an offer bundle.</summary>
    public static OfferBundleRequestData? CreateCustomDataForOfferBundle(string productID, ItemCreateParams createParams) =>
        createParams.GetOfferBundleTemplateID() is not tid.NULL and var templateID
            ? new() { OfferBundleTemplateID = templateID, OfferBundleSelections = [.. createParams.GetOfferBundleSelections()] }
            : null;
}
