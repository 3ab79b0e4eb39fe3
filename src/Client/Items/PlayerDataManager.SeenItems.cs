namespace MORV.Client;

// An item is new until the player has looked at it. The marks wait here until a poll has brought them to the service.
public sealed partial class PlayerDataManager
{
    private readonly HashSet<string> m_itemsToMarkSeen = [];

    public bool IsItemUnseen(string inventoryID) =>
        !m_itemsToMarkSeen.Contains(inventoryID) && Session.AlertsSaveData.UnseenItemInvIDs.Contains(inventoryID);

    public void MarkItemSeen(string inventoryID)
    {
        if (IsItemUnseen(inventoryID))
            m_itemsToMarkSeen.Add(inventoryID);
    }

    [StartsWithGame]
    private void AddMarkSeenPoll() => OnPollsStart += StartMarkSeenPoll;

    private void StartMarkSeenPoll()
    {
        const string function = "PollForMarkSeen";
        StartPoll(new ServicePollingItem(1, function, (_, answer) => ApplyPollAnswer(function, function, answer), HasUnsentMarks)
        {
            RequestDataProvider = () => new MarkSeenRequestMessage { ItemsToMarkViewed = [.. m_itemsToMarkSeen] },
        });
    }

    private bool HasUnsentMarks()
    {
        if (m_itemsToMarkSeen.Count > 0)
            m_itemsToMarkSeen.IntersectWith(Session.AlertsSaveData.UnseenItemInvIDs);
        return m_itemsToMarkSeen.Count > 0;
    }
}
