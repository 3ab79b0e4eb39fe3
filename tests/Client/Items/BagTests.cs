namespace MORV.Tests;

public sealed class BagTests : IDisposable
{
    private const string HOOD = "gear/rare/tollgate-hood", FINE_HOOD = "gear/epic/kilnfired-hood", RING = "gear/epic/odd-ring";
    private const string EMBER = "dice/rare/ember", LOCKET = "lockets/lit-window";
    private const string MAUD = "maud-lanternhand";

    private readonly GameRig m_game = new();

    private CombatantSaveData Pip => m_game.Session.Hero("pip-cinderbrush");
    private int Gold => m_game.Session.GetBalance(Roster.GOLD);

    private static CharacterLibraryUI Library => UIManager.Instance.GetUI<CharacterLibraryUI>()!;

    private static List<string> Shown => [.. Scene.All<InventoryPanel>().Where(list => list.IsLive).SelectMany(list => list.Owner.All<InventoryItemEntry>())
        .Select(tile => tile.InitData!.SaveData!.Template.ContentPath!)];

    /// <summary>The stats on the sheet that the picked gear would change.</summary>
    private static List<GearPanelStatEntry> Changes => Scene.All<GearPanelStatEntry>().FindAll(row => row.InitData is { ComparisonDelta: not 0 });

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Picked_gear_is_compared_with_the_gear_in_use_and_shows_what_it_changes_for_the_hero()
    {
        var player = new BagPlayer(m_game, HOOD, FINE_HOOD).OpenGear().Click("m_gearInventory/tollgate-hood", "m_equipButtonOn");
        Assert.Equal(Pip, player.Item(HOOD)!.Wearer);
        Assert.Empty(Changes);

        player.Click("m_gearInventory/kilnfired-hood");
        Assert.Equal(
            (player.Item(HOOD)!.Power.ToString(), player.Item(FINE_HOOD)!.Power.ToString()),
            (TextOf("m_equippedItemDetailsPanels/m_power"), TextOf("m_replacementItemDetailsPanels/m_power")));
        Assert.NotEmpty(Changes);

        player.Click("m_replacementItemDetailsPanels/m_equipButtonOn");
        Assert.Equal([null, Pip], [player.Item(HOOD)!.Wearer, player.Item(FINE_HOOD)!.Wearer]);
        player.Click("m_equippedItemDetailsPanels/m_unequipButton");
        Assert.Null(player.Item(FINE_HOOD)!.Wearer);
        m_game.AssertInStep();
    }

    [Fact]
    public void The_back_key_closes_one_thing_after_the_other()
    {
        var player = new BagPlayer(m_game, HOOD).OpenGear();
        (string Button, string Page)[] over =
            [("m_gearInventory/m_filterButton", "m_gearFilterPanel"), ("m_gearInventory/m_storageButton", "m_storagePanel"), ("m_sellBtnAnchor", "m_sellRewardsPanel")];
        foreach (var (button, page) in over)
        {
            player.Click(button);
            Assert.True(UiDriver.Find<SceneObject>(page).IsActiveInScene, page);
            m_game.Press(Key.Back);
            Assert.Equal((true, false), (Library.GearPanelOpen, UiDriver.Find<SceneObject>(page).IsActiveInScene));
        }

        m_game.Press(Key.Back);
        Assert.Equal((false, null), (Library.GearPanelOpen, Library.SelectedSlot));
        m_game.Press(Key.Back);
        Assert.True(Library.CharInventoryPanel.IsLive);
        m_game.Press(Key.Back);
        Assert.False(UIManager.Instance.IsOpen<CharacterLibraryUI>());
    }

    [Theory]
    [InlineData]
    [InlineData("openSheet")]
    [InlineData("openSheet", "gearTab", "gearPage/slot0", "m_gearInventory/tollgate-hood")]
    public void If_the_console_removes_the_hero_who_is_shown_the_list_selects_another(params string[] clicks)
    {
        var player = new BagPlayer(m_game, HOOD);
        CharacterLibraryUI.OpenUI(Pip.InventoryID);
        player.Click(clicks);
        new TypedConsole(m_game).Type("RemoveCombatant pip-cinderbrush");
        Assert.Equal((MAUD, false), (Library.Combatant!.Template!.name, Library.GearPanelOpen));
        m_game.Click("openSheet");
        Assert.Equal("Maud", TextOf("m_sheetView/m_nameText"));
    }

    [Fact]
    public void The_comparison_takes_room_from_the_list_only_while_there_is_something_to_compare()
    {
        var player = new BagPlayer(m_game, [.. Enumerable.Repeat(HOOD, 70), RING]).OpenGear(slot: 6);
        Assert.False(IsOpen());
        player.Click("m_gearInventory/odd-ring");
        Assert.True(IsOpen());
        Assert.Contains(RING, Shown); // it was at the end of the list, which has become shorter
        player.Click("m_replacementItemDetailsPanels/m_closeButton");
        Assert.False(IsOpen());

        static bool IsOpen() => UiDriver.Find<SceneObject>("m_belowItems").IsActiveInScene;
    }

    [Fact]
    public void The_comparison_shows_an_items_current_record_until_it_is_hidden()
    {
        var player = new BagPlayer(m_game, RING).OpenGear(slot: 6).Click("m_gearInventory/odd-ring");
        var comparison = UiDriver.Find<GearComparisonPanel>("m_gearComparisonPanel");
        var details = Scene.All<GearDetailsPanel>().Single(panel => panel.IsLive);
        m_game.Arrange(call => call.Session.GetItemSaveData(player.Item(RING)!.InventoryID)!.Progress.m_level = 3);

        comparison.OnItemCacheUpdate();
        Assert.Same(player.Item(RING), details.SlotEntry!.SaveData);

        comparison.HideReplacementItemDetails();
        Assert.Equal((false, false), (details.IsLive, comparison.HasActivePanels()));
    }

    [Fact]
    public void Gear_for_another_slot_selects_that_slot()
    {
        new BagPlayer(m_game, HOOD, RING).OpenGear().Click("m_gearInventory/odd-ring");
        Assert.Equal(6, Library.SelectedSlot!.SlotIndex);
    }

    [Fact]
    public void A_die_needs_a_slot_before_it_can_be_put_in()
    {
        var player = new BagPlayer(m_game, EMBER, "dice/rare/balm").OpenDice();
        player.Click("DiceSectionSupport/m_toggleBtn", "m_diceInventory/balm", "m_equipButtonOff");
        Assert.StartsWith("Attack dice go into attacks", TextOf("MessageBox/m_messageText"));

        player.Click("MessageBox/confirm", "m_equippedItemDetailsPanels/m_closeButton", "m_diceInventory/ember", "m_equipButtonOff");
        Assert.Equal("Where should it go?", TextOf("MessageBox/m_titleText"));

        player.Click("MessageBox/confirm", "skillsPage/slot-0-0", "m_replacementItemDetailsPanels/m_equipButtonOn");
        Assert.Equal(player.Item(EMBER)!.InventoryID, Pip.Skills[0].GetEquippedItem(0));
        m_game.AssertInStep();
    }

    [Fact]
    public void Taking_an_item_from_another_hero_needs_a_confirmation()
    {
        var player = new BagPlayer(m_game, RING).OpenGear(hero: MAUD).Click("m_gearInventory/odd-ring", "m_equipButtonOn");
        var first = player.Item(RING)!.Wearer!;
        m_game.Enter(new HomePhase());
        player.Click("HomeUI/heroes", "CharacterLibraryUI/pip-cinderbrush", "openSheet", "gearTab", "gearPage/slot0");
        player.Click("m_gearInventory/m_filterButton", "m_equippedToggle", "m_gearInventory/odd-ring", "m_equipButtonOn");
        Assert.Equal(first, player.Item(RING)!.Wearer);
        Assert.Contains("Maud", TextOf("DontShowAgainMessageBoxUI/m_messageText"));

        UiDriver.Press(Key.Enter);
        m_game.Settle();
        Assert.Equal(Pip, player.Item(RING)!.Wearer);
    }

    [Fact]
    public void While_gear_is_listed_the_first_changed_slot_is_selected()
    {
        var player = new BagPlayer(m_game, RING).OpenGear().Click("gearPage/m_autoEquipButton");
        Assert.Equal(6, Library.SelectedSlot!.SlotIndex);
        Assert.Equal("secondary", UiDriver.Find<Button>("gearPage/m_autoEquipButton").Style); // there is nothing better left

        player.Click("m_gearInventory/m_closeButton", "gearPage/m_unequipAllButton");
        Assert.Null(Library.SelectedSlot);
        player.Click("gearPage/m_autoEquipButton");
        Assert.Null(Library.SelectedSlot);
    }

    [Theory]
    [InlineData("m_gearInventory/m_filterButton", "m_gearFilterPanel")]
    [InlineData("m_gearInventory/m_storageButton", "m_storagePanel")]
    public void Filter_and_storage_close_with_the_items_and_can_be_opened_again(string button, string page)
    {
        var player = new BagPlayer(m_game, HOOD).OpenGear().Click(button);
        Assert.True(IsOpen());

        player.Click("m_gearInventory/m_closeButton", "gearPage/slot0");
        Assert.False(IsOpen());
        player.Click(button);
        Assert.True(IsOpen());

        player.CloseHeroes().OpenGear();
        Assert.False(IsOpen());
        player.Click(button);
        Assert.True(IsOpen());

        bool IsOpen() => UiDriver.Find<SceneObject>(page).IsActiveInScene;
    }

    [Fact]
    public void Selling_spares_equipped_items_and_asks_about_locked_ones()
    {
        var player = new BagPlayer(m_game, HOOD, FINE_HOOD, RING).OpenGear();
        player.Click("m_gearInventory/odd-ring", "m_equipButtonOn", "m_gearInventory/kilnfired-hood", "m_lockButton", "m_gearInventory/tollgate-hood", "m_sellBtnAnchor");
        var gold = Gold;
        Assert.Equal([FINE_HOOD, HOOD], Shown);

        player.Click("m_gearInventory/kilnfired-hood");
        Assert.Equal("1 piece to sell", TextOf("m_itemCountText"));
        player.Agree();
        Assert.False(UiDriver.Find<SceneObject>("m_gearInventory/kilnfired-hood/m_sellModeLockedAnchor").IsActive);
        player.Click("m_sellButtonAnchor").Agree();

        Assert.Equal([RING], m_game.Session.ItemSaveDatas.Where(item => item.Template.m_subType is not DieTypeComponent).Select(item => item.Template.ContentPath));
        Assert.Equal(gold + 100, Gold);
        m_game.AssertInStep();
    }

    [Fact]
    public void Gear_just_put_on_is_not_sold_next_and_closing_the_items_ends_the_comparison()
    {
        new BagPlayer(m_game, HOOD, RING).OpenGear().Click("m_gearInventory/tollgate-hood", "m_equipButtonOn", "m_sellBtnAnchor", "m_gearInventory/odd-ring");
        Assert.Equal("1 piece to sell", TextOf("m_itemCountText"));

        m_game.Press(Key.Back);
        Assert.NotEmpty(Changes);
        m_game.Press(Key.Back);
        Assert.Empty(Changes);
    }

    [Fact]
    public void A_die_is_raised_by_several_levels_at_once_while_the_gold_lasts()
    {
        m_game.Arrange(call => call.Changes.Give(Roster.GOLD, 4500 - call.Session.GetBalance(Roster.GOLD)));
        var player = new BagPlayer(m_game, EMBER).OpenDice().Click("m_diceInventory/ember", "m_replacementItemDetailsPanels/m_upgradeButton");

        player.Click([.. Enumerable.Repeat("m_levelSlider/m_plus", 8)]);
        Assert.Equal("Then it has 8 sides", TextOf("m_substatsText"));
        player.Click("m_upgradeButtonObjects");
        m_game.App.Run(1); // the screen shows how the die grows
        Assert.Equal((10, 0, "8 of 12 open"), (player.Item(EMBER)!.Progress.LevelDisplay, Gold, TextOf("m_openCount")));

        player.Click("m_upgradeButtonObjects");
        Assert.True(UIManager.Instance.IsOpen<NotEnoughCurrencyUI>());
        m_game.AssertInStep();
    }

    [Fact]
    public void Items_that_found_no_room_are_taken_out_of_storage_once_there_is_room()
    {
        m_game.Arrange(call => call.Changes.Give(BagPlayer.Template(HOOD).ProductID, MORVConsts.MAX_GEAR_LIMIT));
        var player = new BagPlayer(m_game, FINE_HOOD, "ribbons/blue-ribbon").OpenGear().Click("m_gearInventory/m_storageButton");
        Assert.Equal(["kilnfired-hood"], Scene.All<StorageEntry>().ConvertAll(row => row.Owner.Name)); // ribbons have a page of their own
        Scene.All<StorageEntry>()[0].OnEntryClicked();
        Assert.False(UIManager.Instance.IsOpen<InventoryItemInspectorUI>()); // only its tile opens that
        player.Click("kilnfired-hood/claim");
        Assert.Equal("The bag is full", TextOf("MessageBox/m_titleText"));
        Assert.InRange(Shown.Count, 1, 70);

        player.Agree();
        player.Click("m_sellBtnAnchor", "m_gearInventory/tollgate-hood", "m_sellButtonAnchor").Agree();
        player.Click("m_sellRewardsPanel/cancel", "kilnfired-hood/claim");

        Assert.Equal(FINE_HOOD, Shown[0]);
        Assert.Empty(m_game.Session.StorageSaveData.GetStorageItems(typeof(GearTypeComponent)));
        Assert.Equal(0, SKUTravel.GetTotalAmount(BagPlayer.Template(FINE_HOOD).ProductID)); // otherwise it would fly over the next board
    }

    [Fact]
    public void A_slot_for_which_there_is_nothing_says_so()
    {
        var player = new BagPlayer(m_game, "gear/rare/tollgate-gown").OpenGear(hero: MAUD);
        Assert.Equal("Nothing in the bag fits here", TextOf("m_itemsNote"));

        player.Click("gearPage/m_autoEquipButton");
        Assert.Contains(UiDriver.Look(), sight => sight.Text == "Nothing in the bag fits Maud.");

        // All her dice are in use.
        player.Click("skillsTab", "skillsPage/slot-0-0");
        Assert.Equal("Nothing in the bag fits here", TextOf("m_diceComparisonPanel/m_noReplacementItem"));
    }

    [Fact]
    public void An_empty_bag_shows_its_sections_each_time_it_is_opened()
    {
        var player = new BagPlayer(m_game).OpenGear();
        Assert.Equal(5, Sections());

        player.Click("m_gearInventory/m_closeButton", "gearPage/slot0");
        Assert.Equal(5, Sections());

        static int Sections() => Scene.All<FilteredSectionPanel>().Count(section => section.IsLive);
    }

    [Fact]
    public void Items_are_new_until_they_have_been_seen_and_the_new_ones_can_be_listed_alone()
    {
        var player = new BagPlayer(m_game, HOOD, RING).OpenGear().Click("m_gearInventory/odd-ring", "m_gearInventory/m_filterButton", "m_justNewToggle");
        Assert.Equal([HOOD], Shown);

        m_game.App.Run(2);
        player.Click("m_gearInventory/m_closeButton");
        m_game.RunUntil(() => !m_game.Session.AlertsSaveData.UnseenItemInvIDs.Contains(player.Item(HOOD)!.InventoryID));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_filter_hides_the_headings_that_it_empties_until_one_of_their_items_matches_again()
    {
        var player = new BagPlayer(m_game, HOOD, "gear/rare/tollgate-knife").OpenGear();
        var section = UiDriver.Find<FilteredSectionPanel>("m_gearInventory/GearSectionMedium");

        foreach (var kept in new[] { "gear/rare/tollgate-knife", HOOD })
        {
            section.ApplyItemFilter(tile => tile.SaveData == player.Item(kept));
            m_game.App.Run(0.1f);
            var shelf = Assert.Single(section.Owner.All<FilteredSectionMarker>());
            Assert.True(player.Item(kept)!.Template.ContainsDescriptor(shelf.DescriptorTID));
            Assert.Single(section.Owner.All<InventoryItemEntry>());
        }

        section.OnCollapseButtonClicked();
        Assert.Empty(section.Owner.All<InventoryItemEntry>());
    }

    [Fact]
    public void Rows_that_come_into_view_when_a_section_above_is_collapsed_are_present()
    {
        new BagPlayer(m_game, [.. Enumerable.Repeat(HOOD, 70), RING]).OpenGear();
        Assert.DoesNotContain(RING, Shown);

        UiDriver.Find<FilteredSectionPanel>("m_gearInventory/GearSectionMedium").OnCollapseButtonClicked();
        m_game.Rest();

        Assert.Equal([RING], Shown);
    }

    [Fact]
    public void Picking_an_item_keeps_the_filter_and_selecting_a_slot_scrolls_to_its_section()
    {
        var player = new BagPlayer(m_game, [.. Enumerable.Repeat(HOOD, 70), RING]).OpenGear();
        Assert.DoesNotContain(RING, Shown);
        player.Click("gearPage/slot6");
        Assert.Contains(RING, Shown);

        player.Click("m_gearInventory/m_filterButton", "m_gearFilterPanel/ring");
        m_game.App.Run(1); // the list moves back to what is left of it
        Assert.Equal([RING], Shown);
        player.Click("m_gearInventory/odd-ring");
        Assert.Equal([RING], Shown);
    }

    [Fact]
    public void The_list_opens_at_its_top_with_the_dice_that_fit()
    {
        var player = new BagPlayer(m_game, BagPlayer.Assorted("dice", 200)).OpenDice();
        var list = UiDriver.Find<ScrollView>("m_diceInventory/m_sectionsScrollRect");
        list.Position = Vector2.Zero;
        player.Click("m_diceInventory/m_closeButton", "skillsPage/slot-1-0");
        Assert.Equal(1, list.Position.Y, 0.001f);
    }

    [Fact]
    public void Every_kind_of_item_can_be_inspected_before_it_is_owned()
    {
        _ = new BagPlayer(m_game);
        foreach (var path in (string[])[FINE_HOOD, RING, EMBER, LOCKET, "dice/bare/attack", "dice/board", "ribbons/blue-ribbon"])
        {
            OnScreen.Of<IInspectable>(BagPlayer.Template(path))!.ShowGenericInspector();
            Assert.Equal(BagPlayer.Template(path).Appearance!.Name.Text, TextOf("InventoryItemInspectorUI/m_nameText"));
            Assert.DoesNotContain(Scene.Find("InventoryItemInspectorUI(Clone)")!.All<Label>(), label => label.Text == "Power");
        }
    }
}
