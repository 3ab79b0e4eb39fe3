namespace MORV.Tests;

internal sealed class ShopLines : ConsoleLines
{
    public override IEnumerable<ConsoleLine> Lines(GameRig game) =>
    [
        new("ShopClearAllSlots today"),
        new("ShopResetRefresh"),
        new("ShopResetPurchaseCount \"\""),
        new("PurchaseSku nothing", Says: "Item does not exist"),
        new($"OfferTest {TestContent.Id("shop/stores/offers")} nothing", () => !UIManager.Instance.IsOpen<OfferPopupUI>()),
        new($"OfferTest {TestContent.Id("shop/stores/offers")} {AnOffer()}", () => UIManager.Instance.IsOpen<OfferPopupUI>()),
    ];

    private static string AnOffer() =>
        Session.Loader.Require<CatalogDefinitionTemplate>(TestContent.Id("shop/catalogs/offers")).Contents[0].BundleSKU;
}
