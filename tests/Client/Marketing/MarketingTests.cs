using Platform.Marketing;

namespace MORV.Tests;

/// <summary>With the developer's stand-ins for the partners.</summary>
public sealed class MarketingTests : IDisposable
{
    private const string THROWS = AccountingHelpers.DICEROLLS_CURRENCY, SCREEN = "NotEnoughCurrencyUI", AD = "AdvertUI";

    private readonly GameRig m_game;
    private readonly List<bool> m_adsCompleted = [];

    public MarketingTests()
    {
        m_game = new(logIn: false);
        MarketingStandIns.Install();
        m_game.Launch();
        Marketing.OnAdComplete += m_adsCompleted.Add;
    }

    private static MORVMarketingManager Marketing => MORVMarketingManager.Instance!;

    private static IReadOnlyList<string> Told => ((AttributionRecorder)InstallAttributionMarketing.SDK!).Told;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_video_restores_some_of_a_currency_as_often_as_the_limit_says()
    {
        m_game.Enter(new HomePhase());
        var (currency, throws) = (m_game.Session.GetCurrencyTemplate(THROWS)!, m_game.Session.GetBalance(THROWS));
        NotEnoughCurrencyUI.OpenUI(currency);

        for (var left = currency.m_adPlayLimit; left > 0; left--)
        {
            Assert.Equal($"{left} left today", TextOf($"{SCREEN}/m_adRemainingCount"));
            m_game.Click($"{SCREEN}/m_watchAdButtonAnchor");
            Assert.True(AudioManager.Instance.MuteSound);
            m_game.RunUntil(() => Hand.Look().Exists(sight => sight.Is($"{AD}/m_close")));
            m_game.Click($"{AD}/m_close");
            Assert.Equal(throws += currency.m_adRestoreAmount, m_game.Session.GetBalance(THROWS));
        }

        Assert.False(AudioManager.Instance.MuteSound);
        Assert.DoesNotContain(Scene.All<Button>(), button => button.Owner.Name == "m_watchAdButtonAnchor");
        m_game.AssertInStep();
    }
}
