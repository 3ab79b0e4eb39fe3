using System.Reflection;
using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

/// <summary>A player who has come as far as the Cellars, on a Tuesday. The heroes are far stronger than the first levels.</summary>
public sealed class DungeonCallsTests : Wire
{
    private const string CELLAR = "dungeons/cellars/coal", OPEN_TODAY = "dungeons/armoury/locket-case", OPEN_TOMORROW = "dungeons/armoury/dice-racks";
    private const string RING = "dungeons/ring/lume", ANNOUNCED = "dungeons/ring/brick-olund", LESSON = "tutorials/the-stool-stair";

    public DungeonCallsTests() : base(new ServiceRig(developer: false, content: CreateContent()))
    {
        Rig.Arrange(Player, call =>
        {
            call.Session.FinishBoards();
            foreach (var hero in call.Session.Combatants.Take(5))
            {
                (hero.m_unlocked, hero.Progress.m_level) = (true, 39);
                hero.Progress.SetHeroRank(9);
            }
        });
        Player.Load();
    }

    private string[] Team => [.. Session.Combatants.Where(hero => hero.m_unlocked).Select(hero => hero.m_inventoryID)];

    [Fact]
    public void A_fight_costs_a_try_and_pays_once_and_opens_the_next_level()
    {
        var dungeon = Dungeon(CELLAR);
        var tries = Tries(CELLAR);

        var report = Fight(CELLAR, level: 0);
        Assert.Equal(tries - 1, Tries(CELLAR));
        var items = Session.ItemSaveDatas.Count();
        var answer = Ask<ProcessEncounterResultsResponseMessage>(report);

        Assert.Equal(EncounterResultType.PerfectVictory, answer.Result);
        Assert.Equal(items + 1, Session.ItemSaveDatas.Count());
        Assert.True(Session.IsDungeonDifficultyLevelUnlocked(dungeon, 1));
        Assert.True(Session.IsDungeonDifficultyLevelAutoWinnable(dungeon, 0));
        Ask<ProcessEncounterResultsResponseMessage>(report, EncounterInvalid_NoDungeonSaveDataExist);
    }

    [Fact]
    public void A_fight_that_was_left_lying_for_days_is_over()
    {
        var report = Fight(CELLAR, level: 0);
        Rig.Clock.Advance(TimeSpan.FromDays(2));
        Ask<ProcessEncounterResultsResponseMessage>(report, DungeonRecentlyClosed);
    }

    [Fact]
    public void A_fight_counts_for_the_goals_of_its_own_dungeon_whatever_it_is_called()
    {
        var ring = MORVGoalInstance.GetGoalIDFromTID(TestContent.Id("goals/daily/ring"));
        var report = Fight(CELLAR, level: 0);
        var claimed = new HeroArenaEncounterOwner(TestContent.Id(CELLAR), 0);
        claimed.InitEncounterSaveData(((DungeonEncounterOwner)report.Owner!).EncounterSaveData);
        report.Owner = claimed;

        Assert.Equal(EncounterResultType.PerfectVictory, Ask<ProcessEncounterResultsResponseMessage>(report).Result);
        Assert.Equal(0, Session.GoalSystem.FindFirstGoalForID(ring)!.Progress);
    }

    [Fact]
    public void A_lesson_that_arranges_its_battle_lets_the_player_claim_one_victory()
    {
        var report = Arranged();
        Ask(report, EncounterInvalid_DataMismatch);

        Ask<TutorialInitDataResponse>(new StartTutorialRequestMessage { TutorialTID = TestContent.Id(LESSON) });
        Ask(report);
        Ask(Arranged(), EncounterInvalid_DataMismatch);

        ProcessEncounterResultsRequestMessage Arranged()
        {
            var report = Fight(CELLAR, level: 0);
            report.Summary!.WasArranged = true;
            return report;
        }
    }

    [Fact]
    public void Of_an_arranged_battle_only_its_result_is_believed()
    {
        var sow = TestContent.Id("encounters/guild/the-sow-of-savings");
        new GuildWire(Rig, Player).Create();
        Ask<TutorialInitDataResponse>(new StartTutorialRequestMessage { TutorialTID = TestContent.Id(LESSON) });
        Ask<GuildBossFightResponseMessage>(new EnterGuildBossFightRequestMessage(sow, Player.Team, "", false));
        var report = Player.Fight(CombatPhaseInitInfo.CreateGuildBossFightInitInfo(
            Session, Session.Loader.Require<GuildBossFightEncounterTemplate>(sow), Session.GetTeamByType(sow)));
        (report.Summary!.WasArranged, report.Summary.Scores) = (true, [1000, long.MaxValue, 1, 1_000_000]);

        var answer = Ask<GuildBossProcessEncounterResultsResponseMessage>(report);

        Assert.Null(answer.CurrencyMods);
        Assert.Equal(0, answer.GuildBossData!.m_playerData.Single(player => player.m_playerID == Player.PlayerID).GetEncounterScore(sow).HighScore);
    }

    [Theory]
    [InlineData("boards/candle-row", 0, InvalidDungeon)]
    [InlineData(CELLAR, 10, InvalidDifficultyLevel)]
    [InlineData(CELLAR, 1, DifficultyLevelLocked)]
    [InlineData(OPEN_TOMORROW, 0, DungeonBlockedBySchedule)]
    public void A_level_that_is_closed_stays_so_whatever_is_claimed(string path, int level, PlayerDataResponseStatus expected) =>
        Enter(path, level, expected);

    [Fact]
    public void A_dungeon_opens_with_the_board_before_it()
    {
        Rig.Arrange(Player, call => call.Session.GetBoardState(TestContent.Id("boards/standing-water"))!.m_storyStepIndex = 0);
        Enter(OPEN_TODAY, 0, DungeonLocked);
        Rig.Arrange(Player, call => call.Session.GetBoardState(TestContent.Id("boards/the-post-road"))!.m_storyStepIndex = 0);
        Enter(CELLAR, 0, DungeonLocked);
    }

    [Fact]
    public void The_tries_are_used_up_and_come_back_at_midnight()
    {
        var tries = Tries(CELLAR);
        for (var i = 0; i < tries; i++)
            Ask(Fight(CELLAR, level: 0));
        Enter(CELLAR, 0, AttemptsExhausted);

        Player.Poll<InventoryModifyingResponseMessage>("CheckForDungeonDailyAttemptsUpdatesPoll");
        Assert.Equal(0, Tries(CELLAR));
        Rig.Clock.Advance(Session.DungeonsResetTime - Session.UtcNow);
        Player.Poll<InventoryModifyingResponseMessage>("CheckForDungeonDailyAttemptsUpdatesPoll");

        Assert.Equal((tries, TimeSpan.FromDays(1)), (Tries(CELLAR), Session.DungeonsResetTime - Session.UtcNow));
        Assert.False(Session.DungeonSaveData.DungeonResetSeen("Rotating Dungeon"));
        Player.AssertInStep();
    }

    [Fact]
    public void A_new_patron_level_brings_its_tries_on_the_same_day()
    {
        var (cellar, ring) = (Tries(CELLAR), Session.DungeonSaveData.HeroArenaAttemptsRemaining);
        Rig.Arrange(Player, call => call.Changes.Give(AccountingHelpers.VIP_XP_SKU, 1000));
        Player.Load();
        Assert.Equal((cellar + 1, ring + 1), (Tries(CELLAR), Session.DungeonSaveData.HeroArenaAttemptsRemaining));
    }

    [Fact]
    public void A_fight_that_was_entered_in_time_counts_after_midnight_and_with_its_own_runes()
    {
        Rig.Clock.Advance(new DateTime(2030, 1, 6, 23, 59, 0) - Session.UtcNow);
        var report = Fight(CELLAR, level: 0);
        var runes = ((RotatingDungeonEncounterOwner)report.Owner!).Runes;

        Rig.Clock.Advance(TimeSpan.FromMinutes(5));

        Assert.NotEqual(runes, Dungeon(CELLAR).CreateEncounterOwner(Session, 0)!.GetRunes(Session));
        Assert.Equal(None, Ask<ProcessEncounterResultsResponseMessage>(report).Status);
    }

    [Fact]
    public void A_fight_that_ended_with_the_game_has_cost_nothing()
    {
        var (tries, throws) = (Tries(CELLAR), Throws());
        var report = Fight(CELLAR, level: 0);
        Assert.Equal(throws - 1, Throws());

        Player.Load();

        Assert.Equal((tries, throws), (Tries(CELLAR), Throws()));
        Ask<ProcessEncounterResultsResponseMessage>(report, EncounterInvalid_NoDungeonSaveDataExist);

        // Nor does it count as a visit.
        var visits = Session.GoalSystem.FindFirstGoalForID(MORVGoalInstance.GetGoalIDFromTID(TestContent.Id("goals/daily/cellars")))!;
        Assert.Equal(0, visits.Progress);
        Ask(Fight(CELLAR, level: 0));
        Assert.Equal(1, visits.Progress);

        int Throws() => Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY);
    }

    [Fact]
    public void A_fight_that_was_left_over_midnight_gives_no_try_more_than_a_day_has()
    {
        Rig.Clock.Advance(new DateTime(2030, 1, 6, 23, 59, 0) - Session.UtcNow);
        Fight(CELLAR, level: 0);
        Rig.Clock.Advance(TimeSpan.FromMinutes(5));
        Rig.Arrange(Player.ContactID, call => new DungeonAttempts(call.Changes).Renew());

        Player.Load();

        Assert.Equal(Dungeon(CELLAR).GetDailyAttempts(Session), Tries(CELLAR));
    }

    [Fact]
    public void A_hero_who_is_only_announced_takes_the_others_no_tries()
    {
        Rig.Clock.Advance(TimeSpan.FromDays(1));
        Player.Load();
        Assert.Equal(Dungeon(RING).GetDailyAttempts(Session), Session.DungeonSaveData.HeroArenaAttemptsRemaining);
    }

    [Fact]
    public void Only_a_patron_wins_at_once_and_only_what_was_won_without_a_loss()
    {
        Ask(AutoWin(CELLAR, 0), AutoWinForbidden);
        Ask(Fight(CELLAR, level: 0));
        Ask(AutoWin(CELLAR, 0), FailedVIPLevelRequirement);
        Rig.Arrange(Player, call => call.Session.UserSaveData.VipProgression.SetLevel(5));
        Player.Load();
        Ask(AutoWin(CELLAR, 1), AutoWinForbidden);
        var elsewhere = AutoWin(CELLAR, 0);
        elsewhere.EncounterTID = Dungeon(CELLAR).DifficultyLevelTIDs[9];
        Ask(elsewhere, AutoWin_EncounterNotPartOfDungeon);

        int tries = Tries(CELLAR), items = Session.ItemSaveDatas.Count();
        Ask(AutoWin(CELLAR, 0));

        Assert.Equal((tries - 1, items + 1), (Tries(CELLAR), Session.ItemSaveDatas.Count()));
    }

    /// <summary>The second level pays three rosettes.</summary>
    [Fact]
    public void The_last_patron_level_brings_a_quarter_more_of_small_amounts_too()
    {
        Rig.Arrange(Player, call =>
        {
            call.Session.UserSaveData.VipProgression.SetLevel(10);
            call.Changes.Apply(new DungeonModification_HighestUnlockedDifficulty(Dungeon(RING).GroupID, 1));
        });
        Player.Load();

        Ask(Fight(RING, level: 1));

        Assert.Equal(3 + 1, Session.GetBalance("ZL-MORV2-BASIC-98"));
    }

    [Theory]
    [InlineData(CELLAR, DungeonBonusAttemptPurchaseNotSupported)]
    [InlineData("dungeons/halls/reedborn", DungeonBonusAttemptPurchaseUnavailable)] // today's try is still there
    public void Only_strongholds_sell_tries_and_only_to_who_has_none(string path, PlayerDataResponseStatus expected) =>
        Ask(new PurchaseDungeonBonusAttemptRequestMessage { DungeonTID = TestContent.Id(path) }, expected);

    [Fact]
    public void A_report_counts_for_the_fight_that_was_entered_last_with_the_seed_that_it_had()
    {
        var first = Fight(CELLAR, level: 0, meanwhile: () => Rig.DrawAnotherSeed(Player));
        Ask<ProcessEncounterResultsResponseMessage>(first, EncounterInvalid_DataMismatch);

        var report = Fight(CELLAR, level: 0);
        var (card, owner) = (report.EncounterTID, report.Owner);
        report.EncounterTID = Dungeon(CELLAR).DifficultyLevelTIDs[1];
        Ask<ProcessEncounterResultsResponseMessage>(report, EncounterInvalid_DataMismatch);
        (report.EncounterTID, report.Owner) = (card, first.Owner);
        Ask<ProcessEncounterResultsResponseMessage>(report, EncounterInvalid_DataMismatch);
        report.Owner = owner;
        Ask<ProcessEncounterResultsResponseMessage>(report);
    }

    private static ContentLibrary CreateContent() => new(TestContent.Library.Index, template =>
    {
        if (template is TutorialNodeGraphTemplate { ContentPath: LESSON })
            typeof(TutorialNodeGraphTemplate).GetField("m_arrangesBattles", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(template, true);
        if (template is DungeonTemplate { ContentPath: ANNOUNCED } hero)
            (hero.m_futureUnlock, hero.m_scheduleWeekDays, hero.m_dailyAttempts) = (true, DayOfWeekFlags.None, 0);
        if (template is DungeonDifficultyLevelTemplate level)
            level.m_entryCost = 1;
    });

    private DungeonTemplate Dungeon(string path) => Session.Loader.Require<DungeonTemplate>(TestContent.Id(path));

    private int Tries(string path) => Session.GetStandardOrBonusAttemptsRemainingForDungeon(Dungeon(path));

    private EnterDungeonDifficultyLevelResponseMessage Enter(string path, int level, PlayerDataResponseStatus expected = None) =>
        Ask<EnterDungeonDifficultyLevelResponseMessage>(new EnterDungeonDifficultyLevelRequestMessage
        {
            DungeonTID = TestContent.Id(path), DifficultyLevel = level, Team = [.. Team], EnforceSchedule = false,
        }, expected, "EnterDungeonDifficultyLevel");

    /// <returns>The true report of a fight that the game has played by itself.</returns>
    private ProcessEncounterResultsRequestMessage Fight(string path, int level, Action? meanwhile = null)
    {
        var dungeon = Dungeon(path);
        var owner = dungeon.CreateEncounterOwner(Session, level)!;
        owner.InitEncounterSaveData(Enter(path, level).DungeonEncounter);
        meanwhile?.Invoke();
        var card = dungeon.GetDifficultyLevel(level, Session.Loader)!;
        var battle = new CombatInstance(Session, CombatPhaseInitInfo.CreateDungeonInitInfo(Session, dungeon, level, card, Team, owner));
        while (!battle.HasCompleted)
            battle.Update();
        var outcome = battle.SimulationResults!;
        return new() { EncounterTID = card.TID, Owner = owner, Result = outcome.Result, Summary = outcome.Summary };
    }

    private ProcessEncounterResultsRequestMessage AutoWin(string path, int level) => new()
    {
        EncounterTID = Dungeon(path).DifficultyLevelTIDs[level],
        Owner = Dungeon(path).CreateEncounterOwner(Session, level),
        Result = EncounterResultType.AutoWin,
    };
}
