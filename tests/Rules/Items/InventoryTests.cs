using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class InventoryTests
{
    private const int WEAPON_SLOT = 5;

    private readonly TestPlayer m_player = TestPlayer.New();

    private GameSession Session => m_player.Session;
    private CombatantSaveData Maud => Session.GetOwnedHero(MORVConsts.FIRST_HERO_TID)!;

    [Fact]
    public void An_update_changes_the_stored_piece_in_place_or_adds_it()
    {
        var mace = Get(PLAIN_MACE);

        Session.ItemsSaveData.UpdateItems(
            [new(ModificationType.Update, new(mace) { Locked = true }), new(ModificationType.Update, new(1, "new")), new(), null]);
        Assert.True(mace.Locked);
        Assert.NotNull(Session.GetItemSaveData("new"));

        Session.ItemsSaveData.UpdateItems([new(ModificationType.Remove, new(1, "new"))]);
        Assert.Null(Session.GetItemSaveData("new"));
    }

    [Fact]
    public void Better_gear_must_fit_and_be_unequipped_and_beat_the_item_in_the_slot()
    {
        Get(PLAIN_KNIFE);
        Assert.False(InventoryHelpers.HasBetterGear(Maud, Session, Session.PowerCache));

        var first = Get(PLAIN_MACE);
        Get(PLAIN_MACE);
        var slot = InventoryHelpers.GetGearSlots(Maud, Session)[WEAPON_SLOT];
        Assert.True(InventoryHelpers.HasBetterGearForSlot(Maud, WEAPON_SLOT, slot, 0, Session, Session.PowerCache, out var found));
        Assert.Same(first, found);

        m_player.Changes.Equip(Maud, Maud, WEAPON_SLOT, first, "test");
        Assert.False(InventoryHelpers.HasBetterGear(Maud, Session, Session.PowerCache));

        Get(RARE_MACE);
        Assert.True(InventoryHelpers.HasBetterGear(Maud, Session, Session.PowerCache));
    }

    [Fact]
    public void The_most_powerful_gear_is_taken_from_its_wearer_unless_it_is_in_the_slot_already()
    {
        Get(PLAIN_MACE);
        var rare = Get(RARE_MACE);
        rare.EquippedToCombatant = "somebody else";

        var (ids, anyWorn) = InventoryHelpers.GetMostPowerfulGearForAllSlots(Maud, Session, Session.PowerCache);
        Assert.Equal((8, rare.InventoryID, true), (ids.Count, ids[WEAPON_SLOT], anyWorn));

        m_player.Changes.Equip(Maud, Maud, WEAPON_SLOT, rare, "test");
        Assert.All(InventoryHelpers.GetMostPowerfulGearForAllSlots(Maud, Session, Session.PowerCache).InventoryIDs, id =>
            Assert.True(InventoryHelpers.IsBadInventoryID(id)));
    }

    [Fact]
    public void A_better_die_must_be_of_a_type_that_a_skill_takes()
    {
        Assert.False(InventoryHelpers.HasBetterDie(Maud, Session, Session.PowerCache));
        var attack = Maud.GetTemplate(Session.Loader)!.m_baseSkills.ActivatableSkills[0];

        Get("ZL-MORV2-DIE-BALM-RARE");
        Assert.False(InventoryHelpers.HasBetterDie(Maud, attack, Session, Session.PowerCache));

        // The die is only as good as hers. Her other slots would take it, but they aren't unlocked.
        Get("ZL-MORV2-DIE-ATTACK");
        Assert.False(InventoryHelpers.HasBetterDie(Maud, attack, Session, Session.PowerCache));

        Get("ZL-MORV2-DIE-EMBER-RARE");
        Assert.True(InventoryHelpers.HasBetterDie(Maud, attack, Session, Session.PowerCache));
    }

    [Theory]
    [InlineData("elf", "elf", true)]
    [InlineData("elf", "orc", false)]
    [InlineData("elf", null, true)]
    [InlineData(null, "orc", true)]
    public void Gear_of_a_faction_fits_that_faction_and_heroes_without_one(string? item, string? hero, bool fits)
    {
        var template = new InventoryItemTemplate { m_descriptors = [5, Faction(item)] };

        Assert.Equal(fits, InventoryHelpers.CanEquipItem(template, new() { m_slotDescriptors = [5] }, Faction(hero), Session));

        static int Faction(string? key) => key is null ? 0 : TestContent.Id($"descriptors/factions/{key}");
    }

    private ItemSaveData Get(string sku) => m_player.Give(sku).Session.ItemSaveDatas[^1];
}
