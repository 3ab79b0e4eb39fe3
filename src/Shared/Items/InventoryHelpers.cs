using System.Diagnostics.CodeAnalysis;

namespace MORV.Shared;

/// <summary>Determines which items fit where, and how many the player can own.</summary>
public static partial class InventoryHelpers
{
    /// <summary>Used in place of an inventory id where there is no item, or no hero.</summary>
    public const string BAD_INVENTORY_GUID_STR = "00000000-0000-0000-0000-000000000000";

    public static bool IsBadInventoryID([NotNullWhen(false)] string? id) => id is null or "" or BAD_INVENTORY_GUID_STR;

    /// <summary>Whether an item fits a slot. If both the item and the hero belong to a faction, it must be the same one.</summary>
    public static bool CanEquipItem(InventoryItemTemplate? itemTemplate, GearSlotInfo? gearSlot, int combatantFactionTID,
        GameSession session)
    {
        if (itemTemplate is null || gearSlot is null)
            return false;
        if (gearSlot.SlotDescriptors.Count == 0)
            return true;

        var itemFaction = session.GameSettings.GetFactionDescriptor(itemTemplate.Descriptors);
        return gearSlot.SlotDescriptors.All(itemTemplate.ContainsDescriptor)
            && (combatantFactionTID == 0 || itemFaction == 0 || itemFaction == combatantFactionTID);
    }

    public static bool CanEquipItemToCombatant(CombatantSaveData? combatant, ItemSaveData? item, GearSlotInfo? gearSlot,
        GameSession session) =>
        combatant is not null && gearSlot?.IsLocked(combatant) == false && TemplateOf(combatant, session) is { } hero
        && CanEquipItem(item?.GetTemplate(session.Loader), gearSlot,
            session.GameSettings.GetFactionDescriptor(hero.DescriptorTIDs), session);

    /// <summary>A combat die fits if it has all descriptors of the skill.</summary>
    public static bool CanEquipItemToSkill(InventoryItemTemplate? itemTemplate, SkillTemplate? skillTemplate,
        DiceSlotInfo? diceSlot) =>
        itemTemplate?.m_subType is CombatDieTypeComponent && skillTemplate is not null && diceSlot is not null
        && skillTemplate.DescriptorTIDs.All(itemTemplate.ContainsDescriptor);

    public static bool CanEquipItemToSkillOnCombatant(CombatantSaveData? combatant, ItemSaveData? item, int skillTID,
        DiceSlotInfo? diceSlot, AssetLoader loader) =>
        combatant is not null && diceSlot?.IsLocked(combatant) == false
        && CanEquipItemToSkill(item?.GetTemplate(loader), loader.LoadAsset<SkillTemplate>(skillTID), diceSlot);

    /// <summary>
    /// Whether the amulet doesn't already have this enchantment, there is one in storage, and the amulet's level is high enough for its
    /// rarity.
    /// </summary>
    public static bool CanApplyEnchantmentToAmulet(GameSession session, ItemSaveData? item,
        InventoryItemTemplate? enchantmentTemplate) =>
        item?.AmuletData is { } amulet && enchantmentTemplate?.m_subType is EnchantmentTypeComponent
        && amulet.m_enchantmentTID != enchantmentTemplate.TID && session.StorageSaveData.GetBalance(enchantmentTemplate.ProductID) > 0
        && CanApplyEnchantmentRarityToAmulet(session, item.Progress, enchantmentTemplate);

    public static bool CanApplyEnchantmentRarityToAmulet(GameSession session, ProgressionSaveData amuletProgress,
        InventoryItemTemplate enchantmentTemplate) =>
        session.Loader.LoadAsset<RarityDescriptorTemplate>(
            session.GameSettings.GetEnchantmentRarityForAmuletLevel(amuletProgress.m_level))?.SortPriority
        >= enchantmentTemplate.GetRarityDescriptor(session)?.SortPriority;

    public static int GetGearInventoryLimit() => MORVConsts.MAX_GEAR_LIMIT;

    public static int GetDiceInventoryLimit() => MORVConsts.MAX_DICE_LIMIT;

    /// <param name="type">The type of an item's type component.</param>
    public static int GetInventoryLimit(Type type) =>
        type.IsAssignableFrom(typeof(CombatDieTypeComponent)) ? GetDiceInventoryLimit()
        : type.IsAssignableFrom(typeof(StatsGearTypeComponent)) ? GetGearInventoryLimit()
        : 0;

    /// <summary>Replaces repeated ids with <see cref="BAD_INVENTORY_GUID_STR"/>.</summary>
    public static void RemoveDuplicateInventoryStrings(IList<string> items)
    {
        HashSet<string> seen = [];
        for (var i = 0; i < items.Count; i++)
        {
            if (!IsBadInventoryID(items[i]) && !seen.Add(items[i]))
                items[i] = BAD_INVENTORY_GUID_STR;
        }
    }

    private static CombatantTemplate? TemplateOf(CombatantSaveData combatant, GameSession session) =>
        session.Loader.LoadAsset<CombatantTemplate>(combatant.CombatantTID);
}
