using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Putting gear and dice on heroes, taking them off, and enchanting amulets.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class EquipmentCalls(Call call)
{
    private const string SOURCE = AccountingHelpers.EQUIP_ITEM;

    private GameSession Session => call.Session;

    public InventoryModifyingResponseMessage EquipItem(EquipItemRequestMessage asked)
    {
        var hero = call.UnlockedHero(asked.CombatantInventoryID);
        var item = call.Item(asked.ItemInventoryID);
        var isGear = asked.SkillTID == 0;
        var fits = isGear ? FitsGearSlot(hero, item, asked.SlotIndex) : FitsDiceSlot(hero, item, asked.SkillTID, asked.SlotIndex);
        Refusal.Unless(fits, InvalidItem);

        var old = call.Changes.Equip(hero, isGear ? hero : hero.GetSkillSaveData(asked.SkillTID)!, asked.SlotIndex, item, SOURCE);
        if (asked.DestroyOldItem && old is { Locked: false })
            call.Changes.Apply(new ItemModification(ModificationType.Remove, old, source: SOURCE));
        return new();
    }

    public InventoryModifyingResponseMessage AutoEquipGear(AutoEquipGearRequestMessage asked)
    {
        var hero = call.UnlockedHero(asked.CombatantInventoryID);
        InventoryHelpers.RemoveDuplicateInventoryStrings(asked.EquippedGear);
        foreach (var (slot, id) in asked.EquippedGear.Index())
        {
            if (!InventoryHelpers.IsBadInventoryID(id) && call.Item(id) is var item && FitsGearSlot(hero, item, slot))
                call.Changes.Equip(hero, hero, slot, item, SOURCE);
        }
        return new();
    }

    public InventoryModifyingResponseMessage UnequipItem(UnequipItemRequestMessage asked) =>
        TakeOff([call.Item(asked.ItemInventoryID).InventoryID]);

    public InventoryModifyingResponseMessage UnequipAllDice(UnequipAllRequestMessage asked) =>
        TakeOff(call.UnlockedHero(asked.CombatantInvID).Skills.SelectMany(skill => skill.m_equippedItems));

    public InventoryModifyingResponseMessage UnequipAllGear(UnequipAllRequestMessage asked) =>
        TakeOff(call.UnlockedHero(asked.CombatantInvID).EquippedItems);

    public InventoryModifyingResponseMessage ApplyEnchantmentToAmulet(ApplyEnchantmentToAmuletRequestMessage asked)
    {
        var amulet = SerializerBridge.Copy(call.Item(asked.AmuletInventoryID));
        var enchantment = Session.ItemFactory.GetCreator<MORVInventoryItemCreator>(asked.EnchantmentSKU)?.GetTemplate(
            Session.Loader);
        Refusal.Unless(InventoryHelpers.CanApplyEnchantmentToAmulet(Session, amulet, enchantment), InvalidItem);

        amulet.AmuletData!.m_enchantmentTID = enchantment!.TID;
        call.Changes.ChangeStorage(enchantment.ProductID, -1, AccountingHelpers.APPLY_ENCHANTMENT);
        call.Changes.Apply(new ItemModification(ModificationType.Update, amulet, source: AccountingHelpers.APPLY_ENCHANTMENT));
        return new();
    }

    private bool FitsGearSlot(CombatantSaveData hero, ItemSaveData item, int slotIndex) =>
        item.GetTemplate(Session.Loader)?.m_subType is GearTypeComponent
        && InventoryHelpers.CanEquipItemToCombatant(
            hero, item, call.TemplateOf(hero).GetCombatClass(Session)?.SlotInfos.ElementAtOrDefault(slotIndex), Session);

    private bool FitsDiceSlot(CombatantSaveData hero, ItemSaveData item, int skillTID, int slotIndex) =>
        hero.GetSkillIndex(skillTID) is >= 0 and int skillIndex
        && call.TemplateOf(hero).m_baseSkills.GetSlotInfoForSkill(skillTID)?.GetSlotInfo(slotIndex) is { } slot
        && DiceSlotInfo.IsPurchased(hero, skillIndex, slotIndex)
        && InventoryHelpers.CanEquipItemToSkillOnCombatant(hero, item, skillTID, slot, Session.Loader);

    private InventoryModifyingResponseMessage TakeOff(IEnumerable<string> inventoryIDs)
    {
        call.Changes.UnequipAll(inventoryIDs, SOURCE);
        return new();
    }
}
