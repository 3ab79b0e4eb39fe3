using System.Globalization;
using Newtonsoft.Json;
using Platform.Accounting;
using Platform.Login;
using Platform.Store;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class CatalogTests : IDisposable
{
    private const string FOR_THE_ROAD = "morv2.marketing.for_the_road";

    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_past_offer_is_listed_in_the_shop_and_can_be_bought_there()
    {
        Offer();
        m_game.Enter(new HomePhase());
        ShopUI.OpenUI(TestContent.Id("shop/stores/offers"));
        m_game.Rest();
        var offer = Catalog.Instance.GetItem(FOR_THE_ROAD)!;
        Assert.Equal(("Something for the Road", 20, TenderType.Basic, AMBER), (offer.Title, offer.GetCurrentSalePrice(), offer.Currency, offer.CurrencyType));

        var things = m_game.Session.ItemSaveDatas.Count();
        m_game.Click("ShopUI/m_bundleListLayoutInfo/m_buttonAnchor", "RewardsUI/m_back");
        Assert.Equal((things + 1, 80), (m_game.Session.ItemSaveDatas.Count(), m_game.Session.GetBalance(AMBER)));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_player_who_cannot_pay_for_an_offer_is_told_that_nothing_was_sold()
    {
        Offer();
        var offer = Catalog.Instance.GetItem(FOR_THE_ROAD)!;
        offer.Sale = 200;
        OfferPopupUI.OpenUI(new(offer, new(), null));
        m_game.Click("OfferPopupUI/m_buttonAnchor");
        Assert.Contains("Still on the shelf: Something for the Road. Nothing was paid.", UiDriver.Look().Texts("MessageBox"));
    }

    [Fact]
    public void An_expired_offer_that_is_still_shown_costs_nothing()
    {
        Offer();
        m_game.Enter(new HomePhase());
        OfferPopupUI.OpenUI(new(Catalog.Instance.GetItem(FOR_THE_ROAD), new(), null));
        m_game.Rest();
        m_game.Advance(TimeSpan.FromDays(4));
        m_game.Click("OfferPopupUI/m_buttonAnchor");
        Assert.Equal((true, 100), (UIManager.Instance.IsOpen<MessageBox>(), m_game.Session.GetBalance(AMBER)));
        m_game.AssertInStep();
        m_game.App.Errors.Clear();
    }

    [Fact]
    public void The_local_copy_of_the_catalogue_is_read_at_the_start_and_a_damaged_one_is_rewritten()
    {
        Offer();
        var file = Path.Combine(m_game.Folder, "Catalog.json");
        m_game.RunUntil(() => !Catalog.Instance.IsSaving);
        Assert.Contains(FOR_THE_ROAD, File.ReadAllText(file));

        m_game.Restart(meanwhile: () => File.WriteAllText(file, "{ \"items\": [ oops"));
        m_game.RunUntil(() => Catalog.Instance.IsReady);
        Assert.NotNull(Catalog.Instance.GetItem(FOR_THE_ROAD));

        // A failed load changes nothing, and is repeated later.
        m_game.Web.LoseAnswers("getCatalog", 1);
        List<bool> results = [];
        Catalog.Instance.UpdateFromServer(LoginIDs.CID, results.Add);
        Catalog.Instance.UpdateFromServer(LoginIDs.CID, success => results.Add(success));
        m_game.RunUntil(() => results.Count == 2, atMost: 60);
        Assert.Equal([false, false], results);
        Assert.True(MORVCatalogManager.Instance!.CheckUpdateCatalog());
        m_game.RunUntil(() => !MORVCatalogManager.Instance.IsLoading && !MORVCatalogManager.Instance.CatalogUpdateRequired);
        Assert.NotNull(Catalog.Instance.GetItem(FOR_THE_ROAD));
    }

    [Fact]
    public void Callers_who_wait_for_a_picture_share_the_request_and_are_told_when_it_is_cancelled()
    {
        var item = new Item { Sku = "x", ImagePath = $"{m_game.Service.Address}/content/x.png" };
        List<string> told = [];
        item.LoadImage(_ => told.Add("first"));
        item.LoadImage(_ => told.Add("second"));
        Catalog.Instance.ClearImages();
        Assert.Equal(["first", "second"], told);

        item.LoadImage(_ => told.Add("again"));
        m_game.RunUntil(() => told.Count == 3);
        Assert.Equal(1, m_game.Web.Count("x.png"));
    }

    [Theory]
    [InlineData("$4.99", "4.99")]
    [InlineData("1.234,56 €", "1234.56")]
    [InlineData("1 234", "1234")]
    [InlineData("12,5", "125")] // a single digit is no fraction
    [InlineData("0,99", "0.99")]
    [InlineData("..", "0")]
    [InlineData("79228162514264337593543950335.99", "0")] // larger than any number
    public void A_price_is_read_whatever_its_separators(string text, string price) =>
        Assert.Equal(decimal.Parse(price, CultureInfo.InvariantCulture), Item.LocalizedCostToDecimal(text));

    [Theory]
    [InlineData("\"interim\"", TenderType.Interim)]
    [InlineData("\"Basic\"", TenderType.Basic)]
    [InlineData("\"gold\"", TenderType.Unknown)]
    [InlineData("\"basic,interim\"", TenderType.Unknown)]
    [InlineData("2", TenderType.Basic)]
    [InlineData("{ \"sku\": \"amber\" }", TenderType.Basic)]
    public void The_kind_of_a_currency_is_read_from_its_name(string json, TenderType tender) =>
        Assert.Equal(tender, JsonConvert.DeserializeObject<TenderType>(json, new WebToTenderType()));

    [Theory]
    [InlineData("vip", true, "3", 3)]
    [InlineData("new", true, "", 0)]
    [InlineData("size", true, "x", 0)]
    [InlineData("old", false, null, 0)]
    public void A_tag_is_a_word_or_a_word_with_a_value(string prefix, bool has, string? value, int number)
    {
        var item = new Item { Tags = ["vip3", "vip4", "new", "sizex"] };
        Assert.Equal((has, value, number, (float)number),
            (item.HasTag(prefix), item.GetTag(prefix), item.GetTagAsInt(prefix), item.GetTagAsFloat(prefix)));
    }

    private void Offer()
    {
        m_game.Arrange(call =>
        {
            call.Changes.Apply(new CurrencyModification_CSRSet { ID = AMBER, Balance = 100 });
            MarketingOffers.Grant(call.Transaction, call.Account, MarketingOffers.Of(call.Session)!.Find(FOR_THE_ROAD)!);
        });
        MORVCatalogManager.Instance!.ForceUpdateCatalog();
        m_game.RunUntil(() => !MORVCatalogManager.Instance.IsLoading);
    }
}
