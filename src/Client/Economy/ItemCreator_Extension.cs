namespace MORV.Client;

/// <param name="created">The changes, which have already been applied; null if the creation failed.</param>
public delegate void ItemCreatedCallback(bool success, VadivEdaServiceErrorCode result, InventoryModifyingResponseMessage? created);

/// <summary>The client's part of an item creator: makes the shop's service grant the product.</summary>
public static class ItemCreator_Extension
{
    /// <summary>
    /// If the parameters contain the SKU of a bundle, the item is bought, and the service charges the price. Otherwise it is free, which
    /// only works for developers.
    /// </summary>
    /// <param name="onItemCreated">Called once, if the request was sent.</param>
    /// <param name="displayList">Receives what the player has been given.</param>
    /// <returns>Whether the request was sent.</returns>
    public static bool CreateItemViaService(this ItemCreator creator, ItemCreatedCallback? onItemCreated, ItemCreateParams createParams,
        ICollection<DisplayInfo>? displayList = null)
    {
        var sent = new ItemCreateParams(createParams);
        return VadivEdaService.Instance.CreateItem<MORVVadivEdaResponse>(creator.ProductID, sent, (success, answer) =>
        {
            try
            {
                if (success)
                    creator.CreateItemFromServiceResponse(answer!, sent, displayList);
            }
            finally
            {
                // This must always be called, because a caller that keeps waiting for it would block all further purchases.
                onItemCreated?.Invoke(success, answer?.ErrorCode ?? VadivEdaServiceErrorCode.ServerResponseNull, success ? answer!.Mods : null);
            }
        });
    }

    // The game itself adds nothing, not even a currency, because only the service knows what was limited, converted or refilled.
    private static void CreateItemFromServiceResponse(
        this ItemCreator creator, MORVVadivEdaResponse answer, ItemCreateParams createParams, ICollection<DisplayInfo>? displayList)
    {
        PlayerDataManager.Instance.UpdateCache(creator.GetType().Name, answer.Mods);
        if (displayList is null)
            return;
        if (answer.Mods is { } created)
        {
            created.GetDisplayInfos(GameManager.Session, displayList, new() { RollUpCurrencyConversions = true },
                mod => MORVActivityManager.GetFilterPredicate()(mod) && mod.Source != AccountingHelpers.STAMINA_RESTORE_REASON);
        }
        else
        {
            foreach (var info in creator.CreateDisplayInfo(GameManager.Session, createParams))
                displayList.Add(info);
        }
    }
}
