using Platform.Login;

namespace MORV.Tests;

/// <summary>Visits to the lagoon, through its screens.</summary>
public sealed class LootLagoonUITests : IDisposable
{
    private const string START = "LootLagoonStartUI/m_startButtonEnabled", NOBODY = InventoryHelpers.BAD_INVENTORY_GUID_STR;

    private readonly GameRig m_game = new();

    private static List<string> Texts => UiDriver.Look().Texts("LootLagoonCompleteUI");

    private ActivitySaveDataContainer Data => m_game.Session.ActivitySaveData;

    private LootLagoonStartUI Screen => UIManager.Instance.GetUI<LootLagoonStartUI>()!;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_visit_that_was_played_to_its_end_is_paid_and_leads_home()
    {
        var player = SetOut();
        player.PlayUntil<LootLagoonCompleteUI>();
        Assert.False(Data.LootLagoonSessionOpen);

        GoHome();
        Assert.False(((MORVActivityInstance)m_game.Session.ActivityState.GetActivity<LootLagoonActivityTemplate>()!).HasUnclaimedRewards());
        m_game.AssertInStep();
    }

    [Fact]
    public void The_broadest_heroes_stand_side_by_side_without_hiding_each_other()
    {
        string[] broadest = ["old-yoke", "ivo-blackcurtain", "thirteen", "ossa-deepbell", "tidemother-asha"];
        var player = new Traveller(m_game, boardsDone: 4, session =>
        {
            foreach (var hero in session.Combatants)
                hero.m_unlocked = broadest.Contains(hero.GetTemplate(session.Loader)!.name);
        });
        player.AtTheLagoon();
        Traveller.FillLagoonParty(m_game);

        var party = Scene.All<LootLagoonStartUI.MemberEntry>().ConvertAll(member => EdgesOf(member.Owner.GetBelow<FighterPicture>()!));
        Assert.Equal(5, party.Count);
        Assert.All(party.Zip(party.Skip(1)), pair => Assert.True(pair.First.Right - pair.Second.Left < (pair.Second.Right - pair.First.Left) / 10));

        static (float Left, float Right) EdgesOf(FighterPicture hero)
        {
            var picture = hero.Owner.Find("m_icon")!.Box!;
            var corners = new Vector3[4];
            picture.WorldCorners(corners);
            var middle = (corners[0].X + corners[2].X) / 2;
            var unit = (corners[2].X - corners[0].X) / picture.SizeDelta.X;
            return (middle - hero.Reach.Left * unit, middle + hero.Reach.Right * unit);
        }
    }

    [Fact]
    public void When_the_lagoon_closes_between_two_rolls_the_visit_ends_at_once()
    {
        SetOut();
        m_game.Advance(TimeSpan.FromDays(5));
        m_game.RunUntil(() => UIManager.Instance.IsOpen<LootLagoonCompleteUI>(), 30);
        Assert.Contains("The lagoon is under water", Texts);
        GoHome();
        Assert.False(UIManager.Instance.IsOpen<LootLagoonStartUI>());
    }

    [Fact]
    public void When_the_lagoon_closes_the_choice_of_a_party_is_cancelled()
    {
        new LagoonInfoShot().Show(m_game);
        m_game.Advance(TimeSpan.FromDays(5));
        m_game.RunUntil(() => !UIManager.Instance.IsOpen<LootLagoonStartUI>());
        m_game.Rest();
        Assert.Equal("The lagoon is under water", TextOf("MessageBox/m_titleText"));
        Assert.False(UIManager.Instance.IsOpen<HowItWorksUI>());
    }

    [Fact]
    public void After_a_restart_the_visit_can_be_resumed_or_given_up()
    {
        SetOut();
        m_game.RestartFromTitle(goesOn: true);
        Assert.True(m_game.Session.CurrentGameMode is LootLagoonActivityTemplate && Data.LootLagoonSessionOpen);

        m_game.RestartFromTitle(goesOn: false);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<HomeUI>(), 15);
        Assert.False(Data.LootLagoonSessionOpen || UIManager.Instance.IsOpen<LootLagoonCompleteUI>());
        m_game.AssertInStep();
    }

    [Fact]
    public void A_visit_with_a_won_box_that_is_given_up_after_a_restart_is_never_called_lost()
    {
        SetOut();
        var lagoon = (LootLagoonActivityTemplate)m_game.Session.CurrentGameMode!;
        m_game.Arrange(call => LootLagoonCalls.CountGoblin(call.Changes, lagoon, 0));

        // The first time, the game is closed on the last page. Then it asks again.
        for (var time = 0; time < 2; time++)
        {
            m_game.RestartFromTitle(goesOn: false);
            m_game.RunUntil(() => Texts.Contains("Home with dry feet"), 15);
        }

        GoHome();
        Assert.False(Data.LootLagoonSessionOpen);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_visit_that_is_over_is_not_resumed_after_a_restart_and_its_full_stash_comes_by_mail()
    {
        SetOut();
        m_game.Arrange(call =>
        {
            new BoardConsoleCalls(call).CSRAddStashXP(new() { BoardTID = TestContent.Id("boards/pincher-lagoon"), Amount = 100 });
            var lagoon = TestContent.Library.Get<LootLagoonActivityTemplate>("activities/pincher-lagoon");
            LootLagoonCalls.CountGoblin(call.Changes, lagoon, 0);
            lagoon.CloseSession(call.Changes);
        });
        m_game.Restart();
        m_game.Enter(new LobbyPhase());

        m_game.RunUntil(() => UIManager.Instance.IsOpen<LootLagoonCompleteUI>(), 20);
        Assert.Contains("Pinched", Texts);
        GoHome();
        m_game.Arrange(call => Assert.Contains(
            new Mailbox(call.Transaction, call.PlayerID).Open(), letter => letter.Content.Contains("MAIL_STILL_THERE", StringComparison.Ordinal)));
        m_game.AssertInStep();
    }

    [Fact]
    public void The_page_after_all_four_goblins_leads_straight_home()
    {
        SetOut();
        new TypedConsole(m_game).Type("CompleteLootLagoon");
        Assert.Contains("Four empty boxes", Texts);

        m_game.App.Run(3);
        m_game.Click("LootLagoonCompleteUI/m_back");
        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: HomePhase, PhaseIsUpdating: true });
    }

    [Fact]
    public void A_goblins_picture_leads_to_it_and_its_goods_show_what_they_paid_at_first()
    {
        SetOut();
        m_game.Service.Arrange(LoginIDs.CID, call => call.Session.ActivitySaveData.LootLagoonGoblinDefeated(2));
        Data.LootLagoonGoblinDefeated(2);
        ((LootLagoonBoardHUDUI)BoardHUDUI.Current!).RefreshGoblinsDisplay();
        Assert.Equal("The next box pays ×1.5", TextOf("LootLagoonBoardHUDUI/m_rewardMultiplierText"));

        // The camera can only move if it's close to the board.
        Input.Feed(new(Key.None, false, new(640, 380)));
        Input.Feed(new(Key.None, false, new(640, 380), Wheel: 20));
        m_game.App.Run(3);
        var camera = m_game.Session.BoardGame!.Visual!.Camera;
        var goblin = NamedObject.GetNamedObject(LootLagoonHelpers.NodeOf(1))!;
        Assert.True(DistanceToMiddle() > 100);
        UiDriver.Click("LootLagoonBoardHUDUI/goblin1");
        m_game.RunUntil(() => DistanceToMiddle() < 100);

        var gold = Scene.All<LootLagoonGoblinRewardUI>().Single(label => label.Owner.Get<NamedObject>()!.NamePostfix == "_0");
        gold.UpdateRewardText(0.5f);
        m_game.App.Run(0.25f);
        Assert.True(gold.IsAnimating);
        gold.Owner.GetBelow<Button>()!.Click();
        m_game.App.Run(1);

        Assert.Contains(UiDriver.Look().Texts("LootLagoonGoblinInspectorUI"), text => text.EndsWith("800", StringComparison.Ordinal));

        float DistanceToMiddle() => Vector2.Distance(camera.WorldToScreen(goblin.Position).AsVector2(), Device.ScreenSize / 2);
    }

    [Fact]
    public void Damage_by_a_thief_at_the_lagoon_is_not_said_to_be_repaired_at_home()
    {
        SetOut();
        ForgeSabotagedUI.OpenUI(m_game.Session.BoardGame!, isRepaired: false, null);
        Assert.EndsWith("until the visit ends.", TextOf("ForgeSabotagedUI/m_text"));
    }

    [Fact]
    public void Leaving_needs_a_confirmation_and_the_party_stays_selected_for_the_next_visit()
    {
        SetOut();
        var party = m_game.Session.GetTeamByType(m_game.Session.CurrentGameModeTID)!.ToList();
        m_game.Click("ResourcesUI/m_home", "MessageBox/confirm");
        Assert.True(Data.LootLagoonSessionOpen);

        m_game.Click("ResourcesUI/m_home", "MessageBox/cancel");
        m_game.RunUntil(() => UiDriver.Look().Control("LootLagoonCompleteUI/m_back") is not null && Texts.Contains("Home with dry feet"));
        m_game.App.Run(3);
        m_game.Click("LootLagoonCompleteUI/m_back");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<LootLagoonStartUI>());
        Assert.False(Data.LootLagoonSessionOpen);
        m_game.Rest();
        Assert.Equal(party, Screen.Party);
    }

    [Theory]
    [InlineData("maud-lanternhand place1", " maud")]
    [InlineData("maud-lanternhand place1 maud-lanternhand place0", "maud")]
    [InlineData("maud-lanternhand place0 pip-cinderbrush place1 maud-lanternhand pip-cinderbrush", "pip maud")]
    [InlineData("maud-lanternhand place0 pip-cinderbrush maud-lanternhand", "pip")]
    [InlineData("maud-lanternhand place0 maud-lanternhand pip-cinderbrush", "pip")]
    [InlineData("maud-lanternhand pip-cinderbrush place0", "pip")] // two heroes wait in turn: the second one is placed
    [InlineData("maud-lanternhand maud-lanternhand place0", "")]
    [InlineData("maud-lanternhand place0 maud-lanternhand m_stayBehind", "")]
    [InlineData("maud-lanternhand place0 pip-cinderbrush filter HeroFilterUI/warrior HeroFilterUI/m_back maud-lanternhand m_stayBehind", "")]
    public void Two_clicks_move_a_hero(string clicks, string party)
    {
        new Traveller(m_game, boardsDone: 4).AtTheLagoon();
        foreach (var click in clicks.Split(' '))
            m_game.Click(click.Contains('/') ? click : $"LootLagoonStartUI/{click}");

        Assert.Equal(party, string.Join(' ', Screen.Party.Select(id =>
            m_game.Session.GetCombatantSaveData(id)?.GetTemplate(m_game.Session.Loader)?.name.Split('-')[0])).TrimEnd());
    }

    [Fact]
    public void The_back_key_puts_a_hero_down_before_it_leaves()
    {
        new Traveller(m_game, boardsDone: 4).AtTheLagoon();
        m_game.Click("LootLagoonStartUI/maud-lanternhand");
        m_game.Press(Key.Back);
        m_game.Click("LootLagoonStartUI/place0");
        Assert.Equal(NOBODY, Screen.Party[0]);

        m_game.Press(Key.Back);
        Assert.False(UIManager.Instance.IsOpen<LootLagoonStartUI>());
    }

    [Fact]
    public void Heroes_are_shown_at_the_level_at_which_all_of_them_will_fight()
    {
        new Traveller(m_game, boardsDone: 4).AtTheLagoon();
        m_game.Click("LootLagoonStartUI/maud-lanternhand", "LootLagoonStartUI/place0");

        var heroes = Scene.All<CharacterEntry>().Where(entry => entry.IsLive).ToList();
        Assert.True(heroes.Count > 1);
        Assert.All(heroes, hero => Assert.Equal(13, hero.InitData!.Combatant!.ProgressState!.LevelDisplay));
    }

    [Fact]
    public void Holding_a_hero_of_the_party_opens_the_library_and_deselects_everybody()
    {
        new Traveller(m_game, boardsDone: 4).AtTheLagoon();
        m_game.Click("LootLagoonStartUI/maud-lanternhand", "LootLagoonStartUI/place0", "LootLagoonStartUI/pip-cinderbrush");

        UiDriver.Drag("LootLagoonStartUI/maud-lanternhand", default, 2.5f);
        m_game.Rest();

        Assert.NotNull(UiDriver.Look().Control("CharacterLibraryUI/openSheet"));
        m_game.Click("CharacterLibraryUI/m_back");
        Assert.False(UIManager.Instance.IsOpen<CharacterLibraryUI>());
        m_game.Click("LootLagoonStartUI/place1");
        Assert.Equal(NOBODY, Screen.Party[1]);
    }

    [Fact]
    public void The_back_key_closes_the_sort_menu_before_the_lagoon()
    {
        new Traveller(m_game, boardsDone: 4).AtTheLagoon();
        m_game.Click("LootLagoonStartUI/sort");

        m_game.Press(Key.Back);
        Assert.True(Screen.CharInventoryPanel.IsSortCollapsed);

        m_game.Press(Key.Back);
        Assert.False(UIManager.Instance.IsOpen<LootLagoonStartUI>());
    }

    [Fact]
    public void A_party_that_the_lagoon_refuses_stays_selected()
    {
        new Traveller(m_game, boardsDone: 4).AtTheLagoon();
        m_game.Click("LootLagoonStartUI/m_startButtonDisabled", "LootLagoonRequirementsFailedUI/m_back");
        Assert.All(Screen.Party, hero => Assert.Equal(NOBODY, hero));

        Traveller.FillLagoonParty(m_game);
        var party = Screen.Party.ToList();
        var lagoon = m_game.Session.ActivityState.GetActivity<LootLagoonActivityTemplate>()!.TID;
        var dark = TestContent.Id("descriptors/elements/dark");
        MORVActivityManager.Instance.CSRSetLootLagoonRequirements(lagoon, [dark, dark], new CSRActivityNetworkErrorHandler(null));
        m_game.Rest();
        Assert.Equal(party, Screen.Party);
        Assert.NotNull(UiDriver.Look().Control("LootLagoonStartUI/m_startButtonDisabled"));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(-7, false)]
    [InlineData(364, false)] // the clock was wrong at the last visit
    public void The_party_of_the_last_visit_is_offered_only_until_the_lagoon_closes(int days, bool isOffered)
    {
        new Traveller(m_game, boardsDone: 4).AtTheLagoon();
        var lagoon = (MORVActivityInstance)m_game.Session.ActivityState.GetActivity<LootLagoonActivityTemplate>()!;
        var maud = m_game.Session.Hero("maud-lanternhand").InventoryID;
        m_game.Session.UpdateTeams(new TeamsModifications { NewTeamsByType = new() { [lagoon.TID] = [maud] } });
        Data.m_lootLagoonLastStartTime = (long)m_game.Session.UtcNow.AddDays(days).ToUnixSeconds();

        Screen.Initialize(lagoon, Data.LootLagoonRequirements, Data.LootLagoonRewards, null);

        Assert.Equal(isOffered, Screen.Party.Contains(maud));
    }

    [Fact]
    public void The_lagoon_can_be_entered_as_soon_as_there_are_enough_throws()
    {
        new Traveller(m_game, boardsDone: 4).AtTheLagoon();
        Traveller.FillLagoonParty(m_game);
        var throws = m_game.Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY);
        m_game.Arrange(call => call.Changes.Charge([new(AccountingHelpers.DICEROLLS_CURRENCY, throws)], "test"));
        Assert.Null(UiDriver.Look().Control(START));

        m_game.Arrange(call => call.Changes.Give(AccountingHelpers.DICEROLLS_CURRENCY, throws));
        Assert.NotNull(UiDriver.Look().Control(START));
    }

    [Fact]
    public void Heroes_whom_the_boatman_refuses_cannot_fight_at_the_lagoon()
    {
        SetOut().PlayUntil<CharacterSelectionUI>();
        var dark = TestContent.Id("descriptors/elements/dark");
        MORVActivityManager.Instance.CSRSetLootLagoonRequirements(
            m_game.Session.CurrentGameModeTID, [dark, dark], new CSRActivityNetworkErrorHandler(null));
        m_game.Settle();
        m_game.Click("CharacterSelectionUI/m_fight", "LootLagoonRequirementsFailedUI/m_back");
        Assert.True(UIManager.Instance.IsOpen<CharacterSelectionUI>());
    }

    [Fact]
    public void Before_a_fight_the_boatman_shows_what_the_team_lacks()
    {
        SetOut().PlayUntil<CharacterSelectionUI>();
        Assert.Equal(3, CountMet());

        foreach (var hero in m_game.Session.GetTeamByType(m_game.Session.CurrentGameModeTID)!.Select(m_game.Session.GetCombatantSaveData).ToList())
            m_game.Click($"CharacterSelectionUI/{hero!.GetTemplate(m_game.Session.Loader)!.name}", "CharacterSelectionUI/m_stayBehind");

        Assert.Equal(0, CountMet());

        static int CountMet() => UiDriver.Find<SceneObject>("CharacterSelectionUI/m_demands").All<LootLagoonRequirementEntry>()
            .Count(demand => demand.Owner.Find("m_checkRoot")!.IsActive);
    }

    private Traveller SetOut()
    {
        var player = new Traveller(m_game, boardsDone: 4).AtTheLagoon();
        Traveller.FillLagoonParty(m_game);
        m_game.Click(START);
        m_game.RunUntil(() => BoardHUDUI.Current is { CanRoll: true }, 30);
        return player;
    }

    private void GoHome()
    {
        m_game.App.Run(3);
        m_game.Click("LootLagoonCompleteUI/m_back");
        new ScreenBot(m_game).PlayUntil<HomeUI>();
    }
}
