using static MORV.Client.CSRCommandProcessor.CommandResult.ReturnType;
using static MORV.Shared.AccountingHelpers;
using static MORV.Shared.GoalSettings;

namespace MORV.Tests;

/// <summary>Commands about currencies, activities, dungeons, goals, rewards, mail, lessons and the account, against the real service.</summary>
public sealed class PlayerCommandTests : IDisposable
{
    private readonly GameRig m_game = new();

    public PlayerCommandTests()
    {
        DeveloperConsole.Install();
        CSRManager.VerifyCreate();
        m_game.Enter(new HomePhase());
    }

    private GameSession Session => m_game.Session;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Currencies_are_set_added_and_refilled_at_other_times()
    {
        Run("setgems 500", "SetGold 20", "SetEnergy 3");
        Assert.Equal((500, 20, 3), (Session.GetBalance(GEMS_CURRENCY), Session.GetBalance(GOLD_CURRENCY), Session.GetBalance(DICEROLLS_CURRENCY)));
        Run("ServiceAddCurrencyBalance gold 30");
        Assert.True(UIManager.Instance.IsOpen<RewardsUI>());
        Assert.Contains("ZL-MORV2-BASIC-2 Balance= 50", Run("PrintCurrencyBalance gold"));

        Run("ChangeRegenCurrencyTimer throws 0 0 60", "ChangeRegenCurrencyTimer cellar-keys 0 0 60");
        Assert.Equal((60, 0), Refill("throws"));
        Assert.Equal((0, 1), Refill("cellar-keys")); // 0 would mean its own time
        Run("RemoveOverrideRegenCurrencyTimers");
        Assert.Equal((0, 0), Refill("cellar-keys"));
        Run("ServiceSetAllCurrencies 7");
        Assert.Equal((7, 7), (Session.GetBalance(GEMS_CURRENCY), Session.GetBalance(GOLD_CURRENCY)));
        m_game.AssertInStep();

        Run("SetCurrency gold 9"); // the service never hears of it
        Assert.Equal(9, Session.GetBalance(GOLD_CURRENCY));

        (float, float) Refill(string name)
        {
            var record = Session.Loader.Require<RegeneratingCurrencyTemplate>(TestContent.Id($"currencies/{name}")).GetRegenCurrencySaveData(Session);
            return (record.CSROverrideRestoreInterval, record.CSROverrideRestoreTimeOfDay);
        }
    }

    [Fact]
    public void Activities_run_when_they_are_told_and_stand_where_they_are_put()
    {
        Run("StartActivity double-cellars", "StartStandardTieredSpenderB", "SetActivityProgress 972344697 10", "AddActivityProgress 972344697 5");
        Assert.Contains(" : double-cellars", Run("ListActiveActivities"));
        Assert.Equal(15, Activity(CSRCommands.TIERED_SPENDER_B_TID).Progress);
        Run("ResetActivity 972344697", "StopActivity double-cellars", "StopStandardTieredSpenderB");
        Assert.Equal((0, false), (Activity(CSRCommands.TIERED_SPENDER_B_TID).Progress, Activity(CSRCommands.TIERED_SPENDER_B_TID).IsActive));

        Run("StartLootLagoon", "SetLootLagoonRewards gold 1 gold 2 throws 3 amber 4", "SetLootLagoonRequirements human elf dwarf beast orc");
        Assert.Equal((4, 5), (Session.ActivitySaveData.LootLagoonRewards.Count, Session.ActivitySaveData.LootLagoonRequirements.Count));
        Run("RerollLootLagoonRequirements", "RerollLootLagoonRewards");

        Assert.Contains("Recommended Hero[0]  = ", Run("StartTwilightHalls"));
        m_game.AssertInStep();
        Run("StartTwilightHallsSession 0 maud None None None None");
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is BoardGamePhase);
        Assert.True(Session.ActivitySaveData.TwilightHallsSessionActive);

        ActivityInstance Activity(int activityTID) => MORVActivityManager.Instance.GetActivity(activityTID)!;
    }

    [Fact]
    public void Dungeons_open_and_are_entered()
    {
        Run("OpenAllDungeons true", "SetDungeonHighestDifficultyLevel coal 2", "ResetDungeonDailyAttempts", "SetActiveRuneSet echo");
        Assert.Equal(TestContent.Id("dungeons/runes/echo"), Session.CurrentDungeonRuneSetTID);
        Assert.Contains("Highest Unlocked Difficuly: 2/", Run("ListDungeons"));

        // Who hasn't come so far yet can only try it out.
        Assert.Contains("error returned on starting dungeon: DungeonLocked", Run("EnforceDungeonSchedule false", "EnterDungeonDifficultyLevel coal 0"));
        m_game.App.Errors.Clear();
        Run("TestDungeon coal 0");
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is CombatPhase);
    }

    [Fact]
    public void Goals_come_as_far_as_they_are_told()
    {
        Run("CompleteAllDailyGoals", "SetPlaytime 5");
        var daily = MORVGoalManager.Instance.GetGoalsByType(GoalType.Daily);
        Assert.All(daily, goal => Assert.True(goal.IsCompleted));
        Assert.Equal(300, Session.GoalSaveData.PlaytimeSecs);
        Run($"ForceGoalProgress {daily[0].ID} 0");
        Assert.False(daily[0].IsCompleted);
        Assert.Contains($"type(Daily) - id({daily[0].ID}) - status(InProgress)", Run("PrintGoals"));
        Run($"SetGoalCollected {daily[1].ID}", "CompleteCurrentGuidingGoal", "AdvanceTimeToGoalReset 24 60");
        m_game.AssertInStep();
    }

    [Fact]
    public void A_daily_reward_waits_again_after_some_days()
    {
        Run("SetDailyRewardScheduleLocation daily 1 4", "SetDailyRewardScheduleLastRewardTimeDaysAgo daily 2");
        var rewards = MORVDailyRewardsManager.Instance!;
        m_game.RunUntil(() => rewards.RewardAvailable);
        Assert.Equal((1, 4), (rewards.ScheduleIndex, rewards.RewardIndex));
        Run("ClaimDailyRewards daily");
        m_game.AssertInStep();
    }

    [Fact]
    public void A_letter_comes_by_itself_and_is_emptied()
    {
        Run("CSRTestAutomaticMail");
        m_game.RunUntil(() => MailboxManager.Instance.Mail.Any(letter => letter.Subject == "$MAIL_WROTE_ITSELF"), atMost: 30);
        Assert.Contains("\t\t\t\t ProductID: ZL-MORV2-BASIC-3 Amount: 1", Run("ListMailboxMessages"));
        var throws = Session.GetBalance(DICEROLLS_CURRENCY);
        Run("CollectMailboxMessage $MAIL_WROTE_ITSELF");
        Assert.Equal(throws + 1, Session.GetBalance(DICEROLLS_CURRENCY));
        m_game.AssertInStep();
    }

    [Fact]
    public void Lessons_are_queued_and_done()
    {
        m_game.ArrangeLessons(lessons => lessons.SetCSRTutorialsEnabled(true));
        Run("ServiceQueueTutorial write-a-letter");
        Assert.Contains("Queued:\n" + TestContent.Id("tutorials/write-a-letter"), Run("ServiceListActiveTutorials"));
        Run("ServiceRemoveCompleteTutorial write-a-letter");
        Assert.False(MORVTutorialServiceManager.Instance!.IsTutorialComplete(TestContent.Id("tutorials/write-a-letter")));
        Run("ServiceCompleteQueuedTutorials");
        Assert.True(MORVTutorialServiceManager.Instance!.IsTutorialComplete(TestContent.Id("tutorials/write-a-letter")));
    }

    /// <returns>All that commands have written so far.</returns>
    private string Run(params string[] lines)
    {
        foreach (var line in lines)
        {
            var result = CSRCommandProcessor.ProcessCommand(line);
            Assert.True(result.m_returnType == SUCCESS, $"{line}: {result}");
            m_game.Settle();
            m_game.App.Run(0.1f);
        }
        return string.Join('\n', CSRManager.LogReactor!.Lines);
    }
}
