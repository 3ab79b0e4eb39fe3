namespace MORV.Tests;

/// <summary>Plays sessions in the Twilight Halls through their screens.</summary>
public sealed class TwilightHallsUITests : IDisposable
{
    private readonly GameRig m_game = new();

    private ActivitySaveDataContainer Data => m_game.Session.ActivitySaveData;

    private int Gold => m_game.Session.GetBalance(TestSKUs.GOLD);

    /// <summary>What a failed session pays.</summary>
    private static int Consolation =>
        TestContent.Library.Get<TwilightHallsActivityTemplate>("activities/twilight-halls").DifficultyLevels[0].FailRewards[0].Amount;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void When_the_halls_close_between_two_rolls_the_session_ends_at_once()
    {
        var before = SetOut();
        m_game.Advance(TimeSpan.FromDays(5));
        GoHome();
        Assert.Equal(before + Consolation, Gold);
        m_game.AssertInStep();
    }

    [Fact]
    public void Halls_that_have_closed_meanwhile_cannot_be_entered()
    {
        new TwilightPartyShot().Show(m_game);
        m_game.Advance(TimeSpan.FromDays(5));
        m_game.RunUntil(() => MORVActivityManager.Instance.GetActiveActivity<TwilightHallsActivityTemplate>() is null);
        foreach (var door in (string[])["TwilightHallsCharacterSelectionUI/m_interactableAnchor", "TwilightHallsUI/depth1/m_goButton"])
        {
            m_game.Click(door);
            Assert.Equal("The Twilight Halls aren’t open to you now.", TextOf("MessageBox/m_titleText"));
            m_game.Click("MessageBox/confirm");
            m_game.Press(Key.Back);
        }
    }

    [Fact]
    public void When_the_halls_close_before_a_fight_cancelling_it_leads_out()
    {
        SetOut();
        new ScreenBot(m_game).PlayUntil<CharacterSelectionUI>();
        m_game.Advance(TimeSpan.FromDays(5));
        m_game.RunUntil(() => !Data.TwilightHallsSessionActive);
        m_game.Click("CharacterSelectionUI/m_fight");
        Assert.Equal("It closed while you were out", TextOf("MessageBox/m_titleText"));
        m_game.Click("MessageBox/cancel");
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is not BoardGamePhase);
    }

    [Fact]
    public void A_fight_that_outlasts_the_halls_by_hours_ends_with_a_clear_message()
    {
        SetOut();
        new ScreenBot(m_game).PlayUntil<CombatHUDUI>();
        m_game.Advance(TimeSpan.FromDays(5));
        new ScreenBot(m_game).PlayUntil<MessageBox>();
        Assert.Equal("It closed while you were out", TextOf("MessageBox/m_titleText"));
    }

    [Fact]
    public void After_a_restart_the_session_can_be_resumed_or_given_up()
    {
        var before = SetOut();
        m_game.RestartFromTitle(goesOn: true);
        Assert.True(m_game.Session.CurrentGameMode is TwilightHallsActivityTemplate && Data.TwilightHallsSessionActive);

        m_game.RestartFromTitle(goesOn: false);
        PassGreetings();
        GoHome();
        Assert.Equal(before + Consolation, Gold);
    }

    [Fact]
    public void A_session_that_is_over_is_paid_in_the_hub_after_a_restart()
    {
        var before = SetOut();
        m_game.Arrange(call =>
        {
            new BoardConsoleCalls(call).CSRAddStashXP(new() { BoardTID = TestContent.Id("boards/twilight-halls/depth-1"), Amount = 100 });
            TestContent.Library.Get<TwilightHallsActivityTemplate>("activities/twilight-halls").EndSession(call.Changes, success: false);
        });
        m_game.Restart();
        m_game.Enter(new LobbyPhase());

        PassGreetings();
        GoHome();
        Assert.Equal(before + Consolation, Gold);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_title_that_is_opened_again_asks_only_once()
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
    public void Leaving_needs_a_confirmation_and_pays_once()
    {
        var before = SetOut();
        m_game.Click("ResourcesUI/m_home", "MessageBox/confirm");
        Assert.True(Data.TwilightHallsSessionActive);
        m_game.Click("ResourcesUI/m_home", "MessageBox/cancel");
        GoHome();
        Assert.Equal(before + Consolation, Gold);
    }

    [Fact]
    public void The_hub_shows_the_player_XP_of_the_last_boss()
    {
        SetOut();
        m_game.Arrange(call =>
        {
            call.Changes.Grant([new SKUAmount(AccountingHelpers.PLAYER_XP_SKU, 80)], "test");
            TestContent.Library.Get<TwilightHallsActivityTemplate>("activities/twilight-halls").EndSession(call.Changes, success: true);
        });
        m_game.Session.BoardGame!.NotifyEndTurn();
        m_game.RunUntil(UIManager.Instance.IsOpen<RewardsUI>, 30);
        m_game.Click("RewardsUI/m_back", "TwilightHallsUI/m_back");
        var player = m_game.Session.UserSaveData;
        m_game.RunUntil(() => player.PlayerProgression.XP == player.DisplayedPlayerProgression.XP, 10);
    }

    [Fact]
    public void Without_a_party_the_entrance_says_why_nobody_can_go_in()
    {
        new Traveller(m_game, boardsDone: 7).AtTheHalls();
        m_game.Click("TwilightHallsUI/depth1/m_goButton", "TwilightHallsCharacterSelectionUI/m_interactableAnchor", "MessageBox/confirm");
        Assert.False(Data.TwilightHallsSessionActive);
    }

    [Fact]
    public void The_boss_of_a_locked_depth_can_be_inspected()
    {
        new Traveller(m_game, boardsDone: 7).AtTheHalls();
        m_game.Click("TwilightHallsUI/depth3/old-lockjaw");
        Assert.True(UIManager.Instance.IsOpen<InCombatCharacterInspectorUI>());
    }

    [Fact]
    public void A_required_hero_whom_the_player_lacks_says_what_is_missing()
    {
        const string SCREEN = "TwilightHallsCharacterSelectionUI";
        new Traveller(m_game, boardsDone: 7).AtTheHalls();
        m_game.Click("TwilightHallsUI/depth1/m_goButton");
        var locked = UiDriver.Find<CharacterInventoryPanel>($"{SCREEN}/m_characterInventoryPanel").Nodes.First(node => node.Locked);

        UiDriver.Click($"{SCREEN}/{locked.Data.Template!.name}");

        Assert.EndsWith("needs to stand up.", TextOf("TooltipBubble/m_instructionText"));
    }

    [Theory]
    [InlineData("maud-lanternhand place1", " maud")]
    [InlineData("maud-lanternhand place1 maud-lanternhand place0", "maud")]
    [InlineData("maud-lanternhand place0 pip-cinderbrush place1 maud-lanternhand pip-cinderbrush", "pip maud")]
    [InlineData("maud-lanternhand place0 pip-cinderbrush maud-lanternhand", "pip")]
    [InlineData("maud-lanternhand place0 maud-lanternhand m_stayBehind", "")]
    [InlineData("maud-lanternhand place0 pip-cinderbrush filter HeroFilterUI/warrior HeroFilterUI/m_back maud-lanternhand m_stayBehind", "")]
    public void Two_clicks_move_a_hero(string clicks, string party)
    {
        new Traveller(m_game, boardsDone: 7).AtTheHalls();
        m_game.Click("TwilightHallsUI/depth1/m_goButton");
        Assert.Null(UiDriver.Look().Control("TwilightHallsCharacterSelectionUI/m_stayBehind"));
        foreach (var click in clicks.Split(' '))
            m_game.Click(click.Contains('/') ? click : $"TwilightHallsCharacterSelectionUI/{click}");

        Assert.Equal(party, string.Join(' ', UIManager.Instance.GetUI<TwilightHallsCharacterSelectionUI>()!.Party.Select(id =>
            m_game.Session.GetCombatantSaveData(id)?.GetTemplate(m_game.Session.Loader)?.name.Split('-')[0])).TrimEnd());
    }

    [Fact]
    public void A_picked_up_hero_stays_highlighted_while_the_library_is_open_with_another_one()
    {
        const string SCREEN = "TwilightHallsCharacterSelectionUI";
        new Traveller(m_game, boardsDone: 7).AtTheHalls();
        m_game.Click("TwilightHallsUI/depth1/m_goButton");
        foreach (var click in (string[])["maud-lanternhand", "place0", "pip-cinderbrush", "place1", "maud-lanternhand"])
            m_game.Click($"{SCREEN}/{click}");

        UiDriver.Drag($"{SCREEN}/pip-cinderbrush", default, 2.5f);
        m_game.Rest();
        m_game.Click("CharacterLibraryUI/m_back");

        Assert.True(UiDriver.Find<SceneObject>($"{SCREEN}/maud-lanternhand/m_highlightAnchors").IsActive);
        Assert.False(UiDriver.Find<SceneObject>($"{SCREEN}/pip-cinderbrush/m_highlightAnchors").IsActive);
    }

    [Fact]
    public void Nobody_in_the_list_stays_selected_while_the_library_is_open()
    {
        const string SCREEN = "TwilightHallsCharacterSelectionUI";
        new Traveller(m_game, boardsDone: 7).AtTheHalls();
        m_game.Click("TwilightHallsUI/depth1/m_goButton", $"{SCREEN}/pip-cinderbrush", $"{SCREEN}/place1", $"{SCREEN}/maud-lanternhand");

        UiDriver.Drag($"{SCREEN}/pip-cinderbrush", default, 2.5f);
        m_game.Rest();
        m_game.Click("CharacterLibraryUI/m_back", $"{SCREEN}/place0");

        Assert.Equal(InventoryHelpers.BAD_INVENTORY_GUID_STR, UIManager.Instance.GetUI<TwilightHallsCharacterSelectionUI>()!.Party[0]);
    }

    [Fact]
    public void The_power_of_the_party_grows_with_its_heroes_even_if_a_note_leads_away_from_the_library()
    {
        const string HERO = "maud-lanternhand", POWER = "TwilightHallsCharacterSelectionUI/m_playerPowerText";
        new TwilightPartyShot().Show(m_game);
        UiDriver.Drag($"TwilightHallsCharacterSelectionUI/{HERO}", default, 2.5f);
        var before = TextOf(POWER);
        m_game.Arrange(call => call.Session.Hero(HERO).Progress.m_level += 5);
        GoalToaster.Instance.PopToast(MORVGoalManager.Instance.RegisteredGoals.OfType<MORVGoalInstance>().First());
        m_game.Click("GoalToastUI/toast", "GoalsUI/m_back");
        Assert.NotEqual(before, TextOf(POWER));
    }

    /// <returns>The player's gold after paying for the session.</returns>
    private int SetOut()
    {
        new Traveller(m_game, boardsDone: 7).AtTheHalls();
        m_game.Click("TwilightHallsUI/depth1/m_goButton");
        Traveller.FillHallsParty(m_game);
        m_game.Click("TwilightHallsCharacterSelectionUI/m_interactableAnchor");
        m_game.RunUntil(() => BoardHUDUI.Current is { CanRoll: true }, 30);
        return Gold;
    }

    /// <summary>Closes what the hub shows after a restart, until it's the turn of the halls.</summary>
    private void PassGreetings()
    {
        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: HomePhase, PhaseIsUpdating: true }, 20);
        for (var greetings = 0; greetings < 10 && !UIManager.Instance.IsOpen<TwilightHallsDefeatUI>(); greetings++)
            m_game.Press(Key.Back);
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
