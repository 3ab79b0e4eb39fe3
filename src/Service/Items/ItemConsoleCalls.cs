using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Lets the developer's console change the player's items without costs or conditions, but within the limits of the game's tables.</summary>
[Api(PLAYER_DATA_SERVICE, Developer = true)]
internal sealed class ItemConsoleCalls(Call call)
{
    private GameSession Session => call.Session;

    public InventoryModifyingResponseMessage CSRRemoveItem(CSRRemoveItemRequestMessage asked) => Remove([call.Item(asked.InventoryID)]);

    public InventoryModifyingResponseMessage CSRRemoveItems(CSRRemoveItemsRequestMessage asked) =>
        Remove(Session.ItemSaveDatas.Where(item => item.ItemTID == asked.ItemTID));

    /// <summary>Also empties the storage.</summary>
    public InventoryModifyingResponseMessage CSRRemoveAllItems()
    {
        foreach (var stack in Session.StorageSaveData.StorageItems.ToList())
            call.Changes.ChangeStorage(stack.ID, -stack.Balance, AccountingHelpers.CSR_REMOVE_ITEM);
        return Remove(Session.ItemSaveDatas);
    }

    public InventoryModifyingResponseMessage CSRSetItemXP(CSRSetItemXPRequestMessage asked) =>
        Change([call.Item(asked.InventoryID)], item => item.Progress.m_xp = Math.Max(asked.XP, 0));

    public InventoryModifyingResponseMessage CSRSetItemProgress(CSRSetItemProgressRequestMessage asked)
    {
        Refusal.Unless(Enum.IsDefined(asked.ForProgression), InvalidRequest);
        return Change(
            asked.InventoryID is { } id ? [call.Item(id)] : Session.ItemSaveDatas, item => SetProgress(item, asked.ForProgression, asked.Progress));
    }

    public InventoryModifyingResponseMessage CSRMarkAllItemsSeen()
    {
        call.Changes.Apply(new AlertsModifications { UnseenItemInvIDs = [] });
        return new();
    }

    private InventoryModifyingResponseMessage Remove(IEnumerable<ItemSaveData> items)
    {
        foreach (var item in items.ToList())
        {
            call.Changes.Unequip(item, AccountingHelpers.CSR_REMOVE_ITEM);
            call.Changes.Apply(new ItemModification(ModificationType.Remove, item, source: AccountingHelpers.CSR_REMOVE_ITEM));
        }
        return new();
    }

    private InventoryModifyingResponseMessage Change(IEnumerable<ItemSaveData> items, Action<ItemSaveData> change)
    {
        foreach (var item in items.Select(item => item.DeepCopy()).ToList())
        {
            change(item);
            call.Changes.Apply(new ItemModification(ModificationType.Update, item, source: AccountingHelpers.CSR_SET_ITEM_PROGRESS));
        }
        return new();
    }

    /// <summary>Sets an item's progress. Gained levels have the same effects as usual, and these stay when the level is lowered again.</summary>
    private void SetProgress(ItemSaveData item, ProgressionType type, int value)
    {
        var template = item.GetTemplate(Session.Loader);
        var most = type == ProgressionType.XP ? int.MaxValue
            : (ProgressionMappingTemplate.GetCostTable(template?.m_progressionMappingTID ?? 0, type, Session.Loader)?.ProgressCount ?? 1) - 1;
        var target = Math.Clamp(value, 0, most);
        while (type == ProgressionType.Level && item.Progress.m_level < target)
        {
            item.Progress.m_level++;
            template!.ProgressionAdvanced(item, type, Session, call.RNG);
        }
        item.Progress.SetProgress(type, target);
    }
}
