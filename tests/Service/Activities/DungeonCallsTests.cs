using System.Reflection;
using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

/// <summary>A player who has got as far as the Cellars, on a Tuesday. The heroes are far stronger than the first levels.</summary>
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
                hero.m_unlocked = true;
                hero.Progress.m_level = 39;
                hero.Progress.SetHeroRank(9);
            }
        });
        Player.Load();
    }

    private string[] Team => [.. Session.Combatants.Where(hero => hero.m_unlocked).Select(hero => hero.InventoryID)];

    [Fact]
    public void A_fight_costs_an_attempt_and_pays_once_and_unlocks_the_next_level()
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
    public void A_fight_that_was_interrupted_for_days_has_expired()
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
    public void A_tutorial_with_an_arranged_battle_accepts_one_claimed_victory()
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
    public void Only_the_result_of_an_arranged_battle_is_accepted_without_a_replay()
    {
        var sow = TestContent.Id("encounters/guild/the-sow-of-savings");
        new GuildWire(Rig, Player).Create();
        Ask<TutorialInitDataResponse>(new StartTutorialRequestMessage { TutorialTID = TestContent.Id(LESSON) });
        Ask<GuildBossFightResponseMessage>(new EnterGuildBossFightRequestMessage(sow, Player.Team, "", false));
        var report = Player.Fight(CombatPhaseInitInfo.CreateGuildBossFightInitInfo(
            Session, Session.Loader.Require<GuildBossFightEncounterTemplate>(sow), Session.GetTeamByType(sow)));
        report.Summary!.WasArranged = true;
        report.Summary.Scores = [1000, long.MaxValue, 1, 1_000_000];

        var answer = Ask<GuildBossProcessEncounterResultsResponseMessage>(report);

        Assert.Null(answer.CurrencyMods);
        Assert.Equal(0, answer.GuildBossData!.PlayerData.Single(player => player.PlayerID == Player.PlayerID).GetEncounterScore(sow).HighScore);
    }

    [Theory]
    [InlineData("boards/candle-row", 0, InvalidDungeon)]
    [InlineData(CELLAR, 10, InvalidDifficultyLevel)]
    [InlineData(CELLAR, 1, DifficultyLevelLocked)]
    [InlineData(OPEN_TOMORROW, 0, DungeonBlockedBySchedule)]
    public void A_locked_level_stays_locked_whatever_the_client_claims(string path, int level, PlayerDataResponseStatus expected) =>
        Enter(path, level, expected);

    [Fact]
    public void A_dungeon_is_unlocked_by_its_board()
    {
        Rig.Arrange(Player, call => call.Session.GetBoardState(TestContent.Id("boards/standing-water"))!.m_storyStepIndex = 0);
        Enter(OPEN_TODAY, 0, DungeonLocked);
        Rig.Arrange(Player, call => call.Session.GetBoardState(TestContent.Id("boards/the-post-road"))!.m_storyStepIndex = 0);
        Enter(CELLAR, 0, DungeonLocked);
    }

    [Fact]
    public void Attempts_are_used_up_and_renewed_at_midnight()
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
    public void A_new_VIP_level_adds_its_attempts_on_the_same_day()
    {
        var cellar = Tries(CELLAR);
        var ring = Session.DungeonSaveData.HeroArenaAttemptsRemaining;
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
    public void A_fight_that_was_interrupted_by_closing_the_game_costs_nothing()
    {
        var tries = Tries(CELLAR);
        var throws = Throws();
        var report = Fight(CELLAR, level: 0);
        Assert.Equal(throws - 1, Throws());

        Player.Load();

        Assert.Equal((tries, throws), (Tries(CELLAR), Throws()));
        Ask<ProcessEncounterResultsResponseMessage>(report, EncounterInvalid_NoDungeonSaveDataExist);

        // It doesn't count as a visit either.
        var visits = Session.GoalSystem.FindFirstGoalForID(MORVGoalInstance.GetGoalIDFromTID(TestContent.Id("goals/daily/cellars")))!;
        Assert.Equal(0, visits.Progress);
        Ask(Fight(CELLAR, level: 0));
        Assert.Equal(1, visits.Progress);

        int Throws() => Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY);
    }

    [Fact]
    public void A_fight_interrupted_over_midnight_does_not_raise_the_attempts_above_the_daily_number()
    {
        Rig.Clock.Advance(new DateTime(2030, 1, 6, 23, 59, 0) - Session.UtcNow);
        Fight(CELLAR, level: 0);
        Rig.Clock.Advance(TimeSpan.FromMinutes(5));
        Rig.Arrange(Player.ContactID, call => new DungeonAttempts(call.Changes).Renew());

        Player.Load();

        Assert.Equal(Dungeon(CELLAR).GetDailyAttempts(Session), Tries(CELLAR));
    }

    [Fact]
    public void A_dungeon_for_an_announced_hero_does_not_use_up_the_attempts_of_the_others()
    {
        Rig.Clock.Advance(TimeSpan.FromDays(1));
        Player.Load();
        Assert.Equal(Dungeon(RING).GetDailyAttempts(Session), Session.DungeonSaveData.HeroArenaAttemptsRemaining);
    }

    [Fact]
    public void Only_a_patron_can_sweep_and_only_levels_won_without_losses()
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
    public void The_last_VIP_level_adds_a_quarter_even_to_small_amounts()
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
    public void Only_strongholds_sell_attempts_and_only_to_players_without_any(string path, PlayerDataResponseStatus expected) =>
        Ask(new PurchaseDungeonBonusAttemptRequestMessage { DungeonTID = TestContent.Id(path) }, expected);

    [Fact]
    public void A_report_counts_only_for_the_last_entered_fight_with_its_seed()
    {
        var first = Fight(CELLAR, level: 0, meanwhile: () => Rig.DrawAnotherSeed(Player));
        Ask<ProcessEncounterResultsResponseMessage>(first, EncounterInvalid_DataMismatch);

        var report = Fight(CELLAR, level: 0);
        var card = report.EncounterTID;
        var owner = report.Owner;
        report.EncounterTID = Dungeon(CELLAR).DifficultyLevelTIDs[1];
        Ask<ProcessEncounterResultsResponseMessage>(report, EncounterInvalid_DataMismatch);
        report.EncounterTID = card;
        report.Owner = first.Owner;
        Ask<ProcessEncounterResultsResponseMessage>(report, EncounterInvalid_DataMismatch);
        report.Owner = owner;
        Ask<ProcessEncounterResultsResponseMessage>(report);
    }

    private static ContentLibrary CreateContent() => new(TestContent.Library.Index, template =>
    {
        if (template is TutorialNodeGraphTemplate { ContentPath: LESSON })
            typeof(TutorialNodeGraphTemplate).GetField("m_arrangesBattles", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(template, true);
        if (template is DungeonTemplate { ContentPath: ANNOUNCED } hero)
        {
            hero.m_futureUnlock = true;
            hero.m_scheduleWeekDays = DayOfWeekFlags.None;
            hero.m_dailyAttempts = 0;
        }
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

    /// <returns>The honest report of a simulated fight.</returns>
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
