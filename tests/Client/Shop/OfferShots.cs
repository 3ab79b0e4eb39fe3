namespace MORV.Tests;

/// <summary>An offer that appears on the hub by itself.</summary>
internal abstract class OfferShot(string sku) : IShot
{
    protected string Sku => sku;

    public virtual void Show(GameRig game)
    {
        ShopShot.Open(game, "offers");
        UIManager.CloseUI(UIManager.Instance.GetUI<ShopUI>());
        game.Rest();
        OfferManager.Instance.UpdateCurrentOffers(force: true);
        OfferManager.Instance.GetOfferForSKU(Sku)!.OpenOffer();
        game.Rest();
        game.App.Run(1);
    }}

internal sealed class OfferOfThingsShot() : OfferShot("morv2.offers.sunday_best");

internal sealed class OfferOfHeroShot() : OfferShot("morv2.offers.the_full_set");

/// <summary>An offer with the same hero, which is paid for in favours.</summary>
internal sealed class OfferForFavoursShot() : OfferShot("morv2.offers.the_full_set")
{
    public override void Show(GameRig game)
    {
        var offer = game.Session.ShopSettings.GetCatalogFromItem(game.Session.Loader, Sku)!.GetCatalogEntry(Sku)!;
        offer.m_currencyTypes[0] = AccountingHelpers.FAVOURS_CURRENCY;
        offer.m_costPerPurchase[0] = 3;
        base.Show(game);
    }
}

/// <summary>An offer after a completed board. It is in none of the stores.</summary>
internal sealed class OfferAfterBoardShot : IShot
{
    public void Show(GameRig game)
    {
        const string FOR_THE_ROAD = "morv2.marketing.for_the_road";
        game.Arrange(call => MarketingOffers.Grant(call.Transaction, call.Account, MarketingOffers.Of(call.Session)!.Find(FOR_THE_ROAD)!));
        game.Enter(new HomePhase());
        MORVCatalogManager.Instance!.ForceUpdateCatalog();
        game.RunUntil(() => !MORVCatalogManager.Instance.IsLoading);
        OfferManager.Instance.UpdateCurrentOffers(force: true);
        OfferManager.Instance.GetOfferForSKU(FOR_THE_ROAD)!.OpenOffer();
        game.App.Run(1);
    }
}

/// <summary>Where the player can get throws: in an offer, by playing, and in two stores.</summary>
internal sealed class FindThrowsShot : IShot
{
    public void Show(GameRig game)
    {
        ShopShot.Open(game, "offers");
        UIManager.CloseUI(UIManager.Instance.GetUI<ShopUI>());
        OfferManager.Instance.UpdateCurrentOffers(force: true);
        FindAnyItemUI.OpenUI(game.Session.GetCurrencyTemplate(AccountingHelpers.DICEROLLS_CURRENCY));
        game.Rest();
    }
}
