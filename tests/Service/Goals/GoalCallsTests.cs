using Platform.GoalsService;
using Platform.Guilds;
using Platform.Mailbox;
using static MORV.Shared.GoalServiceErrorCode;
using static MORV.Shared.GoalSettings.GoalType;

namespace MORV.Tests;

public sealed class GoalCallsTests : Wire
{
    private const string AMBER = AccountingHelpers.GEMS_CURRENCY;

    [Fact]
    public void Over_forty_days_each_set_of_goals_starts_on_time_and_each_reward_is_paid_once()
    {
        // From the 4th of December, so that a month and a year end.
        Rig.Clock.Advance(new DateTime(2030, 12, 4, 12, 0, 0) - ServiceRig.Start);
        Check();
        Dictionary<GoalSettings.GoalType, List<string>> begun = new() { [Daily] = [], [Weekly] = [], [Monthly] = [], [Playtime] = [] };

        for (var day = 0; day < 40; day++)
        {
            // The player misses two days, and once the clock is set back by one.
            var isSetBack = day == 20;
            Rig.Clock.Advance(TimeSpan.FromDays(day == 10 ? 3 : isSetBack ? -1 : 1));
            var before = Session.GoalSaveData.NextResetTimes.ToDictionary();
            Check();
            foreach (var (type, days) in begun)
            {
                if (Session.GoalSaveData.NextResetTimes[type] > before[type])
                    days.Add($"{Session.UtcNow:d.M.}");
            }

            Assert.Equal(isSetBack, Goal("daily/hero").Collected);
            if (!isSetBack)
                Finish("daily/hero");
            Assert.Equal(isSetBack ? 0 : 5, Collect("daily/hero", isSetBack ? AlreadyCollected : None));
            Assert.Equal(0, Collect("daily/hero", AlreadyCollected));
        }

        Assert.Equal(39, begun[Daily].Count);
        Assert.Equal(begun[Daily], begun[Playtime]);
        Assert.Equal(["9.12.", "17.12.", "23.12.", "30.12.", "6.1.", "13.1."], begun[Weekly]);
        Assert.Equal(["1.1."], begun[Monthly]);
    }

    [Fact]
    public void Every_action_counts_for_goals_in_the_call_that_performs_it()
    {
        const string LETTERS = AccountingHelpers.BASICSUMMONING_CURRENCY;
        Rig.Arrange(Player, call => call.Changes.Grant(
            [new("ZL-MORV2-SHARD-YSK", 20), new(AccountingHelpers.GOLD_CURRENCY, 9000), new(LETTERS, 1), new("ZL-MORV2-BASIC-4", 900)], "test"));
        var ysk = Session.Hero("ysk-of-the-long-grass");
        var board = TestContent.Id("boards/candle-row");

        Ask(new UnlockCombatantRequestMessage { InventoryID = ysk.InventoryID });
        Ask(new BulkProgressCombatantLevelRequestMessage { InventoryID = ysk.InventoryID, NumberOfProgressions = 1 });
        Ask(new PerformSummoningRequestMessage { SummoningTID = TestContent.Id("summoning/letters") });
        Ask(new UpgradeItemRequestMessage(Session.GetCombatantSaveData(ysk.InventoryID)!.GetWornItemIDs().First(), 1));
        Ask<LoadNewBoardResponseMessage>(new LoadNewBoardRequestMessage { BoardTID = board });
        Ask<RollMovementDiceResponseMessage>(new RollMovementDiceRequestMessage { BoardTID = board });
        Give(AccountingHelpers.PLAYER_XP_SKU, 1000);
        Give("ZL-MORV2-GEAR-CANDLE-MACE-COMMON", 2);

        // The summoning may have brought a hero, too.
        var joined = Session.Combatants.Count(hero => hero.m_unlocked) - Session.GameSettings.StartingTeamTIDs.Count(id => id != 0);
        Assert.Equal(
            [$"guiding/company {joined}", "daily/hero 1", "weekly/letters 1", "weekly/dice 1", "daily/throws 1", "guiding/keeper 4", "guiding/dressed 2"],
            ((string[])["guiding/company", "daily/hero", "weekly/letters", "weekly/dice", "daily/throws", "guiding/keeper", "guiding/dressed"])
                .Select(name => $"{name} {Goal(name).Progress}"));
    }

    [Fact]
    public void Only_completed_goals_pay()
    {
        Assert.Equal(0, Collect("daily/hero", GoalNotCollectable));
        Ask<MORVGoalUpdateResponseMessage>(new GoalUpdateRequestMessage { GoalID = "no goal" }, InvalidGoal, "CollectRewards");
        Ask(new GoalTypeRequestMessage { GoalType = (GoalSettings.GoalType)99 }, PlayerDataResponseStatus.InvalidRequest, "MarkSeenGoalReset");

        // A guiding goal has to wait for its turn, however far it has progressed.
        Finish("guiding/levels");
        Collect("guiding/levels", GoalNotCollectable);
        Finish("guiding/candle-row");
        Collect("guiding/candle-row");
        Finish("guiding/company");
        Collect("guiding/company");
        Assert.Equal(Goal("guiding/levels").ID, Session.GoalSaveData.ActiveGuidingGoalID);
        Collect("guiding/levels");
        Assert.True(Goal("guiding/part-1").RewardsCollectable);
    }

    [Fact]
    public void Completing_all_daily_goals_completes_one_more_goal()
    {
        foreach (var name in (string[])["throws", "fights", "home", "hero", "finds"])
        {
            Assert.False(Goal("daily/all").IsCompleted);
            Finish($"daily/{name}");
            Collect($"daily/{name}");
        }

        Assert.Equal(30, Collect("daily/all"));
        Assert.Equal(1, Goal("monthly/evenings").Progress);
    }

    [Fact]
    public void Uncollected_goal_rewards_arrive_by_message_when_the_goals_expire()
    {
        foreach (var name in (string[])["throws", "fights", "home", "hero", "finds"])
            Finish($"daily/{name}");
        Collect("daily/throws");
        Rig.Clock.Advance(TimeSpan.FromMinutes(5));
        Report(300);
        Rig.Clock.Advance(TimeSpan.FromDays(1));

        Check();
        Check();

        Assert.Equal((0, 1), (Goal("daily/hero").Progress, Goal("monthly/evenings").Progress));
        var letter = Assert.Single(Rig.Query(database => database.Table<MailRow>().ToList()), row => row.LetterTID == TestContent.Id("mail/still-at-your-place"));
        var gifts = GiftAttachmentAdapter.GetAttachedGifts(letter.ToMessage(Rig.Clock.UtcNow));
        Assert.Equal(
            ["BASIC-1 35", "BASIC-2 400", "BASIC-3 10", "BASIC-36 1", "BASIC-4 100"],
            gifts.Select(gift => $"{gift.SKU["ZL-MORV2-".Length..]} {gift.Quantity}").Order(StringComparer.Ordinal));
    }

    [Fact]
    public void Without_a_guild_the_periods_of_guild_goals_continue_and_the_next_guild_has_goals_at_once()
    {
        var guild = new GuildWire(Rig, Player);
        var open = guild.List("browseGuilds").FindAll(found => found.Recruiting == GuildRecruitmentStatus.OPEN);
        guild.Join(open[0].GuildID);
        guild.Do("LeaveGuild", new LeaveGuildRequest(guild.GuildID, guild.ID));

        Rig.Clock.Advance(TimeSpan.FromDays(1));
        Check();
        Assert.InRange(Session.GoalSaveData.GetNextResetTime(GoalSettings.GoalType.Guild), Session.UtcNow, Session.UtcNow.AddDays(1));
        Assert.Empty(Session.GoalSaveData.GetGoalsByType(GoalSettings.GoalType.Guild));

        guild.Join(open[1].GuildID);
        Assert.NotEmpty(Session.GoalSaveData.GetGoalsByType(GoalSettings.GoalType.Guild));
    }

    [Fact]
    public void Reported_playtime_cannot_exceed_the_elapsed_time()
    {
        Rig.Clock.Advance(TimeSpan.FromMinutes(1));
        Report(1000);
        Assert.Equal(60, Session.GoalSaveData.PlaytimeSecs);

        Rig.Clock.Advance(TimeSpan.FromMinutes(4));
        Report(int.MaxValue);
        Assert.True(Goal("playtime/5-minutes").IsCompleted);
        Report(-1000);
        Assert.Equal((300, 300), (Session.GoalSaveData.PlaytimeSecs, Goal("playtime/15-minutes").Progress));

        // A game that has only just started can't have been played.
        Rig.Clock.Advance(TimeSpan.FromHours(8));
        Player.SessionKey = new WirePlayer(Rig, Player.DeviceID).SessionKey;
        Report(int.MaxValue);
        Assert.Equal(300, Session.GoalSaveData.PlaytimeSecs);

        // A game that only reloads its data continues.
        Rig.Clock.Advance(TimeSpan.FromMinutes(1));
        Player.Load();
        Report(60);
        Assert.Equal(360, Session.GoalSaveData.PlaytimeSecs);

        // Playtime that is reported after midnight may be from the day before.
        Rig.Clock.Advance(TimeSpan.FromDays(1));
        Report(30);
        Assert.Equal((30, false), (Session.GoalSaveData.PlaytimeSecs, Goal("playtime/5-minutes").IsCompleted));
    }

    [Fact]
    public void Earlier_progress_counts_for_a_new_goal_if_it_can_be_made_only_once()
    {
        Rig.Arrange(Player, call =>
        {
            call.Session.FinishBoard("candle-row");
            foreach (var record in call.Session.GoalSaveData.Goals.ToList())
                call.Session.GoalSaveData.RemoveSaveDataByID(record.ID);
        });

        Assert.Equal((true, 1), (Goal("guiding/candle-row").IsCompleted, Goal("journey/campaign-3").Progress));
    }

    [Fact]
    public void A_save_that_has_lost_goals_gets_them_back()
    {
        var goals = Session.GoalSystem;
        var type = new ResyncGoalsByTypeRequestMessage { GoalType = Lifetime };
        goals.RegisteredGoals.OfType<MORVGoalInstance>().Where(goal => goal.Type == Lifetime).ToList().ForEach(goal => goals.UnregisterGoal(goal));

        Player.Ask<ResyncGoalsByTypeResponseMessage>(GOALS_API, "ResyncGoalsByType", type);

        Player.AssertInStep();
        Assert.Equal(3, Goal("lifetime/warm-hands").SubgoalCount);
        Finish("lifetime/warm-hands");
        Assert.Equal("lifetime/warm-hands-1", ((MORVGoalInstance)Goal("lifetime/warm-hands").GetActiveGoal()).Template!.ContentPath["goals/".Length..]);
    }

    private static string ID(string goal) => MORVGoalInstance.GetGoalIDFromTID(TestContent.Id($"goals/{goal}"));

    private MORVGoalInstance Goal(string goal) => (MORVGoalInstance)Session.GoalSystem.FindFirstGoalForID(ID(goal))!;

    private void Check() => Ask(new CheckForGoalsUpdateRequestMessage());

    private void Finish(string goal) =>
        Ask<MORVGoalUpdateResponseMessage>(new CSRSetGoalProgressRequestMessage { GoalID = ID(goal), Progress = Goal(goal).Target });

    /// <returns>The amber that the goal has paid.</returns>
    private int Collect(string goal, GoalServiceErrorCode expected = None)
    {
        var before = Session.GetBalance(AMBER);
        Ask<MORVGoalUpdateResponseMessage>(new GoalUpdateRequestMessage { GoalID = ID(goal) }, expected, "CollectRewards");
        return Session.GetBalance(AMBER) - before;
    }

    private void Report(int seconds)
    {
        Player.Poll<GoalsModifyingResponseMessage>("PollForUpdateGoalsPlaytime", new PlaytimeAdjustmentRequestMessage { PlaytimeAdjustment = seconds });
        Player.AssertInStep();
    }
}
