using Platform.Guilds;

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

    [Theory]
    [InlineData(null, typeof(MessageBox))]
    [InlineData(GuildMemberRole.MEMBER, typeof(NotEnoughGuildLevelUI))]
    public void Each_reason_against_a_purchase_has_exactly_one_page(GuildMemberRole? role, Type guildPage)
    {
        m_game.EnterAs(role);
        foreach (var reason in Enum.GetValues<CanPurchaseFailReason>())
        {
            Assert.Equal(reason == CanPurchaseFailReason.None, ShopHelpers.ShowError(reason, null, [new(1, AMBER)]));
            Type[] expected = reason switch
            {
                CanPurchaseFailReason.None => [],
                CanPurchaseFailReason.CantAfford => [typeof(NotEnoughCurrencyUI)],
                CanPurchaseFailReason.NeedVIPLevel => [typeof(NotEnoughVipUI)],
                CanPurchaseFailReason.NeedGuildLevel => [guildPage],
                _ => [typeof(MessageBox)],
            };
            var ui = UIManager.Instance;
            Component?[] pages = [ui.GetUI<MessageBox>(), ui.GetUI<NotEnoughCurrencyUI>(), ui.GetUI<NotEnoughVipUI>(), ui.GetUI<NotEnoughGuildLevelUI>()];
            Assert.Equal(expected, pages.OfType<Component>().Select(page => page.GetType()));

            m_game.Rest();
            if (expected.Length > 0)
                m_game.Press(Key.Back);
            m_game.Rest();
        }
    }

    private void Begin(int amber)
    {
        m_game.Arrange(call => call.Changes.Grant([new(AMBER, amber)], "test"));
        m_game.Enter(new HomePhase());
    }
}
