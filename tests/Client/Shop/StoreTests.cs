using Platform.Store;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class StoreTests : IDisposable
{
    private static readonly int sm_today = TestContent.Id("shop/stores/today");
    private static readonly int sm_letters = TestContent.Id("shop/stores/letters");
    private static readonly int sm_patron = TestContent.Id("shop/stores/patron");
    private static readonly int sm_offers = TestContent.Id("shop/stores/offers");

    private readonly GameRig m_game = new();

    private GameSession Session => m_game.Session;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Several_stores_can_be_opened_together_and_each_reports_its_result()
    {
        List<string> told = [];
        var shops = new[] { sm_letters, 0, 12345, sm_patron }
            .ToDictionary(id => id, id => (ShopFrameworkClient)new MORVShopFrameworkClient(new Listener(id, told)));

        ShopFrameworkClient.OpenShopListAndPopulate(shops, id => told.Add($"done {id}"));
        m_game.Settle();

        Assert.Equal(["done 0", $"{sm_letters} opened", "12345 closed", $"{sm_patron} opened",
            $"{sm_letters} filled", $"{sm_letters} 0", $"{sm_letters} 1", $"{sm_letters} 2", $"done {sm_letters}", "done 12345",
            $"{sm_patron} filled", .. Enumerable.Range(0, 10).Select(slot => $"{sm_patron} {slot}"), $"done {sm_patron}"], told);
    }

    [Fact]
    public void A_refresh_is_charged_and_an_unaffordable_one_is_not_requested()
    {
        m_game.Arrange(call => call.Changes.Give(AMBER, 40 - call.Session.GetBalance(AMBER)));
        var shop = new TestShop(sm_today);
        m_game.Settle();
        var first = shop.Slots.Values.Select(item => item.SKU).ToList();
        var balance = Session.GetBalance(AMBER);

        shop.Framework.RefreshShop(manual: true);
        m_game.Settle();
        Assert.Equal(["opened", "7 slots", "refreshed"], shop.Told);
        Assert.NotEqual(first, shop.Slots.Values.Select(item => item.SKU));
        Assert.Equal((balance - 20, 20), (Session.GetBalance(AMBER), shop.Framework.GetLastRefreshCost().m_currentPrice));
        m_game.AssertInStep();

        while (shop.Framework.CanRefreshManual(ignoreCost: false))
        {
            shop.Framework.RefreshShop(manual: true);
            m_game.Settle();
        }
        var asked = m_game.Web.Count("RefreshShop");
        shop.Framework.RefreshShop(manual: true);
        m_game.Settle();
        Assert.Equal(("not refreshed", asked), (shop.Told[^1], m_game.Web.Count("RefreshShop")));
    }

    [Fact]
    public void Stores_that_are_not_open_report_their_free_goods()
    {
        Assert.Equal((false, false, true), (Free(), Unseen(), MORVShopFrameworkClient.CanRefreshAuto(sm_today)));

        m_game.Arrange(call =>
        {
            call.Changes.Give(AccountingHelpers.VIP_XP_SKU, 100);
            call.Session.AddBoardState(new() { m_boardTID = TestContent.Id("boards/candle-row"), m_storyStepIndex = 99 });
        });
        _ = new TestShop(sm_offers);
        _ = new TestShop(sm_today);
        m_game.Settle();
        Assert.Equal((true, true, false), (Free(), Unseen(), MORVShopFrameworkClient.CanRefreshAuto(sm_today)));

        Assert.Equal((3, null), (MORVShopFrameworkClient.GetVIPCatalogEntry(3)?.VIPLevel, MORVShopFrameworkClient.GetVIPCatalogEntry(11)));

        PlayerDataManager.Instance.MarkOfferSeen("morv2.offers.walking_boots", queueUpdate: false);
        Assert.False(Unseen());

        static bool Free() => MORVShopFrameworkClient.HasPurchasableFreeItem(sm_patron);
        static bool Unseen() => MORVShopFrameworkClient.HasUnseenTimedOffer(sm_offers);
    }

    [Fact]
    public void Daily_free_goods_are_announced_before_the_store_is_opened_again()
    {
        var shop = new TestShop(sm_letters);
        m_game.Settle();
        Assert.True(MORVShopFrameworkClient.HasPurchasableFreeItem(sm_letters));
        bool? isBought = null;
        shop.Framework.PurchaseItem("morv2.letters.left_behind", 1, success => isBought = success);
        m_game.RunUntil(() => isBought is not null);
        Assert.Equal((true, false), (isBought, MORVShopFrameworkClient.HasPurchasableFreeItem(sm_letters)));

        m_game.Advance(TimeSpan.FromDays(1));
        Assert.True(MORVShopFrameworkClient.HasPurchasableFreeItem(sm_letters));
    }

    [Fact]
    public void Free_goods_are_marked_from_the_first_evening_and_also_after_the_catalogues_were_reloaded()
    {
        m_game.Enter(new HomePhase());
        Assert.True(AlertDispatcher.IsAlertActive("FreeItemInShopContentData", Session.ShopSettings.GetContentDataForStore(sm_letters)));

        AssetCacher.Instance.ResetCache();
        List<CatalogEntry> free = [];
        MORVShopFrameworkClient.AllFreeItems(free, ignoreCanPurchase: false);
        Assert.All(free, entry => Assert.True(AlertDispatcher.IsAlertActive("FreeItem", entry)));
        Assert.NotEmpty(free);
    }

    [Fact]
    public void The_hub_marks_new_free_goods_by_itself()
    {
        m_game.Advance(Session.UtcNow.Date.AddDays(1).AddMinutes(-2) - Session.UtcNow);
        m_game.Enter(new HomePhase());
        var shop = new TestShop(sm_letters);
        m_game.Settle();
        var isBought = false;
        shop.Framework.PurchaseItem("morv2.letters.left_behind", 1, success => isBought = success);
        m_game.RunUntil(() => isBought);
        Assert.False(IsMarked());

        m_game.Advance(TimeSpan.FromMinutes(2));
        m_game.RunUntil(IsMarked, atMost: 20);

        static bool IsMarked() => AlertDispatcher.IsAlertActive("AnyStoreHasFreeItem");
    }

    [Theory]
    [InlineData("1-monthly", 0, "2030-03-15T10:00", "2030-04-01")]
    [InlineData("1-weekly", 0, "2030-03-13T10:00", "2030-03-17")] // a Wednesday
    [InlineData("1-weekly", 0, "2030-03-17T10:00", "2030-03-24")]
    [InlineData("1-daily", 3600, "2030-03-13T10:00", "2030-03-14")]
    [InlineData("", 3600, "2030-03-13T10:00", "2030-03-13T11:00")]
    [InlineData("2-daily", 0, "2030-03-13T10:00", "0001-01-01")]
    [InlineData("1-lifetime;1-daily", 0, "2030-03-13T10:00", "9999-12-31T23:59:59.9999999")]
    public void A_limit_names_the_day_of_the_next_purchase(string limits, int cooldown, string bought, string next)
    {
        var letters = Session.Loader.Require<MORVItemDefinitionTemplate>(TestContent.Id("currencies/letters"));
        var entry = new CatalogEntry { m_bundleSKU = "x", m_gameItemID = letters.TID, m_periodicityTags = limits, m_cooldownTime = cooldown };
        Session.TrackPurchase("x", letters.TID, DateTime.Parse(bought), 1);

        Assert.Equal(DateTime.Parse(next), new MORVShopItem(null, entry, letters).GetNextPurchaseTime());
    }

    [Fact]
    public void A_game_whose_clock_is_ahead_ends_no_day_by_itself()
    {
        m_game.Service.Clock.Advance(TimeSpan.FromDays(-2));
        m_game.Arrange(call => call.Session.TrackPurchase("", TestContent.Id("currencies/letters"), call.UtcNow, 1));

        _ = new TestShop(sm_letters);
        m_game.AssertInStep();
    }

    [Fact]
    public void Stores_are_listed_among_the_places_where_a_product_is_found()
    {
        var store = OnScreen.Of<IFindUILocation>(Session.Loader.Require<MORVStoreTemplate>(sm_letters))!;
        Assert.Equal(("Letters", "Letters", null), (store.GetFindUIName("morv2.letters.ten", FindLocationTypes.Store, false)?.Text,
            store.GetFindUIName(null, FindLocationTypes.Market, false)?.Text, store.GetFindUIName("?", FindLocationTypes.Store, false)));
        Assert.Equal(1350, store.GetPricingDatas("morv2.letters.ten", FindLocationTypes.Store)![0].m_currentPrice);
        Assert.Equal((true, false, true), (store.GetShowInFindUI("Generic", FindLocationTypes.GenericStore),
            store.GetShowInFindUI("?", FindLocationTypes.Store), store.GetShowInFindUI("morv2.letters.one", FindLocationTypes.Store)));
        Assert.Equal((true, false, false), (store.CanGoToLocation("", FindLocationTypes.Store),
            store.CanGoToLocation("", FindLocationTypes.SpecialMarket), store.CanGoToLocation("", FindLocationTypes.Goal)));
    }

    [Fact]
    public void Changes_that_arrive_between_a_refresh_and_its_display_are_not_undone()
    {
        m_game.Arrange(call => call.Changes.Give(AMBER, 500));
        var shop = new TestShop(sm_today);
        m_game.Settle();

        // Each response says when the throws start to regenerate.
        m_game.Advance(TimeSpan.FromMinutes(1));
        m_game.App.ResponseDelay = 1;
        shop.Framework.RefreshShop(manual: true);
        PlayerDataManager.Instance.LoadNewBoard(TestContent.Id("boards/candle-row"), _ => { }, new SilentNetworkErrorHandler());
        m_game.App.Run(0.5f);
        m_game.Advance(TimeSpan.FromMinutes(1));
        m_game.App.ResponseDelay = 0;
        m_game.Settle();

        Assert.Equal("refreshed", shop.Told[^1]);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_developer_command_changes_game_and_service_or_neither()
    {
        _ = new TestShop(sm_today);
        m_game.Settle();
        var shop = new MORVShopFrameworkClient();

        shop.CSRResetRefresh(0);
        m_game.Settle();
        Assert.Equal("CSR commands disabled", m_game.App.Errors.Single().Text.Split(": ")[^1]);
        m_game.App.Errors.Clear();
        Assert.NotEqual(default, Session.GetLastRefreshTime(sm_today));

        Session.Switches.CSREnabled = true;
        shop.CSRResetRefresh(0);
        m_game.Settle();
        Assert.Equal(default, Session.GetLastRefreshTime(sm_today));
        m_game.AssertInStep();
    }

    private sealed class Listener(int id, List<string> told) : IShopFrameworkListener
    {
        public void OnShopOpened(OpenShopResponse? response)
        {
            ShopHelpers.DoCommonOpenShopResponse(response);
            told.Add($"{id} {(response is null ? "closed" : "opened")}");
        }

        public void OnShopPopulated(PopulateShopResponse? response) => told.Add($"{id} {(response is null ? "empty" : "filled")}");

        public void OnPopulateItem(Item sku, CatalogEntry entry, ItemDefinitionTemplate? item, int slot) => told.Add($"{id} {slot}");

        public void OnPopulateOffer(Item offer, int slot) => throw new NotSupportedException();

        public void OnOffersRetrieved(IReadOnlyList<TimedOffer>? offers) => throw new NotSupportedException();

        public void OnShopRefreshed(VadivEdaResponse? response) => throw new NotSupportedException();
    }
}
