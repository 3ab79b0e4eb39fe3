namespace MORV.Tests;

/// <summary>Whatever costs amber in a shop earns at least as much patronage, as the screen with the patron levels promises.</summary>
public sealed class PurchasesForAmberEarnPatronage : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        foreach (var catalog in content.All<MORVCatalogDefinitionTemplate>())
        {
            foreach (var ware in catalog.Contents.Where(ware => ware.CurrencyTypes.Contains(TestSKUs.AMBER)))
            {
                var patronage = catalog.VipPoints + PatronageIn(content.Find<ItemDefinitionTemplate>(ware.GameItemID));
                if (patronage * ware.Quantity < ware.CostPerPurchase.Max())
                    report.Error(catalog, "m_vipPoints", $"{ware.BundleSKU} earns less patronage than it costs amber");
            }
        }

        var definitions = content.All<ItemDefinitionTemplate>().ToLookup(definition => definition.ProductID);
        foreach (var offers in content.All<MarketingOffersTemplate>())
        {
            foreach (var offer in offers.m_offers.Where(offer => offer.m_currencyType == TestSKUs.AMBER))
            {
                if (offer.m_products.Sum(product => PatronageIn(definitions[product.ID].FirstOrDefault()) * product.Amount) < offer.m_price)
                    report.Error(offers, nameof(offer.m_products), $"{offer.m_bundleSKU} earns less patronage than it costs amber");
            }
        }
    }

    /// <summary>In a box, only what is certain counts.</summary>
    private static int PatronageIn(ItemDefinitionTemplate? item)
    {
        var contents = item switch
        {
            SKUSetTemplate skuSet => skuSet.SKUs,
            GroupPurchaseTemplate group => group.Contents,
            LootBoxBase box => box.LootEntries.Select(entry => entry.Table).Where(table => table.Count == 1).SelectMany(table => table)
                .OfType<LootEntryItem>().Select(row => new SKUAmount(row.Key, row.m_quantity)),
            _ => [],
        };
        return contents.Where(product => product.ID == AccountingHelpers.VIP_XP_SKU).Sum(product => product.Amount);
    }
}
