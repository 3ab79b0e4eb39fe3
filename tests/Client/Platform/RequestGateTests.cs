using Platform.Login;
using Platform.Networking;

namespace MORV.Tests;

public sealed class RequestGateTests : IDisposable
{
    private readonly GameRig m_game = new();
    private readonly List<string> m_heard = [];
    private readonly int m_brothAtFirst;

    public RequestGateTests()
    {
        m_game.Arrange(Purchase.Afford(10));
        m_brothAtFirst = Purchase.BrothOf(m_game.Session);
    }

    private int TimesBought => (Purchase.BrothOf(m_game.Session) - m_brothAtFirst) / Purchase.Broth.BuyRewardAmount;

    private static bool IsBoxOpen => Scene.All<MessageBox>().Count > 0;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Calls_of_one_frame_go_one_by_one_under_one_overlay()
    {
        Buy("first");
        Buy("second");
        Assert.Equal(1, m_game.Web.Count(Purchase.CALL));
        m_game.App.Frame(0.01f);
        Assert.True(LoadingOverlay.IsShown);

        m_game.AssertInStep();

        Assert.Equal(["first", "second"], m_heard);
        Assert.False(LoadingOverlay.IsShown);
    }

    [Fact]
    public void Calls_wait_in_order_for_a_missing_handle_and_for_their_own_player()
    {
        var pid = LoginIDs.PID;
        ((ClientUser)Social.LocalUser!).PlayerHandle = null;
        Buy("first");
        Buy("second");

        LoginIDs.PID = "2009999";
        m_game.App.Run(1);
        Assert.Equal((1, 0), (m_game.Web.Count("getMyAvatarInfo"), m_game.Web.Count(Purchase.CALL)));

        LoginIDs.PID = pid;
        m_game.AssertInStep();
        Assert.Equal(["first", "second"], m_heard);
    }

    [Fact]
    public void Three_lost_answers_are_retried_silently_and_the_purchase_counts_once()
    {
        m_game.Web.LoseAnswers(Purchase.CALL, 3);

        Buy("bought");
        m_game.AssertInStep();

        Assert.Equal((4, 1, "bought"), (m_game.Web.Count(Purchase.CALL), TimesBought, m_heard.Single()));
    }

    [Fact]
    public void After_a_fourth_lost_answer_the_player_is_told_and_the_reload_brings_what_was_bought()
    {
        m_game.Web.LoseAnswers(Purchase.CALL, 4);

        Buy("bought");
        AnswerBox(Key.Enter);
        m_game.RunUntil(() => TimesBought == 1);

        Assert.Empty(m_heard);
        Buy("the numbers begin again");
        m_game.AssertInStep();
        Assert.Equal(2, TimesBought);
    }

    [Fact]
    public void A_reload_during_a_board_leads_back_to_the_hub()
    {
        m_game.Enter(new BoardGamePhase(new(m_game.Session.CurrentCampaignBoard)));

        PlayerDataManager.Instance.ForcePlayerDataReload();

        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is HomePhase && LoadingScreen.IsHidden);
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(1, false)] // the game restarts it, and the player notices nothing
    [InlineData(60, true)]
    public void A_call_survives_a_service_that_died_before_it_could_answer(float deadSeconds, bool playerIsTold)
    {
        m_game.Web.LoseAnswers(Purchase.CALL, 1);
        Buy("bought");
        m_game.Service.Stop();
        m_game.App.Run(deadSeconds);

        Assert.Equal(playerIsTold, IsBoxOpen);
        m_game.Service.Restart();
        if (playerIsTold)
            AnswerBox(Key.Enter);

        m_game.AssertInStep();
        Assert.Equal((1, "bought"), (TimesBought, m_heard.Single()));
    }

    [Fact]
    public void A_player_learns_within_a_minute_that_the_service_has_stopped_responding()
    {
        Device.HasNetwork = true; // the probe has its longest time-out then
        m_game.App.ResponseDelay = 3600;
        Buy("bought");
        m_game.App.Run(60);
        Assert.True(IsBoxOpen);

        m_game.App.ResponseDelay = 0;
        AnswerBox(Key.Enter);
        m_game.AssertInStep();
        Assert.Equal((1, "bought"), (TimesBought, m_heard.Single()));
    }

    [Theory]
    [InlineData(PlayerDataResponseStatus.SaveError, Key.Enter, "retry")]
    [InlineData(PlayerDataResponseStatus.SaveError, Key.Back, "")] // a declined retry changes nothing
    [InlineData(PlayerDataResponseStatus.InvalidRequest, Key.Enter, "reload")] // never worth a retry
    [InlineData(PlayerDataResponseStatus.Capped, Key.Enter, "reload")] // the caller says that this isn't either
    [InlineData(PlayerDataResponseStatus.InvalidBoard, Key.Enter, "")] // an error of the service itself
    public void The_status_decides_which_box_opens(PlayerDataResponseStatus status, Key answer, string outcome)
    {
        SaveDataManager.OnPlayerDataLoaded += () => m_heard.Add("reload");
        PlayerDataManager.Instance.CSRForcedErrorCode = status;

        var handler = new OnCancelOnlyReloadNetworkErrorHandler(
            () => m_heard.Add("retry"), PlayerDataResponseStatus.Capped);
        PlayerDataManager.Instance.RequestAndApply(
            Purchase.API, Purchase.CALL, Purchase.Request(), handler, _ => m_heard.Add("bought"));
        AnswerBox(answer);

        Assert.Equal((outcome, 0), (string.Concat(m_heard), m_game.Web.Count(Purchase.CALL)));
    }

    [Fact]
    public void Polls_are_sent_at_their_ticks_in_one_batch_and_a_limited_one_ends()
    {
        var polls = PollingManager.Instance;
        m_game.RunUntil(() => polls.Interval % 2 == 1);
        polls.RegisterPollingItem(Poll("counted", interval: 1, count: 2, () => true));
        polls.RegisterPollingItem(Poll("even", interval: 2, count: -1, () => true));
        polls.RegisterPollingItem(Poll("never", interval: 1, count: -1, () => false));
        var first = polls.Interval;
        var batches = m_game.Web.Count("ProcessPollRequests");

        m_game.RunUntil(() => polls.Interval == first + 4);
        m_game.Settle();

        Assert.Equal(["counted", "even", "counted", "even"], m_heard);
        Assert.Equal(3, m_game.Web.Count("ProcessPollRequests") - batches);
        Assert.True(m_game.Session.CMAControlledFeatures.EnableTower);

        ServicePollingItem Poll(string name, int interval, int count, Func<bool> check) =>
            new(interval, "PollForRefreshRegenCurrency", null, check) { NumPolls = count, FinalCallback = () => m_heard.Add(name) };
    }

    [Fact]
    public void A_forced_poll_whose_handler_throws_is_not_repeated_each_second()
    {
        var calls = 0;
        var polls = PollingManager.Instance;
        var item = new ServicePollingItem(interval: 1000, "PollForRefreshRegenCurrency", (_, _) =>
        {
            calls++;
            throw new FormatException();
        });
        m_game.RunUntil(() => polls.Interval % 1000 > 0);
        polls.RegisterPollingItem(item);
        item.ForceTrigger();
        var first = polls.Interval;

        m_game.RunUntil(() => polls.Interval >= first + 4);

        Assert.Equal(1, calls);
        m_game.App.Errors.Clear();
    }

    [Fact]
    public void Polls_wait_for_a_login_and_go_on_when_it_leads_back_to_the_same_player()
    {
        var cid = LoginIDs.CID;
        var tick = PollingManager.Instance.Interval;
        LoginIDs.CID = "";
        m_game.App.Run(3);
        Assert.InRange(PollingManager.Instance.Interval, tick, tick + 1);

        LoginIDs.CID = cid;
        m_game.RunUntil(() => PollingManager.Instance.Interval > tick + 2);
    }

    [Fact]
    public void The_game_uses_the_clock_of_the_service_whatever_the_clock_of_the_device_says()
    {
        var time = ServerTimeManager.Instance;
        m_game.Advance(TimeSpan.FromDays(3));
        Assert.Equal(m_game.Service.Clock.UtcNow, time.CachedTimeUTC, TimeSpan.FromSeconds(0.1));
        var told = time.CachedTimeUTC;

        m_game.App.MoveClock(TimeSpan.FromHours(-1));
        Assert.Equal(told, time.CachedTimeUTC, TimeSpan.FromSeconds(0.1));
        m_game.App.MoveClock(TimeSpan.FromHours(5));
        Assert.Equal(told.AddSeconds(90), time.CachedTimeUTC, TimeSpan.FromSeconds(0.1));
    }

    [Theory]
    [InlineData(8)]
    [InlineData(-48)]
    public void After_a_sleep_or_a_set_clock_the_service_is_asked_for_the_time_at_once_and_once(int hours)
    {
        m_game.App.Run(1);
        var asked = m_game.Web.Count("getTime");
        JumpBy(hours);

        m_game.App.Run(1);
        Assert.Equal(m_game.Service.Clock.UtcNow, ServerTimeManager.Instance.CachedTimeUTC, TimeSpan.FromSeconds(0.1));
        Assert.Equal(asked + 1, m_game.Web.Count("getTime"));
    }

    [Theory]
    [InlineData(8)]
    [InlineData(-48)]
    public void When_the_answer_with_the_time_gets_lost_it_is_requested_again_at_once(int hours)
    {
        m_game.App.Run(1);
        m_game.Web.LoseAnswers("getTime", 1);
        JumpBy(hours);

        m_game.App.Run(WWWManager.Instance.Timeout + 2);
        Assert.Equal(m_game.Service.Clock.UtcNow, ServerTimeManager.Instance.CachedTimeUTC, TimeSpan.FromSeconds(0.1));
    }

    [Fact]
    public void A_transaction_gets_a_new_token_when_the_service_has_forgotten_the_old_one()
    {
        m_game.Service.Restart();
        var tokens = m_game.Web.Count("getToken");

        WWWManager.Request[] requests = [AskForFigures(), AskForFigures()];
        m_game.RunUntil(() => requests[1].IsDone);

        Assert.All(requests, request => Assert.Equal(RestStatus.OK, request.Json!.Status()));
        Assert.Equal(tokens + 1, m_game.Web.Count("getToken"));
    }

    [Fact]
    public void A_login_elsewhere_ends_the_game_here()
    {
        _ = new WirePlayer(m_game.Service, Platform.Utility.OS.GetDeviceId());

        var request = AskForFigures();
        m_game.RunUntil(() => request.IsDone && IsBoxOpen);

        Assert.Equal(WWWManager.Status.InvalidToken, request.Status);
    }

    private static WWWManager.Request AskForFigures() => WWWManager.RequestContentsWithTransaction(
        ClientConfig.Instance.GetQuorvaneURL(PLAYER_INFO_SERVICE) + "getPlayerSegmentationData",
        LoginIDs.CID, WebForms.Of(("cid", LoginIDs.CID)));

    /// <summary>Moves the clocks of both service and device, as if the machine had slept or its clock had been set.</summary>
    private void JumpBy(int hours)
    {
        m_game.Service.Clock.Advance(TimeSpan.FromHours(hours));
        m_game.App.MoveClock(TimeSpan.FromHours(hours));
    }

    private void Buy(string name) => PlayerDataManager.Instance.RequestAndApply(
        Purchase.API, Purchase.CALL, Purchase.Request(), new AlwaysReloadNetworkErrorHandler(null),
        _ => m_heard.Add(name));

    private void AnswerBox(Key key)
    {
        m_game.RunUntil(() => IsBoxOpen);
        m_game.App.Run(0.5f);
        UiDriver.Press(key);
        m_game.App.Run(1);
    }
}
