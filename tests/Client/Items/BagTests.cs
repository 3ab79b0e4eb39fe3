namespace MORV.Tests;

public sealed class BagTests : IDisposable
{
    private const string HOOD = "gear/rare/tollgate-hood", FINE_HOOD = "gear/epic/kilnfired-hood", RING = "gear/epic/odd-ring";
    private const string BONNET = "gear/epic/tollgate-bonnet", EMBER = "dice/rare/ember", LOCKET = "lockets/lit-window";
    private const string RAISE = "m_replacementItemDetailsPanels/m_upgradeButton";

    private readonly GameRig m_game = new();

    private CombatantSaveData Pip => m_game.Session.Hero("pip-cinderbrush");
    private int Gold => m_game.Session.GetBalance(Roster.GOLD);

    private static List<string> Shown => UiDriver.Find<ScrollView>("BagUI/m_sectionsScrollRect").Owner.All<InventoryItemEntry>()
        .ConvertAll(tile => tile.InitData!.SaveData!.Template.ContentPath!);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Selected_gear_finds_a_hero_whom_it_fits_and_is_compared_with_the_gear_in_use()
    {
        var player = new BagPlayer(m_game, HOOD, FINE_HOOD).Click("HomeUI/bag", "tollgate-hood", "m_equipButtonOn", "kilnfired-hood");
        var gain = player.Item(FINE_HOOD)!.Power - player.Item(HOOD)!.Power;
        Assert.Equal(Pip, player.Item(HOOD)!.Wearer);
        Assert.Equal($"▲ {gain}", TextOf("m_gearComparisonPanel/m_powerRow/m_change"));
        Assert.Equal("2 of 750, 1 of them worn", TextOf("BagUI/m_inventoryCountText"));

        player.Click("m_equipButtonOn");
        Assert.Equal([null, Pip], [player.Item(HOOD)!.Wearer, player.Item(FINE_HOOD)!.Wearer]);

        player.Click("m_unequipButton");
        Assert.Null(player.Item(FINE_HOOD)!.Wearer);
        m_game.AssertInStep();
    }

    [Fact]
    public void Escape_closes_overlays_before_the_inventory()
    {
        var player = new BagPlayer(m_game, HOOD).Click("HomeUI/bag");
        string[][] over = [["tollgate-hood"], ["m_filterButton"], ["m_storageButton"], ["m_sellBtnAnchor", "tollgate-hood"]];
        foreach (var opened in over)
        {
            player.Click(opened);
            Assert.False(UiDriver.Find<SceneObject>("BagUI/m_loadout").IsActiveInScene, opened[0]);

            m_game.Press(Key.Back);
            Assert.True(UiDriver.Find<SceneObject>("BagUI/m_loadout").IsActiveInScene, opened[0]);
        }

        m_game.Press(Key.Back);
        Assert.False(UIManager.Instance.IsOpen<BagUI>());
    }

    [Fact]
    public void The_inventory_closes_when_the_console_removes_its_hero()
    {
        new BagPlayer(m_game, HOOD).Click("HomeUI/bag", "tollgate-hood");
        new TypedConsole(m_game).Type("RemoveCombatant pip-cinderbrush");
        Assert.False(UIManager.Instance.IsOpen<BagUI>());
    }

    [Fact]
    public void Marking_an_item_for_sale_does_not_change_the_selected_hero()
    {
        var player = new BagPlayer(m_game, HOOD).Click("HomeUI/bag");
        var looked = TextOf("BagUI/m_loadoutName");

        player.Click("m_sellBtnAnchor", "tollgate-hood");
        m_game.Press(Key.Back);

        Assert.Equal(looked, TextOf("BagUI/m_loadoutName"));
    }

    [Fact]
    public void Taking_an_item_from_another_hero_needs_a_confirmation()
    {
        var player = new BagPlayer(m_game, RING).Click("HomeUI/bag", "odd-ring", "m_equipButtonOn");
        var first = player.Item(RING)!.Wearer!;

        player.Click("m_gearComparisonPanel/m_closeButton", "m_heroArrows/next", "m_filterButton", "m_equippedToggle", "odd-ring");
        player.Click("m_equipButtonOn");
        Assert.Equal(first, player.Item(RING)!.Wearer);
        Assert.Contains(first.GetTemplate(m_game.Session.Loader)!.Appearance!.Name.Text, TextOf("DontShowAgainMessageBoxUI/m_messageText"));

        UiDriver.Press(Key.Enter);
        m_game.Settle();
        Assert.NotEqual(first, player.Item(RING)!.Wearer);
        Assert.True(player.Item(RING)!.IsEquipped);
    }

    [Fact]
    public void An_item_that_is_taken_off_stays_selected_for_the_next_hero()
    {
        var player = new BagPlayer(m_game, BONNET).Click("HomeUI/bag", "tollgate-bonnet", "m_equipButtonOn", "m_gearComparisonPanel/m_closeButton");
        player.Click("m_heroArrows/next", "m_filterButton", "m_equippedToggle", "tollgate-bonnet", "m_unequipButton");
        Assert.Null(player.Item(BONNET)!.Wearer);

        player.Click("m_equipButtonOn");
        Assert.True(player.Item(BONNET)!.IsEquipped);
    }

    [Fact]
    public void The_hero_sheet_opens_the_inventory_for_its_hero_only()
    {
        var player = new BagPlayer(m_game, EMBER, FINE_HOOD, "gear/rare/tollgate-helm");
        CharacterLibraryUI.OpenUI(Pip.InventoryID);
        m_game.App.Run(1);

        player.Click("openSheet", "skillsTab", "slot-0-0", "m_diceInventory/ember", "m_equipButtonOn");
        Assert.False(UiDriver.Find<Button>("m_diceComparisonPanel/m_nextSlotButton").IsLive); // nothing is selected any more
        player.Click("BagUI/m_back");
        Assert.Equal(player.Item(EMBER)!.InventoryID, Pip.Skills[0].GetEquippedItem(0));

        player.Click("gearTab", "m_gear/slot0", "GearSectionHeavy/m_name", "tollgate-helm");
        Assert.True(UiDriver.Find<Button>("m_replacementItemDetailsPanels/m_equipButtonOff").IsLive);

        player.Click("BagUI/m_back", "m_gear/m_autoEquipButton");
        Assert.Equal(Pip, player.Item(FINE_HOOD)!.Wearer);
        player.Click("m_gear/m_unequipAllButton");
        Assert.Null(player.Item(FINE_HOOD)!.Wearer);
    }

    [Fact]
    public void A_die_that_no_skill_of_the_hero_takes_says_so()
    {
        var player = new BagPlayer(m_game, "dice/rare/balm");
        CharacterLibraryUI.OpenUI(Pip.InventoryID);
        m_game.App.Run(1);

        player.Click("openSheet", "skillsTab", "slot-0-0", "DiceSectionSupport/m_toggleBtn", "m_diceInventory/balm", "m_equipButtonOff");
        Assert.StartsWith("Attack dice go into attacks", TextOf("MessageBox/m_messageText"));
    }

    [Fact]
    public void The_first_changed_slot_is_highlighted()
    {
        var player = new BagPlayer(m_game, RING).Click("HomeUI/bag");
        Assert.Empty(Marked());

        player.Click("m_gearSlots/m_autoEquipButton");
        Assert.Equal(["slot6"], Marked());
        Assert.Equal("secondary", UiDriver.Find<Button>("m_gearSlots/m_autoEquipButton").Style); // there is nothing better left

        player.Click("m_heroArrows/next");
        Assert.Empty(Marked());

        static IEnumerable<string> Marked() => UIManager.Instance.GetUI<BagUI>()!.Owner.All<HeroSlotEntry>()
            .Where(slot => slot.Owner.Find("m_highlightAnchor")!.IsActiveInScene).Select(slot => slot.Owner.Name);
    }

    [Fact]
    public void Selling_spares_equipped_items_and_asks_about_locked_ones()
    {
        var player = new BagPlayer(m_game, HOOD, FINE_HOOD, RING);
        player.Click("HomeUI/bag", "odd-ring", "m_equipButtonOn", "kilnfired-hood", "m_lockButton", "tollgate-hood", "m_sellBtnAnchor");
        var gold = Gold;
        Assert.Equal([FINE_HOOD, HOOD], Shown);

        player.Click("kilnfired-hood");
        Assert.Equal("1 piece to sell", TextOf("m_itemCountText"));
        player.Agree();
        Assert.False(UiDriver.Find<SceneObject>("kilnfired-hood/m_sellModeLockedAnchor").IsActive);
        player.Click("m_sellButtonAnchor").Agree();

        Assert.Equal([RING], m_game.Session.ItemSaveDatas.Where(item => !item.IsDie).Select(item => item.Template.ContentPath));
        Assert.Equal(gold + 100, Gold);
        m_game.AssertInStep();
    }

    [Fact]
    public void A_die_is_raised_by_several_levels_at_once_while_the_gold_lasts()
    {
        m_game.Arrange(call => call.Changes.Give(Roster.GOLD, 4500 - call.Session.GetBalance(Roster.GOLD)));
        var player = new BagPlayer(m_game, EMBER).Click("HomeUI/bag", "m_tabs/dice", "ember", RAISE);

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
        var player = new BagPlayer(m_game, FINE_HOOD).Click("HomeUI/bag", "m_storageButton", "kilnfired-hood/claim");
        Assert.Equal("The bag is full", TextOf("MessageBox/m_titleText"));
        Assert.InRange(Shown.Count, 1, 70);

        player.Agree();
        player.Click("m_sellBtnAnchor", "tollgate-hood", "m_sellButtonAnchor").Agree();
        player.Click("m_storageButton", "kilnfired-hood/claim");

        Assert.Equal(FINE_HOOD, Shown[0]);
        Assert.Empty(m_game.Session.StorageSaveData.StorageItems);
        Assert.Equal(0, SKUTravel.GetTotalAmount(BagPlayer.Template(FINE_HOOD).ProductID)); // otherwise it would fly over the next board
    }

    [Fact]
    public void An_enchantment_can_be_looked_up_before_there_is_an_amulet_for_it()
    {
        new BagPlayer(m_game, "ribbons/blue-ribbon").Click("HomeUI/bag", "m_storageButton", "blue-ribbon");

        Assert.True(UIManager.Instance.IsOpen<InventoryItemInspectorUI>());
    }

    [Fact]
    public void A_list_without_items_and_a_hero_without_gear_say_why()
    {
        var player = new BagPlayer(m_game, "gear/rare/tollgate-gown").Click("HomeUI/bag", "m_tabs/dice");
        Assert.StartsWith("Everything here is in use", TextOf("m_diceInventory/m_allHiddenText"));

        player.Click("m_filterButton", "m_diceFilterPanel/m_justNewToggle");
        Assert.Equal("The filter leaves nothing to show.", TextOf("m_diceInventory/m_allHiddenText"));
        player.Click("m_diceFilterPanel/m_equippedToggle");
        Assert.False(UiDriver.Find<SceneObject>("m_diceInventory/m_emptyInventory").IsActive);

        player.Click("m_tabs/gear", "m_gearSlots/m_autoEquipButton");
        Assert.Contains(UiDriver.Look(), sight => sight.Text == "Nothing in the bag fits Maud.");

        BagUI.OpenUI(HeroSlot.GearOf(m_game.Session.Hero("maud-lanternhand"))[0]);
        m_game.App.Run(1);
        Assert.Equal("Nothing in the bag fits here", TextOf("m_gearComparisonPanel/m_nothingPicked"));
    }

    [Fact]
    public void Items_are_new_until_they_have_been_seen_and_the_new_ones_can_be_listed_alone()
    {
        var player = new BagPlayer(m_game, HOOD, RING).Click("HomeUI/bag", "odd-ring", "m_filterButton", "m_justNewToggle");
        Assert.Equal([HOOD], Shown);

        m_game.App.Run(2);
        player.Click("BagUI/m_back");
        m_game.RunUntil(() => !m_game.Session.AlertsSaveData.UnseenItemInvIDs.Contains(player.Item(HOOD)!.InventoryID));
        m_game.AssertInStep();
    }

    [Fact]
    public void An_equipped_item_is_not_marked_as_new_when_it_is_taken_off()
    {
        var player = new BagPlayer(m_game, FINE_HOOD);
        CharacterLibraryUI.OpenUI(Pip.InventoryID);
        m_game.App.Run(1);

        player.Click("openSheet", "gearTab", "m_gear/m_autoEquipButton", "m_gear/m_unequipAllButton");
        Assert.False(PlayerDataManager.Instance.IsItemUnseen(player.Item(FINE_HOOD)!.InventoryID));
    }

    [Fact]
    public void A_filter_hides_the_sections_that_it_empties_until_one_of_their_items_matches_again()
    {
        var player = new BagPlayer(m_game, HOOD, RING).Click("HomeUI/bag");
        var section = UiDriver.Find<FilteredSectionPanel>("m_gearInventory/GearFilteredSectionPanel");

        foreach (var kept in new[] { RING, HOOD })
        {
            section.ApplyItemFilter(tile => tile.SaveData == player.Item(kept));
            m_game.App.Run(0.1f);
            var shelf = Assert.Single(section.Markers, marker => marker.IsLive);
            Assert.True(player.Item(kept)!.Template.ContainsDescriptor(shelf.DescriptorTID));
            Assert.Single(section.Owner.All<InventoryItemEntry>());
        }

        section.OnCollapseButtonClicked();
        Assert.Empty(section.Owner.All<InventoryItemEntry>());
    }

    [Fact]
    public void Usable_dice_are_not_greyed_out_when_the_inventory_was_opened_for_gear()
    {
        var player = new BagPlayer(m_game, EMBER);
        CharacterLibraryUI.OpenUI(Pip.InventoryID);
        m_game.App.Run(1);

        player.Click("openSheet", "gearTab", "m_gear/slot0", "m_tabs/dice");

        Assert.True(UiDriver.Find<InventoryItemEntry>("m_diceInventory/ember").InitData!.CanEquip);
    }

    [Fact]
    public void Rows_that_come_into_view_when_a_section_above_is_folded_are_present()
    {
        var player = new BagPlayer(m_game, [.. Enumerable.Repeat(HOOD, 70), RING]).Click("HomeUI/bag");
        Assert.DoesNotContain(RING, Shown);

        player.Click("FilteredSectionMarker/m_descriptorVisual");

        Assert.Equal([RING], Shown);
    }

    [Fact]
    public void Selecting_an_item_keeps_the_filter_and_selecting_a_slot_scrolls_to_its_section()
    {
        var player = new BagPlayer(m_game, [.. Enumerable.Repeat(HOOD, 70), RING, EMBER, "dice/rare/balm"]);
        player.Click("HomeUI/bag", "m_tabs/dice", "m_filterButton", "m_diceFilterPanel/special");
        var special = Shown;
        Assert.DoesNotContain("dice/bare/attack", special);

        player.Click(Path.GetFileName(special[0]));
        Assert.Equal(special, Shown);

        player.Click("m_tabs/gear");
        Assert.DoesNotContain(RING, Shown);
        player.Click("m_gearSlots/slot6");
        Assert.Contains(RING, Shown);
        player.Click("odd-ring", "m_equipButtonOn");
        Assert.True(player.Item(RING)!.IsEquipped);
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
