using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Takes stacks out of storage, to move them into the inventory or to sell them.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class StorageCalls(Call call)
{
    private GameSession Session => call.Session;

    public InventoryModifyingResponseMessage ClaimStorageItems(ClaimStorageItemsRequestMessage asked)
    {
        const string source = AccountingHelpers.CLAIM_STORAGE_ITEMS;
        var anyMoved = false;
        foreach (var (stack, template) in Stacks(asked.SKUs))
        {
            var fitting = Math.Min(stack.Balance, Session.ItemsSaveData.GetRoomFor(template));
            if (fitting == 0)
                continue;
            call.Changes.ChangeStorage(stack.ID, -fitting, source);
            for (var i = 0; i < fitting; i++)
                call.Changes.AddItem(template, source);
            anyMoved = true;
        }
        Refusal.Unless(anyMoved, Capped);
        return new();
    }

    public InventoryModifyingResponseMessage SellStorageItems(SellStorageItemsRequestMessage asked)
    {
        const string source = AccountingHelpers.SELL_STORAGE_ITEMS;
        foreach (var (stack, template) in Stacks(asked.SKUs))
        {
            call.Changes.ChangeStorage(stack.ID, -stack.Balance, source);
            new GrantContext(call.Changes, source)
                .Grant(template.GetSellRewards(template.GetStartingProgression(Session.Loader), Session.Loader), stack.Balance);
        }
        return new();
    }

    /// <summary>Returns the stacks for these SKUs. Duplicates are ignored.</summary>
    private List<(StorageItemSaveData, InventoryItemTemplate)> Stacks(List<string>? skus)
    {
        Refusal.Unless(skus is { Count: > 0 }, InvalidItem);
        return
        [
            .. from sku in skus.Distinct()
               let stack = Session.StorageSaveData.StorageItems.FirstOrDefault(stack => stack.ID == sku)
                   ?? throw new Refusal(InvalidItem)
               select (stack, stack.GetTemplate(Session) ?? throw new Refusal(InvalidItem)),
        ];
    }
}
