using Newtonsoft.Json.Linq;
using Platform.Mailbox;
using SQLite;

namespace MORV.Service;

/// <summary>One letter in a player's mailbox. Times are milliseconds since 1970.</summary>
[Table("mail")]
internal sealed class MailRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    [Unique]
    public string Key { get; set; } = "";

    [Indexed]
    public string PlayerID { get; set; } = "";

    /// <summary>Null: the game itself.</summary>
    [Indexed]
    public string? SenderID { get; set; }

    /// <summary>The letter of the game's own that it is; 0: none. One that comes once is kept as <see cref="MailState.Gone"/>.</summary>
    public int LetterTID { get; set; }

    public string Category { get; set; } = "";
    public bool IsUnread { get; set; } = true;
    public bool HighPriority { get; set; }
    public long Sent { get; set; }

    /// <summary>0: never.</summary>
    public long Expires { get; set; }

    public MailState State { get; set; }

    /// <summary>What its sender decides, as it travels.</summary>
    public string Content { get; set; } = "";

    public string? Extra { get; set; }

    // The notice for the receiver's device. Nobody sends one from here.
    public string? PNMessageID { get; set; }
    public string? PNTokens { get; set; }

    public Message ToMessage(DateTime now)
    {
        var message = Message.CreateMessageFromJson(JObject.Parse(Content))!;
        message.Key = Key;
        message.Category = Category;
        message.Unread = IsUnread;
        message.HighPriority = HighPriority;
        message.CreateTime = $"{DateTime.UnixEpoch.AddMilliseconds(Sent):s}Z";
        message.ExpirationTime = (ulong)Expires;
        message.DaysUntilExpiration = Expires == 0 ? 0 : Math.Max(0, (int)(DateTime.UnixEpoch.AddMilliseconds(Expires) - now).TotalDays);
        message.Extra = Extra is null ? null : JObject.Parse(Extra);
        return message;
    }
}

/// <summary>What has expired comes back if the clock was only wrong.</summary>
internal enum MailState { Waiting, Expired, Gone }
