using Platform.Store;

namespace MORV.Tests;

/// <summary>Listens to one store as a screen does, and records what it is told.</summary>
public sealed class TestShop : IShopFrameworkListener
{
    public TestShop(int storeID)
    {
        StoreID = storeID;
        Framework = new(this);
        Framework.OpenShop(storeID);
    }

    public int StoreID { get; }
    public MORVShopFrameworkClient Framework { get; }
    public List<string> Told { get; } = [];
    public Dictionary<int, MORVShopItem> Slots { get; } = [];
    public IReadOnlyList<TimedOffer>? Offers { get; private set; }

    public void OnShopOpened(OpenShopResponse? response)
    {
        ShopHelpers.DoCommonOpenShopResponse(response);
        Told.Add(response is null ? "not opened" : "opened");
        if (response is not null)
            Framework.PopulateShop(count => Told.Add($"{count} slots"));
    }

    public void OnShopPopulated(PopulateShopResponse? response)
    {
        ShopHelpers.DoCommonPopulateShopResponse(response);
        Slots.Clear();
    }

    public void OnPopulateItem(Item sku, CatalogEntry entry, ItemDefinitionTemplate? item, int slot) =>
        Slots[slot] = new(sku, entry, item as MORVItemDefinitionTemplate);

    public void OnPopulateOffer(Item offer, int slot) => Slots[slot] = new(offer, null, null);

    public void OnShopRefreshed(VadivEdaResponse? response)
    {
        Told.Add(response is null ? "not refreshed" : "refreshed");
    }

    public void OnOffersRetrieved(IReadOnlyList<TimedOffer>? offers) => Offers = offers;
}
