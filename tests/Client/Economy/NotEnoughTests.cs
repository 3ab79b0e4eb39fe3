namespace MORV.Tests;

public sealed class NotEnoughTests : IDisposable
{
    private const string AMBER = AccountingHelpers.GEMS_CURRENCY, THROWS = AccountingHelpers.DICEROLLS_CURRENCY, SCREEN = "NotEnoughCurrencyUI";

    private readonly GameRig m_game = new();

    public void Dispose()
    {
        m_game.Session.GameSettings.m_enableAds = false;
        m_game.Dispose();
    }

    [Fact]
    public void Three_packs_are_bought_at_once_and_what_they_were_for_goes_on()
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

    /// <summary>As the shop does when something was bought in it.</summary>
    [Fact]
    public void Who_lacks_the_price_is_told_of_that_and_comes_back_after_buying_it()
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

    [Fact]
    public void A_video_restores_some_of_it_as_often_as_the_limit_says()
    {
        var videos = new Videos();
        CoreManagers.Register<IRewardedVideos>(videos);
        Begin(amber: 0);
        m_game.Session.GameSettings.m_enableAds = true;
        var (currency, throws) = (m_game.Session.GetCurrencyTemplate(THROWS)!, m_game.Session.GetBalance(THROWS));
        NotEnoughCurrencyUI.OpenUI(currency);

        for (var left = currency.m_adPlayLimit; left > 0; left--)
        {
            Assert.Equal($"{left} left today", TextOf($"{SCREEN}/m_adRemainingCount"));
            videos.WatchedToTheEnd = false;
            m_game.Click($"{SCREEN}/m_watchAdButtonAnchor");
            Assert.Equal(throws, m_game.Session.GetBalance(THROWS));
            videos.WatchedToTheEnd = true;
            m_game.Click($"{SCREEN}/m_watchAdButtonAnchor");
            Assert.Equal(throws += currency.m_adRestoreAmount, m_game.Session.GetBalance(THROWS));
        }

        Assert.DoesNotContain(Scene.All<Button>(), button => button.Owner.Name == "m_watchAdButtonAnchor");
        m_game.AssertInStep();
    }

    private void Begin(int amber)
    {
        m_game.Arrange(call => call.Changes.Grant([new(AMBER, amber)], "test"));
        m_game.Enter(new HomePhase());
    }

    /// <summary>Shows nothing, and is over at once.</summary>
    private sealed class Videos : IRewardedVideos
    {
        public event Action<bool>? OnAdComplete;

        public bool WatchedToTheEnd { get; set; }

        public string SessionID { get; private set; } = "";

        public void Display()
        {
            SessionID += "x";
            OnAdComplete?.Invoke(WatchedToTheEnd);
        }
    }
}
