using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Upgrading, locking, selling and destroying the items of the inventory.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class ItemCalls(Call call)
{
    private GameSession Session => call.Session;

    public InventoryModifyingResponseMessage UpgradeItem(UpgradeItemRequestMessage asked)
    {
        const string source = AccountingHelpers.PROGRESSION_ADVANCED;
        var item = call.Item(asked.InventoryID).DeepCopy();
        Refusal.Unless(asked.NumLevels >= 1, InvalidNumberOfProgressions);
        var template = item.GetTemplate(Session.Loader) ?? throw new Refusal(InvalidProgressionCost);
        var table = ProgressionMappingTemplate.GetUpgradeLevelCostTable(template.m_progressionMappingTID, Session.Loader);
        Refusal.Unless(table is not null && (long)item.Progress.m_level + asked.NumLevels < table.ProgressCount,
            InvalidProgressionCost);

        var rows = table.m_progressionCosts.GetRange(item.Progress.m_level + 1, asked.NumLevels);
        Refusal.IfError(call.Changes.Charge(rows.SelectMany(row => row.AdditionalCosts), source));
        for (var i = 0; i < asked.NumLevels; i++)
        {
            item.Progress.m_level++;
            template.ProgressionAdvanced(item, ProgressionType.Level, Session, call.RNG);
        }
        call.Changes.Apply(new ItemModification(ModificationType.Update, item, source: source));
        call.Changes.Grant(rows.SelectMany(row => row.m_rewardPlayer), source);

        // Raise an event for every level, because a goal may be waiting for any one of them.
        foreach (var level in Enumerable.Range(item.Progress.m_level - asked.NumLevels + 1, asked.NumLevels))
            call.Changes.Events.PostEvent(new ItemLevelReachedData(item.ItemTID, level, Session.Loader));
        return new();
    }

    public InventoryModifyingResponseMessage ChangeItemLockStatus(ChangeItemLockStatusRequestMessage asked)
    {
        call.Changes.Apply(new ItemModification(ModificationType.Update,
            new ItemSaveData(call.Item(asked.InventoryID)) { Locked = asked.Locked }));
        return new();
    }

    /// <summary>An item that is listed several times is sold only once.</summary>
    public InventoryModifyingResponseMessage SellItems(SellItemsRequestMessage asked)
    {
        Refusal.Unless(asked.InventoryIDs is { Count: > 0 }, InvalidItem);
        var proceeds = new SKUAmountAccumulator(Session);
        foreach (var item in asked.InventoryIDs.ConvertAll(call.Item).DistinctBy(item => item.InventoryID))
        {
            proceeds.AddAmount(item.GetTemplate(Session.Loader)?.GetSellRewards(item.Progress, Session.Loader));
            Remove(item, AccountingHelpers.SELL_ITEMS);
        }
        call.Changes.Grant(proceeds.GetTotalsAsSKUAmount(), AccountingHelpers.SELL_ITEMS);
        return new();
    }

    public InventoryModifyingResponseMessage DestroyItem(DestroyItemRequestMessage asked)
    {
        Remove(call.Item(asked.ItemInventoryID), AccountingHelpers.DESTROY_ITEM);
        return new();
    }

    private void Remove(ItemSaveData item, string source)
    {
        Refusal.Unless(!item.Locked, InvalidItem);
        call.Changes.Unequip(item, source);
        call.Changes.Apply(new ItemModification(ModificationType.Remove, item, source: source));
    }
}
