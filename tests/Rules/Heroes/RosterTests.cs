using Platform.Goals;

namespace MORV.Tests;

public sealed class RosterTests
{
    private readonly GameSession m_session = TestPlayer.New().Session;

    [Fact]
    public void Applying_the_same_changes_twice_creates_no_duplicate()
    {
        CombatantSaveData Named(string id) => new(1, id, null);
        var heroes = new CombatantsSaveDataContainer();
        var newB = Named("b");
        var c = Named("c");
        heroes.UpdateCombatants([new(ModificationType.Add, Named("a")), new(ModificationType.Add, Named("b"))]);
        CombatantModification?[] mods =
            [new(ModificationType.Update, newB), null, new(ModificationType.Add, c), new(ModificationType.Remove, Named("a"))];

        heroes.UpdateCombatants(mods);
        heroes.UpdateCombatants(mods);

        Assert.Equal([newB, c], heroes.Combatants);
    }

    [Fact]
    public void A_damaged_save_is_repaired_when_it_is_loaded()
    {
        m_session.AddSaveData(SerializerBridge.FromJson<CombatantsSaveDataContainer>(
            """
            { "m_combatants": [null, { "m_progress": { "m_level": -3 }, "m_talents": null,
                                       "m_skills": [null, { "m_progress": null }] }] }
            """)!);

        var hero = Assert.Single(m_session.Combatants);
        Assert.Equal((0, 0, 0), (hero.Progress.m_level, hero.Talents.Count, Assert.Single(hero.Skills).Progress.m_level));
    }

    [Fact]
    public void A_new_slot_without_a_die_gets_the_badge_of_an_empty_one()
    {
        var templates = new TestTemplates(TestContent.Library);
        var skill = templates.Read<SkillTemplate>("{}", "test/bare-skill");
        var template = templates.Read<CombatantTemplate>(
            "{ m_baseSkills: { m_activatableSkills: [{ m_skillTID: 'test/bare-skill', m_diceSlots: [{}, {}] }] } }");
        var player = TestPlayer.New(templates);
        var hero = template.CreateSaveData(player.Session, InventoryHelpers.BAD_INVENTORY_GUID_STR);
        hero.m_unlocked = true;
        hero.Progress.m_heroRankFlags = HeroRankFlags.Skill0_Slot0;

        player.Changes.AddHero(hero, Roster.SOURCE);

        Assert.Equal((true, false), (hero.ShowEmptyDiceSlotAlert(skill.TID, 0), hero.ShowEmptyDiceSlotAlert(skill.TID, 1)));
    }

    [Fact]
    public void A_locked_hero_needs_no_experience_to_be_unlocked()
    {
        var templates = new TestTemplates(TestContent.Library);
        templates.Read<ProgressionMappingTemplate>("{ m_unlockCost: { m_xpRequired: 100 } }", "test/mapping");
        var hero = templates.Read<CombatantTemplate>("{ m_progressionMappingTID: 'test/mapping' }");
        var session = TestPlayer.New(templates).Session;

        var record = hero.CreateSaveData(session, InventoryHelpers.BAD_INVENTORY_GUID_STR);

        Assert.Equal(PlayerDataResponseStatus.None, ProgressionHelpers.CanUnlockCombatant(record, session));
    }

    [Fact]
    public void An_item_that_only_hero_or_item_lists_as_equipped_is_taken_off()
    {
        var maud = m_session.Hero("maud-lanternhand");
        var pip = m_session.Hero("pip-cinderbrush");
        var kept = maud.Skills[0].GetEquippedItem(0);
        var lost = pip.Skills[0].GetEquippedItem(0);
        pip.Skills[0].SetEquippedItem(0, kept);

        new PlayerChanges(m_session).RepairEquipment(Roster.SOURCE);

        Assert.Contains(kept, maud.GetWornItemIDs());
        Assert.Equal(2, pip.GetWornItemIDs().Count());
        Assert.False(m_session.GetItemSaveData(lost)!.IsEquipped);
    }

    [Theory]
    [InlineData(false, false, 20 + 225 + 50)]
    [InlineData(true, false, 225 + 50)]
    [InlineData(true, true, 225)]
    public void Shards_are_kept_as_far_as_the_hero_can_spend_them(bool unlocked, bool passives, int limit)
    {
        var ysk = m_session.Hero("ysk-of-the-long-grass");
        ysk.m_unlocked = unlocked;
        ysk.Progress.m_passivesUnlocked = passives;
        var gold = m_session.BalanceOf(Roster.GOLD);

        m_session.Give("ZL-MORV2-SHARD-YSK", 300);

        Assert.Equal(
            (limit, (300 - limit) * 50), (m_session.BalanceOf("ZL-MORV2-SHARD-YSK"), m_session.BalanceOf(Roster.GOLD) - gold));
    }

    [Fact]
    public void A_complete_hero_joins_once_and_is_converted_to_shards_afterwards()
    {
        var changes = new PlayerChanges(m_session);

        var quest = new SKUListGoalReward().With("m_skus", [new SKUAmount("ZL-MORV2-HERO-YSK", 1)]);
        List<DisplayInfo> promised = [];
        quest.GetDisplayInfo(new(m_session), promised);

        changes.Give("ZL-MORV2-HERO-YSK", 2);

        quest.GetDisplayInfo(new(m_session), promised);
        Assert.Equal([1, 20], promised.Cast<MORVDisplayInfo>().Select(info => info.MinAmount));
        List<DisplayInfo> shown = [];
        changes.Answer.GetDisplayInfos(m_session, shown);
        Assert.Equal(2, shown.Count);
        Assert.Equal(3, m_session.Hero("ysk-of-the-long-grass").GetWornItemIDs().Count());
        Assert.DoesNotContain(m_session.Hero("ysk-of-the-long-grass").InventoryID, m_session.BoardTeam);
        Assert.Equal(20, m_session.BalanceOf("ZL-MORV2-SHARD-YSK"));
    }

    [Theory]
    [InlineData(0.25f, 0.75f)]
    [InlineData(0.6f, CombatantSaveData.FULL_HEALTH)]
    [InlineData(0f, 0f)] // the dead stay dead
    [InlineData(CombatantSaveData.FULL_HEALTH, CombatantSaveData.FULL_HEALTH)]
    public void A_health_flask_heals_the_wounded(float before, float after)
    {
        var hero = new CombatantSaveData { m_remainingHealthPerc = before };

        new HealHeroesConsumeLogic { m_healPerc = 0.5f }.Consume(new(m_session), new CurrencyTemplate(), [hero]);

        Assert.Equal(after, hero.m_remainingHealthPerc);
    }

    [Theory]
    [InlineData(2, 1500)]
    [InlineData(3, 1000)] // a rank that isn't in the list adds nothing
    [InlineData(-1, 1000)]
    public void A_mercenary_costs_by_level_and_rank(int rank, int price) =>
        Assert.Equal(price,
            new MercenarySettings { m_levelMultiplier = 100, m_starCostLookup = [0, 200, 500] }.CalculateCost(9, rank).Amount);

    [Fact]
    public void Mercenaries_are_hired_up_to_the_limit_and_leave_with_their_run()
    {
        const int MODE = 7;
        var changes = new PlayerChanges(m_session);
        var pip = TestContent.Library.Get<CombatantTemplate>("heroes/pip-cinderbrush");
        var heroes = m_session.Combatants.Count;
        var items = m_session.ItemSaveDatas.Count;
        var offered = m_session.MercenarySettings.CreateMercenary(pip, difficultyIndex: 99, MODE, m_session);

        var statuses = Enumerable.Range(0, MORVConsts.MAX_MERCENARY_LIMIT + 1)
            .Select(_ => changes.AddMercenary(offered, Roster.SOURCE)).ToList();
        var hired = m_session.Combatants[^1];
        m_session.SetTeamByType(MODE, [hired.InventoryID]);
        Assert.Equal([PlayerDataResponseStatus.None, PlayerDataResponseStatus.MerchantWares_ExceedsInventoryLimit], statuses[^2..]);
        Assert.Equal((24, 9, 7), (hired.Progress.m_level, hired.Skills[0].Progress.m_level, hired.GetWornItemIDs().Count()));

        changes.RemoveMercenaries(MODE, Roster.SOURCE);

        Assert.Equal((heroes, items), (m_session.Combatants.Count, m_session.ItemSaveDatas.Count));
        Assert.Equal([InventoryHelpers.BAD_INVENTORY_GUID_STR], m_session.GetTeamByType(MODE));
    }
}
