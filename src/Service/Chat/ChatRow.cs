using SQLite;

namespace MORV.Service;

/// <summary>One line of chat.</summary>
[Table("chat")]
internal sealed class ChatRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    /// <summary>Empty: it is for one player alone.</summary>
    [Indexed]
    public string Channel { get; set; } = "";

    /// <summary>Of that one player; else empty.</summary>
    [Indexed]
    public string RecipientID { get; set; } = "";

    /// <summary>Empty: the service has written it.</summary>
    [Indexed]
    public string AuthorID { get; set; } = "";

    public string Text { get; set; } = "";

    /// <summary>Milliseconds since 1970. No two lines of a channel have the same.</summary>
    public long Created { get; set; }

    public bool IsFromSystem => AuthorID.Length == 0;

    public DateTime Time => TimeHelpers.MillisecondOffsetToDateTime(Created);
}
