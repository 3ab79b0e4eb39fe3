using SQLite;

namespace MORV.Service;

/// <summary>The lines of one channel, or the private messages to one player.</summary>
internal sealed class ChatRoom
{
    private readonly SQLiteConnection m_database;
    private readonly DateTime m_now;
    private readonly string m_channel, m_recipientID;

    private ChatRoom(Transaction transaction, string channel, string recipientID)
    {
        m_database = transaction.Database;
        m_now = transaction.UtcNow;
        m_channel = channel;
        m_recipientID = recipientID;
        Tidy(ChatSettings.Of(transaction.Catalogue.Loader));
    }

    public static ChatRoom OfChannel(Transaction transaction, string channel) => new(transaction, channel, "");

    public static ChatRoom OfPlayer(Transaction transaction, string playerID) => new(transaction, "", playerID);

    /// <summary>Returns the lines after this time, oldest first.</summary>
    /// <param name="most">The maximum number of lines. If there are more, the newest are returned.</param>
    public List<ChatRow> Since(long time, int most = int.MaxValue)
    {
        var rows = m_database.Query<ChatRow>(
            "SELECT * FROM chat WHERE Channel = ? AND RecipientID = ? AND Created > ? ORDER BY Created DESC LIMIT ?",
            m_channel, m_recipientID, time, most);
        rows.Reverse();
        return rows;
    }

    public ChatRow Say(string authorID, string text, DateTime? time = null)
    {
        var row = new ChatRow
        {
            Channel = m_channel,
            RecipientID = m_recipientID,
            AuthorID = authorID,
            Text = text,
            Created = (time ?? m_now).ToUnixMS(),
        };
        while (m_database.ExecuteScalar<int>(
            "SELECT COUNT(*) FROM chat WHERE Channel = ? AND RecipientID = ? AND Created = ?", m_channel, m_recipientID, row.Created) > 0)
            row.Created++;
        m_database.Insert(row);
        return row;
    }

    /// <summary>Adds a line in the name of the service.</summary>
    /// <param name="line">One of <see cref="Platform.Guilds.GuildEventLine"/>.</param>
    /// <param name="time">Null for now.</param>
    public ChatRow Announce(string line, DateTime? time = null) => Say("", line, time);

    /// <summary>
    /// Deletes old lines, even of guilds that no longer exist, and the oldest private messages of an author who has sent too many. Lines from
    /// the future (a wrong clock) are moved to the present.
    /// </summary>
    private void Tidy(ChatSettings settings)
    {
        var now = m_now.ToUnixMS();
        var newest = m_database.ExecuteScalar<long>(
            "SELECT MAX(Created) FROM chat WHERE Channel = ? AND RecipientID = ?", m_channel, m_recipientID);
        if (ClockBounds.IsAhead(TimeHelpers.MillisecondOffsetToDateTime(newest), m_now))
        {
            m_database.Execute(
                "UPDATE chat SET Created = Created - ? WHERE Channel = ? AND RecipientID = ? AND Created > ?",
                newest - now, m_channel, m_recipientID, now);
        }
        m_database.Execute("DELETE FROM chat WHERE Created < ?", m_now.AddDays(-settings.m_daysKept).ToUnixMS());
        if (m_channel.Length > 0)
            return;
        m_database.Execute(
            """
            DELETE FROM chat WHERE Row IN (SELECT Row FROM (
                SELECT Row, ROW_NUMBER() OVER (PARTITION BY AuthorID ORDER BY Created DESC, Row DESC) AS Place
                FROM chat WHERE Channel = '' AND RecipientID = ?) WHERE Place > ?)
            """,
            m_recipientID, settings.m_mostPrivateMessages);
    }
}
