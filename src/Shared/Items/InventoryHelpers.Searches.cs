namespace MORV.Shared;

/// <summary>
/// Searches for the best item for a slot. "Best" refers to an item's progress, "most powerful" to its power rating. If several are equal,
/// the first one is chosen.
/// </summary>
public static partial class InventoryHelpers
{
    /// <summary>Includes items that heroes have equipped.</summary>
    public static ItemSaveData? GetMostPowerfulItemAvailableForSlot(GameSession session, GearSlotInfo gearSlot, int factionTID,
        InventoryItemPowerCache powerCache) =>
        FittingGear(session, gearSlot, factionTID, powerCache.Items).Aggregate(default(ItemSaveData), powerCache.GetMorePowerfulItem);

    /// <summary>Only considers gear that isn't equipped.</summary>
    public static ItemSaveData? GetBestItemAvailableForSlot(GameSession session, GearSlotInfo gearSlot, int factionTID,
        InventoryItemPowerCache powerCache) =>
        powerCache.Spares.FirstOrDefault(spare => FitsGear(spare.Template, gearSlot, factionTID, session)).Item;

    /// <summary>Only considers dice that aren't equipped.</summary>
    public static ItemSaveData? GetBestItemAvailableForSlot(GameSession session, DiceSlotInfo diceSlot, SkillTemplate? skillTemplate,
        InventoryItemPowerCache powerCache) =>
        powerCache.Spares.FirstOrDefault(spare => CanEquipItemToSkill(spare.Template, skillTemplate, diceSlot)).Item;

    [PublicAPI]
    public static ItemSaveData? GetFirstUnseenItemForSlot(CombatantSaveData combatant, GameSession session, GearSlotInfo gearSlot,
        IEnumerable<string> unseenItems, InventoryItemPowerCache powerCache) =>
        gearSlot.IsLocked(combatant) ? null
        : FittingGear(session, gearSlot, FactionOf(combatant, session), Unworn(unseenItems.Select(powerCache.GetItem)))
        .FirstOrDefault();

    [PublicAPI]
    public static ItemSaveData? GetFirstUnseenItemForSlot(GameSession session, DiceSlotInfo diceSlot, SkillTemplate skillTemplate,
        IEnumerable<string> unseenItems, InventoryItemPowerCache powerCache) =>
        FittingDice(session, diceSlot, skillTemplate, Unworn(unseenItems.Select(powerCache.GetItem))).FirstOrDefault();

    public static bool HasBetterGearForSlot(CombatantSaveData combatant, int slotIndex, GearSlotInfo gearSlot, int factionTID,
        GameSession session, InventoryItemPowerCache powerCache, out ItemSaveData? itemFound)
    {
        itemFound = gearSlot.IsLocked(combatant) ? null : GetBestItemAvailableForSlot(session, gearSlot, factionTID, powerCache);
        return InventoryItemPowerCache.ItemProgressComparator(session.GetItemSaveData(combatant.GetEquippedItem(slotIndex)),
            itemFound) < 0;
    }

    public static bool HasMorePowerfulGearForSlot(CombatantSaveData combatant, int slotIndex, GearSlotInfo gearSlot, int factionTID,
        GameSession session, InventoryItemPowerCache powerCache, out ItemSaveData? itemFound)
    {
        itemFound = gearSlot.IsLocked(combatant)
            ? null
            : GetMostPowerfulItemAvailableForSlot(session, gearSlot, factionTID, powerCache);
        return powerCache.ItemPowerComparator(session.GetItemSaveData(combatant.GetEquippedItem(slotIndex)), itemFound) < 0;
    }

    public static bool HasBetterGear(CombatantSaveData combatant, GameSession session, InventoryItemPowerCache powerCache) =>
        GetGearSlots(combatant, session).Index().Any(slot =>
            HasBetterGearForSlot(combatant, slot.Index, slot.Item, FactionOf(combatant, session), session, powerCache, out _));

    /// <summary>Whether an unequipped item is more powerful than the one in any of the hero's slots.</summary>
    public static bool HasMorePowerfulSpareGear(CombatantSaveData combatant, GameSession session, InventoryItemPowerCache powerCache) =>
        GetGearSlots(combatant, session).Index().Any(slot =>
            !slot.Item.IsLocked(combatant)
            && session.GetItemSaveData(combatant.GetEquippedItem(slot.Index)) is var worn
            && FittingGear(session, slot.Item, FactionOf(combatant, session), Unworn(powerCache.Items))
                .Any(item => powerCache.ItemPowerComparator(worn, item) < 0));

    /// <returns>
    /// The item to equip for each slot, or <see cref="BAD_INVENTORY_GUID_STR"/> for no change, and whether any of these items is currently
    /// equipped by a hero.
    /// </returns>
    public static (List<string> InventoryIDs, bool AnyEquipped) GetMostPowerfulGearForAllSlots(CombatantSaveData combatant,
        GameSession session, InventoryItemPowerCache powerCache)
    {
        List<ItemSaveData?> chosen =
        [
            .. GetGearSlots(combatant, session).Select((slot, index) =>
                HasMorePowerfulGearForSlot(combatant, index, slot, FactionOf(combatant, session), session, powerCache,
                    out var found) ? found : null),
        ];
        return (chosen.ConvertAll(item => item?.InventoryID ?? BAD_INVENTORY_GUID_STR),
            chosen.Exists(item => item?.IsEquipped == true));
    }

    public static bool HasBetterDieForSlot(CombatantSaveData combatant, int skillTID, int slotIndex, DiceSlotInfo diceSlot,
        GameSession session, InventoryItemPowerCache powerCache, out ItemSaveData? itemFound)
    {
        itemFound = null;
        if (combatant.GetSkillSaveData(skillTID) is not { } skill
            || diceSlot.IsSkillLocked(combatant, combatant.GetSkillIndex(skillTID), slotIndex)
            || TemplateOf(combatant, session)?.m_baseSkills.GetSlotInfoForSkill(skillTID)?.IsLocked(combatant) != false)
        {
            return false;
        }

        itemFound = GetBestItemAvailableForSlot(session, diceSlot, session.Loader.LoadAsset<SkillTemplate>(skillTID), powerCache);
        return InventoryItemPowerCache.ItemProgressComparator(
            powerCache.GetItem(skill.m_equippedItems.ElementAtOrDefault(slotIndex)), itemFound) < 0;
    }

    public static bool HasBetterDie(CombatantSaveData combatant, SkillReqInfo skillReqInfo, GameSession session,
        InventoryItemPowerCache powerCache) =>
        skillReqInfo.SlotInfos.Index()
            .Any(slot => HasBetterDieForSlot(combatant, skillReqInfo.SkillTID, slot.Index, slot.Item, session, powerCache, out _));

    public static bool HasBetterDie(CombatantSaveData combatant, GameSession session, InventoryItemPowerCache powerCache) =>
        TemplateOf(combatant, session)
            ?.m_baseSkills.ActivatableSkills.Any(skill => HasBetterDie(combatant, skill, session, powerCache)) ?? false;

    /// <summary>Returns the gear slots of the hero's class.</summary>
    public static IReadOnlyList<GearSlotInfo> GetGearSlots(CombatantSaveData combatant, GameSession session) =>
        session.Loader.LoadAsset<CombatClassDescriptor>(
            session.GameSettings.GetCombatClassDescriptor(TemplateOf(combatant, session)?.DescriptorTIDs))
            ?.SlotInfos ?? [];

    private static int FactionOf(CombatantSaveData combatant, GameSession session) =>
        session.GameSettings.GetFactionDescriptor(TemplateOf(combatant, session)?.DescriptorTIDs);

    private static IEnumerable<ItemSaveData> Unworn(IEnumerable<ItemSaveData?> items) =>
        items.OfType<ItemSaveData>().Where(item => !item.IsEquipped);

    private static IEnumerable<ItemSaveData> FittingGear(GameSession session, GearSlotInfo slot, int factionTID,
        IEnumerable<ItemSaveData> items) =>
        items.Where(item => FitsGear(item.GetTemplate(session.Loader), slot, factionTID, session));

    private static bool FitsGear(InventoryItemTemplate? template, GearSlotInfo slot, int factionTID, GameSession session) =>
        template is { m_subType: GearTypeComponent } && CanEquipItem(template, slot, factionTID, session);

    private static IEnumerable<ItemSaveData> FittingDice(GameSession session, DiceSlotInfo slot, SkillTemplate? skill,
        IEnumerable<ItemSaveData> items) =>
        items.Where(item => CanEquipItemToSkill(item.GetTemplate(session.Loader), skill, slot));
}
