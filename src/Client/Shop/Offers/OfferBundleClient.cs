using Platform.Store;

namespace MORV.Client;

/// <summary>An offer bundle with the item through which it is bought.</summary>
public sealed class OfferBundleClient(
    OfferBundleTemplate? bundleTemplate, Item? storeItem, IReadOnlyList<IEnumerable<CatalogEntry?>?>? choicesPerSlot)
    : OfferBundle(bundleTemplate, choicesPerSlot)
{
    public Item? StoreItem => storeItem;
}

/// <summary>Takes the price of an offer bundle from its own entry, and adds the player's picks to the purchase.</summary>
public sealed class OfferBundlePriceCalculator(
    OfferBundleTemplate? offerBundleTemplate, IReadOnlyList<OfferBundleSelection> contents, ShopFramework? shopFramework)
    : Item.IBundlePriceCalculator
{
    public decimal? CalculateSalePrice(Item? item) =>
        item is not null && shopFramework?.GetPurchaseCost(offerBundleTemplate?.BundleDefinition) is [var price, ..] ? price.m_currentPrice : null;

    public ItemCreateParams ConstructItemParams()
    {
        var createParams = new ItemCreateParams();
        if (offerBundleTemplate is not null)
            createParams.SetOfferBundleTemplateID(offerBundleTemplate.TID);
        createParams.SetOfferBundleSelections(contents);
        return createParams;
    }
}
