namespace MORV.Tests;

/// <summary>A daily limit counts all purchases of an item, so no other entry may sell an item that has one.</summary>
public sealed class LimitedItemsHaveOneEntry : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        foreach (var sameItem in content.All<CatalogDefinitionTemplate>()
            .SelectMany(catalog => catalog.Contents.Select(entry => (Catalog: catalog, Entry: entry)))
            .Where(sold => !sold.Entry.IsPlaceholder).GroupBy(sold => sold.Entry.GameItemID).Where(same => same.Count() > 1))
        {
            foreach (var (catalog, entry) in sameItem.Where(sold => sold.Entry.m_periodicityTags != ""))
            {
                report.Error(catalog, nameof(entry.m_periodicityTags),
                    $"another entry sells the item of {entry.BundleSKU} too, and would use up its limit: give it an item of its own");
            }
        }
    }
}
