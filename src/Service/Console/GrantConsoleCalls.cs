using Platform.Accounting;

namespace MORV.Service;

/// <summary>Lets developers grant themselves anything.</summary>
[Api(PLAYER_DATA_SERVICE, Developer = true)]
internal sealed class GrantConsoleCalls(Call call)
{
    public InventoryModifyingResponseMessage CSRAddItems(CSRAddItemsRequestMessage asked) => Award(asked.SKUs);

    public InventoryModifyingResponseMessage CSRAwardSKU(CSRAwardSKURequestMessage asked) => Award(asked.SKUs);

    public InventoryModifyingResponseMessage CSROpenLootBox(CSROpenLootBoxRequestMessage asked)
    {
        var loader = call.Session.Loader;
        var box = loader.LoadAsset<LootBoxBase>(asked.LootBoxTID)
            ?? call.Session.ItemFactory.GetCreator<LootBoxCreator>(asked.LootBoxSKU)?.GetTemplate(loader)
            ?? throw new Refusal(PlayerDataResponseStatus.InvalidLootbox);
        var context = new GrantContext(call.Changes, AccountingHelpers.CSR_OPEN_LOOT_BOX, LedgerReason.CSR)
        {
            LootDescriptorTIDs = asked.DynamicDescriptorTIDs,
        };
        for (var left = Math.Clamp(asked.Count, 1, MORVConsts.COUNT_EXCEEDED_LIMIT); left > 0; left--)
            LootBoxCreator.Open(context, box);
        return new();
    }

    private InventoryModifyingResponseMessage Award(List<SKUAmount>? amounts)
    {
        Refusal.Unless(amounts?.TrueForAll(IsGrantable) == true, PlayerDataResponseStatus.InvalidRequest);
        new GrantContext(call.Changes, AccountingHelpers.CSR_AWARD_SKU, LedgerReason.CSR).Grant(amounts);
        return new();
    }

    /// <summary>Loot boxes are rolled one by one, so their number is limited to what a call can finish.</summary>
    private bool IsGrantable(SKUAmount? amount) => amount?.GetCreator(call.Session) is { } creator
        && (creator is not LootBoxCreator || amount.Amount <= MORVConsts.COUNT_EXCEEDED_LIMIT);
}
