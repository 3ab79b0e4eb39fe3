using static MORV.Shared.StatTemplate.StatVariableType;

namespace MORV.Tests;

public sealed class GearTests : IDisposable
{
    private const string HOOD = "gear/rare/tollgate-hood", HELM = "gear/rare/tollgate-helm", RING = "gear/epic/odd-ring";
    private const string FINE_HOOD = "gear/epic/kilnfired-hood", PLAIN_RING = "gear/common/postmans-ring";

    private readonly GameRig m_game = new();

    private static List<string> Shown => [.. UiDriver.Find<GearInventoryPanel>("m_gearInventory").Owner.All<InventoryItemEntry>()
        .Select(tile => tile.InitData!.ItemTemplate!.ContentPath!).Order()];

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Equipping_the_best_items_asks_once_before_taking_something_from_another_hero()
    {
        var player = new BagPlayer(m_game, RING, PLAIN_RING).OpenGear(hero: "maud-lanternhand").Click("m_gearInventory/odd-ring", "m_equipButtonOn");
        var first = player.Item(RING)!.EquippedToCombatant;
        var other = m_game.Session.Hero("pip-cinderbrush").InventoryID;
        player.CloseHeroes().OpenGear().Click("m_gearInventory/m_filterButton", "m_equippedToggle");

        // A key press must never take something from another hero.
        foreach (var key in (ReadOnlySpan<Key>)[Key.Enter, Key.Back])
        {
            player.Click("gearPage/m_autoEquipButton");
            UiDriver.Press(key);
            m_game.Rest();
            Assert.Equal((first, false), (player.Item(RING)!.EquippedToCombatant, player.Item(PLAIN_RING)!.IsEquipped));
        }

        player.Click("gearPage/m_autoEquipButton");
        var gain = PowerOf(RING) - PowerOf(PLAIN_RING);
        Assert.Contains($"{gain} more power than any spare piece", TextOf("DontShowAgainMessageBoxUI/m_messageText"));
        player.Click("DontShowAgainMessageBoxUI/confirm");
        Assert.Equal((other, false), (player.Item(RING)!.EquippedToCombatant, player.Item(PLAIN_RING)!.IsEquipped));
        m_game.AssertInStep();

        int PowerOf(string path) => player.Item(path)!.GetTemplate(m_game.Session.Loader)!.GetPowerRating(player.Item(path)!, m_game.Session);
    }

    [Fact]
    public void An_item_is_not_taken_from_another_hero_if_an_equal_one_is_free()
    {
        var player = new BagPlayer(m_game, PLAIN_RING).OpenGear(hero: "maud-lanternhand").Click("m_gearInventory/postmans-ring", "m_equipButtonOn").CloseHeroes();
        m_game.Arrange(call =>
        {
            var ring = player.Item(PLAIN_RING)!;
            var twin = new ItemSaveData(ring.ItemTID, "twin", ring.Progress, ring.StatBonuses);
            call.Changes.Apply(new ItemModification(ModificationType.Add, twin, source: Roster.SOURCE));
        });

        player.OpenGear().Click("m_gearInventory/m_filterButton", "m_equippedToggle", "gearPage/m_autoEquipButton");

        Assert.True(m_game.Session.GetItemSaveData("twin")!.IsEquipped);
        m_game.AssertInStep();
    }

    [Fact]
    public void The_filter_matches_any_slot_and_all_stats_and_only_one_of_its_special_switches_can_be_on()
    {
        var player = new BagPlayer(m_game, HOOD, FINE_HOOD, RING).OpenGear().Click("m_gearInventory/m_filterButton");
        player.Click("m_gearFilterPanel/ring", "m_gearFilterPanel/head");
        Assert.Equal([FINE_HOOD, RING, HOOD], Shown);

        var filter = UiDriver.Find<GearInventoryFilterPanel>("m_gearFilterPanel");
        player.Click("m_gearFilterPanel/ring", "m_gearFilterPanel/health", "m_gearFilterPanel/attack");
        Assert.All(Shown, path => Assert.Equal(2, player.Item(path)!.StatBonuses.Count(bonus => bonus.UpgradeCount > 0
            && (bonus.StatTID == TestContent.Id("stats/health") || bonus.StatTID == TestContent.Id("stats/attack")))));

        player.Click("m_gearFilterPanel/m_equippedToggle", "m_gearFilterPanel/m_justNewToggle");
        Assert.Equal((false, true), (filter.ShowEquipped, filter.ShowNewOnly));

        player.Click("m_gearFilterPanel/close");
        Assert.Equal([FINE_HOOD, RING, HOOD], Shown);
    }

    [Fact]
    public void Equipped_items_can_be_sold_after_a_warning_and_a_click_removes_an_item_from_the_sale()
    {
        var player = new BagPlayer(m_game, HOOD, RING, PLAIN_RING).OpenGear(hero: "maud-lanternhand").Click("m_gearInventory/odd-ring", "m_equipButtonOn");
        player.CloseHeroes().OpenGear().Click("m_gearInventory/m_filterButton", "m_equippedToggle");

        player.Click("m_sellBtnAnchor");
        Assert.False(UiDriver.Find<Button>("m_sellRewardsPanel/m_sellButtonAnchor").IsInteractable);
        player.Click("m_gearInventory/odd-ring", "m_gearInventory/tollgate-hood", "m_gearInventory/tollgate-hood");
        Assert.Equal("1 piece to sell", TextOf("m_itemCountText"));

        player.Click("m_sellButtonAnchor");
        Assert.Equal("Sell what is being worn?", TextOf("MessageBox/m_titleText"));
        player.Agree();
        Assert.Null(player.Item(RING));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_milestone_unlocks_a_stat_first_and_the_last_level_can_only_be_inspected()
    {
        m_game.Arrange(call => call.Changes.Give(Roster.GOLD, 2_000_000));
        var player = new BagPlayer(m_game, HOOD).OpenGear().Click("m_gearInventory/tollgate-hood", "m_replacementItemDetailsPanels/m_upgradeButton");
        var slider = UiDriver.Find<Slider>("GearUpgradeUI/m_slider");
        Assert.Equal(2, slider.Min);

        foreach (var (level, words) in (ReadOnlySpan<(int, string)>)[(5, ""), (6, "1 more stat opens"), (16, "2 more stats open, and 1 boost")])
        {
            slider.Value = level;
            Assert.Equal(words, UiDriver.Find<Label>("m_upgradePreviewDetailsPanels/m_substatsText") is { IsLive: true } text ? text.Text : "");
        }

        slider.Value = slider.Max;
        var before = player.Item(HOOD)!;
        var power = before.Power;
        var withoutMilestones = before.Template.GetPowerRating(before, m_game.Session, new(before.Progress) { m_level = (int)slider.Max - 1 });
        var promised = int.Parse(TextOf("m_upgradePreviewDetailsPanels/m_upgradePower").Split('+')[0].Split('>', ' ')[^1]);
        Assert.Equal("30", TextOf("m_upgradePreviewDetailsPanels/m_currValText")); // on its tile
        player.Click("GearUpgradeUI/m_upgradeButtonObjects");
        m_game.App.Run(4);
        Assert.True(player.Item(HOOD)!.IsMaxLevel && player.Item(HOOD)!.Power > power);
        Assert.Equal(withoutMilestones, promised); // with a plus, because the milestones add more
        Assert.InRange(player.Item(HOOD)!.Power, promised, int.MaxValue);
        Assert.Equal($"{player.Item(HOOD)!.Power}", TextOf("m_upgradePreviewDetailsPanels/m_power"));
        Assert.DoesNotContain(Scene.All<StatEntry>(), row => row.IsLive && row.Owner.Find("m_upgradeText") is { IsActive: true });

        // When all its stats were unlocked, three milestones were left. Each of them has improved a random stat.
        Assert.Equal(3, UIManager.Instance.GetUI<GearUpgradeUI>()!.Owner.All<StatEntry>().Select(row => row.Owner.Find("m_substatCountText")?.Get<Label>())
            .Where(count => count is { IsLive: true }).Sum(count => int.Parse(count!.Text[1..])));

        player.Click("GearUpgradeUI/m_back");
        Assert.True(UiDriver.Find<Button>("m_replacementItemDetailsPanels/m_viewButton").IsLive);
        m_game.AssertInStep();
    }

    [Fact]
    public void Plus_and_minus_can_be_pressed_up_to_the_last_level()
    {
        m_game.Arrange(call => call.Changes.Give(Roster.GOLD, 2_000_000));
        new BagPlayer(m_game, HOOD).OpenGear().Click("m_gearInventory/tollgate-hood", "m_replacementItemDetailsPanels/m_upgradeButton");
        var (slider, plus) = (UiDriver.Find<Slider>("GearUpgradeUI/m_slider"), UiDriver.Find<Button>("GearUpgradeUI/m_plus"));

        slider.Value = slider.Max - 1;
        foreach (var isLast in new[] { false, true })
        {
            UiDriver.Click("GearUpgradeUI/m_upgradeButtonObjects");
            m_game.App.Run(4);
            Assert.Equal((slider.Max, !isLast), (slider.Min, plus.IsInteractable));
        }
    }

    [Theory]
    [InlineData(HOOD)]
    [InlineData("dice/rare/ember")]
    [InlineData("lockets/lit-window")]
    public void An_item_can_be_upgraded_again_after_the_animation_until_the_gold_is_spent(string path)
    {
        m_game.Arrange(call => call.Changes.Give(Roster.GOLD, 100 + 200 + 299 - call.Session.GetBalance(Roster.GOLD)));
        var player = new BagPlayer(m_game, path);
        var entry = new InventoryItemEntry.EntryInitData(player.Item(path), canEquip: true, hideLevel: false);
        ItemUpgradeUI page = path.StartsWith("dice/") ? DiceUpgradeUI.OpenUI(entry)! : path == HOOD ? GearUpgradeUI.OpenUI(entry)! : AmuletUpgradeUI.OpenUI(entry)!;
        m_game.App.Run(1);

        foreach (var level in new[] { 1, 2 })
        {
            UiDriver.Click("m_upgradeButtonObjects");
            m_game.App.Run(0.4f);
            Assert.Contains(UiDriver.Look(), sight => sight.Text == "Level +1");
            UiDriver.ClickAgain(); // too early
            m_game.RunUntil(() => !page.UpgradeInProgress);
            Assert.Equal(level, player.Item(path)!.Progress.m_level);
        }

        m_game.Click("m_upgradeButtonObjects");
        Assert.True(UIManager.Instance.IsOpen<NotEnoughCurrencyUI>());
        Assert.Equal(player.Item(path)!.Power.ToString(), page.Owner.Find("m_power")!.Get<Label>()!.Text);
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(0, "0")]
    [InlineData(999, "999")]
    [InlineData(1000, "999+")]
    public void The_storage_button_counts_to_999(int stored, string count)
    {
        m_game.Arrange(call => call.Changes.ChangeStorage(BagPlayer.Template(HELM).ProductID, stored, Roster.SOURCE));
        new BagPlayer(m_game).OpenGear();
        Assert.Equal(count, TextOf("m_gearInventory/m_storageCountTexts"));
    }

    [Fact]
    public void The_stats_from_gear_add_up_to_the_total_on_the_other_page_of_the_hero()
    {
        new BagPlayer(m_game, BagPlayer.Assorted("gear", 40)).OpenSheet(CharacterSheetPanel.GEAR_TAB_NAME).Click("gearPage/m_autoEquipButton");
        var hero = UIManager.Instance.GetUI<CharacterLibraryUI>()!.Combatant!;

        var rows = Scene.All<GearPanelStatEntry>().FindAll(row => row.IsLive && row.InitData is { AddedByGearValue: > 0 });
        Assert.NotEmpty(rows);
        Assert.All(rows, row =>
        {
            var stat = row.InitData!.Stat!;
            Assert.Equal(StatEntry.Write(stat, hero.StatsContainer!.GetStatValue(stat.TID)), $"{Read("m_baseText") + Read("m_addedByGearText")}{(stat.m_statType == IntStat ? "" : "%")}");

            int Read(string label) => int.Parse(row.Owner.Find(label)!.Get<Label>()!.Text!.Trim('+', '%'));
        });
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.004f, 1)] // a hero who is still standing has some health left
    [InlineData(0.5f, 50)]
    [InlineData(0.996f, 99)]
    [InlineData(1, 100)]
    public void Only_fallen_heroes_show_no_health_and_only_unhurt_ones_show_full_health(float left, int percent) =>
        Assert.Equal(percent, DisplayNumbers.HealthPercent(left));

    [Theory]
    [InlineData(FloatStat, 0.255f, 25)]
    [InlineData(FloatStat, 1.05f, 105)]
    [InlineData(IntStat, -1.9f, -1)]
    [InlineData(Percentage0_100Stat, 7.9f, 7)]
    [InlineData(Percentage0_1Stat, 0.125f, 12.5f)]
    public void Stats_of_heroes_are_written_without_fractions(StatTemplate.StatVariableType type, float value, float shown) =>
        Assert.Equal(shown, DisplayNumbers.OfStat(type, value));

    [Theory]
    [InlineData(3.97f, "3.9")]
    [InlineData(0.7f, "0.7")]
    [InlineData(4.1f - 3.9f, "0.2")]
    [InlineData(104.97f, "104")]
    public void Gear_shows_exactly_the_stats_that_it_adds(float value, string shown) => Assert.Equal(shown, ItemLine.Write(value));

    [Fact]
    public void The_health_of_a_hero_is_shown_as_in_battle()
    {
        var health = TestContent.Library.Get<StatTemplate>("stats/health");
        Assert.Equal(436, DisplayNumbers.OfStat(health, 435.6f));
    }

    [Theory]
    [InlineData(0, false)] // there is no upgrade
    [InlineData(6, true)]
    [InlineData(6.4f, true)] // a gain that is too small for whole numbers
    public void A_stat_shows_its_value_after_an_upgrade_even_if_that_looks_the_same(float upgraded, bool isShown)
    {
        m_game.Enter(new HomePhase());
        var row = GameObjectPool.GetFromPool<StatEntry>(TestContent.Id("screens/Items/GearStatEntryRaised"))!;
        row.Initialize(new StatEntry.EntryInitData(TestContent.Id("stats/attack"), displayValue: 6, upgraded, showUpgradeText: true));
        Assert.Equal(isShown, row.Owner.Find("m_upgradeText")!.IsActive);
    }

    [Theory]
    [InlineData("stats/attack", 0.6f, false, false)]
    [InlineData("stats/attack", -1, false, true)]
    [InlineData("stats/crit-chance", 0.6f, false, false)]
    [InlineData("stats/crit-chance", 1.6f, true, false)]
    [InlineData("stats/crit-chance", 0, false, false)]
    public void A_change_too_small_to_be_displayed_is_not_compared(string stat, float delta, bool up, bool down)
    {
        m_game.Enter(new HomePhase());
        var row = GameObjectPool.GetFromPool<GearPanelStatEntry>(TestContent.Id("screens/Items/GearPanelStatEntry"))!;
        var data = new GearPanelStatEntry.EntryInitData(TestContent.Id(stat), null);
        data.AddToDelta(delta);
        row.Initialize(data);
        Assert.Equal((up, down), (row.Owner.Find("m_compareUpAnchor")!.IsActive, row.Owner.Find("m_compareDownAnchor")!.IsActive));
    }
}
