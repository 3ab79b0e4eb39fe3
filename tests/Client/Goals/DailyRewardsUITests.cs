namespace MORV.Tests;

public sealed class DailyRewardsUITests : IDisposable
{
    private readonly GameRig m_game = new();

    private static MORVDailyRewardsManager Manager => MORVDailyRewardsManager.Instance!;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_daily_reward_opens_once_and_shows_its_contents_and_the_next_one_comes_tomorrow()
    {
        Arrive(m_game, 1, 11);
        var available = 0;
        MORVDailyRewardsManager.OnRewardAvailable += () => available++;
        Assert.NotNull(DailyRewardsUI.OpenUI());
        m_game.Rest();

        m_game.Click("DailyRewardsUI/m_claimButton");

        Assert.Equal("5", TextOf("RewardsUI/m_note"));
        Assert.Equal((12, false), (Manager.RewardIndex, Manager.RewardAvailable));
        m_game.AssertInStep();

        m_game.Click("RewardsUI/m_back");
        Assert.False(UiDriver.Find<CoreButton>("DailyRewardsUI/m_claimButton").IsInteractable);
        m_game.Click("DailyRewardsUI/m_back");
        Assert.False(UIManager.Instance.IsOpen<DailyRewardsUI>());

        m_game.Advance(TimeSpan.FromDays(1));
        Manager.CheckForReward();
        m_game.Settle();
        Assert.Equal((1, 12), (available, Manager.CheckResponse!.m_rewardIndex));
    }

    [Theory]
    [InlineData(1, 11, "DailyRewardsUI")]
    [InlineData(0, 6, "DailyRewardsNewUserUI")] // the first week is over, so the next drawer is in the other calendar
    public void Leaving_a_calendar_that_was_open_overnight_claims_the_reward_of_the_new_day(int schedule, int day, string screen)
    {
        Arrive(m_game, schedule, day);
        DailyRewardsUI.OpenUI();
        m_game.Click($"{screen}/m_claimButton", "RewardsUI/m_back");
        m_game.Advance(TimeSpan.FromDays(1));
        m_game.App.Run(300, step: 0.1f); // until the next check
        m_game.RunUntil(() => Manager.RewardAvailable);
        m_game.Click($"{screen}/m_back", "RewardsUI/m_back");
        Assert.False(UIManager.Instance.IsOpen<DailyRewardsUI>());
        m_game.AssertInStep();
    }

    [Fact]
    public void A_daily_reward_that_was_claimed_elsewhere_is_no_longer_available()
    {
        Arrive(m_game, 1, 11);
        m_game.Service.Arrange(Platform.Login.LoginIDs.CID, call =>
            call.Changes.ChangeDailyRewards(tid.Of("rewards/daily"), rewards => rewards.m_lastRewardTime = call.UtcNow));

        Manager.CheckForReward();
        m_game.Settle();

        Assert.False(Manager.RewardAvailable);
    }

    [Fact]
    public void Leaving_the_screen_keeps_the_reward()
    {
        Arrive(m_game, 0, 0);
        DailyRewardsUI.OpenUI();
        m_game.Click("DailyRewardsNewUserUI/m_back");
        Assert.True(UIManager.Instance.IsOpen<RewardsUI>());
        Assert.False(UIManager.Instance.IsOpen<DailyRewardsUI>());
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(false, "cancel", true)] // the call never reached the service, so the drawer is still closed
    [InlineData(true, "cancel", false)]
    [InlineData(true, "confirm", false)]
    public void Without_an_answer_the_player_can_leave_and_owns_the_contents_of_an_opened_reward(bool isOpened, string answer, bool isWaiting)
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
    [InlineData(0, 2, 5)] // the last one holds a hero, who is shown beside it anyway
    [InlineData(1, 11, 29)]
    public void The_reward_of_another_day_shows_its_contents_unless_it_has_none(int schedule, int day, int last)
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
    public void The_double_reward_of_tomorrow_is_promised_only_to_patrons_who_get_it(int patronLevel, string promised)
    {
        Arrive(m_game, 1, 5);
        m_game.Session.UserSaveData.VipProgression.SetLevel(patronLevel);
        DailyRewardsUI.OpenUI();
        m_game.Rest();
        Assert.Equal(("Tomorrow", promised), (TextOf("DailyRewardsUI/m_previews/m_when"), TextOf("DailyRewardsUI/m_previews/m_amount")));
    }

    [Fact]
    public void Daily_rewards_can_also_be_opened_from_the_board()
    {
        new BoardPlayer(m_game, board => board.m_storyStepIndex = 5).Continue();
        m_game.Click("BoardHUDUI/m_dailyRewardsButton");
        Assert.True(UIManager.Instance.IsOpen<DailyRewardsUI>());
    }

    /// <summary>Goes to the hub on the given day of a calendar, with its reward waiting.</summary>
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
