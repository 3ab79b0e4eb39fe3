using Newtonsoft.Json.Linq;

namespace MORV.Tests;

/// <summary>The three kinds of dungeon in the hub's drawer. The clock begins on a Tuesday.</summary>
public sealed class DailyDungeonTests : IDisposable
{
    private const string FIGHT = "CharacterSelectionUI/m_fight";

    private readonly GameRig m_game = new();

    private GameSession Session => m_game.Session;

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("m_ring", "HeroArenaUI", "lume", "ZL-MORV2-SHARD-LUME", "judge-barrow", "This hero isn’t in the Ring today.")]
    [InlineData("m_bigTable", "BossBattleUI", "grey-ironer", "ZL-MORV2-THREAD-1", "paperweight", "This boss isn’t at the Big Table today.")]
    public void One_dungeon_is_open_each_day_and_pays_its_reward(string button, string screen, string today, string prize, string other, string refusal)
    {
        var player = new Traveller(m_game, boardsDone: 8);
        var before = Session.GetBalance(prize);
        m_game.Click($"HomeUI/{button}/m_button", $"{other}/locked");
        Assert.Equal(1, Scene.All<DailyDungeonEntry>().FindIndex(entry => entry.Owner.Name == today)); // the list begins with Monday
        Assert.Equal(refusal, Labels.TextOf("MessageBox/m_titleText"));
        m_game.Press(Key.Enter);

        m_game.Click($"{today}/enter", "level1/m_goButton", FIGHT);
        player.PlayUntil<CombatSummaryUI>();
        Assert.True(Session.GetBalance(prize) > before);
        m_game.Click("CombatSummaryUI/m_back");

        // Thread is shown on the summary, but a hero's clippings come out of a chest on a screen of their own.
        if (UIManager.Instance.IsOpen<RewardsUI>())
            m_game.Click("RewardsUI/m_back");
        m_game.AssertInStep();
        Assert.NotNull(UiDriver.Look().Control("level2/m_goButton"));

        // The next day begins while the list is open.
        m_game.Click("m_back");
        Assert.Equal(1, Open(screen));
        m_game.Advance(TimeSpan.FromDays(1));
        m_game.RunUntil(() => Scene.All<DailyDungeonEntry>().Exists(entry => entry.Owner.Name != today && entry.IsUnlockedInUI(Session)));
        Assert.Equal(1, Open(screen));
    }

    [Fact]
    public void The_rewards_that_a_level_promises_are_shown_after_a_fight_and_after_a_sweep()
    {
        var player = new Traveller(m_game, boardsDone: 8, session =>
        {
            Traveller.MakePatron(session);
            var boss = session.Loader.Require<DungeonTemplate>(TestContent.Id("dungeons/table/grey-ironer"));
            var table = session.GetDungeonGroupSaveData(boss)!;
            table.SetHighestUnlockedDifficultyLevel(9);
            table.UpdateAutoWinnableDifficulty([9]);
        });
        m_game.Click("HomeUI/m_bigTable/m_button", "grey-ironer/enter", "level10/m_goButton", FIGHT);
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is CombatPhase { Combat.ActiveCombatant.Waiting: true }, 60);
        ((CombatPhase)GameManager.Instance.CurrentGamePhase!).Combat!.CSRWinCombat();
        player.PlayUntil<CombatSummaryUI>();
        Assert.Empty(new[] { "15", "390" }.Except(UiDriver.Look().Texts("CombatSummaryUI")));
        m_game.Click("CombatSummaryUI/m_back");
        foreach (var amount in (string[])["8", "3"])
        {
            Assert.Equal(5, UiDriver.Look().Texts("TowerInstantWinRewardsUI").Count(text => text == amount));
            m_game.Click("TowerInstantWinRewardsUI/m_back");
        }

        m_game.Click("level10/m_autowinButton");
        Assert.Empty(new[] { "15", "390", "8", "3" }.Except(UiDriver.Look().Texts("RewardsUI")));
        m_game.Click("RewardsUI/m_back");
        Assert.NotNull(UiDriver.Look().Control("level10/m_autowinButton")); // nothing else has opened
    }

    [Fact]
    public void After_midnight_the_levels_of_the_day_before_are_still_listed_but_closed()
    {
        _ = new Traveller(m_game, boardsDone: 8);
        m_game.Click("HomeUI/m_ring/m_button", "lume/enter");
        m_game.Advance(TimeSpan.FromDays(1));
        m_game.Click("level1/m_goButton");
        Assert.Equal("This hero isn’t in the Ring today.", Labels.TextOf("MessageBox/m_titleText"));
    }

    /// <summary>The foes in the Ring are heroes, whose passives and skill levels usually come from the player who owns them.</summary>
    [Fact]
    public void The_sheet_of_a_foe_in_the_ring_is_the_same_in_the_list_before_the_fight_and_during_the_fight()
    {
        _ = new Traveller(m_game, boardsDone: 8);
        m_game.Click("HomeUI/m_ring/m_button", "lume/enter");
        var inList = SheetOf("level1/lume");
        Assert.Contains("Glow", inList);
        m_game.Click("level1/m_goButton");
        Assert.Equal(inList, SheetOf("m_enemyFrontLine/lume"));

        UiDriver.Click(FIGHT);
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is CombatPhase { Combat.ActiveCombatant.Waiting: true }, 60);
        Assert.Equal(inList, SheetOf("m_lineAnchor/lume"));

        List<string> SheetOf(string foe)
        {
            UiDriver.Click(foe);
            m_game.RunUntil(UIManager.Instance.IsOpen<InCombatCharacterInspectorUI>);
            m_game.App.Run(1);
            var sheet = UIManager.Instance.GetUI<InCombatCharacterInspectorUI>()!.Owner;
            var told = sheet.All<SkillEntry>().Select(skill => skill.Owner).Concat(sheet.All<TalentEntry>().Select(talent => talent.Owner))
                .SelectMany(entry => entry.All<Label>()).Where(label => label.IsLive).Select(label => label.Text).ToList();
            UiDriver.Press(Key.Back);
            m_game.App.Run(1);
            return told;
        }
    }

    [Fact]
    public void A_player_who_wants_to_fight_again_after_midnight_is_told_that_the_dungeon_is_closed_and_stays_there()
    {
        var player = new Traveller(m_game, boardsDone: 8);
        m_game.Click("HomeUI/m_ring/m_button", "lume/enter", "level1/m_goButton", FIGHT);
        player.PlayUntil<CombatSummaryUI>();
        m_game.Click("CombatSummaryUI/m_replayButton", "RewardsUI/m_back");
        m_game.Advance(TimeSpan.FromDays(1));

        m_game.Click(FIGHT);
        Assert.Equal("It closed while you were out", Labels.TextOf("MessageBox/m_titleText"));
        m_game.Click("MessageBox/confirm", "CombatSummaryUI/m_replayButton");
        Assert.Equal("This hero isn’t in the Ring today.", Labels.TextOf("MessageBox/m_titleText"));
        m_game.Click("MessageBox/confirm", "CombatSummaryUI/m_back");
    }

    [Fact]
    public void The_levels_recommend_heroes_except_in_a_hall_that_admits_only_one_faction()
    {
        new RingLevelsShot().Show(m_game);
        m_game.Click("DungeonLevels/m_heroesButton");
        Assert.True(UIManager.Instance.IsOpen<CharacterLibraryRecommendedUI>());
        HomePhase.GoToDestination(HomePhase.Destination.FactionStrongholds);
        m_game.Rest();
        m_game.Click("reedborn/enter");
        Assert.Null(UiDriver.Look().Control("DungeonLevels/m_heroesButton"));
    }

    [Theory]
    [InlineData("m_ring", "lume", 1)]
    [InlineData("m_halls", "reedborn", 3)] // closed until Friday
    public void The_levels_say_when_there_are_new_attempts(string button, string today, int days)
    {
        _ = new Traveller(m_game, boardsDone: 8);
        m_game.Click($"HomeUI/{button}/m_button", $"{today}/enter");
        var time = Session.LocSettings.GenerateTimeTextForSeconds((Session.UtcNow.Date.AddDays(days) - Session.UtcNow).TotalSeconds);
        Assert.Equal($"New in {time}", UiDriver.Find<CountdownTimer>("DungeonLevels/m_attemptsRefreshText").TimeRemainingText.Text);
    }

    [Fact]
    public void If_an_attempt_cannot_be_bought_the_player_can_try_again()
    {
        _ = new Traveller(m_game, boardsDone: 8);
        m_game.Arrange(call => call.Changes.Give("ZL-MORV2-BASIC-91", 1));
        var closedToday = Session.Loader.Require<DungeonTemplate>(TestContent.Id("dungeons/halls/kilnfolk"));
        var refusal = SerializerBridge.ToJson(new InventoryModifyingResponseMessage { Status = PlayerDataResponseStatus.SaveError });
        m_game.Web.Answer("PurchaseDungeonBonusAttempt", new JObject { ["status"] = 0, ["statusMessage"] = "", ["result"] = refusal }.ToString());
        closedToday.PurchaseDungeonBonusAttempt(onSuccess: null);
        m_game.Settle();
        Assert.False(closedToday.HasBonusAttemptsAvailable(Session));

        m_game.Web.Answer("PurchaseDungeonBonusAttempt", null);
        m_game.Click("MessageBox/confirm");

        Assert.True(closedToday.HasBonusAttemptsAvailable(Session));
        m_game.AssertInStep();
    }

    [Fact]
    public void The_note_about_the_halls_disappears_when_one_is_entered()
    {
        new NoteHallsShot().Show(m_game);
        m_game.Click("reedborn/enter");
        Assert.DoesNotContain(Scene.All<DialogPopup>(), note => note.IsLive);
    }

    [Theory]
    [InlineData("m_ring", "HeroArenaReset", true)]
    [InlineData("m_bigTable", "BossBattleReset", true)]
    [InlineData("m_cellars", "RotatingDungeonReset", false)]
    public void New_attempts_are_marked_until_they_are_used_or_in_the_cellars_only_seen(string place, string alert, bool untilUsed)
    {
        _ = new Traveller(m_game, boardsDone: 8);
        Session.DungeonSaveData.m_dungeonGroups.ForEach(group => PlayerDataManager.Instance.MarkDungeonGroupSeen(group.GroupID, seen: true));
        m_game.Click($"HomeUI/{place}/m_button");
        m_game.Press(Key.Back);
        m_game.RunUntil(() => !AlertDispatcher.IsAlertActive(alert, null));
        Assert.Equal(untilUsed, IsMarked());

        m_game.Arrange(call =>
        {
            call.Session.DungeonSaveData.SetHeroArenaAttemptsRemaining(0);
            call.Session.DungeonSaveData.SetBossBattleAttemptsRemaining(0);
        });
        m_game.RunUntil(() => !IsMarked());

        m_game.Advance(TimeSpan.FromDays(1));
        m_game.RunUntil(IsMarked);

        bool IsMarked() => UiDriver.Find<Image>($"ActivityNotes/{place}/seal").Owner.IsActive;
    }

    [Fact]
    public void The_alert_for_remaining_attempts_ignores_bought_ones()
    {
        _ = new Traveller(m_game, boardsDone: 8);
        Assert.True(AlertDispatcher.IsAlertActive("AnyDungeonAttemptsRemaining"));

        foreach (var group in Session.DungeonSaveData.DungeonGroups)
        {
            group.SetAttemptsRemaining(0);
            group.SetBonusAttemptsRemaining(2);
        }
        AlertDispatcher.Reset();
        Assert.False(AlertDispatcher.IsAlertActive("AnyDungeonAttemptsRemaining"));
    }

    [Fact]
    public void The_hub_counts_both_halls_of_the_day_and_marks_them_until_none_is_left()
    {
        _ = new Traveller(m_game, boardsDone: 8);
        Assert.Equal("2 tries left today", Note());

        Spend("reedborn");
        Assert.EndsWith(" · 1 try", Note());
        Assert.True(IsMarked());

        Spend("saltscale");
        Assert.StartsWith("Tomorrow", Note());
        Assert.False(IsMarked());

        static string Note() => Labels.TextOf("ActivityNotes/m_halls/m_timeRemainingText");

        static bool IsMarked() => UiDriver.Find<Image>("ActivityNotes/m_halls/seal").Owner.IsActive;

        void Spend(string hall)
        {
            var group = Session.Loader.Require<DungeonTemplate>(TestContent.Id($"dungeons/halls/{hall}")).GroupID;
            Session.DungeonSaveData.UpdateGroupAttemptsRemaining(group, 0);
            Session.DungeonsUpdated();
        }
    }

    [Theory]
    [InlineData("toll-knight", DayOfWeekFlags.None, true, "Lume · 3 tries")] // is announced, but not there yet
    [InlineData("judge-barrow", DayOfWeekFlags.Tuesday, false, "3 tries left today")] // both share the same tries
    public void The_hub_counts_the_shared_attempts_of_the_ring_once(string other, DayOfWeekFlags days, bool isAnnounced, string note)
    {
        _ = new Traveller(m_game, boardsDone: 8);
        var hero = Session.Loader.Require<DungeonTemplate>(TestContent.Id($"dungeons/ring/{other}"));
        hero.m_scheduleWeekDays = days;
        hero.m_futureUnlock = isAnnounced;
        Session.DungeonsUpdated();
        Assert.Equal(note, Labels.TextOf("ActivityNotes/m_ring/m_timeRemainingText"));
    }

    [Fact]
    public void Once_an_event_is_over_an_open_screen_counts_the_usual_attempts_again()
    {
        new Traveller(m_game, boardsDone: 8).OnFriday();
        m_game.Click("HomeUI/m_ring/m_button");
        Assert.EndsWith("of 5 tries", Labels.TextOf("HeroArenaUI/m_attemptsText"));
        m_game.Advance(TimeSpan.FromDays(3));
        m_game.RunUntil(() => Labels.TextOf("HeroArenaUI/m_attemptsText") == "3 of 3 tries");
    }

    [Fact]
    public void A_key_opens_a_hall_for_a_single_fight_on_any_day()
    {
        var player = new Traveller(m_game, boardsDone: 8);
        m_game.Click("HomeUI/m_halls/m_button", "lampward/unlock");
        var keys = Session.GetBalance(TestSKUs.CELLAR_KEYS);
        m_game.Click("UnlockConfirmationUI/confirm", "level1/m_goButton");
        Assert.Equal(keys - 1, Session.GetBalance(TestSKUs.CELLAR_KEYS));
        m_game.Click(FIGHT);
        player.PlayUntil<CombatSummaryUI>();
        m_game.Click("CombatSummaryUI/m_replayButton");
        Assert.Equal("This hall is shut today.", Labels.TextOf("MessageBox/m_messageText"));
        m_game.Click("MessageBox/confirm", "CombatSummaryUI/m_back", "RewardsUI/m_back");
        Assert.True(Session.GetBalance(TestSKUs.MAUDS_CLIPPINGS) > 0 || Session.GetBalance("ZL-MORV2-SHARD-PIP") > 0);
        m_game.AssertInStep();

        // The way back leads to the levels, where another key can be used, then to the closed door, and from there to the hub.
        m_game.Click("level1/m_goButton", "UnlockConfirmationUI/cancel", "FactionStrongholdsDifficultyListUI/m_back");
        Assert.NotNull(UiDriver.Look().Control("lampward/unlock"));
        m_game.Click("FactionStrongholdsHomeUI/m_back");
        Assert.True(UIManager.Instance.IsOpen<HomeUI>());
    }

    [Fact]
    public void A_hall_that_opens_before_the_key_is_used_takes_no_key()
    {
        _ = new Traveller(m_game, boardsDone: 8);
        m_game.Click("HomeUI/m_halls/m_button", "kilnfolk/unlock");
        var keys = Session.GetBalance(TestSKUs.CELLAR_KEYS);
        m_game.Advance(TimeSpan.FromDays(1));
        m_game.Click("UnlockConfirmationUI/confirm", "level1/m_goButton", FIGHT);
        Assert.Equal(keys, Session.GetBalance(TestSKUs.CELLAR_KEYS));
        m_game.AssertInStep();
    }

    [Fact]
    public void The_halls_can_be_entered_while_one_of_them_is_still_unreleased()
    {
        _ = new Traveller(m_game, boardsDone: 8);
        var hall = Session.Loader.Require<DungeonTemplate>(TestContent.Id("dungeons/halls/lampward"));
        hall.m_scheduleWeekDays = DayOfWeekFlags.None;
        hall.m_futureUnlock = true;
        m_game.Click("HomeUI/m_halls/m_button", "reedborn/enter", "level1/m_goButton");
    }

    [Fact]
    public void A_key_is_shown_as_used_even_if_the_answer_got_lost()
    {
        new HallsKeyShot().Show(m_game);
        m_game.Web.LoseNextCall(1 + ServiceManager.MAX_REQUEST_RETRIES);
        UiDriver.Click("UnlockConfirmationUI/confirm");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<MessageBox>(), atMost: 60);
        m_game.Web.LoseNextCall(0);

        m_game.Click("MessageBox/confirm");

        m_game.AssertInStep();
    }

    private static int Open(string screen) =>
        Scene.All<DailyDungeonEntry>().Count(entry => entry.Owner.GetAbove<DailyDungeonUI>()!.GetType().Name == screen && entry.IsUnlockedInUI(PlayerDataManager.Session));
}
