namespace MORV.Tests;

/// <summary>
/// What a store sells as a box must be a box, not a set that contains one, because its card couldn't show what may be in it. Only patrons get
/// whole boxes in a set. A box with a single kind of thing is named after that, so it may be in any set.
/// </summary>
public sealed class NoSetHidesABox : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var boxes = content.All<LootBoxBase>().Where(box => box.LootEntries.Sum(entry => entry.RowCount) > 1).Select(box => box.ProductID).ToHashSet();
        foreach (var catalog in content.All<MORVCatalogDefinitionTemplate>().Where(catalog => catalog.name != "patron"))
        {
            foreach (var ware in catalog.Contents)
            {
                if (content.Find<SKUSetTemplate>(ware.GameItemID)?.SKUs.Where(sku => sku.ID != AccountingHelpers.VIP_XP_SKU).ToList() is [var only]
                    && boxes.Contains(only.ID))
                    report.Error(catalog, nameof(ware.m_gameItemID), $"{ware.BundleSKU} is a box in a set: give it a box of its own, with \"$like\"");
            }
        }
    }
}
