using HeroFilterInfo = MORV.Client.HeroFilterUI.HeroFilterInfo;
using SortType = MORV.Client.CharacterInventoryPanel.SortType;

namespace MORV.Tests;

public sealed class HeroListTests : IDisposable
{
    private const string MAUD = "maud-lanternhand", PIP = "pip-cinderbrush", SEL = "sel-threewater", TAM = "tam-greenglaze";

    private readonly GameRig m_game = new();

    private static CharacterLibraryUI Library => UIManager.Instance.GetUI<CharacterLibraryUI>()!;

    private static List<string> Listed => [.. Library.CharInventoryPanel.Nodes.Select(node => node.Data.Template!.name)];

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(SortType.Level, PIP, SEL, MAUD)]
    [InlineData(SortType.CombatClass, MAUD, PIP, SEL)]
    [InlineData(SortType.Faction, MAUD, PIP, SEL)] // Pip is of Maud's people, and stronger than nobody
    public void Heroes_who_can_be_unlocked_come_first_followed_by_the_owned_ones_in_the_chosen_order(SortType sort, params string[] owned)
    {
        m_game.Arrange(call =>
        {
            call.Changes.Give("ZL-MORV2-SHARD-TAM", 20);
            call.Session.Hero(PIP).Progress.m_level = 6;
            call.Session.Hero(SEL).Progress.m_level = 3;
        });
        Open();

        Library.CharInventoryPanel.SortCombatants(sort);

        Assert.Equal([TAM, .. owned.Order()], [Listed[0], .. Listed.Skip(1).Take(3).Order()]);
        if (sort != SortType.Faction)
            Assert.Equal(owned, Listed.Skip(1).Take(3));
        CharacterInventoryPanel.TutorialSortOverride = m_game.Session.Hero("thirteen").CombatantTID;
        Library.CharInventoryPanel.SortCombatants();
        Assert.Equal("thirteen", Listed[0]);
        Assert.Equal("thirteen", NamedObject.GetNamedObject($"Hero{CharacterInventoryPanel.TutorialSortOverride}")?.Name);
    }

    [Theory]
    [InlineData("classes/warrior classes/rogue", "elements/light", MAUD, true)]
    [InlineData("classes/warrior classes/rogue", "elements/light", PIP, false)] // the right class, but the wrong element
    [InlineData("classes/caster", "", SEL, true)] // an empty group accepts every hero
    [InlineData("", "", PIP, true)]
    public void A_hero_passes_a_filter_with_one_match_in_each_group(string one, string other, string hero, bool passes)
    {
        var filter = new HeroFilterInfo(false, Ids(one), Ids(other));

        Assert.Equal(passes, filter.Keeps(m_game.Session.Hero(hero).GetTemplate(m_game.Session.Loader)!, isRecommended: false));

        static List<int> Ids(string kinds) =>
            [.. kinds.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(kind => TestContent.Id($"descriptors/{kind}"))];
    }

    [Fact]
    public void A_wounded_fighter_is_still_wounded_after_its_entry_was_updated()
    {
        var hero = CombatantInstance.CreateUICombatant(m_game.Session, m_game.Session.Hero(PIP), startingHealth: 0.25f)!;
        var entry = new CharacterEntry.EntryInitData(hero);

        entry.RefreshSaveData();

        Assert.NotSame(hero, entry.Combatant);
        Assert.Equal(hero.CurrentHealth, entry.Combatant!.CurrentHealth);
    }

    [Fact]
    public void The_health_numbers_of_a_wounded_foe_match_its_bar()
    {
        m_game.Enter(new HomePhase());
        var foe = GameObjectPool.GetFromPool<CharacterEntry>(TestContent.Id("screens/Heroes/HeroFigure"), Scene.Find("HomeUI(Clone)"))!;
        foe.Initialize(new CharacterEntry.EntryInitData(m_game.Session.Hero(PIP)), _ => { });

        foe.RefreshEnemyDeathAndHealth(0.25f);

        var bar = foe.Owner.Find("m_healthFill")!.Get<Image>()!;
        Assert.Equal(("25%", 0.25f), (foe.Owner.Find("m_healthPercentText")!.Get<Label>()!.Text, bar.Fill));

        // The game does this after each change of a currency.
        foe.Refresh();
        Assert.Equal(0.25f, bar.Fill);

        foe.RefreshEnemyDeathAndHealth(1);
        Assert.Equal(Theme.Color("health"), bar.Color);
    }

    [Fact]
    public void A_filter_that_hides_the_selected_hero_selects_the_first_one_and_ends_with_the_screen()
    {
        Open(MAUD);
        var all = Listed.Count;

        m_game.Click("filterSwitch", "HeroFilterUI/fire", "HeroFilterUI/m_back"); // opens the dialog, because nothing is selected yet
        Assert.Equal((PIP, 8), (Library.Combatant!.Template!.name, Listed.Count));
        m_game.Click("filterSwitch");
        Assert.Equal((PIP, all), (Library.Combatant!.Template!.name, Listed.Count));

        m_game.Click("filterSwitch", "CharacterLibraryUI/m_back");
        Open(MAUD);
        Assert.Equal(all, Listed.Count);
        m_game.Click("filter");
        Assert.All(UiDriver.Find<HeroFilterUI>("HeroFilterUI").Owner.All<Toggle>(), toggle => Assert.False(toggle.IsOn));
    }

    [Fact]
    public void However_far_the_list_was_scrolled_a_filter_selects_the_first_remaining_hero()
    {
        Open(PIP);
        Library.CharInventoryPanel.Owner.All<ScrollView>()[0].Position = Vector2.Zero;
        m_game.Rest();

        Library.SetFilterTIDs(new(false, [.. new[] { "water", "nature", "light", "dark" }.Select(it => TestContent.Id($"descriptors/elements/{it}"))]));
        m_game.Rest();

        Assert.Equal(Listed[0], Library.Combatant!.Template!.name);
        Assert.True(UiDriver.Find<CharacterEntry>(Listed[0]).IsLive);
    }

    [Fact]
    public void The_back_key_closes_the_sort_menu_before_the_library()
    {
        m_game.Enter(new HomePhase());
        Open();
        m_game.Click("sort");

        m_game.Press(Key.Back);
        Assert.True(Library.CharInventoryPanel.IsSortCollapsed);

        m_game.Press(Key.Back);
        Assert.False(UIManager.Instance.IsOpen<CharacterLibraryUI>());
    }

    [Fact]
    public void While_the_sort_menu_is_open_heroes_can_be_selected_and_their_sheet_opened()
    {
        Open(PIP);

        m_game.Click("sort", $"CharacterLibraryUI/{MAUD}");
        Assert.Equal((MAUD, false), (Library.Combatant!.Template!.name, Library.CharInventoryPanel.IsSortCollapsed));

        // The menu closes with the list, so the back button returns.
        m_game.Click("CharacterLibraryUI/openSheet", "CharacterLibraryUI/m_back");
        Assert.True(Library.CharInventoryPanel.IsLive);
    }

    [Fact]
    public void The_list_is_sorted_by_power_again_after_items_were_listed()
    {
        Open(PIP);
        m_game.Click("sort", "byLevel", "openSheet", "CharacterLibraryUI/m_back");
        Assert.Equal("By level", TextOf("m_dropDownLabel"));

        m_game.Click("openSheet", "gearTab", "gearPage/slot0", "m_gearInventory/m_closeButton", "CharacterLibraryUI/m_back");

        Assert.Equal("By power", TextOf("m_dropDownLabel"));
        Assert.Equal(PIP, Library.CharInventoryPanel.CurrentCharacter!.Template!.name);
    }

    [Fact]
    public void A_developer_sees_the_file_names_of_the_heroes_on_their_cards()
    {
        PlayerDataManager.Instance.CSRCombatantDebug = true;
        Open(MAUD);

        Assert.Equal(MAUD, TextOf($"CharacterLibraryUI/{MAUD}/m_dbgText"));
    }

    [Theory]
    [InlineData("tam-greenglaze", -1, 20, false)] // still locked: the price of unlocking him
    [InlineData(MAUD, 2, 25, false)]
    [InlineData(MAUD, 8, 50, true)] // at the last rank, the price of that rank
    public void Shards_are_counted_against_the_next_step(string name, int rank, int needed, bool atMaximum)
    {
        var hero = m_game.Session.Hero(name);
        if (rank >= 0)
            hero.Progress.SetHeroRank(rank);

        var (amount, isMaxed) = ShardBalanceVisual.GetValues(hero);

        Assert.Equal((hero.GetTemplate(m_game.Session.Loader)!.m_associatedCurrency, needed, atMaximum), (amount!.ID, amount.Amount, isMaxed));
    }

    [Fact]
    public void In_the_tower_heroes_are_shown_with_their_wounds_and_can_be_healed()
    {
        m_game.Arrange(call =>
        {
            call.Session.Hero(PIP).m_remainingHealthPerc = 0;
            call.Changes.Give(m_game.Session.TowerSettings.HealthFlaskSKU, 1);
        });
        m_game.Session.SetCurrentGameMode(m_game.Session.TowerMode);
        Open();

        Assert.IsType<CharacterLibraryUI_Consumable>(Library);
        Assert.Equal([MAUD, PIP, SEL], Listed.Order());
        Assert.True(UiDriver.Find<SceneObject>($"{PIP}/m_deadAnchor").IsActive);
        Assert.True(UiDriver.Find<ButtonObjects>("m_consumableButtonObjects").Interactable);
    }

    [Fact]
    public void Mercenaries_are_counted_separately_and_have_a_sheet_too()
    {
        const string HIRED = "the-toll-knight";
        var session = m_game.Session;
        var tower = m_game.Session.TowerSettings.TowerModeDescriptor;
        m_game.Arrange(call => call.Changes.AddMercenary(
            session.MercenarySettings.CreateMercenary(session.Hero(HIRED).GetTemplate(session.Loader)!, 0, tower, session), Roster.SOURCE));
        session.SetCurrentGameMode(session.TowerMode);
        CharacterLibraryUI.OpenUI(teamTypeTID: tower);
        m_game.Rest();
        Assert.Equal((4, "3 of 40, 1 hired"), (Listed.Count, TextOf("m_ownedText")));

        m_game.Click(HIRED, "openSheet", "skillsTab");
        Assert.Equal("Toll Knight", TextOf("m_sheetView/m_nameText"));
    }

    [Fact]
    public void A_health_flask_bought_in_the_tower_can_be_used_at_once()
    {
        m_game.Session.SetCurrentGameMode(m_game.Session.TowerMode);
        Open();
        var pour = UiDriver.Find<ButtonObjects>("m_consumableButtonObjects");
        Assert.False(pour.Interactable);

        m_game.Arrange(call => call.Changes.Give(m_game.Session.TowerSettings.HealthFlaskSKU, 1));

        Assert.True(pour.Interactable);
        Assert.Equal("<color=#8FBF5A>1</color> / 1", TextOf("m_towerConsumableCurrencyVisual/m_minMaxText"));
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(0.5f, true)]
    public void Enter_does_not_use_a_health_flask_on_an_unhurt_hero(float health, bool pours)
    {
        m_game.Arrange(call => call.Session.Hero(MAUD).m_remainingHealthPerc = health);
        m_game.Session.SetCurrentGameMode(m_game.Session.TowerMode);
        var isPoured = false;

        m_game.Session.GetCurrencyTemplate(m_game.Session.TowerSettings.HealthFlaskSKU)!.ShowConsumePrompt(() => isPoured = true);
        m_game.Rest();
        m_game.Press(Key.Enter);

        Assert.Equal(pours, isPoured);
        Assert.Empty(Scene.All<MessageBox>());
    }

    private void Open(string? hero = null)
    {
        CharacterLibraryUI.OpenUI(hero is null ? null : m_game.Session.Hero(hero).InventoryID);
        m_game.Rest();
    }
}
