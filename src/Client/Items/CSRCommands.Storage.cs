namespace MORV.Client;

// Commands for the player's storage.
public sealed partial class CSRCommands
{
    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Prints out the contents of the storage")]
    private void PrintStorage()
    {
        foreach (var stack in Session.StorageSaveData.StorageItems)
            CSR.SubSys.Status($"SKU={stack.ID} Balance={stack.Balance}");
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Sells items in the storage")]
    private void SellStorageItems([CSRParameterOption(typeof(CSRCommands), nameof(ItemTypesByName))] string itemSKU) =>
        PlayerDataManager.Instance.SellStorageItems(itemSKU, null, new CSRNetworkErrorHandler(() => SellStorageItems(itemSKU)));

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Claims items in the storage")]
    private void ClaimStorageItems([CSRParameterOption(typeof(CSRCommands), nameof(ItemTypesByName))] string itemSKU) =>
        PlayerDataManager.Instance.ClaimStorageItems(itemSKU, null, new CSRNetworkErrorHandler(() => ClaimStorageItems(itemSKU)));
}
