namespace MORV.Shared;

/// <summary>An item in a slot of a hero or of one of its skills.</summary>
internal readonly record struct WornItem(int Slot, InventoryItemTemplate Template, ItemSaveData SaveData);

/// <summary>Reads a hero's record: the items in unlocked slots, and the talents that were bought.</summary>
internal static class Outfit
{
    public static IEnumerable<WornItem> Gear(
        GameSession session, CombatantTemplate template, CombatantSaveData hero, IReadOnlyList<ItemSaveData>? inventory)
    {
        var classTID = session.GameSettings.GetCombatClassDescriptor(template.DescriptorTIDs);
        var slots = session.Loader.LoadAsset<CombatClassDescriptor>(classTID)?.SlotInfos ?? [];
        return Worn(session, hero.EquippedItems, inventory).Where(item => item.Slot < slots.Count && !slots[item.Slot].IsLocked(hero));
    }

    public static IEnumerable<WornItem> Dice(
        GameSession session, SkillReqInfo skill, SkillSaveData? saveData, ProgressionSaveData? progress,
        IReadOnlyList<ItemSaveData>? inventory, bool evenLocked = false) =>
        Worn(session, saveData?.m_equippedItems, inventory)
            .Where(item => skill.GetSlotInfo(item.Slot) is { } slot && (evenLocked || !slot.IsLocked(progress)));

    public static IEnumerable<TalentTemplate> BoughtTalents(GameSession session, CombatantSaveData hero) =>
        hero.Talents.Select(talent => talent.GetTemplate(session.Loader)).OfType<TalentTemplate>();

    private static IEnumerable<WornItem> Worn(GameSession session, IReadOnlyList<string>? ids, IReadOnlyList<ItemSaveData>? inventory)
    {
        for (var slot = 0; inventory is not null && slot < ids?.Count; slot++)
        {
            var id = ids[slot];
            if (!InventoryHelpers.IsBadInventoryID(id)
                && inventory.FirstOrDefault(item => item.InventoryID == id) is { } saveData
                && session.Loader.LoadAsset<InventoryItemTemplate>(saveData.ItemTID) is { } template)
            {
                yield return new WornItem(slot, template, saveData);
            }
        }
    }
}
