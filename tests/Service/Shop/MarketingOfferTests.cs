using Platform.Accounting;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

/// <summary>Tests with a bundle of two products. The game sends a request for each of them.</summary>
public sealed class MarketingOfferTests() : Wire(new(content: CreateContent()))
{
    private const string BUNDLE = "two-things", TWICE = "two-times", PRICELESS = "priceless";

    [Fact]
    public void A_bundle_of_several_products_is_charged_and_counted_once()
    {
        Give(AMBER, 100);
        Player.Rest(ORDER_SERVICE, "getInterstitialOfferV2", ("event", "Anything"));
        int amber = Session.GetBalance(AMBER), tales = Session.GetBalance(TALES);
        Ask<MORVVadivEdaResponse>(Request(AMBER, 5, "one"), VadivEdaServiceErrorCode.InvalidRequest); // not part of the bundle
        Pay(20);

        Ask<MORVVadivEdaResponse>(Request(BROTH, 5, "one"));
        Ask<MORVVadivEdaResponse>(Request(TALES, 100, "one"));
        Assert.Equal((amber - 20, 5, tales + 100, 1), (Session.GetBalance(AMBER), Session.GetBalance(BROTH), Session.GetBalance(TALES),
            Session.GetPurchaseCount(BUNDLE)));

        // The same purchase can't be used for anything else.
        Ask<MORVVadivEdaResponse>(Request(TALES, 100, "one"), VadivEdaServiceErrorCode.PurchaseDenied);
        Ask<MORVVadivEdaResponse>(Request(BROTH, 5, "two"), VadivEdaServiceErrorCode.PurchaseDenied);
    }

    /// <summary>The game itself subtracts what has been bought.</summary>
    [Fact]
    public void The_catalogue_returns_how_often_a_bundle_can_still_be_bought_until_it_is_sold_out()
    {
        Give(AMBER, 100);
        Player.Rest(ORDER_SERVICE, "getInterstitialOfferV2", ("event", "Twice"));
        Pay(5);
        Ask<MORVVadivEdaResponse>(new PurchaseProductRequest { m_bundleSKU = TWICE, m_productID = BROTH, m_quantity = 1, m_transRefNum = "one" });
        Assert.Equal(2, (int)Player.Rest(ORDER_SERVICE, "getCatalog")["bundles"]!.Single()["purchasable"]!);
        Pay(5);
        Ask<MORVVadivEdaResponse>(new PurchaseProductRequest { m_bundleSKU = TWICE, m_productID = BROTH, m_quantity = 1, m_transRefNum = "two" });
        Assert.Empty(Player.Rest(ORDER_SERVICE, "getCatalog")["bundles"]!);
    }

    [Fact]
    public void A_price_above_the_capacity_of_its_currency_is_never_affordable()
    {
        Player.Rest(ORDER_SERVICE, "getInterstitialOfferV2", ("event", "Priceless"));
        Ask<MORVVadivEdaResponse>(
            new PurchaseProductRequest { m_bundleSKU = PRICELESS, m_productID = BROTH, m_quantity = 2, m_transRefNum = "one" },
            VadivEdaServiceErrorCode.InsufficientFunds);
    }

    [Fact]
    public void A_dismissed_offer_is_not_shown_again_until_it_has_ended_and_returns()
    {
        Player.Rest(ORDER_SERVICE, "getInterstitialOfferV2", ("event", "Anything"));
        var answer = Player.Poll<InventoryModifyingResponseMessage>(
            "PollForMarkSeen", new MarkSeenRequestMessage { OffersToMarkViewed = [BUNDLE, TWICE] });
        Assert.Equal((true, false), (answer.StoreData!.IsOfferViewed(BUNDLE), answer.StoreData.IsOfferViewed(TWICE)));

        Player.Load();
        Assert.True(Session.StoreSaveData.IsOfferViewed(BUNDLE));
        Rig.Clock.Advance(TimeSpan.FromDays(30));
        Player.Load();
        Assert.False(Session.StoreSaveData.IsOfferViewed(BUNDLE));
    }

    [Fact]
    public void After_a_wrong_clock_an_offer_ends_in_its_time()
    {
        Rig.Clock.Advance(TimeSpan.FromDays(364));
        Player.Rest(ORDER_SERVICE, "getInterstitialOfferV2", ("event", "Anything"));
        Rig.Clock.Advance(TimeSpan.FromDays(-364));
        Player.Load();
        Assert.Single(Player.Rest(ORDER_SERVICE, "getCatalog")["bundles"]!);

        Rig.Clock.Advance(TimeSpan.FromDays(1));
        Assert.Empty(Player.Rest(ORDER_SERVICE, "getCatalog")["bundles"]!);
    }

    /// <summary>Subtracts the price from the player's own copy, as the game does before it sends the request.</summary>
    private void Pay(int amber) =>
        Session.Exchange.GetCurrency(AMBER)!.Subtract(amber, new PurchaseInfo(LedgerReason.Purchase, Source: "test"));

    private static PurchaseProductRequest Request(string productID, int quantity, string purchase) =>
        new() { m_bundleSKU = BUNDLE, m_productID = productID, m_quantity = quantity, m_transRefNum = purchase };

    /// <summary>Returns the game's content with another list of offers.</summary>
    private static ContentLibrary CreateContent() => new(TestContent.Library.Index, template =>
    {
        if (template is MarketingOffersTemplate marketing)
            marketing.m_offers =
            [
                new()
                {
                    m_bundleSKU = BUNDLE,
                    m_event = "Anything",
                    m_currencyType = AMBER,
                    m_price = 20,
                    m_products = [new(BROTH, 5), new(TALES, 100)],
                },
                new()
                {
                    m_bundleSKU = PRICELESS, m_event = "Priceless", m_currencyType = AMBER, m_price = int.MaxValue, m_purchasable = 2, m_products = [new(BROTH, 1)],
                },
                new() { m_bundleSKU = TWICE, m_event = "Twice", m_currencyType = AMBER, m_price = 5, m_purchasable = 2, m_products = [new(BROTH, 1)] },
            ];
    });
}
