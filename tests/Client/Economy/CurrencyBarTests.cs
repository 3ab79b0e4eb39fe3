namespace MORV.Tests;

public sealed class CurrencyBarTests : IDisposable
{
    private const string GOLD = AccountingHelpers.GOLD_CURRENCY;
    private const string THROWS = AccountingHelpers.DICEROLLS_CURRENCY;

    private readonly GameRig m_game = new();

    private static int Shown => int.Parse(TextOf("ResourcesUI/m_amtText").Replace(",", ""));

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_flight_whose_counter_disappears_ends_at_once_and_releases_its_amount()
    {
        Show(this, GOLD);
        WinGold(500);
        var arrived = 0;
        m_game.Session.GetCurrencyTemplate(GOLD)!.StartTravelEffect("test", new SceneObject("Chest"), 40, () => arrived++);
        SKUTravel.StartAllTravel(new SceneObject("Chest"));
        m_game.App.Run(0.2f);

        ResourcesUI.PopResourcesState(this);
        m_game.App.Run(0.1f);

        Assert.Equal((0, 1), (SKUTravel.GetTotalAmount(GOLD), arrived));
        Assert.Empty(Scene.All<SKUTravelEffect>());
    }

    [Fact]
    public void The_latest_request_for_counters_applies_and_the_previous_one_returns_after_it()
    {
        object shop = new();
        Show(this, GOLD);
        Show(shop, THROWS, GOLD);
        Assert.Equal(2, Scene.All<CurrencyUI>().Count);

        ResourcesUI.PopResourcesState(shop);

        Assert.Single(Scene.All<CurrencyUI>());
        Assert.Equal(m_game.Session.GetBalance(GOLD), Shown);
    }

    [Fact]
    public void Counters_added_by_others_come_last_and_are_left_out_if_there_is_no_room()
    {
        Show(this, "", AccountingHelpers.GEMS_CURRENCY, THROWS);
        var panel = UiDriver.Find<ResourcesPanel>("ResourcesUI/m_defaultPanel");
        panel.OnGetAdditionalCurrencies += more => more.AddRange([GOLD, AccountingHelpers.BASICSUMMONING_CURRENCY]);
        panel.Refresh();

        Assert.Equal([AccountingHelpers.GEMS_CURRENCY, THROWS, GOLD], Scene.All<CurrencyUI>().Select(counter => counter.DisplayCurrency));
    }

    [Fact]
    public void Until_the_way_home_opens_the_counters_stand_where_its_button_will_be()
    {
        m_game.ArrangeLessons(lessons => lessons.RemoveCompletedTutorial(TestContent.Id("tutorials/the-hub")));
        Show(this, GOLD);
        var atTheEdge = PlaceOfCounter();

        ResourcesUI.PushResourcesState(new(), new()
        {
            m_uiStyle = ResourcesState.Style.Default, m_navStyle = ResourcesState.Navigation.Home, m_displayCurrencies = [GOLD],
        });
        m_game.App.Run(0.2f);

        Assert.Null(UiDriver.Look().Control("ResourcesUI/m_home"));
        Assert.Equal(atTheEdge, PlaceOfCounter());

        static Vector2? PlaceOfCounter() => UiDriver.Look().Control("ResourcesUI/m_currencyUIs/CoreButton")?.Middle;
    }

    [Fact]
    public void The_counter_of_letters_leads_to_the_store_that_sells_them_once_the_shop_is_open()
    {
        var wholeHub = TestContent.Id("tutorials/whole-hub");
        m_game.ArrangeLessons(lessons => lessons.RemoveCompletedTutorial(wholeHub));
        Show(this, AccountingHelpers.BASICSUMMONING_CURRENCY);
        Assert.False(UiDriver.Find<Image>("ResourcesUI/m_plusAnchor").IsLive);

        m_game.ArrangeLessons(lessons => lessons.AddCompletedTutorial(wholeHub));
        Scene.All<CurrencyUI>().Single().Refresh();
        Assert.True(UiDriver.Find<Image>("ResourcesUI/m_plusAnchor").IsLive);

        Scene.All<CurrencyUI>().Single().Owner.GetBelow<Button>()!.Click();
        m_game.Rest();

        Assert.Equal(TestContent.Id("shop/stores/letters"), UIManager.Instance.GetUI<ShopUI>()?.ActiveStore?.TID);
    }

    [Fact]
    public void The_close_button_stays_hidden_until_everyone_who_hid_it_shows_it_again_and_takes_one_press_at_a_time()
    {
        var presses = 0;
        DeviceBackHelper.AddBackEvent(UiDriver.Open<UIScreen>("screens/UI/CreditsUI").Owner, () => ++presses > 0);
        ResourcesUI.PushResourcesState(this, new() { m_uiStyle = ResourcesState.Style.FullScreen, m_navStyle = ResourcesState.Navigation.Close });
        m_game.App.Run(0.5f);
        var close = UiDriver.Find<CoreButton>("ResourcesUI/m_fullScreenPanel/m_closeAnchor");

        List<bool> seen = [];
        foreach (var hidden in new[] { true, true, false, false })
        {
            ResourcesPanel.CloseButtonHidden = hidden;
            seen.Add(close.Owner.IsActive);
        }
        Assert.Equal([false, false, false, true], seen);

        close.Press();
        close.Press();
        ResourcesPanel.BlockingUIOperation = true;
        m_game.App.Run(0.5f);
        close.Press();
        Assert.Equal(1, presses);
    }

    [Fact]
    public void A_refill_shows_when_it_is_due()
    {
        var throws = (RegeneratingCurrencyTemplate)m_game.Session.GetCurrencyTemplate(THROWS)!;
        m_game.Arrange(call => call.Changes.Charge([new CurrencyAmount(THROWS, call.Session.GetBalance(THROWS))], "test"));
        Show(this, THROWS);
        Assert.StartsWith("More in ", TextOf("ResourcesUI/m_timeUntilRegen/m_timeRemainingText"));

        m_game.Advance(TimeSpan.FromSeconds(throws.m_restoreTimeInterval + 1));
        m_game.App.Run(1.1f);

        Assert.Equal($"{throws.m_restoreAmount} / {throws.GetCapacity(m_game.Session)}", TextOf("ResourcesUI/m_minMaxText"));
    }

    [Fact]
    public void The_digits_of_a_refilling_currency_are_grouped()
    {
        m_game.Arrange(call => call.Changes.Grant([new SKUAmount(THROWS, 2000 - call.Session.GetBalance(THROWS))], "test"));
        Show(this, THROWS);
        Assert.StartsWith("2,000 / ", TextOf("ResourcesUI/m_minMaxText"));
    }

    private void Show(object owner, params string[] currencies)
    {
        ResourcesUI.PushResourcesState(owner, new() { m_uiStyle = ResourcesState.Style.Default, m_displayCurrencies = [.. currencies] });
        m_game.App.Run(0.2f);
    }

    private void WinGold(int amount)
    {
        m_game.Arrange(call => call.Changes.Grant([new SKUAmount(GOLD, amount)], "test"));
        m_game.Session.QueueTravel(GOLD, "chest", amount);
    }
}
