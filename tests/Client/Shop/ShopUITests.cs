using Platform.Login;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class ShopUITests : IDisposable
{
    private const string LETTERS = "ZL-MORV2-BASIC-36", LETTER_CARDS = "ShopUI/m_horitzontalCenteredLayoutInfo", GRID = "ShopUI/m_gridLayoutInfo";

    private readonly GameRig m_game = new();

    private GameSession Session => m_game.Session;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_hubs_button_leads_into_the_shop_where_things_are_bought()
    {
        Begin(amber: 400, gold: 9000);
        m_game.Click("HomeUI/shop");
        Assert.Equal(7, Shelf(GRID).NodeCount);
        var bought = Shelf(GRID).GetCullNode<ShopDisplayPanelCullNodeData>(0)!.ShopItem;

        m_game.Click($"{GRID}/m_buttonAnchor", "RewardsUI/m_back");
        Assert.Equal((1, 7), (Session.GetPurchaseCount(bought.SKU), Shelf(GRID).NodeCount));
        Assert.True(bought.ReachedPurchaseLimit());

        m_game.Click("ShopUI/letters", $"{LETTER_CARDS}/m_buttonAnchor", "RewardsUI/m_back");
        Assert.Equal((1, 250), (Session.GetBalance(LETTERS), Session.GetBalance(AMBER)));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_counter_includes_what_was_bought_before_its_card_is_closed()
    {
        Begin(amber: 400, gold: 9000);
        m_game.Click("HomeUI/shop", "ShopUI/letters");
        UiDriver.Click($"{LETTER_CARDS}/m_buttonAnchor");
        m_game.RunUntil(UIManager.Instance.IsOpen<RewardsUI>);
        Assert.Equal(1, CurrencyHelpers.GetCurrencyBalance(Session.GetCurrencyTemplate(LETTERS)));

        m_game.Rest();
        UiDriver.Click("RewardsUI/m_back");
        Assert.False(SKUTravel.IsTraveling);
    }

    [Fact]
    public void Further_clicks_after_collecting_a_reward_do_not_buy_the_product_below()
    {
        Begin(amber: 0, gold: 9000);
        m_game.Click("HomeUI/shop", $"{GRID}/m_buttonAnchor", "RewardsUI/m_back");
        var gold = Session.GetBalance(GOLD);
        for (var i = 0; i < 6; i++)
        {
            m_game.App.Run(1.2f);
            UiDriver.ClickAgain();
        }
        Assert.Equal(gold, Session.GetBalance(GOLD));

        // A player who has had time to look can buy there.
        m_game.App.Run(2.5f);
        UiDriver.ClickAgain();
        m_game.RunUntil(() => Session.GetBalance(GOLD) < gold);
    }

    [Fact]
    public void A_player_who_lacks_letters_is_led_to_the_shop_and_returns_with_them()
    {
        var wentOn = 0;
        Begin(amber: 300, gold: 9000);
        NotEnoughCurrencyUI.OpenUI(Session.GetCurrencyTemplate(LETTERS), 1, () => wentOn++);
        m_game.Click("NotEnoughCurrencyUI/m_openStoreBtnAnchor");
        Assert.Equal(3, Shelf(LETTER_CARDS).NodeCount);

        // Other purchases don't count, because the player came for letters.
        m_game.Click("ShopUI/today", $"{GRID}/m_buttonAnchor", "RewardsUI/m_back", "ShopUI/m_back");
        Assert.Equal(0, wentOn);

        NotEnoughCurrencyUI.OpenUI(Session.GetCurrencyTemplate(LETTERS), 1, () => wentOn++);
        m_game.Click("NotEnoughCurrencyUI/m_openStoreBtnAnchor", $"{LETTER_CARDS}/m_buttonAnchor", "RewardsUI/m_back");
        m_game.Click("VipUI/m_back"); // buying that much amber makes the player a patron
        Assert.Equal("1", TextOf("ResourcesUI/m_vipPanelAnchor/m_levelText"));
        m_game.Click("ShopUI/m_back");
        Assert.Equal((1, 1), (wentOn, Session.GetBalance(LETTERS)));
    }

    [Fact]
    public void Daily_free_goods_are_back_at_midnight()
    {
        Begin(amber: 0, gold: 0);
        m_game.Click("HomeUI/shop", "ShopUI/letters");
        var gift = Scene.All<ShopDisplayPanel>().First(panel => panel.GetPurchaseCost() is [{ IsFree: true }, ..]);
        gift.Owner.Find("m_buttonAnchor")!.Get<Button>()!.Click();
        m_game.Click("RewardsUI/m_back");
        var soldOut = gift.Owner.Find("m_soldOutAnchor")!;
        Assert.True(soldOut.IsActive);

        m_game.Advance(TimeSpan.FromDays(1));
        Assert.False(soldOut.IsActive);
    }

    [Fact]
    public void A_product_that_has_left_the_shelf_is_no_longer_offered()
    {
        Begin(amber: 400, gold: 9000);
        m_game.Click("HomeUI/shop");
        LookIntoLastBox();
        var offered = UIManager.Instance.GetUI<StoreItemDetailsUI>()!.ShopItem!.SKU;
        for (var days = 0; days < 9 && IsOnShelf(); days++)
        {
            Assert.True(UIManager.Instance.IsOpen<StoreItemDetailsUI>());
            m_game.Advance(TimeSpan.FromDays(1));
            m_game.App.Run(70);
        }
        Assert.False(IsOnShelf() || UIManager.Instance.IsOpen<StoreItemDetailsUI>());

        bool IsOnShelf() => Enumerable.Range(0, Shelf(GRID).NodeCount)
            .Any(i => Shelf(GRID).GetCullNode<ShopDisplayPanelCullNodeData>(i)!.ShopItem.SKU == offered);
    }

    [Theory]
    [InlineData($"{GRID}/m_buttonAnchor", 1, 0)]
    [InlineData($"{GRID}/m_buttonAnchor", 0, 1)]
    [InlineData("StoreItemDetailsUI/m_btnsAnchor", 1, 0)]
    [InlineData("StoreItemDetailsUI/m_btnsAnchor", 0, 1)]
    public void A_product_clicked_while_the_daily_goods_change_is_either_bought_or_still_for_sale(string button, float pressedFor, float afterwards)
    {
        Begin(amber: 0, gold: 9000);
        m_game.Click("HomeUI/shop");
        if (button.StartsWith(nameof(StoreItemDetailsUI)))
            LookIntoLastBox();
        var middle = UiDriver.Look().First(element => element.IsControl && element.Is(button)).Middle;
        m_game.Advance(TimeSpan.FromDays(1));

        // The shop checks once a second whether new goods are due, so it asks for them in the longer of these frames.
        Input.Feed(new(Key.Mouse0, true, middle));
        m_game.App.Frame(pressedFor + 0.02f);
        Input.Feed(new(Key.Mouse0, false, middle));
        m_game.App.Frame(afterwards + 0.02f);
        m_game.Rest();

        Assert.Empty(Scene.All<MessageBox>());
        m_game.AssertInStep();
    }

    [Fact]
    public void New_goods_that_arrive_during_the_purchase_of_a_loot_box_are_listed_once()
    {
        Begin(amber: 400, gold: 9000);
        m_game.Click("HomeUI/shop");
        LookIntoLastBox();
        m_game.Advance(TimeSpan.FromDays(1));
        m_game.App.ResponseDelay = 0.5f;

        m_game.Click("StoreItemDetailsUI/m_btnsAnchor", "RewardsUI/m_back");

        Assert.Equal(7, Shelf(GRID).NodeCount);
        m_game.AssertInStep();
    }

    [Fact]
    public void New_goods_are_paid_for_until_there_are_no_more()
    {
        Begin(amber: 50, gold: 0);
        m_game.Click("HomeUI/shop");
        var first = Shelf(GRID).CullNodes.ToList();

        m_game.Click("ShopUI/m_refreshButton");
        Assert.Equal((30, 7, false), (Session.GetBalance(AMBER), Shelf(GRID).NodeCount, first.Contains(Shelf(GRID).CullNodes[0])));
        m_game.Click("ShopUI/m_refreshButton", "ShopUI/m_refreshButton");
        Assert.Equal("Not enough amber", TextOf("NotEnoughCurrencyUI/m_titleText"));

        m_game.Click("NotEnoughCurrencyUI/m_back", "ShopUI/m_back");
        m_game.Arrange(call => call.Changes.Give(AMBER, 500));
        m_game.Click("HomeUI/shop", "ShopUI/m_refreshButton", "ShopUI/m_refreshButton");
        Assert.True(UIManager.Instance.IsOpen<NotEnoughVipUI>()); // the player would get one more at level 2
        Assert.Equal(490, Session.GetBalance(AMBER));
        m_game.AssertInStep();
    }

    [Fact]
    public void New_goods_leave_the_list_where_it_was_but_another_store_begins_at_its_start()
    {
        Begin(amber: 0, gold: 0);
        m_game.Arrange(call => call.Session.FinishBoards());
        var shop = ShopUI.OpenUI(TestContent.Id("shop/stores/league"))!;
        m_game.Rest();
        shop.SetScrollPercentage(0.5f);
        m_game.Rest();
        var first = Shelf(GRID).CullNodes[0];

        m_game.Advance(TimeSpan.FromDays(7));
        m_game.RunUntil(() => Shelf(GRID).CullNodes is [var next, ..] && next != first, atMost: 70);
        m_game.Rest();
        Assert.Equal(0.5f, shop.GetScrollPercentage(), 0.01f);

        m_game.Click("ShopUI/letters", "ShopUI/league");
        Assert.Equal(0, shop.GetScrollPercentage(), 0.01f);
    }

    [Theory]
    [InlineData(0, 30)]
    [InlineData(13, 50)] // by then new ones are due anyway, so these cost nothing
    public void New_goods_appear_even_if_their_answer_gets_lost(int hoursLater, int amberLeft)
    {
        Begin(amber: 50, gold: 0);
        m_game.Click("HomeUI/shop");
        m_game.Advance(TimeSpan.FromHours(hoursLater));
        m_game.Web.LoseAnswers("RefreshShop", 1 + ServiceManager.MAX_REQUEST_RETRIES);

        UiDriver.Click("ShopUI/m_refreshButton");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>() && TextOf("MessageBox/m_titleText") == "The answer got lost");

        m_game.Click("MessageBox/confirm");
        m_game.RunUntil(() => Session.GetBalance(AMBER) == amberLeft);
        m_game.AssertInStep();
    }

    [Fact]
    public void When_no_new_goods_arrive_the_service_is_not_asked_without_a_pause()
    {
        Begin(amber: 50, gold: 0);
        m_game.Click("HomeUI/shop");
        m_game.Web.LoseAnswers("RefreshShop", 1000);

        m_game.Advance(TimeSpan.FromHours(13));
        m_game.RunUntil(() => m_game.Web.Count("RefreshShop") > 0, atMost: 70);
        m_game.App.Run(30);
        m_game.App.Errors.Clear();
        Assert.InRange(m_game.Web.Count("RefreshShop"), 1, 1 + ServiceManager.MAX_REQUEST_RETRIES);
    }

    [Fact]
    public void A_shelf_that_stays_empty_promises_no_new_goods()
    {
        Begin(amber: 0, gold: 0);
        OpenClippings();
        Assert.Contains(UiDriver.Look(), sight => sight.Text == "New goods in");

        m_game.Arrange(call => call.Session.Combatants.ToList().ForEach(
            hero => call.Changes.Give(hero.GetTemplate(call.Session.Loader)!.m_associatedCurrency, 1000)));
        m_game.Advance(TimeSpan.FromDays(1));
        OpenClippings();
        Assert.Contains(UiDriver.Look(), sight => sight.Text == "Nothing here for you. Mr Halfprice has looked twice.");
        Assert.DoesNotContain(UiDriver.Look(), sight => sight.Text == "New goods in");

        void OpenClippings()
        {
            UIManager.CloseUI(UIManager.Instance.GetUI<ShopUI>());
            ShopUI.OpenUI(TestContent.Id("shop/stores/clippings"));
            m_game.Rest();
        }
    }

    [Fact]
    public void New_goods_also_arrive_on_time_after_a_rejected_purchase()
    {
        Begin(amber: 400, gold: 9000);
        m_game.Click("HomeUI/shop");
        var first = Shelf(GRID).CullNodes[0];
        m_game.Service.Arrange(LoginIDs.CID, call => call.Changes.Apply(
            new CurrencyModification_CSRSet { ID = GOLD, PreModBalance = call.Session.GetBalance(GOLD) }));
        m_game.Click($"{GRID}/m_buttonAnchor", "MessageBox/confirm");
        m_game.App.Errors.Clear();
        Assert.Equal(first, Shelf(GRID).CullNodes[0]);

        m_game.Advance(TimeSpan.FromHours(13));
        m_game.RunUntil(() => Shelf(GRID).CullNodes is [var next, ..] && next != first, atMost: 70);
    }

    [Fact]
    public void A_shop_that_is_closed_while_it_loads_leaves_nothing_behind()
    {
        Begin(amber: 50, gold: 0);
        var shop = ShopUI.OpenUI(TestContent.Id("shop/stores/today"))!;
        m_game.RunUntil(() => LoadingOverlay.IsShown);
        UIManager.CloseUI(shop);
        m_game.Rest();
        Assert.Equal((false, false), (LoadingOverlay.IsShown, UIManager.Instance.IsOpen<ResourcesUI>() && UIManager.Instance.IsOpen<ShopUI>()));
        m_game.Click("HomeUI/shop");
        Assert.Equal(7, Shelf(GRID).NodeCount);
    }

    [Fact]
    public void A_shop_that_gets_no_answer_closes_and_says_why()
    {
        Begin(amber: 50, gold: 0);
        m_game.Web.LoseAnswers("OpenShopListAndPopulate", 1000);
        ShopUI.OpenUI(TestContent.Id("shop/stores/today"));
        m_game.RunUntil(() => !UIManager.Instance.IsOpen<ShopUI>());
        m_game.Rest();
        m_game.App.Errors.Clear();
        Assert.Equal((true, false), (UIManager.Instance.IsOpen<MessageBox>(), LoadingOverlay.IsShown));
    }

    [Fact]
    public void After_inspecting_a_loot_box_the_set_that_contains_it_can_still_be_bought()
    {
        ShopShot.Open(m_game, "offers");
        ShopDetailsShot.LookInto(m_game, ware => ware.ItemDefinition?.name == "sunday-best");

        m_game.Click("StoreItemDetailsUI/m_detailsEntryParent/Button");
        m_game.Press(Key.Back);
        m_game.Click("StoreItemDetailsUI/m_btnsAnchor");
        Assert.Equal(1, Session.GetPurchaseCount("morv2.offers.sunday_best"));
    }

    [Fact]
    public void A_box_with_a_single_thing_in_it_is_shown_as_that_thing()
    {
        ShopShot.Open(m_game, "ring");

        var shownByContents = Scene.All<ShopDisplayPanel>().Where(panel => panel.Owner.GetBelow<DescriptorEntryVisual>() is not null);
        Assert.Equal(["hat-box", "dice-cup"], shownByContents.Select(panel => panel.ShopItem!.ItemDefinition!.name));
    }

    [Fact]
    public void A_click_on_a_price_explains_the_currency_and_buys_nothing()
    {
        ShotTests.Named("ShopDetails").Show(m_game);
        var gold = Session.GetBalance(GOLD);

        m_game.Click("StoreItemDetailsUI/m_inspectButton", "CurrencyInspectorUI/m_back");
        Assert.Equal(gold, Session.GetBalance(GOLD));
        m_game.Click("StoreItemDetailsUI/m_btnsAnchor");
        Assert.NotEqual(gold, Session.GetBalance(GOLD));
    }

    [Theory]
    [InlineData(AMBER, 80, 100, "80", "100")]
    [InlineData(AMBER, 80, 80, "80", null)]
    [InlineData(AMBER, 0, 100, "Free", "100")]
    [InlineData("free", 0, 0, "Free", null)]
    public void A_reduced_price_is_shown_beside_the_old_one(string currency, int price, int before, string shown, string? struckOut)
    {
        var visual = AssetFactory.Instance.InstantiateAsset(TestContent.Id("screens/Shop/ShopCurrencyVisual"), UICanvas.GetUICanvas("Screens")!.Owner)!;
        visual.Get<ShopCurrencyVisual>()!.Initialize(new PricingInfo(price, currency, before), null);

        Assert.Equal(shown, Text("m_normalPriceText"));
        Assert.Equal(struckOut, visual.Find("m_strikeOutPriceAnchor")!.IsActive ? Text("m_strikeOutPriceText") : null);

        string Text(string label) => visual.Find(label)!.Get<Label>()!.Text;
    }

    [Fact]
    public void The_shelf_of_a_place_that_is_still_locked_is_empty()
    {
        Begin(amber: 0, gold: 0);
        ShopUI.OpenUI(TestContent.Id("shop/stores/guild"));
        m_game.Rest();
        Assert.Equal(7, Scene.All<ShopTabEntry>().Count());
        Assert.Contains("Nothing here yet. This shelf is filled when its place opens.", UiDriver.Look().Texts("ShopUI"));
    }

    private static CullToRect Shelf(string layout) => UiDriver.Find<CullToRect>($"{layout}/m_entriesAnchorCullRect");

    /// <summary>Opens the details of the last loot box that costs gold.</summary>
    private void LookIntoLastBox()
    {
        var box = Scene.All<ShopDisplayPanel>().Last(panel => panel is { IsLive: true, ShopItem.ItemDefinition: LootBoxBase }
            && panel.GetPurchaseCost() is [{ m_currencyID: GOLD }]);
        box.Owner.Find("m_entryButton")!.Get<Button>()!.Click();
        m_game.Rest();
    }

    private void Begin(int amber, int gold)
    {
        m_game.Arrange(call =>
        {
            call.Changes.Apply(new CurrencyModification_CSRSet { ID = AMBER, Balance = amber });
            call.Changes.Apply(new CurrencyModification_CSRSet { ID = GOLD, Balance = gold });
        });
        m_game.Enter(new HomePhase());
    }
}
