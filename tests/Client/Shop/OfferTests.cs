using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class OfferTests : IDisposable
{
    private const string BOOTS = "morv2.offers.walking_boots", BREAKFAST = "morv2.offers.heros_breakfast";

    private readonly GameRig m_game = new();

    private static OfferManager Offers => OfferManager.Instance;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void An_offer_with_a_picture_from_the_web_shows_it_once_it_has_loaded()
    {
        var tile = AssetFactory.Instance.InstantiateAsset(TestContent.Id("screens/Home/HomeDMFeatureEntry"), UICanvas.GetUICanvas("Screens")!.Owner)!
            .Get<HomeDMFeatureEntry>()!;
        tile.Initialize(new PicturedOffer($"{m_game.Service.Address}/news/low-tide.png"), new Tiles());
        var icon = tile.Owner.Find("m_icon")!;
        Assert.False(icon.IsActive);

        m_game.RunUntil(() => icon.IsActive);
        Assert.NotNull(icon.Get<Image>()!.Sprite);
    }

    [Fact]
    public void Offers_open_when_the_player_comes_home_until_each_was_bought_or_dismissed()
    {
        Begin(amber: 60);
        while (!Offers.UsedCooldownOverride)
            Offers.UpdateCurrentOffers(force: false);
        Offers.UpdateCurrentOffers(force: true);
        Assert.Equal([BOOTS, BREAKFAST], Offers.CurrentOffers.Select(offer => offer.OfferSKU));

        // After a purchase, the other one follows. It is too expensive now.
        GameManager.Instance.SetNextPhase(new HomePhase());
        m_game.Click("OfferPopupUI/m_buttonAnchor", "RewardsUI/m_back");
        Assert.Equal([BREAKFAST], Offers.CurrentOffers.Select(offer => offer.OfferSKU));
        m_game.Click("OfferPopupUI/m_buttonAnchor", "MessageBox/confirm", "OfferPopupUI/m_back");
        Assert.Equal((false, true), (Offers.HasUnseenOffers, Offers.CurrentOffers.Count == 1));
        Assert.NotNull(UiDriver.Look().Control("HomeUI/play"));
        m_game.AssertInStep();

        // An offer that was declined doesn't appear by itself again.
        Offers.UpdateCurrentOffers(force: true);
        m_game.Enter(new HomePhase());
        Assert.False(UIManager.Instance.IsOpen<OfferPopupUI>());
    }

    [Fact]
    public void The_console_reports_that_there_are_no_offers_only_if_none_opens()
    {
        const string none = "No offers available to display";
        Begin(amber: 0);
        PlayerDataManager.Instance.MarkOfferSeen(BOOTS, true);
        var console = new TypedConsole(m_game);
        Assert.DoesNotContain(none, console.Type("ShopCheckForOffersNow").Said);
        m_game.Click("OfferPopupUI/m_back");
        Assert.Contains(none, console.Type("ShopCheckForOffersNow").Said);
    }

    [Fact]
    public void A_new_offer_also_greets_a_player_who_has_just_started_the_game()
    {
        Begin(amber: 0);
        m_game.Restart();
        m_game.Enter(new LobbyPhase());
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is HomePhase && LoadingScreen.IsHidden);
        Assert.True(UIManager.Instance.IsOpen<OfferPopupUI>());
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.5f)]
    public void An_offer_appears_together_with_the_hub_and_makes_room_for_the_next_one(float frame)
    {
        Begin(amber: 0);
        Offers.UpdateCurrentOffers(force: true);
        GameManager.Instance.SetNextPhase(new HomePhase());
        m_game.RunUntil(() => LoadingScreen.IsShown);
        while (!LoadingScreen.IsHidden)
        {
            // An impatient player clicks on the loading screen.
            Click(new(640, 360));
            m_game.App.Frame(frame);
        }
        Assert.Equal(BOOTS, Shown());

        m_game.App.Run(0.2f, frame);
        Click(PlaceOf("m_back"));
        m_game.App.Run(4, frame);
        Assert.Equal(BREAKFAST, Shown());

        static string? Shown() => UIManager.Instance.GetUI<OfferPopupUI>()?.Offer?.OfferSKU;

        static void Click(Vector2 point)
        {
            Input.Feed(new(Key.Mouse0, true, point));
            Input.Feed(new(Key.Mouse0, false, point));
        }
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.5f)]
    public void An_offer_that_opens_under_the_mouse_is_not_bought_by_accident(float frame)
    {
        Begin(amber: 60);
        Offers.UpdateCurrentOffers(force: true);
        Offers.GetOfferForSKU(BOOTS)!.OpenOffer();
        m_game.Rest();
        var price = PlaceOf("m_buttonAnchor");
        // The button "Not now" would keep the offer from opening again.
        UIManager.CloseUI(UIManager.Instance.GetUI<OfferPopupUI>());
        m_game.Rest();
        GameManager.Instance.SetNextPhase(new HomePhase());
        Input.Feed(new(Key.None, false, price));
        m_game.RunUntil(() => LoadingScreen.IsShown);
        while (!LoadingScreen.IsHidden)
            m_game.App.Frame(frame);

        // By the time the player sees the first picture, the next frame has begun.
        m_game.App.Frame(frame);
        Press();
        Assert.Equal(60, m_game.Session.GetBalance(AMBER));
        Press();
        Assert.Equal(0, m_game.Session.GetBalance(AMBER));

        void Press()
        {
            Input.Feed(new(Key.Mouse0, true, price));
            Input.Feed(new(Key.Mouse0, false, price));
            m_game.App.Run(3, frame);
            m_game.Settle();
        }
    }

    [Fact]
    public void A_tier_filled_by_an_offer_is_shown_before_the_hub_can_be_used()
    {
        BuyWhatFillsAPlate();

        UiDriver.Find<CoreButton>("RewardsUI/m_back").Press();
        for (; !UIManager.Instance.IsOpen<TieredSpenderUI>(); m_game.App.Frame(1 / 60f))
            Assert.Null(UiDriver.Look().Control("HomeUI/play"));
    }

    [Theory]
    [InlineData(1 / 60f, 0.1f)]
    [InlineData(1 / 60f, 0.2f)]
    [InlineData(0.15f, 0.15f)]
    [InlineData(0.15f, 0.3f)]
    public void A_click_on_a_price_that_is_still_moving_buys_nothing(float frame, float pause)
    {
        Begin(amber: 60);
        Offers.UpdateCurrentOffers(force: true);
        var offer = Offers.GetOfferForSKU(BOOTS)!;
        offer.OpenOffer();
        m_game.Rest();
        var price = PlaceOf("m_buttonAnchor");
        m_game.Click("OfferPopupUI/m_back");

        offer.OpenOffer();
        m_game.App.Run(pause, frame);
        Input.Feed(new(Key.None, false, price));
        Input.Feed(new(Key.Mouse0, true, price));
        Input.Feed(new(Key.Mouse0, false, price));
        m_game.App.Run(3, frame);

        Assert.Equal(0, m_game.Web.Count("PurchaseProduct"));
        Assert.True(UIManager.Instance.IsOpen<OfferPopupUI>());
    }

    [Fact]
    public void The_price_of_a_bought_offer_stays_disabled_while_the_offer_closes()
    {
        Begin(amber: 60);
        Offers.UpdateCurrentOffers(force: true);
        Offers.GetOfferForSKU(BOOTS)!.OpenOffer();
        m_game.Rest();
        var price = UiDriver.Find<CoreButton>("OfferPopupUI/m_buttonAnchor");
        var page = price.Owner.GetAbove<UIScreen>()!;
        m_game.Web.LoseAnswers("PurchaseProduct", 1);

        price.Press();
        m_game.RunUntil(() => page.State == UIState.Closing);
        m_game.App.Frame(1 / 60f);
        Assert.True(price.IsBusy);
    }

    [Fact]
    public void On_a_slow_machine_the_bar_of_the_hub_never_covers_another_page()
    {
        const float SLOW_FRAME = 0.5f;
        BuyWhatFillsAPlate();

        UiDriver.Find<CoreButton>("RewardsUI/m_back").Press();
        while (!UIManager.Instance.IsOpen<TieredSpenderUI>())
            m_game.App.Frame(SLOW_FRAME);
        Assert.Null(Scene.Find("m_defaultPanel"));
    }

    [Fact]
    public void A_hero_joins_with_the_stars_that_the_offer_shows()
    {
        ShopShot.Open(m_game, "offers");
        m_game.Arrange(call => call.Changes.Give(AMBER, 900));
        Offers.UpdateCurrentOffers(force: true);
        Offers.GetOfferForSKU("morv2.offers.the_full_set")!.OpenOffer();
        m_game.Rest();
        Assert.Equal("stars ****-----", UiDriver.Find<Image>("CharacterOfferPopup/m_rankVisual").Style);

        m_game.Click("CharacterOfferPopup/m_buttonAnchor", "RewardsUI/m_back");
        Assert.Equal(3, m_game.Session.GetOwnedHero(TestContent.Id("heroes/sister-ombeline"))!.Progress.HeroRank);
    }

    [Fact]
    public void On_a_board_a_new_offer_waits_until_no_other_page_is_open_and_nothing_is_pressed()
    {
        Begin(amber: 60);
        new BoardPlayer(m_game, board: "standing-water").Continue();
        OptionsUI.OpenUI();
        Offers.UpdateCurrentOffers(force: true);
        m_game.App.Run(1);
        Assert.False(UIManager.Instance.IsOpen<OfferPopupUI>());

        Input.Feed(new(Key.Mouse0, true, new(640, 400)));
        UIManager.CloseUI(UIManager.Instance.GetUI<OptionsUI>());
        m_game.App.Run(1);
        Assert.False(UIManager.Instance.IsOpen<OfferPopupUI>());

        Input.Feed(new(Key.Mouse0, false, new(640, 400)));
        m_game.RunUntil(() => UIManager.Instance.IsOpen<OfferPopupUI>());

        // After a purchase, the next one waits for the next search.
        m_game.Click("OfferPopupUI/m_buttonAnchor", "RewardsUI/m_back");
        m_game.App.Run(12);
        Assert.Equal((false, true), (UIManager.Instance.IsOpen<OfferPopupUI>(), Offers.HasUnseenOffers));
    }

    [Fact]
    public void The_next_search_for_offers_waits_for_the_cooldown_except_for_one_after_the_start()
    {
        Begin(amber: 0);
        Assert.False(Offers.UsedCooldownOverride);
        Assert.True(Offers.CurrentOffers.Count > 0 || FindsOffers());

        var searches = 0;
        Offers.OnOffersUpdated += () => searches++;
        m_game.Session.NextOfferCheckTime = m_game.Session.UtcNow.AddHours(1);
        Offers.UpdateCurrentOffers(force: false);
        Offers.UpdateCurrentOffers(force: false);
        Assert.Equal(1, searches);

        m_game.Session.NextOfferCheckTime = m_game.Session.UtcNow.AddSeconds(-1);
        Offers.UpdateCurrentOffers(force: false);
        Assert.Equal(2, searches);
    }

    [Fact]
    public void An_offer_triggered_by_an_event_is_found_by_the_next_search_and_follows_a_change_of_language()
    {
        const string FOR_THE_ROAD = "morv2.marketing.for_the_road";
        Begin(amber: 0);
        m_game.Arrange(call => MarketingOffers.Grant(call.Transaction, call.Account, MarketingOffers.Of(call.Session)!.Find(FOR_THE_ROAD)!));
        MORVCatalogManager.Instance!.ForceUpdateCatalog();
        m_game.RunUntil(() => !MORVCatalogManager.Instance.IsLoading && Platform.Store.Catalog.Instance.GetItem(FOR_THE_ROAD) is not null);
        Offers.UpdateCurrentOffers(force: true);
        Assert.True(Offers.HasUnseenOffers);

        // The offer has another text in another language.
        var item = Offers.GetOfferForSKU(FOR_THE_ROAD)!.StoreItem;
        MORVCatalogManager.Instance.ForceUpdateCatalog();
        m_game.RunUntil(() => Offers.GetOfferForSKU(FOR_THE_ROAD)!.StoreItem != item);
    }

    [Fact]
    public void An_offer_disappears_once_its_contents_were_bought_on_a_shelf_or_the_player_has_outgrown_it()
    {
        Begin(amber: 60);
        Offers.UpdateCurrentOffers(force: true);

        var shop = new TestShop(TestContent.Id("shop/stores/offers"));
        m_game.Settle();
        shop.Framework.PurchaseItem(BOOTS, 1, null);
        m_game.RunUntil(() => Offers.GetOfferForSKU(BOOTS) is null);
        Assert.Equal([BREAKFAST], Offers.CurrentOffers.Select(offer => offer.OfferSKU));

        m_game.Arrange(call => BoardBot.Train(call.Session, 30));
        Assert.Empty(Offers.CurrentOffers);
    }

    [Fact]
    public void An_expired_offer_cannot_be_bought_and_leaves_its_place_in_the_hub_to_others()
    {
        ShopShot.Open(m_game, "offers");
        Offers.UpdateCurrentOffers(force: true);
        var ending = Offers.GetOfferForSKU(BOOTS)!;
        m_game.Advance(ending.GetExpireTime() - m_game.Session.UtcNow - TimeSpan.FromMinutes(1));
        Offers.UpdateCurrentOffers(force: true);
        m_game.Enter(new HomePhase());
        ending.OpenOffer();
        m_game.Rest();
        Assert.NotNull(UiDriver.Look().Control("OfferPopupUI/m_buttonAnchor"));

        m_game.Advance(TimeSpan.FromMinutes(2));
        m_game.RunUntil(() => Offers.GetOfferForSKU(BOOTS) is null, atMost: 12);
        Assert.Null(UiDriver.Look().Control("OfferPopupUI/m_buttonAnchor"));
        m_game.Click("OfferPopupUI/m_back");
        Assert.NotNull(UiDriver.Look().Control("HomeUI/offers/open"));
    }

    [Fact]
    public void An_offer_triggered_by_an_event_leaves_the_hub_once_it_was_bought()
    {
        m_game.Arrange(call => call.Changes.Give(AMBER, 20));
        new OfferAfterBoardShot().Show(m_game);
        Assert.Single(Offers.CurrentOffers);

        m_game.Click("OfferPopupUI/m_buttonAnchor", "RewardsUI/m_back");
        Assert.Empty(Offers.CurrentOffers);
    }

    [Fact]
    public void Searches_for_a_product_list_offers_first_and_without_those_that_were_bought()
    {
        Begin(amber: 60);
        m_game.Enter(new HomePhase());
        Assert.Equal(["Goal", "SpecialMarket", "Store", "Store"], FindThrows()); // the second one is in the store for offers, which has been visited

        Offers.UpdateCurrentOffers(force: true);
        Assert.Equal(["Offer", "Goal", "SpecialMarket", "Store"], FindThrows());

        m_game.Click("Offer/m_goButton", "OfferPopupUI/m_buttonAnchor", "RewardsUI/m_back");
        Assert.Equal(["Goal", "SpecialMarket", "Store"], FindThrows());
    }

    [Fact]
    public void A_store_that_cannot_be_opened_contains_nothing()
    {
        Begin(amber: 60);
        m_game.Enter(new HomePhase());
        m_game.Web.LoseAnswers("OpenShopList", 1000);
        FindAnyItemUI.OpenUI(m_game.Session.GetCurrencyTemplate(AccountingHelpers.DICEROLLS_CURRENCY));
        m_game.RunUntil(() => UiDriver.Find<EntryListElement>("FindAnyItemUI/m_loadingShopEntryAnchor").EntryCount == 0, atMost: 120);
        m_game.App.Errors.Clear();
        Assert.Equal(["Goal", "SpecialMarket", "Store"], Rows());
    }

    private static bool FindsOffers()
    {
        Offers.UpdateCurrentOffers(force: true);
        return Offers.CurrentOffers.Count > 0;
    }

    private List<string> FindThrows()
    {
        UIManager.CloseUI(UIManager.Instance.GetUI<FindAnyItemUI>());
        m_game.Rest();
        FindAnyItemUI.OpenUI(m_game.Session.GetCurrencyTemplate(AccountingHelpers.DICEROLLS_CURRENCY));
        m_game.Rest();
        return Rows();
    }

    private static List<string> Rows() =>
        [.. UiDriver.Find<EntryListElement>("FindAnyItemUI/m_findEntryAnchor").GetEntryList<FindEntry>().Select(row => row.Owner.Name)];

    /// <summary>Buys the only offer that greets the player, so that its rewards are shown on the hub and the first event reaches a tier.</summary>
    private void BuyWhatFillsAPlate()
    {
        Begin(amber: 60);
        m_game.Enter(new HomePhase());
        MORVActivityManager.Instance.CSRStartActivity(TestContent.Id("activities/bread-crumbs"), new CSRActivityNetworkErrorHandler(null));
        m_game.Click("TieredSpenderInfoUI/m_back", "ResourcesUI/m_fullScreenPanel/m_closeAnchor");
        Offers.UpdateCurrentOffers(force: true);
        Offers.GetOfferForSKU(BREAKFAST)!.DismissOffer();
        GameManager.Instance.SetNextPhase(new HomePhase());
        m_game.Click("OfferPopupUI/m_buttonAnchor");
    }

    /// <summary>Returns the middle of a control of the open offer.</summary>
    private static Vector2 PlaceOf(string control) => UiDriver.Look().Control($"OfferPopupUI/{control}")!.Value.Middle;

    /// <summary>Sets up a player who has got far enough for the offers with throws and tales.</summary>
    private void Begin(int amber) => m_game.Arrange(call =>
    {
        call.Changes.Apply(new CurrencyModification_CSRSet { ID = AMBER, Balance = amber });
        foreach (var board in new[] { "candle-row", "the-post-road", "the-kiln-hills" })
            call.Session.AddBoardState(new() { m_boardTID = TestContent.Id($"boards/{board}"), m_storyStepIndex = 99 });
        Traveller.EndFirstSpenderEvent(call.Session);
    });

    private sealed class PicturedOffer(string address) : IOffer
    {
        private readonly MORVShopItem m_item = new(new() { Title = "Two things", Sku = "two", ImagePath = address }, null, null);

        public MORVShopItem GetShopItem() => m_item;

        public DateTime GetExpireTime() => GameManager.Session.UtcNow.AddHours(1);

        public void OpenOffer()
        {
        }
    }

    private sealed class Tiles : IOfferTiles
    {
        public bool DenyEntryClick => false;
    }
}
