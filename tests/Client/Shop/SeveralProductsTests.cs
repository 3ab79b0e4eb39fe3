using Platform.Store;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class SeveralProductsTests
{
    private const string BUNDLE = "two-things";

    private static readonly MarketingOffer sm_offer = new()
    {
        m_bundleSKU = BUNDLE,
        m_currencyType = AMBER,
        m_price = 25,
        m_purchasable = 2,
        m_products = [new(BROTH, 5), new(TALES, 100)],
    };

    [Theory]
    [InlineData(0)]
    [InlineData(1 + ServiceManager.MAX_REQUEST_RETRIES)]
    public void A_bundle_of_two_products_is_paid_once_whatever_becomes_of_the_answers(int answersLost)
    {
        using var service = new ServiceRig(content: new(TestContent.Library.Index, template =>
        {
            if (template is MarketingOffersTemplate marketing)
                marketing.m_offers = [sm_offer];
        }));
        using var game = new GameRig(service: service);
        game.Arrange(call =>
        {
            call.Changes.Give(AMBER, 500);
            MarketingOffers.Grant(call.Transaction, call.Account, sm_offer);
        });
        var amber = game.Session.GetBalance(AMBER);
        Catalog.Instance.AddItem(new()
        {
            Sku = BUNDLE,
            Available = Item.Availability.Available,
            CurrencyType = AMBER,
            Sale = sm_offer.m_price,
            Offer = true,
            Purchasable = sm_offer.m_purchasable,
            Products = sm_offer.m_products.ConvertAll(product => new Product { ItemId = product.ID, Quantity = product.Amount }),
        });
        game.Web.LoseAnswers("PurchaseProduct", answersLost);

        Assert.Equal(answersLost == 0, Buy());
        Assert.Equal((amber - 25, 5), (game.Session.GetBalance(AMBER), game.Session.GetBalance(BROTH)));
        game.AssertInStep();

        game.Web.LoseAnswers("PurchaseProduct", 0);
        Assert.False(new MORVShopItem(Catalog.Instance.GetItem(BUNDLE), null, null).ReachedPurchaseLimit());
        Assert.Equal((true, false), (Buy(), Buy())); // the limit is two purchases
        Assert.Equal(amber - 50, game.Session.GetBalance(AMBER));
        game.AssertInStep();

        bool Buy()
        {
            Purchasing.Response? response = null;
            Purchasing.Purchase(BUNDLE, 1, "test", gameDetails: null, answer => response = answer);
            game.RunUntil(() => response is not null);
            game.App.Errors.Clear();
            return response!.ResponseCode == 0;
        }
    }
}
