namespace MORV.Tests;

public sealed class CharacterLibraryUITests : IDisposable
{
    private const string MAUD = "maud-lanternhand", IVO = "ivo-blackcurtain";
    private const string TALES = "ZL-MORV2-BASIC-4", MAUD_CLIPPINGS = "ZL-MORV2-SHARD-MAUD";

    private readonly GameRig m_game = new();

    private CombatantSaveData Maud => m_game.Session.Hero(MAUD);

    private static CharacterLibraryUI? Library => UIManager.Instance.GetUI<CharacterLibraryUI>();

    private static List<string> Listed =>
        [.. UiDriver.Find<CharacterInventoryPanel>("m_characterInventory").Nodes.Select(node => node.Data.Template!.name)];

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_badge_in_the_hub_is_lit_while_a_hero_can_be_upgraded_and_leads_to_the_upgrade_and_back()
    {
        Give((TALES, 20));
        m_game.Enter(new HomePhase());
        Assert.True(UiDriver.Find<Image>("HomeUI/heroes/seal").IsLive);

        m_game.Click("HomeUI/heroes", "openSheet", "m_plus", "m_levelUpButtonGroup");
        Assert.Equal(1, Library!.Combatant!.ProgressState!.m_level);
        Back();
        Assert.Equal(Library.Combatant.Template!.name, Listed[0]);
        Back();

        Assert.Null(Library);
        Assert.False(UiDriver.Find<Image>("HomeUI/heroes/seal").IsLive);
    }

    [Fact]
    public void Several_levels_cost_the_price_that_was_shown_and_bring_the_stats_that_were_previewed()
    {
        Give((TALES, 500), (Roster.GOLD, 1000));
        OpenSheet(MAUD);
        m_game.Click("m_plus", "m_plus", "m_plus");
        var promised = UiDriver.Find<StatEntry>("health").InitData!.UpgradeValue;
        Assert.Equal(("300", "<color=#8FBF5A>500</color> / 120"), (TextOf("m_levelUpButtonGroup/m_amountText"), TextOf("m_xpVisual/m_minMaxText")));

        UiDriver.Click("m_levelUpButtonGroup");
        m_game.Click("skillsTab"); // too early: the new stats are still being shown
        m_game.RunUntil(() => !UiDriver.Find<CharacterSheetStatsTab>("m_statsTab").IsRunningAnimation);

        Assert.Equal(
            (3, 380, 900), (Maud.Progress.m_level, m_game.Session.BalanceOf(TALES), m_game.Session.BalanceOf(Roster.GOLD)));
        Assert.Equal(promised, UiDriver.Find<StatEntry>("health").InitData!.DisplayValue);
        Assert.Equal("4", TextOf("m_minLevelText"));
        Assert.False(UiDriver.Find<ButtonObjects>("m_levelUpButtonGroup").Interactable); // no further level is chosen
        m_game.AssertInStep();
    }

    [Theory]
    [InlineData(0, 0, false, "Not enough tales", "Fights and quests on the boards give people something to tell.")]
    [InlineData(5, 500, true, "Not enough gold", "On the boards, quests pay the most, then fights.")] // only the gold is missing, so the button stays enabled
    [InlineData(9, 5000, false, null, "")] // the player's level allows no more
    public void A_level_that_cannot_be_bought_says_why_and_where_to_find_more_and_is_not_granted(
        int level, int tales, bool isOn, string? why, string where)
    {
        m_game.Arrange(call => call.Session.Hero(MAUD).Progress.m_level = level);
        Give((TALES, tales));
        OpenSheet(MAUD);
        if (level < 9)
            m_game.Click("m_plus");
        Assert.Equal(isOn, UiDriver.Find<ButtonObjects>("m_levelUpButtonGroup").Interactable);
        Assert.Equal("secondary", UiDriver.Find<ButtonObjects>("m_levelUpButtonGroup").Owner.Find("m_interactableAnchor")!.Get<CoreButton>()!.Style);

        m_game.Click("m_levelUpButtonGroup");

        Assert.Equal(why, UIManager.Instance.IsOpen<NotEnoughCurrencyUI>() ? TextOf("NotEnoughCurrencyUI/m_titleText") : null);
        Assert.Contains(UiDriver.Look(), sight => sight.Text.EndsWith(where, StringComparison.Ordinal));
        Assert.Equal(why is null, UiDriver.Look().Any(sight => sight.Text.Contains("Keeper level")));
        Assert.Equal(level, Maud.Progress.m_level);
    }

    [Fact]
    public void A_mercenary_can_be_inspected_but_not_upgraded()
    {
        var mode = m_game.Session.TowerSettings.TowerModeDescriptor;
        m_game.Arrange(call => call.Session.Hero(MAUD).m_allowedTeamTypeTID = mode);
        Give((TALES, 500), (Roster.GOLD, 5000), (MAUD_CLIPPINGS, 500));
        m_game.Enter(new HomePhase());
        CharacterLibraryUI.OpenUI(Maud.InventoryID, teamTypeTID: mode);
        m_game.Click("openSheet", "m_plus", "m_levelUpButtonGroup");

        Assert.Contains(UiDriver.Look(), sight => sight.Text == "Only hired");
        m_game.Click("MessageBox/confirm", "skillsTab", "slot-0-1", "MessageBox/confirm");
        Assert.Null(UiDriver.Look().Control("TalentEntry/m_unlockButton"));
        Assert.Equal((0, 3), (Maud.Progress.m_level, Maud.Progress.HeroRankDisplay));
    }

    [Fact]
    public void A_star_is_bought_only_after_a_confirmation_and_brings_its_die()
    {
        Give((MAUD_CLIPPINGS, 30));
        OpenSheet(MAUD);
        m_game.Click("skillsTab", "slot-2-1", "UnlockConfirmationUI/cancel");
        Assert.Equal(30, m_game.Session.BalanceOf(MAUD_CLIPPINGS));

        m_game.Click("slot-2-1");
        UiDriver.Click("confirm");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<RankUpUI>());
        UiDriver.Press(Key.Back); // too early: the star hasn't come down yet
        m_game.RunUntil(() => UiDriver.Look().Control("RankUpUI/m_back") is not null);
        m_game.Click("RankUpUI/m_back");

        Assert.Equal((true, 4), (Maud.Progress.IsSkillSlotUnlocked(2, 1), Maud.Progress.HeroRankDisplay));
        Assert.Equal("stars ***--*---", UiDriver.Find<Image>("m_rankVisual").Style); // each slot has its own star
        Assert.NotNull(UiDriver.Find<DiceEntry>("slot-2-1").InitData!.SaveData);
        m_game.Click("slot-0-1");
        Assert.Equal("Not enough clippings", TextOf("NotEnoughCurrencyUI/m_titleText"));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_dice_slot_that_is_locked_by_a_level_says_so_and_opens_with_it()
    {
        const string SKERRY = "captain-skerry", PLACE = "skillsPage/slot-2-2";
        Give(("ZL-MORV2-HERO-SKERRY", 1), ("ZL-MORV2-SHARD-SKERRY", 50), (TALES, 500), (Roster.GOLD, 5000));
        m_game.Arrange(call =>
        {
            var hero = call.Session.Hero(SKERRY);
            hero.Progress.m_level = 7;
            hero.Progress.SetHeroRank(HeroRankFlags_Extensions.RANK_COUNT - 2);
            hero.UpdateStars();
            call.Changes.EquipSlotDice(hero, Roster.SOURCE);
        });
        OpenSheet(SKERRY);
        Assert.Equal("Room for a die at level 10", TextOf("m_unlockEntry/m_unlockLevelText"));

        // The rank for this place can already be bought before.
        m_game.Click("skillsTab", PLACE);
        Assert.Contains("The place opens at level 10.", TextOf("UnlockConfirmationUI/m_body"));
        UiDriver.Click("confirm");
        m_game.RunUntil(() => UiDriver.Look().Control("RankUpUI/m_back") is not null);
        m_game.Click("RankUpUI/m_back", PLACE);
        Assert.Null(Library!.SelectedSlot);
        Assert.Equal("at level 10", TextOf($"{PLACE}/m_unlockLevelText"));
        Assert.Equal(2, Dice());

        m_game.Click("statsTab", "m_plus");
        Assert.False(WouldOpen());
        m_game.Click("m_plus");
        Assert.True(WouldOpen());
        UiDriver.Click("m_levelUpButtonGroup");
        m_game.RunUntil(() => m_game.Session.Hero(SKERRY).Progress.m_level == 9 && !UiDriver.Find<CharacterSheetStatsTab>("m_statsTab").IsRunningAnimation);

        Assert.Equal((3, false), (Dice(), UiDriver.Find<CharacterSheetStatsTab>("m_statsTab").Owner.Find("m_unlockEntry")!.IsActive));
        m_game.Click("skillsTab", PLACE);
        Assert.True(UiDriver.Find<DiceInventoryPanel>("m_diceInventory").IsLive);
        m_game.AssertInStep();

        int Dice() => Library!.Combatant!.ActivatableSkills[2].Dice!.Dice.Count;
        bool WouldOpen() => UiDriver.Find<LevelUpUnlockDieSlotEntry>("m_unlockEntry").Animators[1].GetBool("bUnlockable");
    }

    [Fact]
    public void A_condition_can_depend_on_the_level_of_the_hero_on_screen()
    {
        Give((TALES, 500));
        Assert.Null(LevelLookedAt());
        OpenSheet(MAUD);
        m_game.Click("m_plus", "m_plus");
        Assert.Equal(2, LevelLookedAt());
        m_game.Click("skillsTab");
        Assert.Equal(-1, LevelLookedAt());
        m_game.Click("statsTab");
        Assert.Equal(2, LevelLookedAt()); // the level is still selected

        int? LevelLookedAt() => new int?[] { -1, 0, 1, 2 }.FirstOrDefault(level =>
            new LevelUpPreviewRequirement { m_operatorType = OPERATOR_TYPE.OPERATOR_EQUALS, m_numericValue = level!.Value }
                .TestRequirement(new EventParticipant(m_game.Session)));
    }

    [Fact]
    public void A_hero_with_enough_shards_comes_first_and_has_lore_once_unlocked()
    {
        Give(("ZL-MORV2-SHARD-IVO", 100));
        CharacterLibraryUI.OpenUI();
        m_game.App.Run(0.5f);
        Assert.Equal(IVO, Listed[0]);
        m_game.Click(IVO); // is already selected
        m_game.Click("openSheet");
        Assert.False(UiDriver.Find<Toggle>("loreTab").IsInteractable);
        Assert.StartsWith("You have enough clippings", TextOf("m_unlockText"));
        m_game.Click("skillsTab", "skillsPage/slot-0-1", "InventoryItemInspectorUI/m_back", "statsTab"); // closes the die that comes with the place

        m_game.Click("m_unlockButton");
        m_game.App.Run(2);
        m_game.Click("SummoningRevealUI/next");
        m_game.Click("loreTab");
        Assert.True(m_game.Session.Hero(IVO).m_unlocked);

        Library!.ShowHero(m_game.Session.Hero("lady-hareway").InventoryID);
        Assert.IsType<CharacterSheetStatsTab>(UiDriver.Find<CharacterSheetPanel>("m_characterSheet").SelectedMenu!.Contents);
        Assert.StartsWith("Gather enough clippings", TextOf("m_unlockText"));
    }

    [Fact]
    public void A_skill_rises_as_far_as_its_dice_slots_allow()
    {
        Give((Roster.GOLD, 5000));
        OpenSheet(MAUD);
        m_game.Click("skillsTab", "lamp-swing/m_upgradeButton", "SkillUpgradeUI/m_plus", "SkillUpgradeUI/m_plus");
        Assert.Contains(">101<", TextOf("SkillUpgradeUI/m_descriptionText"));
        Assert.Equal("+4% of attack as damage", TextOf("m_skillPreviewDescText"));

        m_game.Click("m_currencyButton");
        Assert.False(UiDriver.Find<ButtonObjects>("m_currencyButton").Interactable);
        m_game.Click("m_currencyButton", "SkillUpgradeUI/m_back");

        Assert.Equal((3, 4000), (Maud.Skills[0].Progress.m_level, m_game.Session.BalanceOf(Roster.GOLD)));
        Assert.Contains("101%", TextOf("lamp-swing/m_descriptionText"));
    }

    [Fact]
    public void A_currency_that_only_later_levels_cost_is_shown_without_an_amount()
    {
        OpenSheet(MAUD);
        m_game.Click("skillsTab", "lamp-swing/m_upgradeButton");
        Assert.Equal((true, false), Shown());

        m_game.Click([.. Enumerable.Repeat("SkillUpgradeUI/m_plus", 8)]);
        Assert.Equal((true, true), Shown());

        static (bool Picture, bool Amount) Shown() => (
            UiDriver.Find<PriceIcon>("m_otherCostVisuals/m_priceIcon").IsLive, UiDriver.Find<Label>("m_otherCostVisuals/m_minMaxText").IsLive);
    }

    [Fact]
    public void A_skill_can_be_upgraded_again_once_its_new_level_has_been_shown()
    {
        Give((Roster.GOLD, 5000));
        OpenSheet(MAUD);
        m_game.Click("skillsTab", "lamp-swing/m_upgradeButton");

        UiDriver.Click("m_currencyButton");
        m_game.App.Run(0.5f);
        UiDriver.ClickAgain(); // too early, like the next click
        m_game.Click("SkillUpgradeUI/m_back");
        Assert.Equal(1, Maud.Skills[0].Progress.m_level);

        m_game.App.Run(2);
        UiDriver.Click("m_currencyButton");
        m_game.RunUntil(() => UIManager.Instance.IsOpen<FloatTextUI>());
        m_game.App.Run(0.9f);
        UiDriver.Click("SkillUpgradeUI/m_back");
        m_game.App.Run(0.5f);

        Assert.Equal(2, Maud.Skills[0].Progress.m_level);
        Assert.False(UIManager.Instance.IsOpen<SkillUpgradeUI>());
        m_game.AssertInStep();
    }

    [Fact]
    public void A_level_of_a_skill_is_locked_by_the_dice_places_of_that_skill_alone()
    {
        m_game.Arrange(call => Maud.Progress.m_heroRankFlags = HeroRankFlags.Skill0_Slot0 | HeroRankFlags.Skill1_Slot0 | HeroRankFlags.Skill1_Slot1
            | HeroRankFlags.Skill2_Slot0);
        OpenSheet(MAUD);
        m_game.Click("skillsTab", "lamp-swing/m_upgradeButton");

        var locked = Scene.All<SkillUpgradePreviewEntry>().Where(level => level.Owner.Find("m_lockedAnchor")!.IsActive)
            .Select(level => $"{level.Owner.Find("m_skillLevelText")!.Get<Label>()!.Text}: {level.Owner.Find("m_requiredRankText")!.Get<Label>()!.Text}");

        Assert.Equal(
            ["5: 2 dice places", "6: 2 dice places", "7: 2 dice places", "8: 3 dice places", "9: 3 dice places", "10: 3 dice places"], locked);
    }

    [Fact]
    public void A_new_star_is_celebrated_on_its_hero_wherever_the_player_has_gone_since()
    {
        Give((MAUD_CLIPPINGS, 30));
        OpenSheet(MAUD);
        m_game.Click("skillsTab", "slot-0-1");

        UiDriver.Click("confirm");
        Library!.ShowHero(m_game.Session.Hero(IVO).InventoryID);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<RankUpUI>());

        Assert.Equal((MAUD, 4), (Library!.Combatant!.Template!.name, Library.Combatant.ProgressState!.HeroRankDisplay));
        Assert.Contains("Maud", TextOf("RankUpUI/m_nameText"));
    }

    [Fact]
    public void A_skill_can_be_raised_beside_its_new_star_and_then_shows_its_new_level()
    {
        Give((MAUD_CLIPPINGS, 30), (Roster.GOLD, 5000));
        OpenSheet(MAUD);
        m_game.Click("skillsTab", "slot-0-1");
        UiDriver.Click("confirm");
        m_game.RunUntil(() => UiDriver.Look().Control("RankUpUI/m_back") is not null);

        m_game.Click("RankUpUI/m_upgradeButton", "m_currencyButton", "SkillUpgradeUI/m_back");

        Assert.Equal("Level 2", TextOf("RankUpUI/m_currValText"));
        Assert.False(UiDriver.Find<DiceEntry>("RankUpUI/slot-0-1").Owner.Find("m_grayedOutAnchor")!.IsActive);
        m_game.AssertInStep();
    }

    [Fact]
    public void The_figure_stays_as_it_was_turned_when_the_hero_improves()
    {
        OpenSheet(MAUD);
        var figure = Library!.CharacterRender.Visual;

        m_game.Arrange(call => call.Session.Hero(MAUD).Progress.m_level = 3);

        Assert.NotNull(figure);
        Assert.Same(figure, Library.CharacterRender.Visual);
    }

    [Fact]
    public void After_a_filter_without_matches_the_first_hero_is_selected()
    {
        CharacterLibraryUI.OpenUI();
        m_game.App.Run(0.5f);
        var first = Listed[0];
        m_game.Click(Listed[1]);

        Library!.SetFilterTIDs(new(false, [[-1]]));
        m_game.App.Run(0.5f);
        Assert.Empty(Listed);
        m_game.Click("openSheet", "CharacterLibraryUI/m_back");
        Assert.NotEqual(first, Library.Combatant!.Template!.name);

        Library.SetFilterTIDs(null);
        m_game.App.Run(0.5f);
        Assert.Equal((first, first), (Library.CharInventoryPanel.CurrentCharacter!.Template!.name, Library.Combatant!.Template!.name));
    }

    [Theory]
    [InlineData(0, "Works by itself")]
    [InlineData(4, "Passive, from level 5")] // it is bought, but not active yet
    public void A_passive_can_be_bought_from_its_row_and_is_then_no_longer_for_sale(int unlockLevel, string state)
    {
        Maud.GetTemplate(m_game.Session.Loader)!.m_baseSkills.PassiveTalents[0].m_unlockLevel = unlockLevel;
        Give((MAUD_CLIPPINGS, 50), (TALES, 50));
        OpenSheet(MAUD);
        m_game.Click("skillsTab", "TalentEntry/m_unlockButton");
        Assert.Equal("Not enough gold", TextOf("NotEnoughCurrencyUI/m_titleText"));
        m_game.Click("NotEnoughCurrencyUI/m_back");
        Give((Roster.GOLD, 5000));

        m_game.Click("TalentEntry/m_unlockButton", "confirm");

        Assert.True(Maud.Progress.m_passivesUnlocked);
        Assert.Contains(UiDriver.Look(), sight => sight.Text == state);
        Assert.Null(UiDriver.Look().Control("TalentEntry/m_unlockButton"));
    }

    [Theory]
    [InlineData(TALES, 100, "You have enough to raise Maud.")]
    [InlineData("ZL-MORV2-DIE-EMBER-RARE", 1, "There is a better die for Maud in the bag.")]
    [InlineData("ZL-MORV2-GEAR-CANDLE-MACE-COMMON", 1, "There is better gear for Maud in the bag.")]
    public void A_defeat_names_a_hero_who_can_be_improved(string gift, int amount, string verdict)
    {
        m_game.Arrange(call => call.Changes.Give(gift, amount));

        DefeatTipShot.GiveUpTheFirstFight(m_game);

        Assert.Equal(verdict, TextOf("CombatSummaryUI/m_verdict"));
    }

    [Fact]
    public void A_defeat_leads_to_the_heroes_and_from_there_back_to_the_board()
    {
        var player = DefeatTipShot.GiveUpTheFirstFight(m_game);

        m_game.Click("CombatSummaryUI/m_heroesTip");
        player.Await<CharacterLibraryUI>();
        Assert.True(UiDriver.Find<SceneObject>("m_listView").IsActive);
        Back();

        Assert.Null(Library);
        Assert.True(player.HUD.CanRoll);
    }

    [Fact]
    public void Every_level_of_every_skill_brings_something()
    {
        OpenSheet(MAUD);
        m_game.Click("skillsTab");
        var session = m_game.Session;

        foreach (var hero in session.Combatants)
        {
            Library!.ShowHero(hero.InventoryID);
            m_game.App.Run(0.1f);
            Assert.DoesNotContain(UiDriver.Look(), sight => sight.Text.Contains('$') || sight.Text.Contains('_'));
            Assert.All(Library.Combatant!.ActivatableSkills.Select(skill => skill.Template), skill => Assert.Equal(
                ProgressionHelpers.GetSkillCostTable(skill.TID, session.Loader) is null,
                skill.Describe(session, new()) == skill.Describe(session, new() { m_level = 9 })));
        }
    }

    private void Give(params (string SKU, int Amount)[] gifts) => m_game.Arrange(call => call.Changes.Grant(
        gifts.Where(gift => gift.Amount > 0).Select(gift => new SKUAmount(gift.SKU, gift.Amount)), Roster.SOURCE));

    private void OpenSheet(string hero)
    {
        m_game.Enter(new HomePhase());
        CharacterLibraryUI.OpenUI(m_game.Session.Hero(hero).InventoryID);
        m_game.App.Run(0.5f);
        m_game.Click("openSheet");
    }

    private void Back()
    {
        m_game.Press(Key.Back);
    }
}
