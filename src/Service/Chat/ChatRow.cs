using SQLite;

namespace MORV.Service;

/// <summary>One line of chat.</summary>
[Table("chat")]
internal sealed class ChatRow
{
    /// <summary>PERF: each game in a guild asks for what is new every few seconds, and the lines of all guilds lie in one table.</summary>
    private const string ROOM = "chat_room";

    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    /// <summary>Empty: it is for one player alone.</summary>
    [Indexed(ROOM, 0)]
    public string Channel { get; set; } = "";

    /// <summary>Of that one player; else empty.</summary>
    [Indexed(ROOM, 1)]
    public string RecipientID { get; set; } = "";

    /// <summary>Empty: the service has written it.</summary>
    [Indexed]
    public string AuthorID { get; set; } = "";

    public string Text { get; set; } = "";

    /// <summary>Milliseconds since 1970. No two lines of a channel have the same.</summary>
    [Indexed(ROOM, 2), Indexed]
    public long Created { get; set; }

    public bool IsFromSystem => AuthorID.Length == 0;

    public DateTime Time => TimeHelpers.MillisecondOffsetToDateTime(Created);
}
