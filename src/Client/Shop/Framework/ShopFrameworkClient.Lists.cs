namespace MORV.Client;

// Opening and filling several stores with one call. Each store has a client of its own.
public abstract partial class ShopFrameworkClient
{
    /// <summary>Opens several stores, given the names of their files.</summary>
    [PublicAPI]
    public static void OpenShopList(IReadOnlyDictionary<string, ShopFrameworkClient>? shopTypesToOpen) =>
        OpenShopList(FindIDs(shopTypesToOpen));

    public static void OpenShopList(IReadOnlyDictionary<int, ShopFrameworkClient>? shopIDsToOpen)
    {
        var shops = WithoutNull(shopIDsToOpen, client => client.Listener?.OnShopOpened(null));
        if (shops.Count == 0)
            return;
        ShopVadivEdaService.Instance?.OpenShopList(shops.Keys, response =>
        {
            if (response is null)
            {
                foreach (var client in shops.Values)
                    client.Listener?.OnShopOpened(null);
                return;
            }
            HandleOpened(shops, response.m_openShopResponses);
        });
    }

    /// <inheritdoc cref="OpenShopListAndPopulate(IReadOnlyDictionary{int, ShopFrameworkClient}, Action{int})"/>
    [PublicAPI]
    public static void OpenShopListAndPopulate(
        IReadOnlyDictionary<string, ShopFrameworkClient>? shopTypesToOpenAndPopulate, Action<int>? onPopulateFinished) =>
        OpenShopListAndPopulate(FindIDs(shopTypesToOpenAndPopulate), onPopulateFinished);

    /// <param name="onPopulateFinished">
    /// Called with the id of each store that has finished, even if it failed; with 0 if there was nothing to do.
    /// </param>
    public static void OpenShopListAndPopulate(
        IReadOnlyDictionary<int, ShopFrameworkClient>? shopIDsToOpenAndPopulate, Action<int>? onPopulateFinished)
    {
        var shops = WithoutNull(shopIDsToOpenAndPopulate, _ => onPopulateFinished?.Invoke(tid.NULL));
        if (shopIDsToOpenAndPopulate is not { Count: > 0 })
            onPopulateFinished?.Invoke(tid.NULL);
        if (shops.Count == 0)
            return;
        ShopVadivEdaService.Instance?.OpenShopListAndPopulate(shops.Keys, response =>
        {
            if (response is null)
            {
                foreach (var (id, client) in shops)
                {
                    client.Listener?.OnShopOpened(null);
                    client.Listener?.OnShopPopulated(null);
                    onPopulateFinished?.Invoke(id);
                }
                return;
            }

            HandleOpened(shops, response.m_openShopResponses);
            foreach (var (id, client) in shops.Where(shop => !response.m_openShopResponses.ContainsKey(shop.Key)))
                client.Listener?.OnShopOpened(null);
            foreach (var (id, client) in shops)
            {
                if (client is { IsOpen: true, ActiveStore.StoreType: StoreTemplate.LayoutType.Offers })
                    client.PopulateOffers(null, 0);
                else if (client.IsOpen)
                    client.HandlePopulated(response.m_populateShopResponses.GetValueOrDefault(id), client.ActiveCatalog);
                onPopulateFinished?.Invoke(id);
            }
        });
    }

    /// <inheritdoc cref="OpenShopListAndPopulate(IReadOnlyDictionary{int, ShopFrameworkClient}, Action{int})"/>
    [PublicAPI]
    public static void PopulateShopList(IReadOnlyDictionary<int, ShopFrameworkClient>? shopIDsToPopulate, Action<int>? onPopulateFinished)
    {
        var shops = WithoutNull(shopIDsToPopulate, _ => onPopulateFinished?.Invoke(tid.NULL));
        if (shopIDsToPopulate is not { Count: > 0 })
            onPopulateFinished?.Invoke(tid.NULL);
        foreach (var (id, client) in shops.Where(shop => shop.Value is not
            { IsOpen: true, ActiveStore.StoreType: not StoreTemplate.LayoutType.Offers }).ToList())
        {
            shops.Remove(id);
            if (client.IsOpen)
                client.PopulateOffers(null, 0);
            onPopulateFinished?.Invoke(id);
        }
        if (shops.Count == 0)
            return;

        var catalogs = shops.ToDictionary(shop => shop.Key, shop => shop.Value.ActiveCatalog);
        ShopVadivEdaService.Instance?.PopulateShopList(shops.Keys, response =>
        {
            foreach (var (id, client) in shops)
            {
                client.HandlePopulated(response?.m_populateShopResponses.GetValueOrDefault(id), catalogs[id]);
                onPopulateFinished?.Invoke(id);
            }
        });
    }

    private static void HandleOpened(Dictionary<int, ShopFrameworkClient> shops, Dictionary<int, OpenShopResponse> responses)
    {
        foreach (var (id, response) in responses)
            shops.GetValueOrDefault(id)?.HandleOpenShopResponse(id, response);
    }

    /// <summary>The listener of an unknown name is notified at once.</summary>
    private static Dictionary<int, ShopFrameworkClient> FindIDs(IReadOnlyDictionary<string, ShopFrameworkClient>? shopTypes)
    {
        Dictionary<int, ShopFrameworkClient> shops = [];
        foreach (var (shopType, client) in shopTypes ?? new Dictionary<string, ShopFrameworkClient>())
        {
            if (AssetFactory.Instance.FindIDByObjectName(shopType) is not tid.NULL and var id)
                shops[id] = client;
            else
                client.Listener?.OnShopOpened(null);
        }
        return shops;
    }

    private static Dictionary<int, ShopFrameworkClient> WithoutNull(
        IReadOnlyDictionary<int, ShopFrameworkClient>? shops, Action<ShopFrameworkClient> tell)
    {
        var copy = shops?.ToDictionary() ?? [];
        if (copy.Remove(tid.NULL, out var nobody))
            tell(nobody);
        return copy;
    }

    /// <summary>The response is null if the service has left out the store, or hasn't answered.</summary>
    private void HandlePopulated(PopulateShopResponse? response, CatalogDefinitionTemplate? catalog)
    {
        if (response is null)
            Listener?.OnShopPopulated(null);
        else
            HandlePopulateShopResponse(response, catalog, null);
    }
}
