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
                IEnumerable<SKUAmount> contents = content.Find<ItemDefinitionTemplate>(ware.m_gameItemID) switch
                {
                    SKUSetTemplate skuSet => skuSet.SKUs,
                    GroupPurchaseTemplate group => group.Contents,
                    _ => [],
                };
                if ((catalog.m_vipPoints + PatronageIn(contents)) * ware.m_quantity < ware.CostPerPurchase.Max())
                    report.Error(catalog, nameof(catalog.m_vipPoints), $"{ware.m_bundleSKU} earns less patronage than it costs amber");
            }
        }
        foreach (var offers in content.All<MarketingOffersTemplate>())
        {
            foreach (var offer in offers.m_offers.Where(offer => offer.m_currencyType == TestSKUs.AMBER))
            {
                if (PatronageIn(offer.m_products) < offer.m_price)
                    report.Error(offers, nameof(offer.m_products), $"{offer.m_bundleSKU} earns less patronage than it costs amber");
            }
        }
    }

    private static int PatronageIn(IEnumerable<SKUAmount> products) =>
        products.Where(product => product.ID == AccountingHelpers.VIP_XP_SKU).Sum(product => product.Amount);
}
