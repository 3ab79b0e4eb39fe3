namespace MORV.Tests;

/// <summary>What a shop gives away has a limit, or a player could take it without end.</summary>
public sealed class FreeWaresAreLimited : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        // What is picked for a bundle is paid with the bundle.
        var picks = content.All<OfferBundleTemplate>().SelectMany(bundle => bundle.m_slots ?? []).Select(slot => slot.m_catalogDefinitionID).ToHashSet();
        foreach (var catalog in content.All<CatalogDefinitionTemplate>().Where(catalog => !picks.Contains(catalog.TID)))
        {
            foreach (var ware in catalog.Contents.Where(ware => !ware.IsPlaceholder && ware.CostPerPurchase is [] or [.., <= 0]))
            {
                if (ware is { m_purchaseLimit: 0, m_cooldownTime: 0, PeriodicityLimits.HasAny: false })
                    report.Error(catalog, nameof(ware.m_purchaseLimit), $"{ware.m_bundleSKU} costs nothing, and needs a limit");
            }
        }
    }
}
