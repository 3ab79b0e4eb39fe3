using Platform.Store;

namespace MORV.Client;

/// <summary>Whoever shows a store. What failed arrives as null.</summary>
public interface IShopFrameworkListener
{
    void OnOffersRetrieved(IReadOnlyList<TimedOffer>? offers);

    /// <summary>Once for each slot that holds something, in their order.</summary>
    /// <param name="item">Null: the entry names none.</param>
    void OnPopulateItem(Item sku, CatalogEntry entry, ItemDefinitionTemplate? item, int slot);

    /// <summary>Once for each offer of the platform's catalogue that follows the store's own things.</summary>
    void OnPopulateOffer(Item offer, int slot);

    void OnShopOpened(OpenShopResponse? response);

    /// <summary>Before the slots are told.</summary>
    void OnShopPopulated(PopulateShopResponse? response);

    /// <summary>After the new slots were told.</summary>
    void OnShopRefreshed(VadivEdaResponse? response);
}
