namespace MORV.Client;

// Commands for the player's inventory cards.
public sealed partial class CSRCommands
{
    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Adds a lot of card to inventory")]
    private void AddCards([CSRParameterTID(typeof(InventoryCardTemplate))] int cardTID, [CSRParameterIntRange(0, 100)] int count = 1)
    {
        if (cardTID != 0 && count >= 1)
            PlayerDataManager.Instance.CSRAddCards(cardTID, count, new CSRNetworkErrorHandler(() => AddCards(cardTID, count)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Prints card inventory to console")]
    private void PrintCardInventory()
    {
        foreach (var (cardTID, count) in Session.CardMappings)
            CSR.SubSys.Status($"{Session.Loader.LoadAsset<InventoryCardTemplate>(cardTID)?.name} TID: {cardTID} Count: {count}");
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Removes count of cards of a TID from inventory")]
    private void RemoveCards([CSRParameterTID(typeof(InventoryCardTemplate))] int cardTID, [CSRParameterIntRange(0, 200)] int count)
    {
        if (cardTID != 0 && count >= 1)
            PlayerDataManager.Instance.CSRRemoveCards(cardTID, count, new CSRNetworkErrorHandler(() => RemoveCards(cardTID, count)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Removes all cards from inventory")]
    private void RemoveAllCards() => PlayerDataManager.Instance.CSRRemoveAllCards(new CSRNetworkErrorHandler(RemoveAllCards));
}
