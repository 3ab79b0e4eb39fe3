using Platform.Login;
using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

public sealed class PlayerDataManagerTests : IDisposable
{
    private readonly ServiceRig m_service = new(adjust: options => options with { Developer = true });
    private readonly GameRig m_game;

    public PlayerDataManagerTests() => m_game = new(service: m_service);

    private static PlayerDataManager Data => PlayerDataManager.Instance;

    public void Dispose()
    {
        m_game.Dispose();
        m_service.Dispose();
    }

    [Fact]
    public void A_forced_error_replaces_one_request()
    {
        m_game.Arrange(Purchase.Afford(2));
        List<PlayerDataResponseStatus> heard = [];
        Data.CSRForcedErrorCode = Capped;

        for (var time = 0; time < 2; time++)
        {
            Data.RequestAndApply<InventoryModifyingResponseMessage>(
                Purchase.API, Purchase.CALL, Purchase.Request(), new SilentNetworkErrorHandler(), _ => heard.Add(None), heard.Add);
            m_game.App.Run(0.2f);
        }

        Assert.Equal([Capped, None], heard);
        Assert.Equal(1, m_game.Web.Count(Purchase.CALL));
    }

    [Fact]
    public void A_caller_that_sends_its_own_request_hears_of_an_error_or_of_success()
    {
        var errors = new KeepingErrorHandler();
        var successes = 0;

        Data.GenericInventoryModifyingResponseHandler(null, errors, _ => successes++);
        Assert.Equal((0, ServerResponseNull), (successes, Assert.Single(errors.Heard)));

        var answer = SerializerBridge.ToJson(new InventoryModifyingResponseMessage());
        Data.GenericInventoryModifyingResponseHandler(new(Data: answer), errors, _ => successes++);
        Assert.Equal((1, 1), (successes, errors.Heard.Count));
    }

    [Fact]
    public void Data_that_waits_for_a_stopped_poll_is_requested_once_the_poll_runs_again()
    {
        var throws = m_game.Session.Loader.Require<RegeneratingCurrencyTemplate>(TestContent.Id("currencies/throws"));
        Data.StopCurrencyItemPoll();
        Data.CurrencyNeedsRefresh(throws);
        m_game.App.Run(5);
        Assert.True(Data.CurrencyIsWaitingRefresh(throws));

        Data.StartCurrencyItemPoll();
        m_game.App.Run(5);
        Assert.False(Data.CurrencyIsWaitingRefresh(throws));
    }

    [Fact]
    public void A_rejected_tower_request_is_reported_twice()
    {
        var errors = new KeepingErrorHandler();
        Data.CSRForcedErrorCode = Capped;
        Data.CSRResetTowerMode(errors);
        m_game.App.Run(0.2f);
        Assert.Equal([Capped, SendError], errors.Heard);
    }

    [Theory]
    [InlineData(0, None)]
    [InlineData(1, DifficultyLevelLocked)]
    public void Entering_a_dungeon_passes_the_encounter_to_its_owner_and_always_calls_back(int difficulty, PlayerDataResponseStatus expected)
    {
        m_game.Arrange(call => call.Session.FinishBoard("the-post-road"));
        var owner = new RotatingDungeonEncounterOwner(TestContent.Id("dungeons/cellars/coal"), difficulty);
        var team = new LocalPlayerTeam(m_game.Session, m_game.Session.BoardTeam);
        List<PlayerDataResponseStatus> heard = [];

        foreach (var of in new EncounterOwner[] { DebugEncounterOwner.Instance, owner })
            Data.EnterDungeonDifficultyLevel(
                new() { Owner = of, PlayerTeam = team }, (_, status) => heard.Add(status), new SilentNetworkErrorHandler());
        m_game.Settle();

        Assert.Equal((expected, expected == None), (Assert.Single(heard), owner.EncounterSaveData is not null));
    }

    [Theory]
    [InlineData(false, true, 5)]
    [InlineData(true, true, 5)]
    [InlineData(true, false, 0)]
    public void The_reward_of_a_video_is_owned_at_once_and_waits_to_be_shown(bool afterBattle, bool wasSuccess, int gain)
    {
        var throws = TestContent.Id("currencies/throws");
        var sku = m_game.Session.Loader.Require<CurrencyTemplate>(throws).ProductID;
        m_game.Arrange(call =>
        {
            call.Changes.Charge([new(sku, 50)], "test");
            call.Session.AdsSaveData.m_dungeonAdRewards = [new(sku, 5)];
        });
        var before = m_game.Session.GetBalance(sku);
        var answers = 0;

        if (afterBattle)
            Data.VideoAdCombatRewards(7, "a viewing", wasSuccess, _ => answers++, new SilentNetworkErrorHandler());
        else
            Data.VideoAdRestoreCurrency(throws, "a viewing", wasSuccess, _ => answers++, new SilentNetworkErrorHandler());
        m_game.AssertInStep();

        Assert.Equal((before + gain, gain, 1), (m_game.Session.GetBalance(sku), SKUTravel.GetTotalAmount(sku), answers));
    }

    [Fact]
    public void A_rejected_purchase_of_a_bonus_attempt_offers_help_and_no_retry()
    {
        Data.PurchaseDungeonBonusAttempt(TestContent.Id("dungeons/cellars/coal"), _ => Assert.Fail("It was sold."), new CSRNetworkErrorHandler(() => { }));
        m_game.Rest();

        Assert.Equal("Help", Labels.TextOf("MessageBox/confirm/m_text"));
    }

    [Fact]
    public void The_dungeons_are_polled_only_when_their_reset_is_near()
    {
        m_game.Arrange(call => call.Session.DungeonSaveData.m_resetTimeSeconds = call.UtcNow.ToUnixSeconds() + 30);
        m_game.App.Run(3);
        var polls = m_game.Web.Count("ProcessPollRequests");

        m_game.App.Run(10);
        Assert.Equal(polls, m_game.Web.Count("ProcessPollRequests"));
        m_game.App.Run(6);
        Assert.True(m_game.Web.Count("ProcessPollRequests") > polls);
    }

    [Fact]
    public void After_a_change_of_account_no_rewards_of_the_former_player_wait_to_be_shown()
    {
        InventoryModifyingResponseMessage answer = new();
        m_game.Arrange(call =>
        {
            call.Changes.Grant([new SKUAmount(Roster.GOLD, 5)], AccountingHelpers.PLAYER_LEVEL_PROGRESSION);
            call.Changes.Grant([new SKUAmount(Roster.GOLD, 5), new SKUAmount(Roster.GOLD, 5)], AccountingHelpers.BOARD_COLLECT_GOAL_REWARD);
            call.Changes.CopyTo(answer);
        });
        Data.UpdateCache("test", answer);
        Data.QueueBoardResync(7);
        HomePhase.LastSelectedJourneyMode = MapMode.Veteran;
        Assert.Equal((1, 2, 5, true), Waiting());
        var former = m_game.Session.Identity.PlayerHandleID;

        Platform.Persistence.PersistManager.Instance.ForceOverwriteLocalData = true;
        LoginClient.Instance.Login(resetCID: true);
        m_game.RunUntil(() => m_game.Session.Identity.PlayerHandleID != former);

        Assert.Equal((0, 0, 0, false), Waiting());
        Assert.Equal(MapMode.Campaign, HomePhase.LastSelectedJourneyMode);
        m_game.AssertInStep();

        static (int, int, int, bool) Waiting() =>
            (Data.LevelUpDisplayInfos.Count, Data.BoardGoalCompleteInfos.Count, SKUTravel.GetTotalAmount(Roster.GOLD), Data.BoardNeedsResync(7));
    }

    [Theory]
    [InlineData(AccountingHelpers.BOARD_COLLECT_GOAL_REWARD)]
    [InlineData(AccountingHelpers.TREASURE_TILE_COLLECT)]
    public void Rewards_that_a_board_pays_after_it_was_left_count_at_once(string source)
    {
        m_game.Enter(new HomePhase());
        InventoryModifyingResponseMessage answer = new();
        m_game.Arrange(call =>
        {
            call.Changes.Grant([new SKUAmount(Roster.GOLD, 5)], source);
            call.Changes.CopyTo(answer);
        });
        Data.UpdateCache("test", answer);

        Assert.Equal(0, SKUTravel.GetTotalAmount(Roster.GOLD));
    }

    private sealed class KeepingErrorHandler() : NetworkErrorHandler(null)
    {
        public List<PlayerDataResponseStatus> Heard { get; } = [];

        protected override bool IsServerConfigurationError(PlayerDataResponseStatus code) => true;

        protected override void OnServerConfigurationError(PlayerDataResponseStatus code) => Heard.Add(code);

        protected override void DefaultCancelBehavior(bool cancelOnlyError)
        {
        }
    }
}
