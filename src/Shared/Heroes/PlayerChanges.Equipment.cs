namespace MORV.Shared;

/// <summary>
/// Equips and unequips items. A hero refers to its items and each item to its hero; both references only change together, and only here.
/// </summary>
public sealed partial class PlayerChanges
{
    /// <summary>
    /// Puts an item into a slot. The item is taken from its previous hero, and the slot's previous item is unequipped. The caller has to
    /// check whether the item fits.
    /// </summary>
    /// <param name="holder">The hero for gear, or one of its skills for a die.</param>
    /// <returns>The item that was in the slot, or null if there was none.</returns>
    public ItemSaveData? Equip(CombatantSaveData hero, IEquippable holder, int slotIndex, ItemSaveData item, string source)
    {
        var old = Session.GetItemSaveData(holder.GetEquippedItem(slotIndex));
        if (old == item)
            return null;
        if (old is not null)
            Unequip(old, source);
        Unequip(item, source);

        holder.SetEquippedItem(slotIndex, item.InventoryID);
        SetWearer(item, hero.InventoryID, source);
        Update(hero, source);
        return old;
    }

    /// <summary>Does nothing if the item isn't equipped.</summary>
    public void Unequip(ItemSaveData item, string source)
    {
        if (Session.GetCombatantSaveData(item.EquippedToCombatant) is { } wearer)
            ClearSlots(wearer, id => id == item.InventoryID, source);
        SetWearer(item, InventoryHelpers.BAD_INVENTORY_GUID_STR, source);
    }

    public void UnequipAll(IEnumerable<string> inventoryIDs, string source)
    {
        foreach (var item in inventoryIDs.Select(Session.GetItemSaveData).OfType<ItemSaveData>().ToList())
            Unequip(item, source);
    }

    /// <inheritdoc cref="EquipSlotDie"/>
    public void EquipSlotDice(CombatantSaveData hero, string source)
    {
        for (var skill = 0; skill < hero.Skills.Count; skill++)
        {
            for (var slot = 0; slot < HeroRankFlags_Extensions.SLOTS_PER_SKILL; slot++)
                EquipSlotDie(hero, skill, slot, source);
        }
    }

    /// <summary>Creates the die that comes with a purchased slot and puts it there, unless the slot is occupied.</summary>
    public void EquipSlotDie(CombatantSaveData hero, int skillIndex, int slotIndex, string source)
    {
        if (!hero.Progress.IsSkillSlotUnlocked(skillIndex, slotIndex)
            || hero.Skills.ElementAtOrDefault(skillIndex) is not { } skill)
            return;

        var slot = hero.GetTemplate(Session.Loader)?.m_baseSkills.GetSlotInfoForSkill(skill.SkillTID)?.GetSlotInfo(slotIndex);
        if (slot is null)
            return;

        // If the slot comes without a die, this marks it as empty.
        skill.OpenSlot(slotIndex);
        var template = Session.Loader.LoadAsset<InventoryItemTemplate>(slot.m_equipOnUnlockItemTID);
        if (template is null || !InventoryHelpers.IsBadInventoryID(skill.GetEquippedItem(slotIndex)))
            return;

        var die = ItemSaveData.CreateItemSaveData(template, Session, id => Session.GetItemSaveData(id) is not null)!;
        die.EquippedToCombatant = hero.InventoryID;
        skill.SetEquippedItem(slotIndex, die.InventoryID);

        // The die is part of the hero, not a separate reward. Sent as an update, it isn't shown on reward screens.
        Apply(new ItemModification(ModificationType.Update, die, source: source));
        Update(hero, source);
    }

    /// <summary>Unequips items where the two references disagree, for example because a save was edited by hand.</summary>
    public void RepairEquipment(string source)
    {
        foreach (var hero in Session.Combatants.ToList())
            ClearSlots(hero, id => Session.GetItemSaveData(id)?.EquippedToCombatant != hero.InventoryID, source);
        foreach (var item in Session.ItemSaveDatas.ToList())
        {
            if (Session.GetCombatantSaveData(item.EquippedToCombatant)?.GetWornItemIDs().Contains(item.InventoryID) != true)
                SetWearer(item, InventoryHelpers.BAD_INVENTORY_GUID_STR, source);
        }
    }

    private void ClearSlots(CombatantSaveData hero, Predicate<string> isCleared, string source)
    {
        foreach (var slots in hero.Skills.Select(skill => skill.m_equippedItems).Append(hero.m_equippedItems))
        {
            for (var i = 0; i < slots.Count; i++)
            {
                if (InventoryHelpers.IsBadInventoryID(slots[i]) || !isCleared(slots[i]))
                    continue;
                slots[i] = InventoryHelpers.BAD_INVENTORY_GUID_STR;
                Update(hero, source);
            }
        }
    }

    private void SetWearer(ItemSaveData item, string heroID, string source)
    {
        if (item.EquippedToCombatant != heroID)
            Apply(new ItemModification(
                ModificationType.Update, new ItemSaveData(item) { EquippedToCombatant = heroID }, source: source));
    }
}
