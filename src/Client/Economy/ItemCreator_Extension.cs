namespace MORV.Client;

/// <param name="created">The changes, applied already; null when it failed.</param>
public delegate void ItemCreatedCallback(bool success, VadivEdaServiceErrorCode result, InventoryModifyingResponseMessage? created);

/// <summary>The game's half of a creator: having the shop's item service grant its product.</summary>
public static class ItemCreator_Extension
{
    /// <param name="onItemCreated">Called once, if the request was sent.</param>
    /// <param name="displayList">Gets what the player has received.</param>
    /// <returns>Whether the request was sent.</returns>
    public static bool CreateItemViaService(
        this ItemCreator creator, ItemCreatedCallback? onItemCreated, int quantity, ICollection<DisplayInfo>? displayList = null)
    {
        var request = new CreateItemRequest { m_productID = creator.ProductID, m_quantity = quantity };
        return ServiceManager.Instance.SendCGSRequest(VADIV_EDA_API, "CreateItem", request, response =>
        {
            var answer = response is { StatusCode: WebResponseCodes.OK } ? response.Get<MORVVadivEdaResponse>() : null;
            var created = answer is { IsSuccessful: true } ? answer.m_mods : null;
            if (created is not null)
                creator.CreateItemFromServiceResponse(created, displayList);
            onItemCreated?.Invoke(created is not null, answer?.m_errorCode ?? VadivEdaServiceErrorCode.ServerResponseNull, created);
        }, blockPlayerInput: true);
    }

    // The game adds nothing by itself, not even a currency: only the service knows what was clamped, converted or refilled.
    private static void CreateItemFromServiceResponse(
        this ItemCreator creator, InventoryModifyingResponseMessage created, ICollection<DisplayInfo>? displayList)
    {
        PlayerDataManager.Instance.UpdateCache(creator.GetType().Name, created);
        if (displayList is not null)
        {
            created.GetDisplayInfos(GameManager.Session, displayList, new() { RollUpCurrencyConversions = true },
                mod => mod.Source is not (AccountingHelpers.TIERED_SPENDER or AccountingHelpers.STAMINA_RESTORE_REASON));
        }
    }
}
