using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

public sealed class EquipmentCallsTests : HeroWire
{
    private const string EMBER_DIE = "ZL-MORV2-DIE-EMBER-COMMON";
    private const string LAMPWARD_LOCKET = "ZL-MORV2-LOCKET-LIT-WINDOW";
    private const int AMULET_SLOT = 7;

    private CombatantSaveData Pip => Session.Hero("pip-cinderbrush");

    [Fact]
    public void An_equipped_die_is_taken_from_its_old_hero_and_frees_the_one_that_it_replaces()
    {
        var taken = Pip.Skills[2].GetEquippedItem(0);
        var freed = Maud.Skills[0].GetEquippedItem(0);

        Ask(IntoSkill(Maud, taken, skill: 0, slot: 0));

        Assert.Equal(
            (taken, Maud.InventoryID), (Maud.Skills[0].GetEquippedItem(0), Session.GetItemSaveData(taken)!.EquippedToCombatant));
        Assert.DoesNotContain(taken, Pip.GetWornItemIDs());
        Assert.False(Session.GetItemSaveData(freed)!.IsEquipped);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_old_item_is_destroyed_on_request_unless_it_is_locked(bool locked)
    {
        var old = Maud.Skills[0].GetEquippedItem(0);
        Rig.Arrange(Player, call => call.Session.GetItemSaveData(old)!.Locked = locked);
        var request = IntoSkill(Maud, Get(EMBER_DIE), skill: 0, slot: 0);
        request.DestroyOldItem = true;

        Ask(request);
        Ask(request); // into the slot where it already is: it must not replace itself

        Assert.Equal(locked, Session.GetItemSaveData(old) is not null);
        Assert.True(Session.GetItemSaveData(request.ItemInventoryID)!.IsEquipped);
    }

    [Fact]
    public void An_item_that_does_not_fit_is_rejected()
    {
        var die = Get(EMBER_DIE);
        var locket = Get(LAMPWARD_LOCKET);

        Ask(IntoSkill(Maud, die, skill: 1, slot: 0), InvalidItem); // a support skill
        Ask(IntoSkill(Maud, die, skill: 0, slot: 1), InvalidItem); // not bought
        Ask(IntoSkill(Maud, die, skill: 0, slot: -1), InvalidItem);
        Ask(IntoSkill(Maud, locket, skill: 0, slot: 0), InvalidItem);
        Ask(IntoSkill(Ysk, die, skill: 0, slot: 0), CombatantLocked);
        Ask(IntoSkill(Maud, "nothing", skill: 0, slot: 0), InvalidInventoryID);
        Ask(Onto(Maud, die, AMULET_SLOT), InvalidItem);
        Ask(Onto(Maud, locket, 0), InvalidItem);
        Ask(Onto(Maud, locket, 99), InvalidItem);
        Ask(Onto(Session.Hero("sel-threewater"), locket, AMULET_SLOT), InvalidItem); // of another faction
    }

    [Fact]
    public void Filling_all_slots_skips_unsuitable_items_and_emptying_them_affects_only_one_kind_of_item()
    {
        var die = Get(EMBER_DIE);
        var locket = Get(LAMPWARD_LOCKET);
        List<string> gear = [die, .. Enumerable.Repeat(InventoryHelpers.BAD_INVENTORY_GUID_STR, AMULET_SLOT - 1), locket, locket];

        Ask(new AutoEquipGearRequestMessage { CombatantInventoryID = Maud.InventoryID, EquippedGear = gear });
        Ask(new UnequipAllRequestMessage { CombatantInvID = Maud.InventoryID }, call: "UnequipAllDice");
        Assert.Equal([locket], Maud.GetWornItemIDs());

        Ask(new UnequipAllRequestMessage { CombatantInvID = Maud.InventoryID }, call: "UnequipAllGear");
        Assert.Empty(Maud.GetWornItemIDs());
        Assert.DoesNotContain(Session.ItemSaveDatas, item => item.EquippedToCombatant == Maud.InventoryID);
    }

    [Fact]
    public void An_enchantment_is_taken_from_storage_and_replaces_the_previous_one()
    {
        var locket = Get(LAMPWARD_LOCKET);
        void Enchant(string ribbon, PlayerDataResponseStatus expected = None) =>
            Ask(new ApplyEnchantmentToAmuletRequestMessage { AmuletInventoryID = locket,
                EnchantmentSKU = $"ZL-MORV2-RIBBON-{ribbon}" }, expected);
        Enchant("RED-RIBBON", InvalidItem);
        Give("ZL-MORV2-RIBBON-RED-RIBBON", 2);
        Give("ZL-MORV2-RIBBON-BLUE-RIBBON");
        Give("ZL-MORV2-RIBBON-GOLD-STITCH");

        Enchant("RED-RIBBON");
        Enchant("RED-RIBBON", InvalidItem); // the amulet already has it
        Enchant("GOLD-STITCH", InvalidItem); // too rare for its level
        Enchant("BLUE-RIBBON");

        Assert.Equal(TestContent.Id("ribbons/blue-ribbon"), Session.GetItemSaveData(locket)!.AmuletData!.m_enchantmentTID);
        Assert.Equal(1, Session.StorageSaveData.GetBalance("ZL-MORV2-RIBBON-RED-RIBBON"));
    }

    private static EquipItemRequestMessage Onto(CombatantSaveData hero, string item, int slot, int skillTID = 0) =>
        new() { CombatantInventoryID = hero.InventoryID, ItemInventoryID = item, SlotIndex = slot, SkillTID = skillTID };

    private static EquipItemRequestMessage IntoSkill(CombatantSaveData hero, string item, int skill, int slot) =>
        Onto(hero, item, slot, hero.Skills[skill].SkillTID);

    private string Get(string sku)
    {
        Give(sku);
        return Session.ItemSaveDatas[^1].InventoryID;
    }
}
