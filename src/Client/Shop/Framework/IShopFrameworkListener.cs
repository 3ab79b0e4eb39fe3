using Platform.Store;

namespace MORV.Client;

/// <summary>Receives the results of a <see cref="ShopFrameworkClient"/>, usually to show a store. Null means that the request failed.</summary>
public interface IShopFrameworkListener
{
    void OnOffersRetrieved(IReadOnlyList<TimedOffer>? offers);

    /// <summary>Called once for each slot that isn't empty, in order.</summary>
    /// <param name="item">Null if the entry doesn't refer to one.</param>
    void OnPopulateItem(Item sku, CatalogEntry entry, ItemDefinitionTemplate? item, int slot);

    /// <summary>Called once for each offer from the platform's catalogue, after the store's own items.</summary>
    void OnPopulateOffer(Item offer, int slot);

    void OnShopOpened(OpenShopResponse? response);

    /// <summary>Called before the calls for the slots.</summary>
    void OnShopPopulated(PopulateShopResponse? response);

    /// <summary>Called after the calls for the new slots.</summary>
    void OnShopRefreshed(VadivEdaResponse? response);
}
