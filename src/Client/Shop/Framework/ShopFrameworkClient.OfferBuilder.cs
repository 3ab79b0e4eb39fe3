namespace MORV.Client;

public abstract partial class ShopFrameworkClient
{
    /// <summary>Requests bundles that the player can put together, and buys them.</summary>
    public sealed class OfferBuilderClient : OfferBuilder
    {
        /// <summary>Only used for prices and purchases. It doesn't open a store.</summary>
        private readonly ShopFrameworkClient m_framework = CreateShopFramework(null);

        /// <param name="onCreated">Receives null if the bundle isn't available.</param>
        public void BuildOfferBundle(int offerBundleID, Action<OfferBundle?, BuildOfferBundleListResponse?> onCreated) =>
            BuildOfferBundleList([offerBundleID], (bundles, response) => onCreated(bundles?.FirstOrDefault(), response));

        [PublicAPI]
        public void BuildOfferBundleList(
            Action<List<OfferBundle>?, BuildOfferBundleListResponse?> onCreated, params int[] offerBundleIDs) =>
            BuildOfferBundleList(offerBundleIDs, onCreated);

        /// <param name="onCreated">Receives the bundles that are available, or null if the request was invalid or has failed.</param>
        public void BuildOfferBundleList(
            IEnumerable<int>? offerBundleList, Action<List<OfferBundle>?, BuildOfferBundleListResponse?> onCreated)
        {
            List<int> ids = [.. offerBundleList ?? []];
            if (ids.Count == 0 || ids.Exists(tid.IsNull))
            {
                onCreated(null, null);
                return;
            }
            ShopVadivEdaService.Instance?.BuildOfferBundleList(ids, response =>
            {
                if (response is null)
                {
                    onCreated(null, null);
                    return;
                }
                List<OfferBundle> bundles = [];
                foreach (var (id, slots) in response.OfferBundles)
                {
                    if (Build(id, slots) is { } bundle)
                        bundles.Add(bundle);
                }
                onCreated(bundles, response);
            });
        }

        public void PurchaseOfferBundle(OfferBundle? offerBundle, Action<bool>? onPurchaseFinished)
        {
            if (CanPurchase(m_framework, offerBundle, 1) != CanPurchaseResult.PurchaseAllowed
                || m_framework.GetBundleItemFromStoreCatalog(offerBundle!.BundleTemplate.BundleDefinition) is not { } item
                || IsAlreadyBeingBought(item, offerBundle.BundleTemplate.BundleDefinition))
            {
                onPurchaseFinished?.Invoke(false);
                return;
            }

            var template = offerBundle.BundleTemplate;
            List<OfferBundleSelection> picks = [.. offerBundle.Slots.Select(slot => new OfferBundleSelection(
                slot.SelectedCatalogEntry!.Quantity, slot.SelectedBundleSKU!,
                m_framework.LoadAsset<ItemDefinitionTemplate>(slot.SelectedCatalogEntry.GameItemID)?.ProductID ?? ""))];
            item.CustomPriceCalculator = new OfferBundlePriceCalculator(template, picks, m_framework);
            m_framework.StartPurchase(item, template.BundleDefinition, 1, success =>
            {
                foreach (var slot in success ? offerBundle.Slots : [])
                    m_framework.TrackPurchase(slot.SelectedBundleSKU!, slot.SelectedCatalogEntry, 1);
                onPurchaseFinished?.Invoke(success);
            });
        }

        /// <summary>Returns null if the service's answer doesn't fit the template.</summary>
        private OfferBundleClient? Build(int id, List<BuildOfferBundleListResponse.Slot> offered)
        {
            if (OfferBundleTemplate.LoadTemplate(id, m_framework.LoadAsset) is not { BundleDefinition: not null } template
                || (template.Slots?.Count ?? 0) != offered.Count)
                return null;

            List<List<CatalogEntry?>> choices = [];
            foreach (var (slot, answer) in (template.Slots ?? []).Zip(offered))
            {
                var catalog = m_framework.LoadAsset<CatalogDefinitionTemplate>(slot.CatalogDefinitionID);
                if (catalog is null || answer.BundleSKUs is not { Count: > 0 } bundleSKUs)
                    return null;
                choices.Add([.. bundleSKUs.Select(catalog.GetCatalogEntry)]);
            }
            return new(template, m_framework.GetBundleItemFromStoreCatalog(template.BundleDefinition), choices);
        }
    }
}
