using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

public sealed class ProgressionCallsTests : HeroWire
{
    private const string SHARDS = "ZL-MORV2-SHARD-YSK";

    private string Tales => Session.GameSettings.CombatantXPCurrencyID;

    [Fact]
    public void A_new_player_has_three_heroes_on_the_board_with_a_die_in_every_skill()
    {
        var team = Session.BoardTeam.Select(Session.GetCombatantSaveData).ToList();

        Assert.Equal((Session.GameSettings.UnlockableCombatants.Count, 5), (Session.Combatants.Count, team.Count));
        Assert.Equal(Session.Combatants.Where(hero => hero.m_unlocked), team.OfType<CombatantSaveData>());
        Assert.Equal(
            [3, 3, 3], team.OfType<CombatantSaveData>()
                .Select(hero => hero.Skills.Count(skill => Session.GetItemSaveData(skill.GetEquippedItem(0)) is not null)));
    }

    /// <summary>The player gets exactly what all steps cost together, so the empty balances at the end prove every price.</summary>
    [Fact]
    public void A_hero_can_be_unlocked_and_upgraded_to_the_top_of_every_table()
    {
        var gold = Session.BalanceOf(Roster.GOLD);
        var tales = Session.BalanceOf(Tales);
        Give(SHARDS, 19);
        Levels(1, CombatantLocked);
        Ask(new UnlockCombatantRequestMessage { InventoryID = Ysk.InventoryID }, CantAfford);
        Give(SHARDS, 1);
        Ask(new UnlockCombatantRequestMessage { InventoryID = Ysk.InventoryID });
        Ask(new UnlockCombatantRequestMessage { InventoryID = Ysk.InventoryID }, InvalidRequest);

        Levels(0, InvalidNumberOfProgressions);
        Levels(10, PlayerLevelCapped);
        Levels(int.MaxValue, PlayerLevelCapped);
        Give(AccountingHelpers.PLAYER_XP_SKU, 1_000_000);
        Give(Roster.GOLD, 88_500 - gold);
        Give(Tales, 35_399 - tales);
        Levels(4);
        Levels(55, CantAfford);
        Give(Tales, 1);
        Levels(55);
        Levels(1, PlayerLevelCapped);

        Skill(0, 1, CantAfford);
        Give(Roster.GOLD, 3 * 9_000);
        Skill(0, 3);
        Skill(0, 1, NextSkillLevelLocked);
        Skill(0, 0, InvalidNumberOfProgressions);
        Skill(0, 7, InvalidProgressionCost);
        Ask(new ProgressSkillRequestMessage { InventoryID = Ysk.InventoryID, SkillTID = Ysk.Skills[0].SkillTID,
            ProgressionDelta = 1 }, InvalidProgressionTrack);
        Ask(new ProgressSkillRequestMessage { InventoryID = Ysk.InventoryID, ForProgression = ProgressionType.Level,
            ProgressionDelta = 1 }, InvalidSkill);

        Rank(1, 1, CantAfford);
        Give(SHARDS, 225);
        Rank(0, 0, HeroRankAlreadyPurchased);
        Rank(3, 1, InvalidProgressionCost); // its row would be that of another slot
        Rank(1, 1);
        Assert.Equal((23, 3), ((int)Ysk.Progress.m_heroRankFlags, Ysk.Progress.m_stars));
        foreach (var (skill, slot) in new[] { (0, 1), (2, 1), (0, 2), (1, 2), (2, 2) })
            Rank(skill, slot);
        Skill(0, 6, CantAfford);
        Give("ZL-MORV2-BLANK-ROGUE", 3 * (1 + 2 + 3));
        Skill(0, 6);
        Skill(1, 9);
        Skill(2, 9);

        Give(SHARDS, 50);
        Give(Tales, 50);
        Passives(CantAfford);
        Give(Roster.GOLD, 5_000);
        Passives();
        Passives(HeroPassivesAlreadyUnlocked);

        Rig.Restart();
        Player.Load();
        Assert.Equal("XP=35400 Level=59 ItemRank=8 HeroRank=8", Ysk.Progress.ToString());
        Assert.Equal([9, 9, 9], Ysk.Skills.Select(skill => skill.Progress.m_level));
        Assert.Equal((true, 9), (Ysk.Progress.m_passivesUnlocked, Ysk.GetWornItemIDs().Count()));
        Assert.Equal([0, 0, 0], new[] { SHARDS, Roster.GOLD, Tales }.Select(Session.BalanceOf));
    }

    [Fact]
    public void Mercenaries_and_heroes_of_other_players_cannot_be_upgraded()
    {
        Ask(new CSRAddCombatantsRequestMessage { CombatantTID = Ysk.CombatantTID, Count = 1, AllowedTeamTypeTID = 7 });

        Ask(new BulkProgressCombatantLevelRequestMessage { InventoryID = Session.Combatants[^1].InventoryID,
            NumberOfProgressions = 1 }, MercenaryNotAllowed);
        Ask(new BulkProgressCombatantLevelRequestMessage { InventoryID = Rig.NewPlayer().Session.BoardTeam[0],
            NumberOfProgressions = 1 }, InvalidInventoryID);
    }

    [Fact]
    public void The_console_respects_the_progression_tables_and_unequips_the_items_of_a_removed_hero()
    {
        SetProgress(Maud, ProgressionType.Level, 999);
        SetProgress(Maud, ProgressionType.HeroRank, 0);
        Ask(new CSRProgressAllSkillsRequestMessage { LevelIndex = 99 }, call: "CSRProgressSkillsForAllCombatants");
        Assert.Equal(("XP=0 Level=59 ItemRank=0 HeroRank=0", 9), (Maud.Progress.ToString(), Maud.Skills[2].Progress.m_level));

        Ask(new CSRAddCombatantsRequestMessage { CombatantTID = Ysk.CombatantTID, Count = 2 });
        Assert.Equal(
            [true, true], Session.Combatants.Where(hero => hero.CombatantTID == Ysk.CombatantTID).Select(hero => hero.m_unlocked));

        var id = Maud.InventoryID;
        var die = Maud.GetWornItemIDs().First();
        Rig.Arrange(Player, call => call.Session.TeamsSaveData.SetPvPTeam([id, Ysk.InventoryID]));
        Ask(new CSRRemoveCombatantRequestMessage { InventoryID = id });
        Assert.Equal([InventoryHelpers.BAD_INVENTORY_GUID_STR, Ysk.InventoryID], Session.PvPTeam);
        Assert.DoesNotContain(id, Session.BoardTeam);
        Assert.False(Session.GetItemSaveData(die)!.IsEquipped);
    }

    [Theory]
    [InlineData(600, 3)]
    [InlineData(299, 1)]
    [InlineData(-5, 0)]
    public void The_console_can_raise_and_lower_the_player_level(int xp, int level)
    {
        Ask(new AdjustPlayerXPRequestMessage { XP = 300 }, call: "CSRAddPlayerXP");

        Ask(new AdjustPlayerXPRequestMessage { XP = xp }, call: "CSRSetPlayerXP");

        Assert.Equal(level, Session.UserSaveData.PlayerProgression.Level);
    }

    // These methods first check the rule, as a screen does for its button. The service must come to the same result.
    private void Levels(int count, PlayerDataResponseStatus expected = None)
    {
        var button = ProgressionHelpers.CanPurchaseBulkLevelIncreaseCombatant(
            Ysk.Progress, YskTemplate.m_progressionMappingTID, Session.GetCurrencySaveData(Tales), Session,
            Session.UserSaveData.PlayerProgression, SHARDS, null, false, count);
        Assert.True(!Ysk.m_unlocked || button == expected, $"the button says {button}");
        Ask(new BulkProgressCombatantLevelRequestMessage { InventoryID = Ysk.InventoryID, NumberOfProgressions = count }, expected);
    }

    private void Rank(int skill, int slot, PlayerDataResponseStatus expected = None)
    {
        Assert.Equal(expected, ProgressionHelpers.CanPurchaseCombatantHeroRank(
            Ysk.Progress, skill, slot, YskTemplate.m_progressionMappingTID, Session, SHARDS, null));
        Ask(new ProgressCombatantHeroRankRequestMessage { InventoryID = Ysk.InventoryID, SkillIndex = skill, SlotIndex = slot },
            expected);
    }

    private void Skill(int index, int levels, PlayerDataResponseStatus expected = None)
    {
        var skill = Ysk.Skills[index].SkillTID;
        Assert.Equal(expected, ProgressionHelpers.CanPurchaseSkillLevelIncrease(Ysk, skill, levels, Session));
        Ask(new ProgressSkillRequestMessage { InventoryID = Ysk.InventoryID, SkillTID = skill,
            ForProgression = ProgressionType.Level, ProgressionDelta = levels }, expected);
    }

    private void Passives(PlayerDataResponseStatus expected = None)
    {
        Assert.Equal(expected, ProgressionHelpers.CanPurchasePassiveUnlock(YskTemplate, Ysk.Progress, Session));
        Ask(new ProgressCombatantUnlockPassivesRequestMessage { InventoryID = Ysk.InventoryID }, expected);
    }

    private CombatantTemplate YskTemplate => Ysk.GetTemplate(Session.Loader)!;
}
