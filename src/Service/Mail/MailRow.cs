using Newtonsoft.Json.Linq;
using Platform.Mailbox;
using SQLite;

namespace MORV.Service;

/// <summary>A message in a player's mailbox. Times are milliseconds since 1970.</summary>
[Table("mail")]
internal sealed class MailRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    [Unique]
    public string Key { get; set; } = "";

    [Indexed]
    public string PlayerID { get; set; } = "";

    /// <summary>Null for the game itself.</summary>
    [Indexed]
    public string? SenderID { get; set; }

    /// <summary>
    /// The <see cref="MailTemplate"/> if this is one of the game's own messages, otherwise 0. These messages are kept as
    /// <see cref="MailState.Gone"/>, so that none of them is sent twice.
    /// </summary>
    public int LetterTID { get; set; }

    public string Category { get; set; } = "";
    public bool IsUnread { get; set; } = true;
    public bool HighPriority { get; set; }
    public long Sent { get; set; }

    /// <summary>0 for never.</summary>
    public long Expires { get; set; }

    public MailState State { get; set; }

    /// <summary>The part of the message that its sender decides, as it was sent.</summary>
    public string Content { get; set; } = "";

    public string? Extra { get; set; }

    // The push notification for the receiver's devices. It is only stored, because this service doesn't send any.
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

/// <summary>Expired messages come back if it turns out that the clock was wrong.</summary>
internal enum MailState { Waiting, Expired, Gone }
