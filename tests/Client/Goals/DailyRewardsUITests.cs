namespace MORV.Tests;

public sealed class DailyRewardsUITests : IDisposable
{
    private readonly GameRig m_game = new();

    private static MORVDailyRewardsManager Manager => MORVDailyRewardsManager.Instance!;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_drawer_opens_once_shows_what_was_in_it_and_the_next_one_comes_tomorrow()
    {
        Arrive(m_game, 1, 11);
        var available = 0;
        MORVDailyRewardsManager.OnRewardAvailable += () => available++;
        Assert.True(AlertDispatcher.IsAlertActive("GiftWaiting"));
        Assert.NotNull(DailyRewardsUI.OpenUI());
        m_game.Rest();

        m_game.Click("DailyRewardsUI/m_claimButton");

        Assert.Equal("5", TextOf("RewardsUI/m_note"));
        Assert.Equal((12, false), (Manager.RewardIndex, Manager.RewardAvailable));
        m_game.AssertInStep();

        m_game.Click("RewardsUI/m_back");
        Assert.False(Hand.The<CoreButton>("DailyRewardsUI/m_claimButton").IsInteractable);
        m_game.Click("DailyRewardsUI/m_back");
        Assert.False(UIManager.Instance.IsOpen<DailyRewardsUI>());
        Assert.False(AlertDispatcher.IsAlertActive("GiftWaiting"));

        m_game.Advance(TimeSpan.FromDays(1));
        Manager.CheckForReward();
        m_game.Settle();
        Assert.Equal((1, 12), (available, Manager.CheckResponse!.m_rewardIndex));
    }

    [Theory]
    [InlineData(1, 11, "DailyRewardsUI")]
    [InlineData(0, 6, "DailyRewardsNewUserUI")] // the first week is over: the next drawer is in the other calendar
    public void A_calendar_that_is_left_open_has_the_drawer_of_the_new_day(int schedule, int day, string screen)
    {
        Arrive(m_game, schedule, day);
        DailyRewardsUI.OpenUI();
        m_game.Click($"{screen}/m_claimButton", "RewardsUI/m_back");
        m_game.Advance(TimeSpan.FromDays(1));
        m_game.RunUntil(() => Hand.Look().Control("DailyRewardsUI/m_claimButton") is not null);
    }

    [Fact]
    public void The_hub_stops_calling_when_the_drawer_turns_out_to_be_empty()
    {
        Arrive(m_game, 1, 11);
        m_game.Service.Arrange(Platform.Login.LoginIDs.CID, call =>
            call.Changes.ChangeDailyRewards(tid.Of("rewards/daily"), rewards => rewards.m_lastRewardTime = call.UtcNow));

        Manager.CheckForReward();
        m_game.Settle();

        Assert.Equal((false, false), (Manager.RewardAvailable, AlertDispatcher.IsAlertActive("GiftWaiting")));
    }

    [Fact]
    public void Who_leaves_takes_the_reward_along()
    {
        Arrive(m_game, 0, 0);
        DailyRewardsUI.OpenUI();
        m_game.Click("DailyRewardsNewUserUI/m_back");
        Assert.True(UIManager.Instance.IsOpen<RewardsUI>());
        Assert.False(UIManager.Instance.IsOpen<DailyRewardsUI>());
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(false, "cancel", true)] // the service never heard of it: the drawer is still shut
    [InlineData(true, "cancel", false)]
    [InlineData(true, "confirm", false)]
    public void Without_an_answer_the_player_gets_out_and_has_what_was_in_an_opened_drawer(bool isOpened, string answer, bool isWaiting)
    {
        Arrive(m_game, 0, 0);
        DailyRewardsUI.OpenUI();
        if (isOpened)
            m_game.Web.LoseAnswers("ClaimRewards", 1 + ServiceManager.MAX_REQUEST_RETRIES);
        else
            ServiceManager.Instance.CSRSimulateDroppedRequestEndpoint = "ClaimRewards";

        m_game.Click("DailyRewardsNewUserUI/m_back");
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);
        m_game.Click($"MessageBox/{answer}");
        m_game.RunUntil(() => !UIManager.Instance.IsOpen<DailyRewardsUI>() && Manager.RewardResponseReceived);
        Assert.Equal(isWaiting, Manager.RewardAvailable);
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(0, 2, 5)] // in the last one is a hero, who stands beside it anyway
    [InlineData(1, 11, 29)]
    public void A_drawer_of_another_evening_tells_what_is_in_it_unless_it_is_empty(int schedule, int day, int last)
    {
        Arrive(m_game, schedule, day);
        DailyRewardsUI.OpenUI();
        m_game.Rest();
        var screens = UIManager.Instance.OpenUIs.Count;

        List<int> telling = [];
        foreach (var (index, entry) in Scene.All<DailyRewardEntry>().Where(entry => entry.Owner.Name != "m_detailEntry").Index().ToList())
        {
            if (index == day)
                continue;
            entry.Owner.All<Button>()[^1].Click();
            m_game.Rest();
            if (UIManager.Instance.OpenUIs.Count == screens)
                continue;
            telling.Add(index);
            m_game.Press(Key.Back);
        }
        Assert.Equal(Enumerable.Range(day + 1, last - day), telling);
    }

    [Theory]
    [InlineData(2, "5")]
    [InlineData(3, "5 + 5")]
    public void Tomorrow_promises_twice_as_much_only_to_patrons_who_get_it(int patronLevel, string promised)
    {
        Arrive(m_game, 1, 5);
        m_game.Session.UserSaveData.VipProgression.SetLevel(patronLevel);
        DailyRewardsUI.OpenUI();
        m_game.Rest();
        Assert.Equal(("Tomorrow", promised), (TextOf("DailyRewardsUI/m_previews/m_when"), TextOf("DailyRewardsUI/m_previews/m_amount")));
    }

    [Fact]
    public void The_drawers_open_from_the_board_too()
    {
        new BoardPlayer(m_game, board => board.m_storyStepIndex = 5).Continue();
        m_game.Click("BoardHUDUI/m_dailyRewardsButton");
        Assert.True(UIManager.Instance.IsOpen<DailyRewardsUI>());
    }

    /// <summary>In the hub, on the given day of a calendar, with its reward waiting.</summary>
    internal static void Arrive(GameRig game, int schedule, int day)
    {
        game.Arrange(call => call.Changes.ChangeDailyRewards(tid.Of("rewards/daily"), data =>
        {
            data.m_lastScheduleIndex = schedule;
            data.m_lastRewardIndex = day;
            data.m_lastRewardTime = call.UtcNow.AddDays(-1);
        }));
        game.Enter(new HomePhase());
        game.RunUntil(() => MORVDailyRewardsManager.Instance!.RewardAvailable);
        game.Rest();
    }
}
