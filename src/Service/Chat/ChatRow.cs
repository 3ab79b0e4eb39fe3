using SQLite;

namespace MORV.Service;

/// <summary>One line of chat.</summary>
[Table("chat")]
internal sealed class ChatRow
{
    /// <summary>PERF: an index, because each game in a guild asks for new lines every few seconds, and all guilds share one table.</summary>
    private const string ROOM = "chat_room";

    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    /// <summary>Empty for a private message to one player.</summary>
    [Indexed(ROOM, 0)]
    public string Channel { get; set; } = "";

    /// <summary>The receiver of a private message; otherwise empty.</summary>
    [Indexed(ROOM, 1)]
    public string RecipientID { get; set; } = "";

    /// <summary>Empty if the service has written the line.</summary>
    [Indexed]
    public string AuthorID { get; set; } = "";

    public string Text { get; set; } = "";

    /// <summary>Milliseconds since 1970. Unique within a channel.</summary>
    [Indexed(ROOM, 2), Indexed]
    public long Created { get; set; }

    public bool IsFromSystem => AuthorID.Length == 0;

    public DateTime Time => TimeHelpers.MillisecondOffsetToDateTime(Created);
}
