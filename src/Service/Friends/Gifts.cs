using SQLite;

namespace MORV.Service;

/// <summary>The rules for gifts between friends, which are the same for real players and inhabitants.</summary>
internal sealed class Gifts(SQLiteConnection database, FriendSettings settings)
{
    /// <summary>Returns the gifts that were collected, but not yet added to the player's state.</summary>
    public static List<GiftRow> Undelivered(SQLiteConnection database, string playerID) => database.Query<GiftRow>(
        "SELECT * FROM gifts WHERE ReceiverID = ? AND CollectedDay IS NOT NULL AND NOT IsDelivered ORDER BY Row", playerID);

    /// <summary>Returns the gifts that the player can collect, oldest first.</summary>
    public List<GiftRow> WaitingFor(string playerID) =>
        database.Query<GiftRow>("SELECT * FROM gifts WHERE ReceiverID = ? AND CollectedDay IS NULL ORDER BY Row", playerID);

    public List<GiftRow> SentToday(string playerID, DateTime now) =>
        database.Query<GiftRow>("SELECT * FROM gifts WHERE SenderID = ?1 AND ReceiverID <> ?1 AND SentDay = ?2", playerID, DayOf(now));

    public SocialGiftStats StatsOf(string playerID, FriendSettings.GiftType type, DateTime now)
    {
        var sent = SentToday(playerID, now).FindAll(gift => gift.Name == type.m_name);
        var received = database.Query<GiftRow>(
            "SELECT * FROM gifts WHERE ReceiverID = ? AND Name = ? AND CollectedDay = ?", playerID, type.m_name, DayOf(now));
        return new(
            type.m_maxReceivedQuantity, type.m_maxSentQuantity, received.Count, sent.Count, received.Sum(gift => gift.Quantity),
            sent.Sum(gift => gift.Quantity));
    }

    /// <returns>False if this friend has already got one today, or the sender has reached the daily limit.</returns>
    public bool Send(string playerID, string friendID, FriendSettings.GiftType type, DateTime now)
    {
        var sent = SentToday(playerID, now).FindAll(gift => gift.Name == type.m_name);
        if (sent.Exists(gift => gift.ReceiverID == friendID) || !Fits(sent.Sum(gift => gift.Quantity) + type.m_quantity, type.m_maxSentQuantity))
            return false;
        database.Insert(NewGift(playerID, friendID, type, type.m_quantity, now));
        return true;
    }

    /// <returns>The sender's reward, which counts as collected already; null if there is none.</returns>
    public GiftRow? SendToAll(string playerID, IEnumerable<string> friendIDs, FriendSettings.GiftType type, DateTime now)
    {
        var sent = friendIDs.Count(friendID => Send(playerID, friendID, type, now));
        if (sent == 0 || type.m_senderQuantity <= 0 || WasThankedToday(playerID, type, now)
            || !Fits(StatsOf(playerID, type, now).QuantityReceived + type.m_senderQuantity, type.m_maxReceivedQuantity))
            return null;

        var thanks = NewGift(playerID, playerID, type, type.m_senderQuantity, now);
        thanks.CollectedDay = DayOf(now);
        database.Insert(thanks);
        return thanks;
    }

    /// <summary>Collects as many gifts as the daily limits allow. The others stay available.</summary>
    public List<GiftRow> Collect(string playerID, Predicate<GiftRow> isWanted, DateTime now)
    {
        List<GiftRow> collected = [];
        foreach (var gift in WaitingFor(playerID).FindAll(isWanted))
        {
            if (settings.m_giftTypes.Find(kind => kind.m_name == gift.Name) is { } type
                && !Fits(StatsOf(playerID, type, now).QuantityReceived + gift.Quantity, type.m_maxReceivedQuantity))
                continue;
            gift.CollectedDay = DayOf(now);
            database.Update(gift);
            collected.Add(gift);
        }
        return collected;
    }

    /// <summary>Corrects days in the future, which come from a wrong clock, and deletes old gifts, except for those still to be delivered.</summary>
    public void Tidy(string playerID, DateTime now)
    {
        var today = DayOf(now);
        database.Execute("UPDATE gifts SET SentDay = ?1 WHERE ?2 IN (SenderID, ReceiverID) AND SentDay > ?1", today, playerID);
        database.Execute("UPDATE gifts SET CollectedDay = ?1 WHERE ReceiverID = ?2 AND CollectedDay > ?1", today, playerID);
        database.Execute(
            "DELETE FROM gifts WHERE CollectedDay IS NULL AND SentDay < ? OR IsDelivered AND CollectedDay < ?",
            today - settings.m_daysGiftsWait, today);
    }

    private static int DayOf(DateTime utc) => (utc - DateTime.UnixEpoch).Days;

    private static bool Fits(int quantity, int limit) => limit == 0 || quantity <= limit;

    private static GiftRow NewGift(string senderID, string receiverID, FriendSettings.GiftType type, int quantity, DateTime now) => new()
    {
        SenderID = senderID,
        ReceiverID = receiverID,
        Name = type.m_name,
        SKU = type.m_sku,
        Quantity = quantity,
        SentDay = DayOf(now),
    };

    /// <summary>
    /// Whether the player has got today's reward for sending, which is a gift to themselves. The gifts to others don't tell: they are deleted
    /// together with their receiver.
    /// </summary>
    private bool WasThankedToday(string playerID, FriendSettings.GiftType type, DateTime now) => database.ExecuteScalar<int>(
        "SELECT COUNT(*) FROM gifts WHERE SenderID = ?1 AND ReceiverID = ?1 AND Name = ?2 AND SentDay = ?3", playerID, type.m_name, DayOf(now)) > 0;
}
