namespace MORV.Shared;

/// <summary>
/// Wearing items. The hero names the item and the item names the hero: the two only change together, and only here.
/// </summary>
public sealed partial class PlayerChanges
{
    /// <summary>
    /// The item leaves whoever wore it, and what was in the slot is taken off. Whether it fits is the caller's to test.
    /// </summary>
    /// <param name="holder">The hero for gear, one of its skills for a die.</param>
    /// <returns>The item that was in the slot; null for none.</returns>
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

    /// <summary>Nothing happens to an item that nobody wears.</summary>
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

    /// <summary>Makes the die that comes with a bought slot and puts it there, unless the slot is taken.</summary>
    public void EquipSlotDie(CombatantSaveData hero, int skillIndex, int slotIndex, string source)
    {
        if (!hero.Progress.IsSkillSlotUnlocked(skillIndex, slotIndex)
            || hero.Skills.ElementAtOrDefault(skillIndex) is not { } skill)
            return;

        var slot = hero.GetTemplate(Session.Loader)?.m_baseSkills.GetSlotInfoForSkill(skill.SkillTID)?.GetSlotInfo(slotIndex);
        if (slot is null)
            return;

        // A slot that brings no die gets the badge of an empty one.
        skill.OpenSlot(slotIndex);
        var template = Session.Loader.LoadAsset<InventoryItemTemplate>(slot.m_equipOnUnlockItemTID);
        if (template is null || !InventoryHelpers.IsBadInventoryID(skill.GetEquippedItem(slotIndex)))
            return;

        var die = ItemSaveData.CreateItemSaveData(template, Session, id => Session.GetItemSaveData(id) is not null)!;
        die.EquippedToCombatant = hero.InventoryID;
        skill.SetEquippedItem(slotIndex, die.InventoryID);

        // It is part of the hero, and no reward of its own: as an update it stays out of reward screens.
        Apply(new ItemModification(ModificationType.Update, die, source: source));
        Update(hero, source);
    }

    /// <summary>Where the two sides disagree, as in a file that was edited by hand, the item is taken off.</summary>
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
