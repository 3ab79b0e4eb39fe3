namespace MORV.Tests;

public sealed class FirstEveningTests : IDisposable
{
    private const int FRAMES_A_GLANCE = 6;

    private static readonly string[] sm_onTheBoard =
    [
        "first-light", "tap-a-skill", "what-is-a-gate", "one-step", "put-the-die-in", "your-first-level", "the-drawer-rattles",
    ];

    private readonly GameRig m_game = new(isTaught: true);
    private readonly HashSet<string> m_taught = [];

    private MORVTutorialSaveData Saved => m_game.Session.TutorialSaveData;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_player_who_taps_only_highlighted_controls_completes_all_tutorials_however_often_the_game_is_killed()
    {
        StartAtTheTitle();
        PlayUntil(() => sm_onTheBoard.All(HasLearned), killInEachLesson: true);
        // The lesson about the bag waits until the player opens the bag again.
        Assert.Equal(sm_onTheBoard.Append("back-to-the-road").Order(), m_taught.Order());
        Assert.Null(UiDriver.Look().Control("ResourcesUI/m_home"));
        Assert.Equal(1, m_game.Session.Hero("maud-lanternhand").Progress.m_level);
        Assert.True(StrengthOf("dice/uncommon/ember") > StrengthOf("dice/bare/attack"), "the first die that a player puts in is no better than the old one");
        Assert.True(new EventParticipant(m_game.Session).LoadAsset<TutorialNodeGraphTemplate>(TestContent.Id("tutorials/the-hub")) is not null);

        // A party that wins every fight plays the rest of the first board.
        m_game.Arrange(call =>
        {
            foreach (var hero in call.Session.Combatants)
                hero.Progress.CopyFrom(new(xp: 0, level: 99, itemRank: 8, heroRank: 8));
        });
        StartAtTheTitle();
        PlayUntil(() => HasLearned("write-a-letter"), killInEachLesson: false);

        // Ysk joins during the first board, and only the player can put her into the team.
        Assert.Superset(new HashSet<string> { "five-stand-better", "the-way-home", "the-hub", "write-a-letter" }, m_taught);
        m_game.AssertInStep();
    }

    [Fact]
    public void Links_to_places_where_products_are_found_do_not_lead_away_from_the_first_board_and_say_why() =>
        Assert.All(FindSettings.Instance.FindInfos.SelectMany(info => info.AllFindLocations), place =>
        {
            var found = place.LoadLocation()!;
            Assert.False(found.CanGoToLocation(place.LocationData, place.LocationType), place.LocationData);
            Assert.NotEmpty(found.GetFindUICantGoToLocationMessage(place.LocationData, place.LocationType)!.Text);
        });

    /// <summary>Presses a key at every moment, and restarts now and then. Fights and cards need clicks as well.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(8)]
    [InlineData(11)]
    public void A_player_who_never_waits_finds_the_first_die_by_the_arranged_roll(int seed)
    {
        var whim = new Random(seed);
        StartAtTheTitle();
        // If the game is killed just after the die was put in, the tutorial isn't needed any more.
        for (var glances = 0; !IsDieIn(); glances++)
        {
            Assert.True(glances < 4000, $"{Pupil.Lesson?.name} doesn't end; there is\n{string.Join('\n', UiDriver.Look())}");
            if (whim.Next(500) == 0)
            {
                m_game.Restart();
                StartAtTheTitle();
            }
            m_game.App.Run(whim.NextSingle() * 0.1f);
            if (GameManager.Instance.CurrentGamePhase is BoardGamePhase)
                UiDriver.Press(whim.Next(2) == 0 ? Key.Enter : Key.Space);
            if (glances % FRAMES_A_GLANCE == 0 && Pupil.Lesson?.name != "put-the-die-in" && BoardHUDUI.Current is not { CanRoll: true })
                Pupil.Act();
            Assert.Empty(m_game.App.Errors);
        }

        Assert.Equal(3, m_game.Web.Count("RollMovementDice"));

        bool IsDieIn() => m_game.Session.ItemSaveDatas.Any(item => item.ItemTID == TestContent.Id("dice/uncommon/ember") && item.IsEquipped);
    }

    [Fact]
    public void A_player_who_taps_at_random_never_gets_stuck()
    {
        var whim = new Random(5);
        StartAtTheTitle();
        for (int taps = 0, idle = 0; taps < 250; idle++)
        {
            Watch();
            Assert.True(idle < 200, $"{Pupil.Lesson?.name} leaves nothing to tap but\n{string.Join('\n', UiDriver.Look())}");
            var ways = UiDriver.Look().FindAll(sight => sight.IsControl && (sight.Is("m_back") || !sight.Path.Contains("OptionsUI/")));
            if (ways.Count == 0)
                continue;
            UiDriver.Click(ways[whim.Next(ways.Count)]);
            taps = taps + 1;
            idle = 0;
        }

        PlayUntil(() => BoardHUDUI.Current is { CanRoll: true }, killInEachLesson: false);
    }

    [Fact]
    public void A_developer_can_skip_the_first_evening_and_all_its_tutorials()
    {
        m_game.Restart(logIn: false);
        m_game.Launch();
        m_game.Click("TitleUI/m_start");
        m_game.RunUntil(() => BoardHUDUI.Current is not null);
        var isBackAtTheTitle = false;
        MORVTutorialServiceManager.Instance!.SkipFTUE(() => isBackAtTheTitle = true);
        m_game.RunUntil(() => isBackAtTheTitle);

        Assert.Equal(TestContent.Id("boards/the-post-road"), m_game.Session.CurrentCampaignBoard);
        Assert.True(HasLearned("write-a-letter") && Saved.IsToBeCompleted(TestContent.Id("tutorials/five-stand-better")));
        m_game.AssertInStep();

        // A single command does the same, and restarts the first board.
        new TypedConsole(m_game).Type("SegmentTest");
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is BoardGamePhase { BoardGame.BoardTID: 2146213730 }, atMost: 60);
        Assert.Equal(0, m_game.Session.GetBoardState(2146213730)!.StoryStepIndex);
    }

    private bool HasLearned(string lesson) => Saved.HasCompletedTutorial(TestContent.Id($"tutorials/{lesson}"));

    private int StrengthOf(string die) =>
        CombatDieTypeComponent.GetStrength(m_game.Session.ItemsSaveData.ItemSaveDatas.First(item => item.ItemTID == TestContent.Id(die)), m_game.Session);

    private void StartAtTheTitle()
    {
        m_game.Enter(new LobbyPhase());
        m_game.Click("TitleUI/m_start");
    }

    private void PlayUntil(Func<bool> done, bool killInEachLesson)
    {
        for (var glances = 0; !done(); glances++)
        {
            Assert.True(glances < 4000, $"{Pupil.Lesson?.name} doesn't end; there is\n{string.Join('\n', UiDriver.Look())}");
            Watch();
            if (Pupil.Lesson is { } lesson && m_taught.Add(lesson.name) && killInEachLesson)
            {
                m_game.Restart();
                StartAtTheTitle();
            }
            else
            {
                Pupil.Act();
            }
        }
    }

    private void Watch()
    {
        for (var frame = 0; frame < FRAMES_A_GLANCE; frame++)
            m_game.App.Frame(0.05f);
        Assert.Empty(m_game.App.Errors);
    }
}
