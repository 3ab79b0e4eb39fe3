namespace MORV.Tests;

/// <summary>Purchases are counted by the entry's name, so two entries with the same name would share their limits.</summary>
public sealed class EntryNamesAreUnique : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var names = new HashSet<string>();
        foreach (var catalog in content.All<CatalogDefinitionTemplate>())
        {
            foreach (var entry in catalog.Contents.Where(entry => !entry.IsPlaceholder && !names.Add(entry.BundleSKU)))
                report.Error(catalog, nameof(entry.m_bundleSKU), $"another entry is called {entry.BundleSKU} too");
        }
    }
}
