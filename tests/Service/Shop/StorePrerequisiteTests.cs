using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

/// <summary>Tests with a store that always has the same contents, but shows ten letters only to players who have bought one.</summary>
public sealed class StorePrerequisiteTests() : Wire(new(content: CreateContent()))
{
    private const string ONE = "morv2.letters.one", TEN = "morv2.letters.ten";

    [Fact]
    public void A_product_is_on_sale_once_its_prerequisite_was_bought()
    {
        Give(AMBER, 150);
        Assert.DoesNotContain(TEN, Populate());

        Session.Exchange.GetCurrency(AMBER)!.Subtract(150, new(Platform.Accounting.LedgerReason.Purchase, Source: "test"));
        Ask<MORVVadivEdaResponse>(new PurchaseProductRequest { m_bundleSKU = ONE, m_productID = "ZL-MORV2-BASIC-36", m_quantity = 1, m_transRefNum = "1" });

        Assert.Contains(TEN, Populate());
    }

    private static ContentLibrary CreateContent() => new(TestContent.Library.Index, template =>
    {
        if (template is CatalogDefinitionTemplate catalog && catalog.GetCatalogEntry(TEN) is { } ten)
            ten.m_prerequisites = [catalog.GetCatalogEntry(ONE)!.GameItemID];
    });

    private List<string?> Populate()
    {
        var request = new PopulateShopRequest { m_shopID = TestContent.Id("shop/stores/letters") };
        return Player.Ask<MORVPopulateShopResponse>(VADIV_EDA_API, request.EndPoint, request).m_slots!;
    }
}
