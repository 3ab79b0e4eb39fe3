using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

public sealed class DungeonUITests : IDisposable
{
    private const string CELLARS = "HomeUI/m_cellars/m_button", FIGHT = "CharacterSelectionUI/m_fight";

    private readonly GameRig m_game = new();

    private DungeonTemplate Coal => m_game.Session.Loader.Require<DungeonTemplate>(TestContent.Id("dungeons/cellars/coal"));
    private int Tries => m_game.Session.GetStandardOrBonusAttemptsRemainingForDungeon(Coal);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void One_fight_leads_straight_into_the_next_and_at_last_back_to_the_dungeon()
    {
        var player = new Traveller(m_game, boardsDone: 4);
        m_game.Click(CELLARS, "coal/enter", "level1/m_goButton");
        var whoDoesWell = WhoDoesWell();
        m_game.Click(FIGHT);
        player.PlayUntil<CombatSummaryUI>();
        Assert.Equal(1, Tries);

        m_game.Click("CombatSummaryUI/m_nextLevelButton", "RewardsUI/m_back");
        Assert.Equal(whoDoesWell, WhoDoesWell());
        m_game.Click(FIGHT);
        player.PlayUntil<CombatSummaryUI>();
        Assert.Equal(0, Tries);

        m_game.Click("CombatSummaryUI/m_replayButton");
        Assert.NotNull(UIManager.Instance.GetUI<NotEnoughVipUI>());
        m_game.Click("NotEnoughVipUI/m_back", "CombatSummaryUI/m_back", "RewardsUI/m_back");

        Assert.Equal("Coal Cellar", TextOf("RotatingDungeonDifficultyListUI/m_titleText"));
        Assert.True(m_game.Session.IsDungeonDifficultyLevelUnlocked(Coal, 2));
        m_game.AssertInStep();
        m_game.Click("RotatingDungeonDifficultyListUI/m_back");
        Assert.NotNull(UiDriver.Look().Control("coal/enter"));
        Assert.Equal("enter", NamedObject.GetNamedObject("DungeonEnterButton{dungeons/cellars/coal}")?.Name); // the tutorial looks it up by this name

        static int WhoDoesWell() =>
            UnitTestHelpers.GetVariable<CombatPhaseInitInfo>(UIManager.Instance.GetUI<CharacterSelectionUI>()!, "m_initInfo")!.RecommendedHeroesTID;
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)] // the console can start fights on locked levels
    public void A_level_is_offered_again_only_to_a_player_who_may_enter_it(int level, bool isOffered)
    {
        _ = new Traveller(m_game, boardsDone: 4);
        var setUp = DungeonHelpers.CreateDebugDungeonCombatInitInfo(Coal.TID, level, isTest: true);
        var phase = m_game.Enter(new CombatPhase(setUp));
        m_game.RunUntil(() => phase.Combat!.ActiveCombatant is { Waiting: true }, 60);
        phase.Combat!.CSRWinCombat();
        m_game.RunUntil(() => UiDriver.Look().Control("CombatSummaryUI/m_back") is not null, 60);

        Assert.Equal(isOffered, UiDriver.Look().Control("CombatSummaryUI/m_replayButton") is not null);
    }

    [Fact]
    public void A_dungeon_that_is_locked_by_a_board_names_the_board()
    {
        _ = new Traveller(m_game, boardsDone: 2);
        m_game.Click(CELLARS, "locket-case/locked");
        Assert.Equal("This door opens only on some days, and only after Standing Water.", TextOf("MessageBox/m_messageText"));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("""{ "status": 0, "statusMessage": "", "result": "{}" }""")] // this answer doesn't tell whether the try was used
    public void A_fight_whose_answer_gets_lost_on_entry_costs_no_attempt(string? garbled)
    {
        Arrange(patronLevel: 0, tries: 2);
        m_game.Click(CELLARS, "coal/enter", "level1/m_goButton");
        m_game.Web.LoseAnswers("EnterDungeonDifficultyLevel", 1 + ServiceManager.MAX_REQUEST_RETRIES);
        m_game.Web.Answer("EnterDungeonDifficultyLevel", garbled);

        UiDriver.Click(FIGHT);
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);
        m_game.Rest();
        Assert.Null(UiDriver.Look().Control("MessageBox/cancel"));
        m_game.Click("MessageBox/confirm");

        Assert.Equal(2, Tries);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_refused_fight_can_be_tried_again_or_cancelled_and_the_list_stays_open()
    {
        Arrange(patronLevel: 0, tries: 2);
        m_game.Click(CELLARS, "coal/enter", "level1/m_goButton");
        PlayerDataManager.Instance.CSRForcedErrorCode = PlayerDataResponseStatus.AttemptsExhausted;
        m_game.Click(FIGHT);
        PlayerDataManager.Instance.CSRForcedErrorCode = PlayerDataResponseStatus.AttemptsExhausted;
        m_game.Click("MessageBox/confirm", "MessageBox/cancel", "level1/m_goButton");

        Assert.True(UIManager.Instance.IsOpen<CharacterSelectionUI>());
    }

    [Fact]
    public void A_team_set_up_by_a_designer_stays_as_it_is()
    {
        Arrange(patronLevel: 0, tries: 1);
        Coal.GetDifficultyLevel(0, m_game.Session.Loader)!.m_combatOverrideSettings = TestContent.Id("states/a-week-in");
        m_game.Click(CELLARS, "coal/enter", "level1/m_goButton");

        UiDriver.Drag("CharacterSelectionUI/oswin-nightletter", new(0, 0), 2.5f);
        m_game.Rest();
        m_game.Click("CharacterLibraryUI/m_back");
        m_game.Click("CharacterSelectionUI/oswin-nightletter", "CharacterSelectionUI/pip-cinderbrush");

        Assert.Equal(
            ["maud-lanternhand", "oswin-nightletter", "pip-cinderbrush", "tam-greenglaze"],
            UIManager.Instance.GetUI<CharacterSelectionUI>()!.Team!.Combatants.Select(hero => hero?.GetTemplate(m_game.Session.Loader)?.name));
    }

    [Fact]
    public void A_level_shows_the_same_power_when_its_list_is_opened_again()
    {
        Arrange(patronLevel: 0, tries: 1);
        m_game.Click(CELLARS, "coal/enter");
        var powers = Powers();
        m_game.Click("RotatingDungeonDifficultyListUI/m_back", "coal/enter");
        Assert.Equal(powers, Powers());

        static List<string> Powers() => Scene.All<DungeonDifficultyLevelEntry>().ConvertAll(level => TextOf($"{level.Owner.Name}/m_powerText"));
    }

    [Fact]
    public void A_patron_can_sweep_a_level_won_without_losses_once_for_each_attempt()
    {
        Arrange(patronLevel: 10, tries: 2);
        m_game.Click(CELLARS, "coal/enter");
        m_game.Click("level1/m_autowinButton", "RewardsUI/m_back");
        Assert.Equal(1, Tries);

        m_game.Click("level1/m_autowinButton", "RewardsUI/m_back", "level1/m_autowinButton");

        Assert.NotNull(UIManager.Instance.GetUI<MessageBox>());
        m_game.Press(Key.Enter);
        m_game.AssertInStep();
    }

    [Fact]
    public void Sweeping_needs_a_patron()
    {
        Arrange(patronLevel: 0, tries: 2);
        m_game.Click(CELLARS, "coal/enter", "level1/m_autowinButton");
        Assert.True(UIManager.Instance.IsOpen<NotEnoughVipUI>());
        m_game.Click("NotEnoughVipUI/m_back");

        PlayerDataManager.Instance.CSRAddVipXP(100_000, new FailingErrorHandler());
        m_game.Rest();

        m_game.Click("level1/m_autowinButton");
        Assert.True(UIManager.Instance.IsOpen<RewardsUI>());
    }

    [Fact]
    public void A_player_without_attempts_is_told_of_the_VIP_levels_and_a_new_level_adds_attempts_at_once()
    {
        Arrange(patronLevel: 0, tries: 0);
        m_game.Click(CELLARS, "coal/enter", "level1/m_goButton");
        m_game.Click("NotEnoughVipUI/m_back");

        PlayerDataManager.Instance.CSRAddVipXP(100, new FailingErrorHandler());
        m_game.Rest();

        Assert.Equal("1 of 3 tries", TextOf("RotatingDungeonDifficultyListUI/m_attemptsRemainingText"));
        m_game.Click("level1/m_goButton");
        Assert.True(UIManager.Instance.IsOpen<CharacterSelectionUI>());
    }

    [Fact]
    public void At_midnight_open_screens_switch_to_the_new_day_and_on_Mondays_to_new_runes()
    {
        Arrange(patronLevel: 0, tries: 0);
        m_game.Advance(new DateTime(2030, 1, 6, 23, 59, 50) - m_game.Session.UtcNow);
        m_game.Click(CELLARS);
        Assert.Null(UiDriver.Look().Control("dice-racks/enter"));
        m_game.Click("coal/enter");
        var runes = RotatingDungeonRuneManager.Instance.ActiveRuneSet;

        m_game.RunUntil(() => Tries == 2 && RotatingDungeonRuneManager.Instance.ActiveRuneSet != runes, 60);
        m_game.App.Run(1);

        Assert.Equal("2 of 2 tries", TextOf("RotatingDungeonDifficultyListUI/m_attemptsRemainingText"));
        m_game.Click("RotatingDungeonDifficultyListUI/m_back");
        Assert.NotNull(UiDriver.Look().Control("dice-racks/enter"));
    }

    [Fact]
    public void The_countdown_to_new_runes_starts_again_even_if_they_stay_the_same()
    {
        _ = new Traveller(m_game, boardsDone: 4);
        var manager = RotatingDungeonRuneManager.Instance;
        manager.CSRSetActiveRuneSet(manager.ActiveRuneSet!.TID);
        m_game.Advance(new DateTime(2030, 1, 6, 23, 59, 50) - m_game.Session.UtcNow);
        m_game.Click(CELLARS, "RotatingDungeonsUI/m_infoButton");

        m_game.RunUntil(() => m_game.Session.UtcNow.Day == 7, 60);
        m_game.App.Run(2);

        Assert.All(
            ["RotatingDungeonsUI", "RuneSetInfoUI"],
            screen => Assert.StartsWith("Changes in 6 d", TextOf($"{screen}/m_runeSetResetTimeText/m_timeRemainingText")));
    }

    [Theory]
    [InlineData(17, "4 of 4 tries")] // Double Cellars begins
    [InlineData(21, "2 of 2 tries")] // and ends
    public void The_levels_of_a_cellar_include_the_attempts_from_an_event(int day, string tries)
    {
        _ = new Traveller(m_game, boardsDone: 4);
        m_game.Advance(new DateTime(2030, 1, day).AddSeconds(-10) - m_game.Session.UtcNow);
        m_game.Click(CELLARS, "coal/enter");

        m_game.RunUntil(() => TextOf("RotatingDungeonDifficultyListUI/m_attemptsRemainingText") == tries, 60);
    }

    [Fact]
    public void At_midnight_an_open_list_of_dungeons_is_rebuilt()
    {
        Arrange(patronLevel: 0, tries: 0);
        m_game.Advance(new DateTime(2030, 1, 6, 23, 59, 50) - m_game.Session.UtcNow);
        m_game.Click(CELLARS);

        m_game.RunUntil(() => UiDriver.Look().Control("dice-racks/enter") is not null, 60);
    }

    [Theory]
    [InlineData("target=rotatingdungeon", 2, true, false)]
    [InlineData("x&TARGET=RotatingDungeon&target=tower", 1, false, true)]
    [InlineData("target=tower", 2, false, false)]
    public void A_link_leads_to_the_dungeons_or_says_why_not(string link, int boardsDone, bool opens, bool refuses)
    {
        _ = new Traveller(m_game, boardsDone);

        new OpenDungeonUIController().HandleLink(link);
        m_game.Rest();

        Assert.Equal((opens, refuses), (UIManager.Instance.IsOpen<RotatingDungeonsUI>(), UIManager.Instance.IsOpen<MessageBox>()));
    }

    private static string TextOf(string path) => Labels.TextOf(path);

    private void Arrange(int patronLevel, int tries) => _ = new Traveller(m_game, boardsDone: 4, session =>
    {
        session.UserSaveData.VipProgression.SetLevel(patronLevel);
        session.UserSaveData.DisplayedVipProgression.SetLevel(patronLevel);
        var coal = session.DungeonSaveData.GetDungeonGroupSaveData(Coal)!;
        coal.SetAttemptsRemaining(tries);
        coal.UpdateAutoWinnableDifficulty([0]);
    });
}
