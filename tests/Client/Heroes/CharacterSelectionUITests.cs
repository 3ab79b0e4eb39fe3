namespace MORV.Tests;

public sealed class CharacterSelectionUITests : IDisposable
{
    private const string SCREEN = "CharacterSelectionUI";

    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("maud-lanternhand pip-cinderbrush button sel-threewater -", "button", "place-2")]
    [InlineData("button pip-cinderbrush - sel-threewater -", "button", "maud-lanternhand")]
    [InlineData("maud-lanternhand button - sel-threewater -", "pip-cinderbrush", "button")]
    [InlineData("sel-threewater pip-cinderbrush - maud-lanternhand -", "maud-lanternhand", "sel-threewater")]
    [InlineData("maud-lanternhand - - sel-threewater pip-cinderbrush", "pip-cinderbrush", "place-4")]
    [InlineData("maud-lanternhand - - sel-threewater -", "pip-cinderbrush", "rail")]
    [InlineData("maud-lanternhand pip-cinderbrush button sel-threewater -", "button", "rail", "place-2")] // she stays picked
    [InlineData("maud-lanternhand pip-cinderbrush - sel-threewater -", "button", "button", "place-2")] // the second click deselects her
    [InlineData("maud-lanternhand pip-cinderbrush - sel-threewater -", "button", "lume", "place-2")] // neither of them is in the team
    public void Two_clicks_move_a_hero(string team, params string[] clicks)
    {
        var setUp = Open();

        m_game.Click(clicks);

        Assert.Equal(team, Names(setUp.PlayerTeam!.Combatants));
        Assert.Equal(5 - setUp.PlayerTeam.Combatants.Count(hero => hero is not null), Waiting.Count());
        Assert.Equal(
            setUp.PlayerTeam.GetTeamPower(m_game.Session).ToString("N0"), TextOf($"{SCREEN}/m_playerPowerText"));
    }

    [Fact]
    public void A_filter_puts_down_the_hero_who_is_picked_up()
    {
        var setUp = Open();

        m_game.Click($"{SCREEN}/button", $"{SCREEN}/filter", "HeroFilterUI/caster", "HeroFilterUI/m_back", $"{SCREEN}/place-2");

        Assert.Equal("maud-lanternhand pip-cinderbrush - sel-threewater -", Names(setUp.PlayerTeam!.Combatants));
    }

    [Fact]
    public void The_back_key_first_closes_the_sort_menu_and_puts_down_the_hero_who_is_picked_up()
    {
        m_game.Enter(new HomePhase());
        Open();
        m_game.Click($"{SCREEN}/maud-lanternhand", $"{SCREEN}/sort");

        m_game.Press(Key.Back);
        Assert.True(UIManager.Instance.GetUI<CharacterSelectionUI>()!.CharInventoryPanel.IsSortCollapsed);
        Assert.True(UiDriver.Find<SceneObject>($"{SCREEN}/m_stayBehind").IsActive);

        m_game.Press(Key.Back);
        Assert.False(UiDriver.Find<SceneObject>($"{SCREEN}/m_stayBehind").IsActive);
        Assert.True(UIManager.Instance.IsOpen<CharacterSelectionUI>());
        m_game.Press(Key.Back);
        Assert.False(UIManager.Instance.IsOpen<CharacterSelectionUI>());
    }

    [Fact]
    public void Heroes_can_be_upgraded_on_the_way_into_a_fight_and_the_team_stays()
    {
        m_game.Arrange(call =>
        {
            call.Changes.Grant([new SKUAmount("ZL-MORV2-BASIC-4", 100)], Roster.SOURCE);
            call.Changes.Give(Roster.GOLD, 1000);
        });

        var setUp = Open();
        var power = setUp.PlayerTeam!.GetTeamPower(m_game.Session);
        m_game.Click("button", "place-2");
        Hold("maud-lanternhand");
        m_game.Click("openSheet", "m_plus", "m_levelUpButtonGroup");
        m_game.RunUntil(() => TextOf("m_minLevelText") == "2");
        m_game.Click("CharacterLibraryUI/m_back", "CharacterLibraryUI/m_back");

        Assert.Equal("maud-lanternhand pip-cinderbrush button sel-threewater -", Names(setUp.PlayerTeam.Combatants));
        Assert.True(setUp.PlayerTeam.GetTeamPower(m_game.Session) > power);
        Assert.Equal(
            setUp.PlayerTeam.GetTeamPower(m_game.Session).ToString("N0"), TextOf($"{SCREEN}/m_playerPowerText"));
    }

    [Theory]
    [InlineData(0, "pinlet", "You should win this.", false)]
    [InlineData(0, "pinlet", "You should win this.", true)] // nobody is hurt yet
    [InlineData(12, "creaseman clip lint lint pinlet", "Far too strong for you.", false)]
    public void The_line_below_the_powers_of_both_teams_says_what_to_expect(int level, string foes, string odds, bool woundsLast)
    {
        var setUp = new SampleBattle(m_game, 3, SampleBattle.THREE_HEROES, level, foes).SetUp;
        setUp.HealthPersistsAcrossCombats = woundsLast;
        CharacterSelectionUI.OpenUI(setUp);
        m_game.Rest();

        Assert.Equal(odds, TextOf($"{SCREEN}/m_oddsText"));
    }

    [Fact]
    public void Lasting_wounds_change_the_expected_outcome_and_the_line_says_so()
    {
        var setUp = new SampleBattle(m_game, 3, SampleBattle.THREE_HEROES, 4, "creaseman clip lint").SetUp;
        setUp.HealthPersistsAcrossCombats = true;
        foreach (var hero in setUp.PlayerTeam!.Combatants.OfType<CombatantSaveData>())
            hero.m_remainingHealthPerc = 0.1f;
        CharacterSelectionUI.OpenUI(setUp);
        m_game.Rest();

        Assert.Equal("They are stronger. Wounds are counted in.", TextOf($"{SCREEN}/m_oddsText"));
    }

    [Fact]
    public void Nobody_fights_with_an_empty_team()
    {
        Open();

        m_game.Click($"{SCREEN}/maud-lanternhand", $"{SCREEN}/m_stayBehind", $"{SCREEN}/pip-cinderbrush", $"{SCREEN}/m_stayBehind", $"{SCREEN}/sel-threewater", $"{SCREEN}/m_stayBehind");

        Assert.False(UiDriver.Find<Button>($"{SCREEN}/m_fight").IsInteractable);
    }

    [Fact]
    public void Only_admitted_living_heroes_stay_in_the_team_and_locked_ones_cannot_be_picked()
    {
        var setUp = Open(setUp =>
        {
            setUp.AllowedHeroDescriptorTIDs = [TestContent.Id("descriptors/factions/human")];
            setUp.HealthPersistsAcrossCombats = true;
            m_game.Session.Hero("pip-cinderbrush").m_remainingHealthPerc = 0;
        });

        m_game.Click($"{SCREEN}/pip-cinderbrush", $"{SCREEN}/place-2", $"{SCREEN}/aurelle", $"{SCREEN}/place-2");

        Assert.Equal("maud-lanternhand - - - -", Names(setUp.PlayerTeam!.Combatants));
        Assert.Equal("pip-cinderbrush ivo-blackcurtain sister-ombeline the-toll-knight aurelle", Names(Waiting));
    }

    [Fact]
    public void A_click_on_a_fallen_hero_puts_down_the_one_who_is_picked_up()
    {
        var setUp = Open(setUp =>
        {
            setUp.HealthPersistsAcrossCombats = true;
            m_game.Session.Hero("lume").m_remainingHealthPerc = 0;
        });

        m_game.Click($"{SCREEN}/button", $"{SCREEN}/lume", $"{SCREEN}/place-2");

        Assert.Equal("maud-lanternhand pip-cinderbrush - sel-threewater -", Names(setUp.PlayerTeam!.Combatants));
    }

    [Theory]
    [InlineData("brick-olund", "You have 0 of the 40 clippings that Olund needs to stand up.")]
    [InlineData("tam-greenglaze", "You have the clippings. First help Tam up, under Heroes.")]
    [InlineData("pip-cinderbrush", "Pip fell in an earlier fight, and stays down.")]
    public void A_hero_who_cannot_be_picked_says_why_and_what_would_help(string hero, string told)
    {
        m_game.Arrange(call => call.Changes.Give("ZL-MORV2-SHARD-TAM", 20));
        Open(setUp =>
        {
            setUp.RecommendedHeroesTID = hero == "pip-cinderbrush" ? tid.NULL : TestContent.Id("recommended/nature");
            setUp.HealthPersistsAcrossCombats = true;
            m_game.Session.Hero("pip-cinderbrush").m_remainingHealthPerc = 0;
        });

        UiDriver.Click($"{SCREEN}/{hero}");

        Assert.Equal(told, TextOf("TooltipBubble/m_instructionText"));
    }

    [Fact]
    public void Space_starts_the_fight_once_and_only_when_no_further_hero_can_join()
    {
        m_game.Enter(new HomePhase());
        Open();

        m_game.Press(Key.Space);
        m_game.Press(Key.Enter);
        Assert.IsType<HomePhase>(GameManager.Instance.CurrentGamePhase);

        m_game.Click($"{SCREEN}/button", $"{SCREEN}/place-2", $"{SCREEN}/lume", $"{SCREEN}/place-4");
        UiDriver.Press(Key.Space);
        UiDriver.Press(Key.Space);

        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is CombatPhase);
    }

    [Fact]
    public void The_sheet_of_a_foe_can_be_opened_before_the_fight()
    {
        m_game.Arrange(call => call.Session.BoardSaveData.TowerState.m_enemyHealthPerc[0] = 0.5f);
        Open(setUp => setUp.Owner = new BoardEncounterOwner(m_game.Session.TowerSettings.BoardTIDs[0], null));

        m_game.Click($"{SCREEN}/pinlet");

        Assert.Equal("Pinlet", TextOf("FighterInspectorNoRank/m_nameText"));
        var health = TextOf("FighterInspectorNoRank/m_healthText").Split('/').Select(int.Parse).ToList();
        Assert.InRange(health[0] * 2 - health[1], -1, 2);
    }

    [Theory]
    [InlineData(0.1f, 0, false)] // a click selects instead
    [InlineData(1.5f, 0, false)] // the ring wasn't full yet
    [InlineData(2.5f, 0, true)]
    [InlineData(2.5f, 30, false)] // moving the pointer cancels it
    public void Holding_a_hero_of_the_team_opens_the_library_with_that_hero_selected(float seconds, int pixels, bool opens)
    {
        Open();

        UiDriver.Drag($"{SCREEN}/maud-lanternhand", new(pixels, 0), seconds);
        m_game.Rest();

        Assert.Equal(opens ? "maud-lanternhand" : null, UIManager.Instance.GetUI<CharacterLibraryUI>()?.Combatant?.Template!.name);
        Assert.Equal(opens, UiDriver.Look().Control("CharacterLibraryUI/pip-cinderbrush") is not null);
        if (opens)
            m_game.Click("CharacterLibraryUI/m_back");
        Assert.False(UIManager.Instance.IsOpen<CharacterLibraryUI>());
        Assert.Equal(!opens, UiDriver.Find<SceneObject>($"{SCREEN}/m_stayBehind").IsActive);
        Assert.False(UIManager.Instance.IsOpen<TapAndHoldDisplayObject>());
    }

    [Fact]
    public void During_a_tower_run_holding_a_hero_opens_the_library_with_the_flask()
    {
        m_game.Session.SetCurrentGameMode(m_game.Session.TowerMode);
        Open();

        Hold("pip-cinderbrush");

        Assert.Equal("pip-cinderbrush", UIManager.Instance.GetUI<CharacterLibraryUI_Consumable>()?.Combatant?.Template!.name);
        Assert.False(UIManager.Instance.IsOpen<InCombatCharacterInspectorUI>());
    }

    [Fact]
    public void A_health_flask_heals_the_selected_team_and_not_the_one_that_fought_last()
    {
        m_game.Arrange(call =>
        {
            call.Session.Hero("button").m_remainingHealthPerc = 0.25f;
            call.Changes.Give(call.Session.TowerSettings.HealthFlaskSKU, 1);
        });
        m_game.Session.SetCurrentGameMode(m_game.Session.TowerMode);
        Open();

        m_game.Click($"{SCREEN}/button", $"{SCREEN}/place-2", $"{SCREEN}/m_towerConsumable", "MessageBox/confirm");

        m_game.AssertInStep();
        Assert.Equal(0.55f, m_game.Session.Hero("button").m_remainingHealthPerc);
    }

    [Fact]
    public void The_team_for_the_first_league_fight_has_to_be_chosen()
    {
        LeagueShot.Open(m_game);
        m_game.Click("opponent1/m_fight");
        Assert.False(UiDriver.Find<Button>($"{SCREEN}/m_fight").IsInteractable);

        m_game.Click($"{SCREEN}/rail/maud-lanternhand", $"{SCREEN}/place-0");
        Assert.True(UiDriver.Find<Button>($"{SCREEN}/m_fight").IsInteractable);
    }

    [Fact]
    public void Each_of_several_teams_has_its_own_places()
    {
        var setUp = Open(setUp =>
        {
            setUp.TeamCount = 2;
            foreach (var place in Enumerable.Range(5, 5))
                setUp.PlayerTeam!.Place(null, place);
        });

        m_game.Click($"{SCREEN}/m_teamTab2", $"{SCREEN}/button", $"{SCREEN}/place-6");

        Assert.Equal("maud-lanternhand pip-cinderbrush - sel-threewater - - button - - -", Names(setUp.PlayerTeam!.Combatants));
        Assert.Null(UiDriver.Look().Control($"{SCREEN}/maud-lanternhand"));
        m_game.Click($"{SCREEN}/m_teamTab1");
        Assert.NotNull(UiDriver.Look().Control($"{SCREEN}/maud-lanternhand"));
    }

    [Fact]
    public void Recommended_heroes_come_first_and_can_be_listed_alone()
    {
        Open(setUp => setUp.RecommendedHeroesTID = TestContent.Id("recommended/nature"));

        Assert.StartsWith("tam-greenglaze", Names(Waiting.OrderBy(hero => hero.CombatantTID != Tam)));
        Assert.True(UiDriver.Find<SceneObject>($"{SCREEN}/m_recommendedIconAnchor").IsActive);
        m_game.Click($"{SCREEN}/filter", "HeroFilterUI/m_recommendedToggle", "HeroFilterUI/m_back");
        Assert.Equal(8, Waiting.Count());

        m_game.Click($"{SCREEN}/filterSwitch");
        Assert.Equal(10, Waiting.Count()); // Button and Lume are listed again
        m_game.Click($"{SCREEN}/m_recommendedHeroesButton");
        var recommended = UiDriver.Find<CharacterInventoryPanel>("CharacterLibraryRecommendedUI/m_panel");
        Assert.Equal(8, recommended.Nodes.Count());
        m_game.Click("CharacterLibraryRecommendedUI/filter", "HeroFilterUI/caster", "HeroFilterUI/m_back");
        Assert.InRange(recommended.Nodes.Count(), 1, 5);

        // If a set of heroes has no reason, that of the last set must not be shown.
        var reason = TextOf("CharacterLibraryRecommendedUI/m_descriptionText");
        Assert.True(IsNobodyOwned);
        m_game.Click("CharacterLibraryRecommendedUI/m_back");
        CharacterLibraryRecommendedUI.OpenUI([Tam, TestContent.Id("heroes/maud-lanternhand")]);
        m_game.Rest();
        Assert.NotEqual(reason, TextOf("CharacterLibraryRecommendedUI/m_descriptionText"));
        Assert.False(IsNobodyOwned);
    }

    [Fact]
    public void A_filter_that_another_screen_has_used_since_is_reset_and_so_is_the_list()
    {
        Open(setUp => setUp.RecommendedHeroesTID = TestContent.Id("recommended/nature"));
        var all = Waiting.Count();
        m_game.Click($"{SCREEN}/filter", "HeroFilterUI/orc", "HeroFilterUI/m_back", $"{SCREEN}/m_recommendedHeroesButton",
            "CharacterLibraryRecommendedUI/filter", "HeroFilterUI/m_back", "CharacterLibraryRecommendedUI/m_back");

        m_game.Click($"{SCREEN}/filter");

        Assert.All(UiDriver.Find<HeroFilterUI>("HeroFilterUI").Owner.All<Toggle>(), toggle => Assert.False(toggle.IsOn));
        Assert.Equal(all, Waiting.Count());
    }

    [Fact]
    public void Gear_that_was_upgraded_on_the_way_counts_for_heroes_outside_the_team()
    {
        m_game.Arrange(call =>
        {
            call.Changes.Grant([new("ZL-MORV2-BASIC-4", 100), new(Roster.GOLD, 50_000), new("ZL-MORV2-GEAR-CANDLE-MACE-COMMON", 1)], Roster.SOURCE);
            var wearer = call.Session.Hero("button");
            call.Changes.Equip(wearer, wearer, 5, call.Session.ItemSaveDatas[^1], Roster.SOURCE);
        });
        Open();
        Hold("maud-lanternhand");

        PlayerDataManager.Instance.UpgradeItem(m_game.Session.Hero("button").GetEquippedItem(5), 9, null, new FailingErrorHandler());
        m_game.Settle();
        m_game.Click("CharacterLibraryUI/m_back");

        var button = UiDriver.Find<CharacterInventoryPanel>($"{SCREEN}/m_inventoryPanel").Nodes.Single(hero => hero.Data.Template!.name == "button");
        Assert.Equal(button.Data.SaveData!.CalculatePowerRating(m_game.Session, m_game.Session.ItemSaveDatas).Power, button.Power);
    }

    [Fact]
    public void The_list_starts_at_the_top_however_far_it_was_scrolled_for_the_last_fight()
    {
        OpenWithAll();
        var first = $"{SCREEN}/{Names(Waiting.Take(1))}";
        UiDriver.Find<ScrollView>($"{SCREEN}/rail/ScrollView").Position = new(1, 1);
        m_game.Rest();
        Assert.Null(UiDriver.Look().Control(first));

        m_game.Click($"{SCREEN}/m_back");
        OpenWithAll();

        Assert.NotNull(UiDriver.Look().Control(first));

        void OpenWithAll() => Open(setUp => setUp.RecommendedHeroesTID = TestContent.Id("recommended/nature"));
    }

    [Fact]
    public void Recommended_heroes_who_are_locked_come_before_owned_ones_who_are_not_recommended()
    {
        m_game.Arrange(call => call.Changes.Give("ZL-MORV2-SHARD-TAM", 20));
        TeamShot.Unlock(m_game, "urg-nine-songs");

        Open(setUp => setUp.RecommendedHeroesTID = TestContent.Id("recommended/nature"));

        var names = Names(Waiting);
        Assert.StartsWith("tam-greenglaze urg-nine-songs ", names); // Tam can be unlocked
        Assert.EndsWith(" lume button", names);
    }

    private static bool IsNobodyOwned => UiDriver.Find<SceneObject>("CharacterLibraryRecommendedUI/m_noneOwned").IsActive;

    private static int Tam => TestContent.Id("heroes/tam-greenglaze");

    private static IEnumerable<CombatantSaveData> Waiting =>
        UiDriver.Find<CharacterInventoryPanel>($"{SCREEN}/m_inventoryPanel").Nodes.Select(node => node.Data.SaveData!);

    private void Hold(string hero)
    {
        UiDriver.Drag($"{SCREEN}/{hero}", new(0, 0), 2.5f);
        m_game.Rest();
    }

    private CombatPhaseInitInfo Open(Action<CombatPhaseInitInfo>? change = null)
    {
        TeamShot.Unlock(m_game, "button", "lume");
        var setUp = TeamShot.SetUp(m_game.Session, "pinlet", "lint");
        change?.Invoke(setUp);
        CharacterSelectionUI.OpenUI(setUp);
        m_game.RunUntil(() => !UIManager.Instance.IsInTransition);
        return setUp;
    }

    private string Names(IEnumerable<CombatantSaveData?> heroes) =>
        string.Join(' ', heroes.Select(hero => hero?.GetTemplate(m_game.Session.Loader)!.name ?? "-"));
}
