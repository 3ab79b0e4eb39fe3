using Platform.Accounting;
using Platform.Login;
using Platform.Marketing;
using Platform.Store;
using Platform.UnitTestFramework.Tools;
using Platform.Utility;

namespace MORV.Tests;

/// <summary>Uses the developer's mocks instead of the partners' services.</summary>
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

    private static IReadOnlyList<string> Told => ((AttributionRecorder)InstallAttributionMarketing.SDK!).ReportedCalls;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_video_restores_some_of_a_currency_as_often_as_the_limit_says()
    {
        m_game.Enter(new HomePhase());
        var currency = m_game.Session.GetCurrencyTemplate(THROWS)!;
        var throws = m_game.Session.GetBalance(THROWS);
        NotEnoughCurrencyUI.OpenUI(currency);

        for (var left = currency.AdPlayLimit; left > 0; left--)
        {
            Assert.Equal($"{left} left today", TextOf($"{SCREEN}/m_adRemainingCount"));
            m_game.Click($"{SCREEN}/m_watchAdButtonAnchor");
            Assert.True(AudioManager.Instance.MuteSound);
            m_game.RunUntil(() => UiDriver.Look().Exists(sight => sight.Is($"{AD}/m_close")));
            m_game.Click($"{AD}/m_close");
            throws += currency.AdRestoreAmount;
            Assert.Equal(throws, m_game.Session.GetBalance(THROWS));
        }

        Assert.False(AudioManager.Instance.MuteSound);
        Assert.DoesNotContain(Scene.All<Button>(), button => button.Owner.Name == "m_watchAdButtonAnchor");
        m_game.AssertInStep();
    }

    [Fact]
    public void A_video_brings_the_further_share_of_a_battle_once()
    {
        m_game.Enter(new HomePhase());
        m_game.Arrange(call => call.Session.AdsSaveData.m_dungeonAdRewards = [new(THROWS, 5)]);
        m_game.Session.AdsSaveData.m_dungeonAdRewards = [new(THROWS, 5)];
        var owner = new RotatingDungeonEncounterOwner(TestContent.Id("dungeons/cellars/coal"), 0);
        var throws = m_game.Session.GetBalance(THROWS);
        RewardsUI.OpenUI(m_game.Session.ItemFactory.GetCreator(THROWS)!.CreateDisplayInfo(m_game.Session, 20), encounterOwner: owner);

        m_game.Click("RewardsUI/watch");
        m_game.RunUntil(() => UiDriver.Look().Exists(sight => sight.Is($"{AD}/m_close")));
        m_game.Click($"{AD}/m_close");

        Assert.Equal(throws + 5, m_game.Session.GetBalance(THROWS));
        Assert.DoesNotContain(UiDriver.Look(), sight => sight.Is("RewardsUI/watch"));
        m_game.AssertInStep();
    }

    [Fact]
    public void The_attribution_partner_is_told_who_plays_and_how_far_they_get()
    {
        Assert.Equal(["start \"without a key\"", "af_login {}"], Told.Where(line => line.StartsWith("start") || line.StartsWith("af_")));

        var board = m_game.Session.Loader.Require<BoardTemplate>(TestContent.Id("boards/candle-row"));
        Marketing.SendBoardCompleteEvent(board, 2);
        Marketing.SendBoardMidpointEvent(board);
        Assert.Equal(["""af_level_achieved {"af_level":"candle-row","af_content_id":"2"}""", """board_midpoint {"af_level":"candle-row"}"""], Told.TakeLast(2));

        Assert.True(Marketing.PostEvent("af_any", new Dictionary<string, string> { ["a"] = "b" }));
        Assert.False(Marketing.PostEvent("af_any", new Dictionary<string, string>(), "more"));
        Assert.False(Marketing.PostEvent("nobody_waits_for_it"));
        Assert.Equal("Organic", InstallAttributionManager.Instance.GetInstallData()?.Status);
    }

    [Fact]
    public void Every_third_change_of_screens_shows_an_advertisement_until_the_player_pays()
    {
        new MonetizationData { AdInterval = 3 }.SaveToStorage(LoginIDs.CID);
        Assert.Equal([false, false, true], Enumerable.Range(0, 3).Select(_ => Marketing.PostEvent("between-screens")));

        // A player who leaves the window and comes back has seen the advertisement.
        m_game.App.Run(0.5f);
        m_game.App.SetFocus(false);
        Assert.Empty(m_adsCompleted);
        m_game.App.SetFocus(true);
        m_game.App.Run(6);
        m_game.Click($"{AD}/m_close");
        Assert.Equal([true], m_adsCompleted);

        Marketing.RecordPurchase(Paid(TenderType.Basic));
        Assert.True(MonetizationData.GetFromCID(LoginIDs.CID)!.ShowAds);
        Marketing.RecordPurchase(Paid(TenderType.Real));
        Assert.Equal((true, false), (MonetizationData.GetFromCID(LoginIDs.CID)!.PaidUser, MonetizationData.GetFromCID(LoginIDs.CID)!.ShowAds));
        Assert.All(Enumerable.Range(0, 4), _ => Assert.False(Marketing.PostEvent("between-screens")));

        static Purchasing.Response Paid(TenderType money) => new(new Item { Sku = "x", Currency = money }, Purchasing.State.Completed, 0, "");
    }

    [Fact]
    public void A_completed_board_brings_an_offer_with_the_next_polls()
    {
        var offers = 0;
        Assert.Equal(["Login"], UnitTestHelpers.GetVariable<List<string>>(Marketing, "m_dmTriggerEvents"));
        MarketingManager.OnOfferAdded += () => offers++;
        Assert.True(Marketing.PostEvent($"{MORVMarketingManager.DMHI_BOARD_COMPLETE_PREFIX}{TestContent.Id("boards/the-wandering-hills")}"));
        m_game.App.Run(1);
        Assert.Equal(0, offers);
        m_game.RunUntil(() => offers == 1, atMost: 2 * Marketing.PostAllTriggersInterval);
    }
}

public sealed class WithoutPartnersTests
{
    [Fact]
    public void A_player_without_the_developer_switch_sees_no_reward_videos_and_no_store()
    {
        using var game = new GameRig();
        game.Enter(new HomePhase());
        Assert.False(MORVMarketingManager.HasRewardedVideos || MORVMarketingManager.Instance!.PromptToRateTheApp(forceShow: true, null));
        NotEnoughCurrencyUI.OpenUI(game.Session.GetCurrencyTemplate(AccountingHelpers.DICEROLLS_CURRENCY));
        game.Rest();
        Assert.DoesNotContain(Scene.All<Button>(), button => button.Owner.Name == "m_watchAdButtonAnchor");
    }
}
