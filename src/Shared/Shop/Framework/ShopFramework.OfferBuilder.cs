namespace MORV.Shared;

public abstract partial class ShopFramework
{
    /// <summary>The rules for customizable offer bundles.</summary>
    public abstract class OfferBuilder
    {
        /// <summary>
        /// Whether a bundle can be bought with the chosen items. An item that was chosen several times must be available that many times.
        /// </summary>
        public static CanPurchaseResult CanPurchase(ShopFramework framework, OfferBundle? offerBundle, int quantity)
        {
            if (framework is null)
                throw new ArgumentNullException(nameof(framework), "Framework must not be null");
            if (offerBundle?.BundleTemplate.BundleDefinition is not { } definition)
                return CanPurchaseResult.InvalidCatalogEntry;
            if (framework.CanPurchase(definition, quantity) is not CanPurchaseResult.PurchaseAllowed and var refusal)
                return refusal;
            if (offerBundle.Slots.Any(slot => string.IsNullOrEmpty(slot.SelectedBundleSKU)))
                return CanPurchaseResult.InvalidSlot;
            return offerBundle.Slots.GroupBy(slot => slot.SelectedBundleSKU)
                .Select(same => framework.CanPurchase(same.First().SelectedCatalogEntry, quantity * same.Count()))
                .FirstOrDefault(result => result != CanPurchaseResult.PurchaseAllowed, CanPurchaseResult.PurchaseAllowed);
        }
    }
}
