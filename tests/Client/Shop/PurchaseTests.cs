using Platform.Login;
using Platform.Store;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class PurchaseTests : IDisposable
{
    private const string LETTERS = "ZL-MORV2-BASIC-36";

    private readonly GameRig m_game = new();

    private GameSession Session => m_game.Session;

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(10, new[] { 1, 1, 1 }, new[] { 3, 4, 3 })]
    [InlineData(5, new[] { 1, 1 }, new[] { 2, 3 })]
    [InlineData(10, new[] { 0, 0, 0 }, new[] { 3, 4, 3 })]
    [InlineData(100, new[] { 3, 0, 1 }, new[] { 75, 0, 25 })]
    [InlineData(7, new int[0], new int[0])]
    public void A_price_is_split_into_whole_units(int price, int[] weights, int[] shares) =>
        Assert.Equal(shares, Purchasing.CreateItemsState.ShareOut(price, [.. weights.Select(weight => (decimal)weight)]).Select(share => (int)share));

    [Theory]
    [InlineData("no such", 1, Purchasing.State.Validate, Purchasing.RESPONSE_CODE_UNAVAILABLE)]
    [InlineData("letters", 0, Purchasing.State.Validate, Purchasing.RESPONSE_CODE_INVALID_QUANTITY)]
    [InlineData("sold out", 1, Purchasing.State.Validate, Purchasing.RESPONSE_CODE_UNAVAILABLE)]
    [InlineData("letters", 7, Purchasing.State.Store, 3)] // too expensive
    [InlineData("letters", 1, Purchasing.State.Creation, (int)VadivEdaServiceErrorCode.BundleNotFound)] // the service doesn't sell any
    [InlineData("nothing known", 1, Purchasing.State.Creation, -1)]
    public void A_failed_purchase_says_where_and_why_and_costs_nothing(string sku, int quantity, Purchasing.State state, int code)
    {
        m_game.Arrange(call => call.Changes.Give(AMBER, 500));
        var amber = Session.GetBalance(AMBER);
        AddItem("letters", 1, LETTERS);
        AddItem("sold out", 0, LETTERS);
        AddItem("nothing known", 1, "no such product");

        var response = Purchase(sku, quantity);

        Assert.Equal((state, code, Purchasing.Result.Failed), (response.State, response.ResponseCode, Purchasing.EvaluatePurchase(response)));
        Assert.Null(response.DisplayList);
        Assert.Equal(amber, Session.GetBalance(AMBER));
        m_game.AssertInStep();
    }

    [Fact]
    public void Purchases_wait_for_each_other_and_the_player_sees_the_results()
    {
        m_game.Arrange(call => call.Changes.Give(AMBER, 500));
        var shop = new TestShop(TestContent.Id("shop/stores/letters"));
        m_game.Settle();
        List<string> order = [];

        shop.Framework.PurchaseItem(shop.Slots[0], 1, success => order.Add($"first {success} {m_game.Web.Count("PurchaseProduct")}"));
        shop.Framework.PurchaseItem(shop.Slots[0], 2, success => order.Add($"second {success} {m_game.Web.Count("PurchaseProduct")}"));
        m_game.RunUntil(() => order.Count == 2);

        Assert.Equal(["first True 1", "second True 2"], order);
        Assert.Equal(3, Session.GetBalance(LETTERS));
        Assert.NotEmpty(Scene.All<RewardsUI>());
        m_game.AssertInStep();
    }

    [Fact]
    public void A_player_who_clicks_twice_and_can_pay_once_is_told_that_nothing_was_paid_for_the_second()
    {
        m_game.Arrange(call => call.Changes.Apply(new CurrencyModification_CSRSet { ID = AMBER, Balance = 150 }));
        var shop = new TestShop(TestContent.Id("shop/stores/letters"));
        m_game.Settle();
        List<bool> results = [];

        shop.Framework.PurchaseItem(shop.Slots[0], 1, results.Add);
        shop.Framework.PurchaseItem(shop.Slots[0], 1, results.Add);
        m_game.RunUntil(() => results.Count == 2);
        m_game.Rest();
        ExpectErrors();

        Assert.Equal([true, false], results);
        Assert.Contains("Not sold", UiDriver.Look().Texts("MessageBox"));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_free_purchase_needs_no_currency()
    {
        m_game.Arrange(call =>
        {
            call.Changes.Give(AccountingHelpers.VIP_XP_SKU, 100);
            call.Changes.Apply(new CurrencyModification_CSRSet { ID = AMBER, Balance = 0 });
        });
        var shop = new TestShop(TestContent.Id("shop/stores/patron"));
        m_game.Settle();
        List<bool> results = [];

        shop.Framework.PurchaseItem(shop.Slots[0], 1, results.Add);
        shop.Framework.PurchaseItem(shop.Slots[1], 1, results.Add); // needs the next patron level
        m_game.RunUntil(() => results.Count == 2);

        Assert.Equal([false, true], results);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_second_click_on_a_one_time_purchase_sends_no_request()
    {
        m_game.Arrange(call => call.Changes.Give(AccountingHelpers.VIP_XP_SKU, 100));
        var shop = new TestShop(TestContent.Id("shop/stores/patron"));
        m_game.Settle();
        List<bool> results = [];

        shop.Framework.PurchaseItem(shop.Slots[0], 1, results.Add);
        shop.Framework.PurchaseItem(shop.Slots[0], 1, results.Add);
        m_game.RunUntil(() => results.Count == 2);

        Assert.Equal([false, true], results);
        Assert.Equal(1, m_game.Web.Count("PurchaseProduct"));
        Assert.Null(shop.Slots[0].Item!.CustomPriceCalculator);
    }

    [Fact]
    public void A_second_click_on_something_with_only_a_cooldown_sends_no_request()
    {
        m_game.Arrange(call => call.Changes.Give(AMBER, 500));
        var shop = new TestShop(TestContent.Id("shop/stores/letters"));
        m_game.Settle();
        var letter = new CatalogEntry(shop.Slots[0].CatalogEntry!) { m_cooldownTime = 60 };
        List<bool> results = [];

        shop.Framework.PurchaseItem(letter, 1, results.Add);
        shop.Framework.PurchaseItem(letter, 1, results.Add);
        m_game.RunUntil(() => results.Count == 2);

        Assert.Equal([false, true], results);
        Assert.Equal(1, m_game.Web.Count("PurchaseProduct"));
    }

    [Fact]
    public void A_purchase_interrupted_by_a_change_of_player_is_neither_charged_nor_withheld_from_the_next_player()
    {
        m_game.Enter(new HomePhase());
        var letters = TestContent.Id("shop/stores/letters");
        var shop = new TestShop(letters);
        m_game.Settle();
        m_game.Web.LoseAnswers("PurchaseProduct", int.MaxValue);
        shop.Framework.PurchaseItem("morv2.letters.left_behind", 1, _ => Assert.Fail("its player has gone"));
        var former = LoginIDs.PID;

        Platform.Persistence.PersistManager.Instance.ForceOverwriteLocalData = true;
        LoginClient.Instance.Login(resetCID: true);
        m_game.RunUntil(() => LoginIDs.PID != former);
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is LobbyPhase && Catalog.IsOpen);
        m_game.Web.LoseAnswers("PurchaseProduct", 0);
        m_game.Rest();

        shop = new TestShop(letters);
        m_game.Settle();
        bool? isBought = null;
        shop.Framework.PurchaseItem("morv2.letters.left_behind", 1, success => isBought = success);
        m_game.RunUntil(() => isBought is not null);
        Assert.True(isBought);
        m_game.AssertInStep();
    }

    [Fact]
    public void An_answer_that_is_lost_for_good_leaves_the_player_with_what_they_paid_for()
    {
        m_game.Arrange(call => call.Changes.Give(AMBER, 500));
        m_game.Enter(new HomePhase());
        var shop = new TestShop(TestContent.Id("shop/stores/letters"));
        m_game.Settle();
        m_game.Web.LoseAnswers("PurchaseProduct", 1 + ServiceManager.MAX_REQUEST_RETRIES);
        bool? isBought = null;

        shop.Framework.PurchaseItem(shop.Slots[0], 1, success => isBought = success);
        m_game.RunUntil(() => isBought is not null);
        m_game.Rest();
        ExpectErrors();

        Assert.Equal((false, 1), (isBought, Session.GetBalance(LETTERS)));
        Assert.Contains("Nobody at the till", UiDriver.Look().Texts("MessageBox"));
        m_game.AssertInStep();
    }

    [Fact]
    public void The_best_offers_are_found_and_started_and_can_be_bought_from_anywhere()
    {
        m_game.Arrange(call =>
        {
            call.Changes.Give(AMBER, 500);
            foreach (var board in new[] { "candle-row", "the-kiln-hills", "the-stopped-clock" })
                call.Session.AddBoardState(new() { m_boardTID = TestContent.Id($"boards/{board}"), m_storyStepIndex = 99 });
        });
        var shop = new TestShop(TestContent.Id("shop/stores/letters"));
        m_game.Settle();

        shop.Framework.CheckForOffers(2, [TestContent.Id("shop/stores/offers"), TestContent.Id("shop/stores/letters")]);
        Assert.Equal(["morv2.offers.walking_boots", "morv2.offers.heros_breakfast"], shop.Offers!.Select(offer => offer.OfferEntry.BundleSKU));
        Assert.Null(Session.GetOfferStartTime("morv2.offers.sunday_best"));
        m_game.AssertInStep();

        // The search has left another store open.
        bool? isBought = null;
        var offer = shop.Offers![0];
        Buy();
        Assert.False(isBought);
        isBought = null;
        shop.Framework.CloseShop();
        Buy();
        m_game.RunUntil(() => isBought is not null);
        Assert.True(isBought);
        m_game.AssertInStep();

        void Buy() => shop.Framework.PurchaseItem(offer.ShopID, offer.OfferEntry, 1, success => isBought = success);
    }

    [Fact]
    public void A_custom_bundle_contains_the_chosen_products()
    {
        m_game.Arrange(call => call.Changes.Give(AMBER, 500));
        var builder = new ShopFrameworkClient.OfferBuilderClient();
        OfferBundle? bundle = null;
        builder.BuildOfferBundle(TestContent.Id("shop/bundles/pick-three"), (built, _) => bundle = built);
        m_game.Settle();
        Assert.Null(bundle);
        MORVActivityManager.Instance.CSRStartActivity(TestContent.Id("activities/pick-three"), new CSRActivityNetworkErrorHandler(null));
        m_game.Settle();
        builder.BuildOfferBundle(TestContent.Id("shop/bundles/pick-three"), (built, _) => bundle = built);
        m_game.Settle();
        int broth = Session.GetBalance(BROTH), amber = Session.GetBalance(AMBER);

        List<bool> results = [];
        Buy();
        bundle!.Slots[0].SelectedBundleSKU = "morv2.pick.broth";
        bundle.Slots[1].SelectedBundleSKU = "morv2.pick.hat_box";
        bundle.Slots[2].SelectedBundleSKU = "morv2.pick.letter";
        bundle.Slots[2].SelectedBundleSKU = "morv2.pick.broth"; // not available for this slot
        Buy();
        Buy();

        Assert.Equal([false, true, false], results);
        Assert.Equal((broth + 5, 1, amber - 240), (Session.GetBalance(BROTH), Session.GetBalance(LETTERS), Session.GetBalance(AMBER)));
        m_game.AssertInStep();

        void Buy()
        {
            var before = results.Count;
            builder.PurchaseOfferBundle(bundle, results.Add);
            m_game.RunUntil(() => results.Count > before);
        }
    }

    private static void AddItem(string sku, int purchasable, string productID) => Catalog.Instance.AddItem(new()
    {
        Sku = sku,
        Available = Item.Availability.Available,
        Purchasable = purchasable,
        CurrencyType = AMBER,
        Sale = 100,
        Products = [new() { ItemId = productID, Quantity = 1, Price = 100 }],
    });

    private Purchasing.Response Purchase(string sku, int quantity)
    {
        Purchasing.Response? response = null;
        Purchasing.Purchase(sku, quantity, "test", gameDetails: null, answer => response = answer);
        m_game.RunUntil(() => response is not null);
        ExpectErrors();
        return response!;
    }

    private void ExpectErrors()
    {
        foreach (var error in m_game.App.Errors.Where(error => error.Text.Contains("was not successful")).ToList())
            m_game.App.Errors.Remove(error);
    }
}
