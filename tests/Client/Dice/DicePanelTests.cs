namespace MORV.Tests;

public sealed class DicePanelTests : IDisposable
{
    private const string EMBER = "dice/rare/ember";

    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_die_that_gains_faces_takes_another_shape_on_the_table()
    {
        m_game.Arrange(call => call.Changes.Give(Roster.GOLD, 1_000_000));
        var player = new BagPlayer(m_game, EMBER).OpenDice().Click("ember");
        Assert.NotNull(NamedObject.GetNamedObject($"ItemUpgradeButton{TestContent.Id(EMBER)}")); // the tutorial looks it up by this name
        player.Click("m_replacementItemDetailsPanels/m_upgradeButton");
        var table = UiDriver.Find<DiceRenderPanel>("DiceUpgradeUI/m_renderPanel");
        Assert.Equal(6, ((DieAppearanceVisual)table.Visual!).Solid.Sides.Count);

        player.Click([.. Enumerable.Repeat("m_levelSlider/m_plus", 8)]).Click("m_upgradeButtonObjects");
        m_game.App.Run(1.5f);

        Assert.Equal(8, ((DieAppearanceVisual)table.Visual!).Solid.Sides.Count);
        Assert.False(table.IsFaceCountChanged);
    }

    [Fact]
    public void A_die_can_be_upgraded_again_while_its_numbers_are_still_counted_up()
    {
        m_game.Arrange(call => call.Changes.Give(Roster.GOLD, 1_000_000));
        new BagPlayer(m_game, EMBER).OpenDice().Click("ember", "m_replacementItemDetailsPanels/m_upgradeButton");
        var screen = UIManager.Instance.GetUI<DiceUpgradeUI>()!;
        var row = screen.Owner.All<DieFaceTierEntry>()[0];
        m_game.Click([.. Enumerable.Repeat("m_levelSlider/m_plus", 8)]);
        var next = row.UpgradeStrengthText!.Text;

        UiDriver.Find<ButtonObjects>("m_upgradeButtonObjects").OnInteractiveButtonClicked();
        m_game.RunUntil(() => screen.UpgradeInProgress);
        m_game.RunUntil(() => !screen.UpgradeInProgress);
        m_game.App.Run(0.1f);
        Assert.NotEqual(next, row.StrengthText.Text);

        m_game.App.Run(1);
        Assert.Equal(next, row.StrengthText.Text);
    }

    [Theory]
    [InlineData(11, "6 11 16")]
    [InlineData(13, "6 13 20")]
    public void The_page_of_a_die_says_what_its_faces_add_to_an_attack(int strength, string points)
    {
        new BagPlayer(m_game, EMBER).OpenDice().Click("ember", "m_replacementItemDetailsPanels/m_upgradeButton");
        var panel = UIManager.Instance.GetUI<DiceUpgradeUI>()!.Owner.All<DiceDetailsPanel>()[0];
        var die = panel.SlotEntry!.Instance!;
        die.SaveData.CombatDieData!.m_startingStrength += strength - CombatDieTypeComponent.GetStrength(die);

        panel.Refresh();

        var faces = CombatDieTypeComponent.GetDieType(die.Template, m_game.Session)!.Tiers.Select(tier => tier.m_faceTypeTID);
        Assert.Equal(points, string.Join(' ', faces.Select(face => CombatEquations.Round(die.Die!.GetFaceTypeValue(die, face)))));
        Assert.Equal(points, string.Join(' ', panel.Owner.All<DieFaceTierEntry>().Select(row => row.StrengthText.Text)));
    }

    [Fact]
    public void A_die_says_what_each_basic_face_is_worth_even_if_it_has_none_of_them()
    {
        new BagPlayer(m_game, EMBER).OpenDice().Click("ember");
        var panel = UiDriver.Find<DiceDetailsPanel>("m_diceComparisonPanel/m_replacementItemDetailsPanels");
        panel.SlotEntry!.SaveData!.CombatDieData!.m_faces.Clear();

        panel.Refresh();

        Assert.Equal(3, panel.Owner.All<DieFaceTierEntry>().Count);
    }

    [Fact]
    public void The_faces_of_a_die_are_listed_from_the_special_one_to_the_weakest()
    {
        new BagPlayer(m_game, EMBER).OpenDice().Click("ember");
        var panel = UiDriver.Find<DiceDetailsPanel>("m_diceComparisonPanel/m_replacementItemDetailsPanels");
        panel.SlotEntry!.SaveData!.CombatDieData!.m_faces =
            [.. new[] { "nick", "ember", "cut", "nick", "blow", "ember" }.Select(face => TestContent.Id($"dice/faces/{face}"))];

        panel.Refresh();

        var faces = UiDriver.Find<CullToRect>("m_replacementItemDetailsPanels/m_entryList").GetCullNodes<DiceFaceCullNodeData>();
        Assert.Equal("ember ember blow cut nick nick", string.Join(' ', faces.Select(node => node.InitData.DieFace!.name)));
    }

    [Fact]
    public void Of_the_faces_that_a_die_has_yet_to_gain_only_the_certain_ones_are_shown()
    {
        new BagPlayer(m_game, EMBER).OpenDice().Click("ember", "m_replacementItemDetailsPanels/m_upgradeButton");

        var faces = UiDriver.Find<CullToRect>("DiceUpgradeUI/m_entryList").GetCullNodes<DiceFaceCullNodeData>().Select(node => node.InitData.DieFace).ToList();

        Assert.Equal(12, faces.Count);
        Assert.DoesNotContain(null, faces[..6]);
        var special = TestContent.Id("dice/faces/ember");
        Assert.Equal([0, 0, special, 0, 0, 0], faces[6..].Select(face => face?.TID ?? 0));
    }

    [Fact]
    public void The_filter_requires_an_exact_number_of_faces_of_a_kind()
    {
        var player = new BagPlayer(m_game, [.. BagPlayer.Assorted("dice", 20)]).OpenDice().Click("m_filterButton");
        var panel = UiDriver.Find<DiceInventoryFilterPanel>("m_diceFilterPanel");
        Assert.False(UiDriver.Find<ButtonObjects>("m_diceFilterPanel/m_addButton").Interactable);

        player.Click("m_diceFilterPanel/special");
        Matches(1);
        player.Click("m_diceFilterPanel/m_addButton");
        Matches(2);
        player.Click([.. Enumerable.Repeat("m_diceFilterPanel/m_subtractButton", 3)]); // the filter stops at zero
        Matches(0);

        void Matches(int count)
        {
            foreach (var die in m_game.Session.ItemSaveDatas.Where(item => item.CombatDieData is not null))
            {
                var special = die.CombatDieData!.Faces.Count(((CombatDieTypeComponent)die.Template.m_subType!).m_specialFaceTID.Equals);
                Assert.Equal(special == count, panel.CheckFaces(new(die, canEquip: true, hideLevel: false)));
            }
        }
    }

    [Fact]
    public void A_slot_that_can_be_bought_says_what_it_costs_in_the_heros_own_currency()
    {
        _ = new BagPlayer(m_game);
        var hero = m_game.Session.Hero("pip-cinderbrush");

        var tile = ShowSlot(hero, index: 1);

        Assert.False(tile.IsPurchased());
        Assert.Contains(tile.UnlockCost!.ID,
            new[] { hero.GetTemplate(m_game.Session.Loader)!.m_associatedCurrency, hero.GetTemplate(m_game.Session.Loader)!.GetGenericCurrencyID(m_game.Session) });
    }

    [Theory]
    [InlineData(1, "Every new star opens one place for a die.")]
    [InlineData(2, "This place stays closed until the hero reaches that level.")]
    public void A_locked_slot_says_what_unlocks_it(int index, string words)
    {
        m_game.Arrange(call => call.Changes.Give("ZL-MORV2-HERO-SKERRY"));
        _ = new BagPlayer(m_game);

        var tile = ShowSlot(m_game.Session.Hero("captain-skerry"), index);

        Assert.Equal(words, tile.Owner.GetBelow<TooltipArea>()!.Text?.Text);
    }

    [Fact]
    public void The_die_that_the_player_chooses_is_the_one_thrown_on_the_board()
    {
        m_game.Arrange(call => call.Changes.Give("ZL-MORV2-LOOK-DIE-GLASS"));
        _ = new BagPlayer(m_game);
        PlayerCustomizeUI.OpenUI();
        m_game.App.Run(0.5f);
        m_game.Click("PlayerCustomizeUI/BoardDiceTab");
        var tab = Scene.All<BoardDieTabContents>()[0];
        Assert.Equal((TestContent.Id("looks/dice/bone"), true), (tab.SelectedEntry!.OptionTID, tab.IsSelectedDieSaved));

        Choose("burnt-wood");
        Assert.False(tab.IsSelectedEntryUnlocked);
        Choose("glass");
        tab.OnConfirmClicked();
        m_game.Settle();

        Assert.Equal(TestContent.Id("looks/dice/glass"), m_game.Session.BoardDieCustomizationOptionTID);
        m_game.Click("PlayerCustomizeUI/m_back");
        m_game.RunUntil(() => m_game.Session.AlertsSaveData.UnseenBoardDieTIDs.Count == 0);
        m_game.AssertInStep();

        void Choose(string die) =>
            tab.Owner.All<PlayerCustomizationOptionEntryVisual>().Find(entry => entry.OptionTID == TestContent.Id($"looks/dice/{die}"))!.OnEntryClicked();
    }

    /// <summary>Shows one of the slots of the hero's last skill.</summary>
    private DiceEntry ShowSlot(CombatantSaveData hero, int index)
    {
        var skill = hero.GetTemplate(m_game.Session.Loader)!.m_baseSkills.ActivatableSkills[^1];
        var tile = (DiceEntry)InventoryItemEntry.GetFromPool(MORVUISettings.Instance.DiceEntryTID, Scene.Find("HomeUI(Clone)"))!;
        tile.Initialize(new HeroSlot(hero.InventoryID, skill.SkillTID, index, skill.SlotInfos[index]).ToEntry(), "test");
        return tile;
    }
}
