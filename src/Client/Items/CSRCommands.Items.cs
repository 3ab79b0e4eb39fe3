using System.Diagnostics.CodeAnalysis;

namespace MORV.Client;

// Commands for the player's items.
public sealed partial class CSRCommands
{
    private const string ITEM_WAS_NULL = "Item was null.";

    // The loot boxes that random items are taken from.
    private const int RANDOM_GEAR_TID = 748667731, RANDOM_DICE_TID = 936525742, RANDOM_LOOT_TID = 405125694;

    /// <summary>Returns false and logs a message if the item is null.</summary>
    private static bool IsGiven([NotNullWhen(true)] ItemSaveData? item, string refusal = ITEM_WAS_NULL)
    {
        if (item is null)
            CSR.SubSys.Status(refusal);
        return item is not null;
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Adds a lot of item to inventory")]
    private void AddItems(
        [CSRParameterOption(typeof(CSRCommands), nameof(ItemTypesByName))] string itemSKU, [CSRParameterIntRange(0, 1000)] int count = 1)
    {
        if (count >= 1)
            PlayerDataManager.Instance.CSRAddItems(itemSKU, count, new CSRNetworkErrorHandler(() => AddItems(itemSKU, count)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Prints inventory to console")]
    private void PrintItems()
    {
        foreach (var item in Session.ItemSaveDatas)
            CSR.SubSys.Status($"ID: {item.InventoryID} Details: {item}");
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Removes an item from inventory")]
    private void RemoveItem([CSRParameterOption(typeof(CSRCommands), nameof(SavedInventoryItemIDValues))] ItemSaveData? item)
    {
        if (IsGiven(item))
            PlayerDataManager.Instance.CSRRemoveItem(item.InventoryID, new CSRNetworkErrorHandler(() => RemoveItem(item)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Removes all items of a TID from inventory")]
    private void RemoveItems([CSRParameterTID(typeof(InventoryItemTemplate))] int itemTID) =>
        PlayerDataManager.Instance.CSRRemoveItems(itemTID, new CSRNetworkErrorHandler(() => RemoveItems(itemTID)));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Removes all items from inventory and storage")]
    private void RemoveAllItems() => PlayerDataManager.Instance.CSRRemoveAllItems(new CSRNetworkErrorHandler(RemoveAllItems));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Sets the XP of an item")]
    private void SetItemXP(
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedInventoryItemIDValues))] ItemSaveData? item,
        [CSRParameterIntRange(0, 5000)] int xp)
    {
        if (IsGiven(item))
            PlayerDataManager.Instance.CSRSetItemXP(item.InventoryID, xp, new CSRNetworkErrorHandler(() => SetItemXP(item, xp)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "sets the progress of an item")]
    private void SetItemProgress(
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedInventoryItemIDValues))] ItemSaveData? item,
        [CSRParameterEnum(typeof(ProgressionType))] ProgressionType forProgression, [CSRParameterIntRange(0, 100)] int value)
    {
        if (IsGiven(item))
            PlayerDataManager.Instance.CSRSetItemProgress(
                item.InventoryID, forProgression, value, new CSRNetworkErrorHandler(() => SetItemProgress(item, forProgression, value)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "sets the progress of an item")]
    private void SetAllItemProgress(
        [CSRParameterEnum(typeof(ProgressionType))] ProgressionType forProgression, [CSRParameterIntRange(0, 100)] int value) =>
        PlayerDataManager.Instance.CSRSetItemProgress(
            null, forProgression, value, new CSRNetworkErrorHandler(() => SetAllItemProgress(forProgression, value)));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Prints Persisted Info about specific item")]
    private void PrintItem([CSRParameterOption(typeof(CSRCommands), nameof(SavedInventoryItemIDValues))] ItemSaveData? item)
    {
        if (IsGiven(item, "Inventory item not found"))
            CSR.SubSys.Status($"{item}");
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "equip item to a combatant")]
    private void EquipItem(
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatantSave,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedInventoryItemIDValues))] ItemSaveData? item,
        [CSRParameterIntRange(0, 100)] int slotIndex)
    {
        if (combatantSave is null)
            CSR.SubSys.Status("Combatant was null.");
        else if (IsGiven(item))
            PlayerDataManager.Instance.EquipItem(
                combatantSave.InventoryID, item.InventoryID, slotIndex, skillTID: 0, destroyOldItem: false, onSuccess: null,
                new CSRNetworkErrorHandler(() => EquipItem(combatantSave, item, slotIndex)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "equip a die to combatant's skill")]
    private void EquipDie(
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatantSave,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedInventoryItemIDValues))] ItemSaveData? dieItem,
        [CSRParameterIntRange(0, 100)] int slotIndex, [CSRParameterTID(typeof(SkillTemplate))] int skillTID)
    {
        if (combatantSave is null)
            CSR.SubSys.Status("Combatant was null.");
        else if (IsGiven(dieItem, "Die item was null."))
            PlayerDataManager.Instance.EquipItem(
                combatantSave.InventoryID, dieItem.InventoryID, slotIndex, skillTID, false, null,
                new CSRNetworkErrorHandler(() => EquipDie(combatantSave, dieItem, slotIndex, skillTID)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "remove item from being equipped on a combatant")]
    private void UnequipItem([CSRParameterOption(typeof(CSRCommands), nameof(SavedInventoryItemIDValues))] ItemSaveData? item)
    {
        if (!IsGiven(item))
            return;
        if (item.IsEquipped)
            PlayerDataManager.Instance.UnequipItem(item.InventoryID, null, new CSRNetworkErrorHandler(() => UnequipItem(item)));
        else
            CSR.SubSys.Status("not equipped.");
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "lock an item")]
    private void LockItem([CSRParameterOption(typeof(CSRCommands), nameof(SavedInventoryItemIDValues))] ItemSaveData? item)
    {
        if (IsGiven(item))
            PlayerDataManager.Instance.ChangeItemLockStatus(item.InventoryID, true, null, new CSRNetworkErrorHandler(() => LockItem(item)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "unlock an item")]
    private void UnlockItem([CSRParameterOption(typeof(CSRCommands), nameof(SavedInventoryItemIDValues))] ItemSaveData? item)
    {
        if (IsGiven(item))
            PlayerDataManager.Instance.ChangeItemLockStatus(item.InventoryID, false, null, new CSRNetworkErrorHandler(() => UnlockItem(item)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "sells a random set of items")]
    private void SellItems([CSRParameterIntRange(0, 500)] int count = 1)
    {
        var items = Session.ItemSaveDatas;
        var drawn = Enumerable.Range(0, Math.Max(count, 0)).Select(_ => items[VisualRandom.Shared.Next(items.Count)].InventoryID);
        PlayerDataManager.Instance.SellItems([.. drawn], null, new CSRNetworkErrorHandler(() => SellItems(count)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Adds a lot of random gear to inventory")]
    private void AddRandomGear([CSRParameterIntRange(0, 1000)] int count) =>
        OpenLootBox(RANDOM_GEAR_TID, count, null, () => AddRandomGear(count));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Adds a lot of random dice to inventory")]
    private void AddRandomDice([CSRParameterIntRange(0, 1000)] int count) =>
        OpenLootBox(RANDOM_DICE_TID, count, null, () => AddRandomDice(count));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL,
        m_description = "Adds a lot of random rewards that match the given descriptor TIDs")]
    private void AddRandomLoot(
        [CSRParameterIntRange(0, 1000)] int count, [CSRParameterTID(typeof(DescriptorTemplate))] int tid0,
        [CSRParameterTID(typeof(DescriptorTemplate))] int tid1 = 0, [CSRParameterTID(typeof(DescriptorTemplate))] int tid2 = 0,
        [CSRParameterTID(typeof(DescriptorTemplate))] int tid3 = 0, [CSRParameterTID(typeof(DescriptorTemplate))] int tid4 = 0)
    {
        if (tid0 == 0)
            CSR.SubSys.Status("At least one descriptorTID must be provided.");
        else
            OpenLootBox(
                RANDOM_LOOT_TID, count, [.. new[] { tid0, tid1, tid2, tid3, tid4 }.Where(tid => tid != 0)],
                () => AddRandomLoot(count, tid0, tid1, tid2, tid3, tid4));
    }

    private void OpenLootBox(int lootBoxTID, int count, List<int>? descriptorTIDs, Action retry) => PlayerDataManager.Instance.CSROpenLootBox(
        lootBoxTID, null, count, descriptorTIDs, ShowRewards, new CSRNetworkErrorHandler(retry));
}
