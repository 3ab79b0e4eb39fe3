namespace MORV.Tests;

/// <summary>Free items in a shop have a limit, otherwise players could take any number of them.</summary>
public sealed class FreeItemsAreLimited : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        // Items that are picked for a bundle aren't free, because the bundle is paid for.
        var picks = content.All<OfferBundleTemplate>().SelectMany(bundle => bundle.Slots ?? []).Select(slot => slot.CatalogDefinitionID).ToHashSet();
        foreach (var catalog in content.All<CatalogDefinitionTemplate>().Where(catalog => !picks.Contains(catalog.TID)))
        {
            foreach (var ware in catalog.Contents.Where(ware => !ware.IsPlaceholder && ware.CostPerPurchase is [] or [.., <= 0]))
            {
                if (ware is { PurchaseLimit: 0, CooldownTime: 0, PeriodicityLimits.HasAny: false })
                    report.Error(catalog, nameof(ware.m_purchaseLimit), $"{ware.BundleSKU} costs nothing, and needs a limit");
            }
        }
    }
}
