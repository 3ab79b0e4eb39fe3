namespace MORV.Tests;

/// <summary>Walks through the twilight halls, by their screens.</summary>
public sealed class TwilightHallsUITests : IDisposable
{
    private readonly GameRig m_game = new();

    private ActivitySaveDataContainer Data => m_game.Session.ActivitySaveData;

    private int Gold => m_game.Session.GetBalance(TestSKUs.GOLD);

    /// <summary>What a walk pays that didn't reach its end.</summary>
    private static int Consolation =>
        TestContent.Library.Get<TwilightHallsActivityTemplate>("activities/twilight-halls").m_difficultyLevels[0].m_failRewards[0].Amount;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void When_the_halls_shut_between_two_throws_the_walk_ends_at_once()
    {
        var before = SetOut();
        m_game.Advance(TimeSpan.FromDays(5));
        GoHome();
        Assert.Equal(before + Consolation, Gold);
        m_game.AssertInStep();
    }

    [Fact]
    public void When_the_halls_shut_nobody_goes_on_choosing_a_party()
    {
        new TwilightPartyShot().Show(m_game);
        MORVActivityManager.Instance.GetActiveMORVActivity(TestContent.Id("activities/twilight-halls"))!.OpenInfoUI(null);
        m_game.Advance(TimeSpan.FromDays(5));
        m_game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);
        Assert.Equal("The Twilight Halls aren’t open to you now.", TextOf("MessageBox/m_titleText"));
        Traveller.ReachTheHub(m_game);
        Assert.NotNull(Hand.Look().Control("HomeUI/play"));
    }

    [Fact]
    public void When_the_halls_shut_before_a_fight_no_other_try_is_offered()
    {
        SetOut();
        new ScreenBot(m_game).PlayUntil<CharacterSelectionUI>();
        m_game.Advance(TimeSpan.FromDays(5));
        m_game.RunUntil(() => !Data.TwilightHallsSessionActive);
        m_game.Click("CharacterSelectionUI/m_fight");
        Assert.Equal("It closed while you were out", TextOf("MessageBox/m_titleText"));
        Assert.Null(Hand.Look().Control("MessageBox/cancel"));
        m_game.Click("MessageBox/confirm");
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is not BoardGamePhase);
    }

    [Fact]
    public void A_fight_that_outlasts_the_halls_by_hours_ends_in_plain_words()
    {
        SetOut();
        new ScreenBot(m_game).PlayUntil<CombatHUDUI>();
        m_game.Advance(TimeSpan.FromDays(5));
        new ScreenBot(m_game).PlayUntil<MessageBox>();
        Assert.Equal("It closed while you were out", TextOf("MessageBox/m_titleText"));
    }

    [Fact]
    public void After_the_game_was_closed_the_walk_can_be_taken_up_or_given_up()
    {
        var before = SetOut();
        m_game.RestartFromTitle(goesOn: true);
        Assert.True(m_game.Session.CurrentGameMode is TwilightHallsActivityTemplate && Data.TwilightHallsSessionActive);

        m_game.RestartFromTitle(goesOn: false);
        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: HomePhase, PhaseIsUpdating: true });
        for (var greetings = 0; greetings < 10 && !UIManager.Instance.IsOpen<TwilightHallsDefeatUI>(); greetings++)
            m_game.Press(Key.Back);
        GoHome();
        Assert.Equal(before + Consolation, Gold);
    }

    [Fact]
    public void A_full_drawer_behind_the_last_fight_opens_also_after_the_game_was_closed()
    {
        SetOut();
        m_game.Arrange(call =>
        {
            new BoardConsoleCalls(call).CSRAddStashXP(new() { BoardTID = TestContent.Id("boards/twilight-halls/depth-1"), Amount = 100 });
            TestContent.Library.Get<TwilightHallsActivityTemplate>("activities/twilight-halls").EndSession(call.Changes, success: false);
        });
        m_game.Restart();
        m_game.Enter(new LobbyPhase());

        m_game.RunUntil(() => Hand.Look().Control("StashUI/m_rollButton") is not null, 20);
        m_game.Click("StashUI/m_rollButton", "StashUI/m_back");
        GoHome();
        m_game.AssertInStep();
    }

    [Fact]
    public void A_title_that_comes_again_asks_only_once()
    {
        SetOut();
        m_game.Restart();
        m_game.Enter(new LobbyPhase());
        GameManager.Instance.ReturnToLobby(reloadLobbyPhase: true);
        m_game.App.Run(2);
        m_game.Rest();
        Assert.Single(Scene.All<MessageBox>());
    }

    [Fact]
    public void Whoever_leaves_is_asked_and_paid_once()
    {
        var before = SetOut();
        m_game.Click("ResourcesUI/m_home", "MessageBox/cancel");
        Assert.True(Data.TwilightHallsSessionActive);
        m_game.Click("ResourcesUI/m_home", "MessageBox/confirm");
        GoHome();
        Assert.Equal(before + Consolation, Gold);
    }

    /// <summary>From there the player leaves the halls, and the bar would show it only after the next fight.</summary>
    [Fact]
    public void The_last_boss_s_renown_is_in_the_bar_before_the_walk_is_paid()
    {
        SetOut();
        m_game.Arrange(call =>
        {
            call.Changes.Grant([new SKUAmount(AccountingHelpers.PLAYER_XP_SKU, 80)], "test");
            TestContent.Library.Get<TwilightHallsActivityTemplate>("activities/twilight-halls").EndSession(call.Changes, success: true);
        });
        m_game.Session.BoardGame!.NotifyEndTurn();
        m_game.RunUntil(UIManager.Instance.IsOpen<RewardsUI>, 30);
        var player = m_game.Session.UserSaveData;
        Assert.Equal(player.PlayerProgression.XP, player.DisplayedPlayerProgression.XP);
    }

    [Fact]
    public void Without_a_party_the_way_in_is_off_and_says_why()
    {
        const string SCREEN = "TwilightHallsCharacterSelectionUI";
        new Traveller(m_game, boardsDone: 7).AtTheHalls();
        m_game.Click("TwilightHallsUI/depth1/m_goButton");
        Assert.Null(Hand.Look().Control($"{SCREEN}/m_interactableAnchor"));

        Hand.The<CoreButton>($"{SCREEN}/m_nonInteractableAnchor").Press();
        m_game.Click("MessageBox/confirm", $"{SCREEN}/maud-lanternhand", $"{SCREEN}/place0");

        Assert.NotNull(Hand.Look().Control($"{SCREEN}/m_interactableAnchor"));
    }

    [Fact]
    public void Somebody_asked_for_whom_the_player_lacks_says_what_is_missing()
    {
        const string SCREEN = "TwilightHallsCharacterSelectionUI";
        new Traveller(m_game, boardsDone: 7).AtTheHalls();
        m_game.Click("TwilightHallsUI/depth1/m_goButton");
        var locked = Hand.The<CharacterInventoryPanel>($"{SCREEN}/m_characterInventoryPanel").Nodes.First(node => node.Locked);

        Hand.Click($"{SCREEN}/{locked.Data.Template!.name}");

        Assert.EndsWith("needs to stand up.", TextOf("TooltipBubble/m_instructionText"));
    }

    [Theory]
    [InlineData("maud-lanternhand place1", " maud")]
    [InlineData("maud-lanternhand place1 maud-lanternhand place0", "maud")]
    [InlineData("maud-lanternhand place0 pip-cinderbrush place1 maud-lanternhand pip-cinderbrush", "pip maud")]
    [InlineData("maud-lanternhand place0 pip-cinderbrush maud-lanternhand", "pip")]
    [InlineData("maud-lanternhand place0 maud-lanternhand m_stayBehind", "")]
    [InlineData("maud-lanternhand place0 pip-cinderbrush filter HeroFilterUI/warrior HeroFilterUI/m_back maud-lanternhand m_stayBehind", "")]
    public void A_move_takes_two_clicks(string clicks, string party)
    {
        new Traveller(m_game, boardsDone: 7).AtTheHalls();
        m_game.Click("TwilightHallsUI/depth1/m_goButton");
        Assert.Null(Hand.Look().Control("TwilightHallsCharacterSelectionUI/m_stayBehind"));
        foreach (var click in clicks.Split(' '))
            m_game.Click(click.Contains('/') ? click : $"TwilightHallsCharacterSelectionUI/{click}");

        Assert.Equal(party, string.Join(' ', UIManager.Instance.GetUI<TwilightHallsCharacterSelectionUI>()!.Party.Select(id =>
            m_game.Session.GetCombatantSaveData(id)?.GetTemplate(m_game.Session.Loader)?.name.Split('-')[0])).TrimEnd());
    }

    [Fact]
    public void Whoever_is_picked_up_stays_lit_while_another_heros_sheet_is_read()
    {
        const string SCREEN = "TwilightHallsCharacterSelectionUI";
        new Traveller(m_game, boardsDone: 7).AtTheHalls();
        m_game.Click("TwilightHallsUI/depth1/m_goButton");
        foreach (var click in (string[])["maud-lanternhand", "place0", "pip-cinderbrush", "place1", "maud-lanternhand"])
            m_game.Click($"{SCREEN}/{click}");

        Hand.Drag($"{SCREEN}/pip-cinderbrush", default, 1.5f);
        m_game.Rest();
        m_game.Click("CharacterLibraryUI/m_back");

        Assert.True(Hand.The<SceneObject>($"{SCREEN}/maud-lanternhand/m_highlightAnchors").IsActive);
        Assert.False(Hand.The<SceneObject>($"{SCREEN}/pip-cinderbrush/m_highlightAnchors").IsActive);
    }

    [Fact]
    public void The_party_s_power_grows_with_its_heroes_also_when_a_note_leads_away_from_their_sheet()
    {
        const string HERO = "maud-lanternhand", POWER = "TwilightHallsCharacterSelectionUI/m_playerPowerText";
        new TwilightPartyShot().Show(m_game);
        Hand.Drag($"TwilightHallsCharacterSelectionUI/{HERO}", default, 1.5f);
        var before = TextOf(POWER);
        m_game.Arrange(call => call.Session.Hero(HERO).Progress.m_level += 5);
        GoalToaster.Instance.PopToast(MORVGoalManager.Instance.RegisteredGoals.OfType<MORVGoalInstance>().First());
        m_game.Click("GoalToastUI/toast", "GoalsUI/m_back");
        Assert.NotEqual(before, TextOf(POWER));
    }

    /// <returns>The player's gold.</returns>
    private int SetOut()
    {
        new Traveller(m_game, boardsDone: 7).AtTheHalls();
        m_game.Click("TwilightHallsUI/depth1/m_goButton");
        Traveller.FillHallsParty(m_game);
        m_game.Click("TwilightHallsCharacterSelectionUI/m_interactableAnchor");
        m_game.RunUntil(() => BoardHUDUI.Current is { CanRoll: true }, 30);
        return Gold;
    }

    private void GoHome()
    {
        m_game.RunUntil(() => UIManager.Instance.IsOpen<TwilightHallsDefeatUI>(), 30);
        m_game.Click("TwilightHallsDefeatUI/m_back");
        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: HomePhase, PhaseIsUpdating: true });
        m_game.Rest();
        Assert.False(Data.TwilightHallsSessionActive || UIManager.Instance.IsOpen<TwilightHallsDefeatUI>());
    }
}
