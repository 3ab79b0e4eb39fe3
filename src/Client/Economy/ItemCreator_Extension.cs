namespace MORV.Client;

/// <param name="created">The changes, applied already; null when it failed.</param>
public delegate void ItemCreatedCallback(bool success, VadivEdaServiceErrorCode result, InventoryModifyingResponseMessage? created);

/// <summary>The game's half of a creator: having the shop's service grant its product.</summary>
public static class ItemCreator_Extension
{
    /// <summary>
    /// With the SKU of a bundle in the parameters it is bought, and the service takes the price. Without one only a developer gets it.
    /// </summary>
    /// <param name="onItemCreated">Called once, if the request was sent.</param>
    /// <param name="displayList">Gets what the player has received.</param>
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
                // Whoever waits for it would hold up all further purchases.
                onItemCreated?.Invoke(success, answer?.m_errorCode ?? VadivEdaServiceErrorCode.ServerResponseNull, success ? answer!.m_mods : null);
            }
        });
    }

    // The game adds nothing by itself, not even a currency: only the service knows what was clamped, converted or refilled.
    private static void CreateItemFromServiceResponse(
        this ItemCreator creator, MORVVadivEdaResponse answer, ItemCreateParams createParams, ICollection<DisplayInfo>? displayList)
    {
        PlayerDataManager.Instance.UpdateCache(creator.GetType().Name, answer.m_mods);
        if (displayList is null)
            return;
        if (answer.m_mods is { } created)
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
