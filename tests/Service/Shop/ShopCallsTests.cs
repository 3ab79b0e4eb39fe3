using static MORV.Shared.VadivEdaServiceErrorCode;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class ShopCallsTests() : Wire(new(content: sm_content))
{
    private const string HAT_BOX = "morv2.today.hat_box";

    /// <summary>
    /// The game's content with some changes: tales can be picked only twice, throws are on sale every day, and so is a hat box, but only
    /// for an hour.
    /// </summary>
    private static readonly ContentLibrary sm_content = new(TestContent.Library.Index, template =>
    {
        (template as CatalogDefinitionTemplate)?.GetCatalogEntry("morv2.pick.tales")?.m_purchaseLimit = 2;
        (template as CatalogDefinitionTemplate)?.GetCatalogEntry("morv2.today.throws")?.m_weight = 1_000_000;
        if ((template as CatalogDefinitionTemplate)?.GetCatalogEntry(HAT_BOX) is { } offer)
        {
            offer.m_weight = 1_000_000;
            offer.m_duration = new() { m_length = 1, m_units = OfferDuration.Span.Hours };
        }
    });

    private static readonly int sm_today = TestContent.Id("shop/stores/today");
    private static readonly int sm_letters = TestContent.Id("shop/stores/letters");

    private StoreSaveData Records => Session.StoreSaveData;

    [Fact]
    public void A_purchase_is_charged_once_and_its_price_is_not_among_the_returned_changes()
    {
        Give(AMBER, 400);
        var amber = Session.GetBalance(AMBER);

        var answer = Buy("morv2.letters.one", "ZL-MORV2-BASIC-36", 2, amber: 300);

        var mods = answer.Mods!.CurrencyMods!.Mods!;
        Assert.Equal(["ZL-MORV2-BASIC-36"], mods.Select(mod => mod.ID));
        Assert.Equal((amber - 300, 2, 300), (Session.GetBalance(AMBER), Records.GetPurchaseCount("morv2.letters.one"),
            Session.UserSaveData.VipProgression.XP));

        // A repeated request gets the same response, and is neither charged nor granted again.
        Player.SendAgain();
        Player.AssertInStep();
    }

    [Theory]
    [InlineData("morv2.letters.ten", "ZL-MORV2-BASIC-36", 10, 1350, 1500)]
    [InlineData("morv2.letters.left_behind", "ZL-MORV2-LEFT-BEHIND", 1, 0, 0)]
    public void Each_item_bought_earns_the_VIP_points_of_its_catalogue_unless_it_is_free(
        string bundleSKU, string productID, int quantity, int amber, int points)
    {
        Give(AMBER, 1500);

        Buy(bundleSKU, productID, quantity, amber);

        Assert.Equal(points, Session.UserSaveData.VipProgression.XP);
    }

    [Theory]
    [InlineData("morv2.letters.one", "ZL-MORV2-BASIC-2", 1, InvalidRequest)] // another product
    [InlineData("morv2.letters.ten", "ZL-MORV2-BASIC-36", 1, InvalidRequest)] // a part of the bundle
    [InlineData("morv2.letters.one", "ZL-MORV2-BASIC-36", 0, InvalidRequest)]
    [InlineData("morv2.letters.one", "ZL-MORV2-BASIC-36", 9000, InvalidRequest)]
    [InlineData("morv2.letters.one", "ZL-MORV2-BASIC-36", 900, InsufficientFunds)]
    [InlineData("morv2.letters.none", "ZL-MORV2-BASIC-36", 1, BundleNotFound)]
    [InlineData("morv2.today.small_step", "ZL-MORV2-CARD-SMALL-STEP", 1, BundleNotFound)] // nothing is on sale yet
    [InlineData("morv2.patron.level_1", "ZL-MORV2-PATRON-1", 1, PurchaseDenied)]
    [InlineData("morv2.offers.the_full_set", "ZL-MORV2-OFFER-THE-FULL-SET", 1, BundleNotFound)] // not for new players
    [InlineData("morv2.marketing.for_the_road", "ZL-MORV2-OFFER-FOR-THE-ROAD", 1, PurchaseDenied)] // it wasn't offered
    [InlineData("morv2.letters.left_behind", "ZL-MORV2-LEFT-BEHIND", 2, PurchaseDenied)] // only one a day is free
    public void Nothing_can_be_bought_below_its_price(string bundleSKU, string productID, int quantity, VadivEdaServiceErrorCode refusal)
    {
        Give(AMBER, 1000);
        Ask<MORVVadivEdaResponse>(Request(bundleSKU, productID, quantity), refusal);
    }

    [Theory]
    [InlineData("morv2.three_small_things", "morv2.pick.broth", 2, InvalidRequest)] // one slot left out
    [InlineData("morv2.letters.one", "morv2.pick.broth", 3, InvalidRequest)] // at the price of something else
    [InlineData("morv2.three_small_things", "morv2.letters.ten", 3, InvalidRequest)] // not one of the things to choose from
    [InlineData("morv2.three_small_things", "morv2.pick.tales", 3, PurchaseDenied)] // more than the limit
    [InlineData("morv2.three_small_things", "morv2.pick.broth", 3, None)]
    public void A_bundle_is_bought_as_a_whole(string bundleSKU, string picked, int picks, VadivEdaServiceErrorCode expected)
    {
        Ask<ActivityResponse>(new CSRStartActivityRequest(TestContent.Id("activities/pick-three")));
        Give(AMBER, 200);
        Pay(AMBER, expected == None ? 80 : 0);

        Ask<MORVVadivEdaResponse>(Bundle(bundleSKU, picked, picks), expected);
    }

    [Fact]
    public void An_event_that_is_over_sells_no_bundles()
    {
        // The event is only for players who have had the crumbs for new players.
        Rig.Arrange(Player, call => call.Session.FinishBoards());
        Give(AMBER, 200);
        Rig.Clock.Advance(TimeSpan.FromDays(5));
        Player.PollActivities();
        var picking = Session.ActivityState.GetActivity<BuildAnOfferActivityTemplate>()!;
        Rig.Clock.Advance(picking.GetNextStartTime(Session.UtcNow) - Session.UtcNow);
        Player.PollActivities();
        Assert.True(picking.IsActive);

        // The game doesn't ask about events that are over. A purchase that was made in time may arrive a little later.
        Rig.Clock.Advance(picking.EndTime.AddMinutes(1) - Session.UtcNow);
        Pay(AMBER, 80);
        Ask<MORVVadivEdaResponse>(Bundle("morv2.three_small_things", "morv2.pick.broth", 3));
        Rig.Clock.Advance(TimeSpan.FromMinutes(5));
        Ask<MORVVadivEdaResponse>(
            Bundle("morv2.three_small_things", "morv2.pick.broth", 3), (VadivEdaServiceErrorCode)ShopServiceErrorCode.LoadOfferBundleFailed);
    }

    [Fact]
    public void A_request_about_nothing_is_refused()
    {
        Ask<VadivEdaResponse>(new TriggerLimitedTimeOffersRequest(), InvalidRequest);
        Ask<VadivEdaResponse>(new BuildOfferBundleListRequest(), InvalidRequest);
        Ask<VadivEdaResponse>(new OpenShopListAndPopulateRequest(), InvalidRequest);
        Ask<MORVVadivEdaResponse>(new CreateItemRequest { m_productID = AMBER }, InvalidRequest);
        Ask<MORVVadivEdaResponse>(new CreateItemRequest { m_productID = "nothing", m_quantity = 1 }, CreateProductFailed);
    }

    [Fact]
    public void The_loot_box_of_a_VIP_level_is_free_and_granted_once()
    {
        Rig.Arrange(Player, call => call.Changes.Give(AccountingHelpers.VIP_XP_SKU, 300));

        Buy("morv2.patron.level_2", "ZL-MORV2-PATRON-2", 1, amber: 0);

        Ask<MORVVadivEdaResponse>(Request("morv2.patron.level_2", "ZL-MORV2-PATRON-2", 1), PurchaseDenied);
        Ask<MORVVadivEdaResponse>(Request("morv2.patron.level_3", "ZL-MORV2-PATRON-3", 1), PurchaseDenied);
    }

    [Fact]
    public void Products_with_a_rising_price_are_bought_one_at_a_time()
    {
        const string THROWS_OF_TODAY = "morv2.today.throws";
        Give(GOLD, 9000);
        Assert.Contains(THROWS_OF_TODAY, Populate(sm_today));

        Ask<MORVVadivEdaResponse>(Request(THROWS_OF_TODAY, THROWS, 15), InvalidRequest);
        foreach (var price in new[] { 1200, 1500, 2000 })
            Buy(THROWS_OF_TODAY, THROWS, 5, gold: price);
    }

    [Fact]
    public void A_store_keeps_what_it_shows_until_its_next_refresh()
    {
        Give(AMBER, 100);
        Give(GOLD, 9000);
        var first = Populate(sm_today);
        Assert.Equal((7, 7), (first.Count, Catalog("today").Contents.Where(entry => first.Contains(entry.BundleSKU))
            .DistinctBy(entry => entry.PositionOverride).Count()));
        Rig.Restart();
        Assert.Equal(first, Populate(sm_today));

        // A bought item is sold out until the player pays for new goods.
        var bought = Catalog("today").GetCatalogEntry(first[0])!;
        var product = Session.Loader.Require<MORVItemDefinitionTemplate>(bought.GameItemID).ProductID;
        Buy(first[0]!, product, bought.Quantity, gold: (int)bought.m_costPerPurchase[0]);
        Ask<MORVVadivEdaResponse>(Request(first[0]!, product, bought.Quantity), PurchaseDenied);

        for (var i = 0; i < 3; i++)
            Refresh(amber: 20);
        var refusal = (VadivEdaServiceErrorCode)ShopServiceErrorCode.RefreshNotAllowed;
        Ask<MORVRefreshShopResponse>(new RefreshShopRequest { m_shopID = sm_today, m_manual = true }, refusal);
        Ask<MORVRefreshShopResponse>(new RefreshShopRequest { m_shopID = sm_today }, refusal);
        Assert.NotEqual(first, Populate(sm_today));

        Rig.Clock.Advance(TimeSpan.FromDays(1));
        Player.Load();
        var next = Populate(sm_today);
        Assert.Equal((0, 0), (Records.GetRefreshCount(sm_today), next.Sum(sku => Records.GetPurchaseCount(sku!))));
        Refresh(amber: 20);
    }

    [Fact]
    public void An_offer_that_has_ended_takes_up_no_place()
    {
        Assert.Contains(HAT_BOX, Populate(sm_today));
        Rig.Clock.Advance(TimeSpan.FromHours(2));
        Assert.DoesNotContain(HAT_BOX, Populate(sm_today));

        Rig.Clock.Advance(TimeSpan.FromDays(1));
        var next = Populate(sm_today);
        Assert.Equal((7, false), (next.Count, next.Contains(HAT_BOX)));
    }

    [Fact]
    public void Shards_that_would_only_be_converted_into_gold_are_not_sold()
    {
        var clippings = TestContent.Id("shop/stores/clippings");
        Assert.Equal(5, Populate(clippings).Count);

        Rig.Arrange(Player, call =>
        {
            foreach (var hero in call.Session.Combatants.ToList())
                call.Changes.Give(hero.GetTemplate(call.Session.Loader)!.m_associatedCurrency, 1000);
        });
        Rig.Clock.Advance(TimeSpan.FromDays(1));
        Assert.Empty(Populate(clippings));
    }

    [Fact]
    public void An_automatic_refresh_that_happens_meanwhile_costs_nothing()
    {
        Give(AMBER, 100);
        Populate(sm_today);
        Refresh(amber: 20);
        var amber = Session.GetBalance(AMBER);

        Rig.Clock.Advance(Rig.Clock.UtcNow.Date.AddDays(1) - Rig.Clock.UtcNow);
        Refresh(amber: 20);

        Assert.Equal((amber, 0), (Session.GetBalance(AMBER), Records.GetRefreshCount(sm_today)));
    }

    [Fact]
    public void New_settings_of_a_store_bring_new_products_and_nothing_is_sold_out()
    {
        Give(GOLD, 9000);
        var bought = Catalog("today").GetCatalogEntry(Populate(sm_today)[0])!;
        var product = Session.Loader.Require<MORVItemDefinitionTemplate>(bought.GameItemID).ProductID;
        Buy(bought.BundleSKU, product, bought.Quantity, gold: (int)bought.m_costPerPurchase[0]);
        Assert.Equal(1, Records.GetPurchaseCount(bought.BundleSKU));

        Rig.Arrange(Player, call => call.Database.Execute("UPDATE shelves SET Version = Version - 1"));
        Populate(sm_today);

        Assert.Equal(0, Records.GetPurchaseCount(bought.BundleSKU));
    }

    [Fact]
    public void A_closed_store_does_not_keep_the_others_closed()
    {
        var request = new OpenShopListAndPopulateRequest { m_shopIDList = [sm_letters, 12345] };
        var answer = Player.Ask<OpenShopListAndPopulateResponse>(VADIV_EDA_API, request.EndPoint, request);

        Assert.IsType<MORVOpenShopResponse>(answer.m_openShopResponses[sm_letters]);
        Assert.Equal(["morv2.letters.one", "morv2.letters.ten", "morv2.letters.left_behind"],
            Assert.IsType<MORVPopulateShopResponse>(answer.m_populateShopResponses[sm_letters]).Slots!);
        Assert.False(answer.m_openShopResponses[12345].IsSuccessful);
    }

    [Fact]
    public void An_offer_keeps_the_time_at_which_it_began()
    {
        Rig.Arrange(Player, call => call.Session.AddBoardState(
            new() { m_boardTID = TestContent.Id("boards/candle-row"), m_storyStepIndex = 99 }));
        var request = new TriggerLimitedTimeOffersRequest
        {
            m_offers = [new(TestContent.Id("shop/stores/offers"), "morv2.offers.walking_boots"), new(sm_letters, "morv2.letters.one"), new(5, "?")],
        };

        var first = Ask(Rig.Clock.UtcNow);
        Rig.Clock.Advance(TimeSpan.FromDays(6));
        Assert.Equal(first, Ask(first));
        Rig.Clock.Advance(TimeSpan.FromDays(2));
        var late = Player.Ask<TriggerLimitedTimeOffersResponse>(VADIV_EDA_API, request.EndPoint, request);
        Assert.Empty(late.StartTimes);

        DateTime Ask(DateTime expected)
        {
            var answer = Player.Ask<TriggerLimitedTimeOffersResponse>(VADIV_EDA_API, request.EndPoint, request);
            Assert.Equal(expected, Assert.Single(answer.StartTimes).Value);
            Session.SetOfferStartTimes(answer.StartTimes);
            Player.AssertInStep();
            return expected;
        }
    }

    [Fact]
    public void A_completed_board_can_bring_an_offer_that_lasts_three_days()
    {
        var completed = $"BoardComplete_{TestContent.Id("boards/the-wandering-hills")}";
        Give(AMBER, 100);
        var none = Player.Rest(ORDER_SERVICE, "getInterstitialOfferV2", ("event", "SomethingElse"));
        var granted = Player.Rest(ORDER_SERVICE, "getInterstitialOfferV2", ("event", completed));
        var offer = Player.Rest(ORDER_SERVICE, "getCatalog", ("locale", "de_DE"))["bundles"]!.Single();
        Assert.Equal((1112, "for-the-road"), ((int)none["status"]!, (string?)granted["publicRelIds"]![0]));
        Assert.Equal(("Etwas für unterwegs", 20, 1), ((string?)offer["title"], (int)offer["sale"]!, (int)offer["purchasable"]!));

        var things = Session.ItemSaveDatas.Count();
        Buy((string)offer["sku"]!, "ZL-MORV2-OFFER-FOR-THE-ROAD", 1, amber: 20);

        Assert.Equal(things + 1, Session.ItemSaveDatas.Count());
        Assert.Equal(1112, (int)Player.Rest(ORDER_SERVICE, "getInterstitialOfferV2", ("event", completed))["status"]!);
        Rig.Clock.Advance(TimeSpan.FromDays(3));
        Assert.Empty(Player.Rest(ORDER_SERVICE, "getCatalog")["bundles"]!);
    }

    [Fact]
    public void Videos_give_a_currency_a_limited_number_of_times_a_day_and_the_battle_bonus_once()
    {
        Rig.Arrange(Player, call =>
        {
            call.Changes.Charge([new(THROWS, 50)], "test");
            call.Session.AdsSaveData.m_dungeonAdRewards = [new(THROWS, 7)];
        });
        var throws = TestContent.Id("currencies/throws");
        Assert.Equal([0, 5, 5, 5], new[] { false, true, true, true }.Select(watched => Watch(new VideoAdRestoreCurrencyRequestMessage(throws, "run", watched))));
        Ask(new VideoAdRestoreCurrencyRequestMessage(throws, "run", true), PlayerDataResponseStatus.AdRestoreLimitReached);
        Assert.Equal([0, 7, 0], new[] { false, true, true }.Select(watched => Watch(new VideoAdCombatRewardsRequestMessage(0, "run", watched))));

        int Watch(object video)
        {
            var before = Session.GetBalance(THROWS);
            Ask(video);
            return Session.GetBalance(THROWS) - before;
        }
    }

    [Theory]
    [InlineData("CSRResetPurchaseCount", "morv2.letters.one", 0)]
    [InlineData("CSRResetPurchaseCount", "", 0)]
    [InlineData("CSRResetPurchaseCount", "another", 1)]
    [InlineData("CSRResetPurchaseCooldown", "", 1)]
    public void A_developer_can_reset_one_purchase_record_or_all_of_them(string command, string bundleSKU, int countLeft)
    {
        Give(AMBER, 400);
        Buy("morv2.letters.one", "ZL-MORV2-BASIC-36", 1, amber: 150);
        CSRRequest request = command == "CSRResetPurchaseCount" ? new CSRResetPurchaseCountRequest() : new CSRResetPurchaseCooldownRequest();
        request.m_bundleSKU = bundleSKU;

        Player.Ask<VadivEdaResponse>(VADIV_EDA_API, command, request);
        Player.Load();

        Assert.Equal(countLeft, Records.GetPurchaseCount("morv2.letters.one"));
    }

    private CatalogDefinitionTemplate Catalog(string name) =>
        Session.Loader.Require<CatalogDefinitionTemplate>(TestContent.Id($"shop/catalogs/{name}"));

    private static PurchaseProductRequest Request(string bundleSKU, string productID, int quantity) =>
        new() { m_bundleSKU = bundleSKU, m_productID = productID, m_quantity = quantity, m_transRefNum = $"{Guid.NewGuid()}" };

    private PurchaseProductRequest Bundle(string bundleSKU, string picked, int picks)
    {
        var request = Request(bundleSKU, Session.Loader.Require<MORVItemDefinitionTemplate>(
            TestContent.Id("shop/bundles/three-small-things-item")).ProductID, 1);
        request.m_customData = new OfferBundleRequestData
        {
            OfferBundleTemplateID = TestContent.Id("shop/bundles/three-small-things"),
            OfferBundleSelections = [.. Enumerable.Repeat(new OfferBundleSelection(5, picked, BROTH), picks)],
        };
        return request;
    }

    /// <summary>Buys as the game does, which subtracts the price first.</summary>
    private MORVVadivEdaResponse Buy(string bundleSKU, string productID, int quantity, int amber = 0, int gold = 0)
    {
        Pay(AMBER, amber);
        Pay(GOLD, gold);
        return Ask<MORVVadivEdaResponse>(Request(bundleSKU, productID, quantity));
    }

    private void Refresh(int amber)
    {
        Pay(AMBER, amber);
        Ask<MORVRefreshShopResponse>(new RefreshShopRequest { m_shopID = sm_today, m_manual = true });
    }

    private List<string?> Populate(int storeID)
    {
        var request = new PopulateShopRequest { m_shopID = storeID };
        var answer = Player.Ask<MORVPopulateShopResponse>(VADIV_EDA_API, request.EndPoint, request);
        Session.Apply(answer.InventoryModMessage, request.EndPoint);
        Player.AssertInStep();
        return answer.m_slots!;
    }

    private void Pay(string currency, int amount) =>
        Session.Exchange.GetCurrency(currency)!.Subtract(amount, new(Platform.Accounting.LedgerReason.Purchase, Source: "test"));
}
