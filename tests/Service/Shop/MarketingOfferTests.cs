using Platform.Accounting;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

/// <summary>A bundle of two products, for each of which the game asks.</summary>
public sealed class MarketingOfferTests() : Wire(new(content: CreateContent()))
{
    private const string BUNDLE = "two-things", TWICE = "two-times", PRICELESS = "priceless";

    [Fact]
    public void A_bundle_of_several_products_is_charged_and_counted_once()
    {
        Give(AMBER, 100);
        Player.Rest(ORDER_SERVICE, "getInterstitialOfferV2", ("event", "Anything"));
        int amber = Session.GetBalance(AMBER), tales = Session.GetBalance(TALES);
        Ask<MORVVadivEdaResponse>(Request(AMBER, 5, "one"), VadivEdaServiceErrorCode.InvalidRequest); // not in it
        Pay(20);

        Ask<MORVVadivEdaResponse>(Request(BROTH, 5, "one"));
        Ask<MORVVadivEdaResponse>(Request(TALES, 100, "one"));
        Assert.Equal((amber - 20, 5, tales + 100, 1), (Session.GetBalance(AMBER), Session.GetBalance(BROTH), Session.GetBalance(TALES),
            Session.GetPurchaseCount(BUNDLE)));

        // The same name for another purchase brings nothing more.
        Ask<MORVVadivEdaResponse>(Request(TALES, 100, "one"), VadivEdaServiceErrorCode.PurchaseDenied);
        Ask<MORVVadivEdaResponse>(Request(BROTH, 5, "two"), VadivEdaServiceErrorCode.PurchaseDenied);
    }

    /// <summary>The game subtracts by itself what was bought.</summary>
    [Fact]
    public void The_catalogue_tells_how_often_a_bundle_can_be_had_until_it_was()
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
    public void What_costs_more_than_there_can_be_is_never_affordable()
    {
        Player.Rest(ORDER_SERVICE, "getInterstitialOfferV2", ("event", "Priceless"));
        Ask<MORVVadivEdaResponse>(
            new PurchaseProductRequest { m_bundleSKU = PRICELESS, m_productID = BROTH, m_quantity = 2, m_transRefNum = "one" },
            VadivEdaServiceErrorCode.InsufficientFunds);
    }

    [Fact]
    public void Who_has_waved_an_offer_away_is_not_shown_it_again_until_it_has_ended_and_comes_anew()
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

    /// <summary>The game takes the price off its own copy before it asks.</summary>
    private void Pay(int amber) =>
        Session.Exchange.GetCurrency(AMBER)!.Subtract(amber, new PurchaseInfo(LedgerReason.Purchase, Source: "test"));

    private static PurchaseProductRequest Request(string productID, int quantity, string purchase) =>
        new() { m_bundleSKU = BUNDLE, m_productID = productID, m_quantity = quantity, m_transRefNum = purchase };

    /// <summary>The game's, with another list of offers.</summary>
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
