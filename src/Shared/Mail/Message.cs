using Newtonsoft.Json.Linq;

namespace Platform.Mailbox;

/// <summary>A letter as it lies in the mailbox of the service, and as it travels.</summary>
public sealed class Message
{
    /// <summary>The category of messages that the game carries out itself. No player ever sees one.</summary>
    public const string AUTOMATIC_CATEGORY = "automatic";

    private const string HIGH = "high";

    public string? Category { get; set; }
    public bool Unread { get; set; }
    public bool HighPriority { get; set; }
    public DeletionMode DeleteMode { get; set; }

    /// <summary>As the service writes it.</summary>
    public string? CreateTime { get; set; }

    /// <summary>In Unix milliseconds; 0: it keeps for ever.</summary>
    public ulong ExpirationTime { get; set; }

    public int DaysUntilExpiration { get; set; }
    public string? Key { get; set; }

    /// <summary>The id of a player's handle; null for a letter from the game.</summary>
    public string? Sender { get; set; }

    /// <summary>Without a sender, "$" and the key of a text stand for that text.</summary>
    public string? Subject { get; set; }

    /// <inheritdoc cref="Subject"/>
    public string? Body { get; set; }

    /// <summary>The name of the sign on its seal.</summary>
    public string? Icon { get; set; }

    public List<Attachment>? Attachments { get; set; }
    public JObject? Extra { get; set; }

    /// <summary>A notice for the receiver's device, sent along with it.</summary>
    public PNContent? PushNotificationContent { get; set; }

    public bool IsClientOnly => DeleteMode == DeletionMode.DELETE_BY_CLIENT_REQUIRED;

    public enum DeletionMode { CLIENT_IGNORED_ALL, CLIENT_IGNORED_NONE, DELETE_BY_CLIENT_REQUIRED }

    /// <returns>Null: one of its values is of the wrong kind. Attachments that can't be read are only left out.</returns>
    public static Message? CreateMessageFromJson(JObject answer)
    {
        try
        {
            return new()
            {
                Category = Text(answer, "category"),
                Unread = string.Equals(Text(answer, "unread"), "true", StringComparison.OrdinalIgnoreCase),
                HighPriority = Text(answer, "priority") == HIGH,
                DeleteMode = (DeletionMode)Number<int>(answer, "deleteMode"),
                CreateTime = Text(answer, "createTime"),
                ExpirationTime = Number<ulong>(answer, "expirationTime"),
                DaysUntilExpiration = Number<int>(answer, "daysUntilExpiration"),
                Key = Text(answer, "messageKey"),
                Sender = Text(answer, "sender"),
                Subject = Text(answer, "subject"),
                Body = Text(answer, "body"),
                Icon = Text(answer, "icon"),
                Attachments = Attachment.CreateAttachmentListFromJson(answer),
                Extra = answer["extra"] is { Type: not JTokenType.Null } extra ? (JObject)extra : null,
            };
        }
        catch (Exception fault) when (fault is JsonException or FormatException or OverflowException or ArgumentException or InvalidCastException)
        {
            return null;
        }
    }

    /// <summary>What its sender decides.</summary>
    public JObject GetJSONBasic()
    {
        var json = new JObject { ["sender"] = Sender, ["subject"] = Subject, ["body"] = Body };
        if (Icon is not null)
            json["icon"] = Icon;
        if (Attachments is not null)
            json["action"] = Attachment.GetJSONForSend(Attachments);
        return json;
    }

    public string GetJSONForSend() => GetJSONBasic().ToString(Formatting.None);

    /// <summary>With what the service adds.</summary>
    public JObject GetFullJSON()
    {
        var json = GetJSONBasic();
        json["category"] = Category;
        json["unread"] = Unread ? "true" : "false";
        json["priority"] = HighPriority ? HIGH : "low";
        json["deleteMode"] = (int)DeleteMode;
        json["createTime"] = CreateTime;
        json["expirationTime"] = ExpirationTime;
        json["daysUntilExpiration"] = DaysUntilExpiration;
        json["messageKey"] = Key;
        json["extra"] = Extra;
        return json;
    }

    /// <returns>Empty: no notice goes with it.</returns>
    public string GetPushNotificationMessageID(string appID) =>
        PushNotificationContent is { } content ? $"{PNContent.CONTENT_ROOT}{appID}/{content.ContentName}" : "";

    /// <returns>Null: no notice goes with it.</returns>
    public string? GetPushNotificationReplacements() => PushNotificationContent is { } content
        ? new JObject(content.ContentReplacements.Select(gap => new JProperty(gap.Key, gap.Value))).ToString(Formatting.None)
        : null;

    // A null is no text, but it isn't a number either.
    private static string? Text(JObject json, string key) => json[key] is { Type: not JTokenType.Null } value ? value.ToObject<string>() : null;

    private static T Number<T>(JObject json, string key) where T : struct =>
        json[key] is not { } value ? default : value.Type == JTokenType.Null ? throw new FormatException($"{key} is null") : value.ToObject<T>();
}

/// <summary>One notice of the table "MailboxContent".</summary>
/// <param name="ContentName">Its name on the wire.</param>
/// <param name="ContentReplacements">The gaps of its text, and what fills them.</param>
public sealed record PNContent(
    string Name, string ContentName, string ContentTitle, string ContentBody, Dictionary<string, string> ContentReplacements)
{
    public const string CONTENT_ROOT = "/Mobile Client PN/";
}
