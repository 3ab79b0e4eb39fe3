namespace MORV.Tests;

public sealed class NotEnoughTests : IDisposable
{
    private const string AMBER = AccountingHelpers.GEMS_CURRENCY, THROWS = AccountingHelpers.DICEROLLS_CURRENCY, SCREEN = "NotEnoughCurrencyUI";

    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Three_packs_are_bought_at_once_and_then_the_interrupted_action_continues()
    {
        var wentOn = 0;
        Begin(amber: 100);
        var throws = m_game.Session.GetBalance(THROWS);
        NotEnoughCurrencyUI.OpenUI(THROWS, 3);
        Assert.Equal(("×30", "75"), (TextOf($"{SCREEN}/m_currencyBalanceVisual/m_amountText"), TextOf($"{SCREEN}/m_buyBtnAmount/m_amountText")));
        NotEnoughCurrencyUI.OpenUI(m_game.Session.GetCurrencyTemplate(THROWS), 3, () => wentOn++);

        m_game.Click($"{SCREEN}/m_buyBtnAnchor");

        Assert.Equal((throws + 30, 25, 1, false),
            (m_game.Session.GetBalance(THROWS), m_game.Session.GetBalance(AMBER), wentOn, UIManager.Instance.IsOpen<NotEnoughCurrencyUI>()));
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(0, "Too few throws", false)]
    [InlineData(46, "Throws", false)]
    [InlineData(50, "Throws", true)]
    public void The_counter_says_that_none_are_left_and_when_more_come_only_when_that_is_true(int left, string title, bool isFull)
    {
        m_game.Arrange(call => call.Changes.Charge([new(THROWS, call.Session.GetBalance(THROWS) - left)], "test"));
        NotEnoughCurrencyUI.OpenFromCounter(m_game.Session.GetCurrencyTemplate(THROWS)!);
        Assert.Equal(title, TextOf($"{SCREEN}/m_titleText"));
        Assert.Equal(
            (isFull, !isFull), (UiDriver.Find<Label>($"{SCREEN}/m_maxedOutText").IsLive, UiDriver.Find<CountdownTimer>($"{SCREEN}/m_refill").IsLive));
    }

    [Fact]
    public void After_the_machine_has_slept_nothing_is_sold_that_has_regenerated_meanwhile()
    {
        Begin(amber: 0);
        m_game.Arrange(call => call.Changes.Charge([new(THROWS, call.Session.GetBalance(THROWS))], "test"));
        m_game.Service.Clock.Advance(TimeSpan.FromHours(8));
        m_game.App.MoveClock(TimeSpan.FromHours(8));

        NotEnoughCurrencyUI.OpenUI(new CurrencyAmount(THROWS, 20), 1, null);
        m_game.RunUntil(() => m_game.Session.GetBalance(THROWS) == 50);
        m_game.Rest();

        Assert.False(UIManager.Instance.IsOpen<NotEnoughCurrencyUI>());
    }

    [Theory]
    [InlineData(0, 20, "That takes 20. You have 0.\nOne comes back every 6 minutes.", "×20")]
    [InlineData(9, 20, "That takes 20. You have 9.\nOne comes back every 6 minutes.", "×20")]
    [InlineData(10, 20, "That takes 20. You have 10.\nOne comes back every 6 minutes.", "×10")]
    [InlineData(0, 1, "One comes back every 6 minutes.", "×10")]
    public void A_player_without_enough_rolls_is_told_how_many_are_missing_and_offered_enough(int left, int price, string told, string offered)
    {
        m_game.Arrange(call => call.Changes.Charge([new(THROWS, call.Session.GetBalance(THROWS) - left)], "test"));
        m_game.Session.ShowNotEnough(new CurrencyAmount(THROWS, price));
        Assert.Equal((told, offered), (TextOf($"{SCREEN}/m_bodyText"), TextOf($"{SCREEN}/m_currencyBalanceVisual/m_amountText")));
    }

    [Theory]
    [InlineData(1200, "That takes 1,200. You have 0.")]
    [InlineData(0, "You have 0.")]
    public void A_missing_currency_without_a_text_of_its_own_is_described_by_numbers(int price, string told)
    {
        var letters = m_game.Session.Loader.Require<CurrencyTemplate>(TestContent.Id("currencies/letters"));
        if (price > 0)
            m_game.Session.ShowNotEnough(new CurrencyAmount(letters.ProductID, price));
        else
            letters.ShowNotEnough();
        Assert.Equal(told, TextOf($"{SCREEN}/m_bodyText"));
    }

    /// <summary>Opens the screens in the same way as the shop does after a purchase.</summary>
    [Fact]
    public void A_player_who_cannot_pay_is_told_so_and_returns_after_buying_the_currency()
    {
        var wentOn = 0;
        Begin(amber: 0);
        NotEnoughCurrencyUI.OpenUI(m_game.Session.GetCurrencyTemplate(THROWS), 2, () => wentOn++);
        m_game.Click($"{SCREEN}/m_buyBtnAnchor");
        Assert.Equal("Not enough amber", TextOf($"{SCREEN}/m_titleText"));
        m_game.Click($"{SCREEN}/m_back");

        NotEnoughCurrencyUI.ShopOpenUI(new NotEnoughCurrencyUI.UIData(m_game.Session.GetCurrencyTemplate(THROWS), 2, () => wentOn++));
        m_game.App.Run(0.5f);
        Assert.Equal("50", TextOf($"{SCREEN}/m_buyBtnAmount/m_amountText"));
        NotEnoughCurrencyUI.ShopOpenUI(new NotEnoughCurrencyUI.UIData(null, 2, () => wentOn++));
        Assert.Equal(1, wentOn);
    }

    [Fact]
    public void A_patron_level_is_named_in_badge_and_message()
    {
        Begin(amber: 0);
        Assert.NotNull(NotEnoughVipUI.OpenUI(4, "PATRON_LEVEL", showGoToVipButton: true));
        m_game.App.Run(0.5f);

        Assert.Equal(("Patron level 4", "Patron level 4"), (TextOf("NotEnoughVipUI/m_vipBadgeText"), TextOf("NotEnoughVipUI/m_messageText")));
        m_game.Click("NotEnoughVipUI/m_goToVipButton");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<VipUI>());
    }

    private void Begin(int amber)
    {
        m_game.Arrange(call => call.Changes.Grant([new(AMBER, amber)], "test"));
        m_game.Enter(new HomePhase());
    }
}
