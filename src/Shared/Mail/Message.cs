using Newtonsoft.Json.Linq;

namespace Platform.Mailbox;

/// <summary>A message in the mailbox, as the service stores and sends it.</summary>
public sealed class Message
{
    /// <summary>The category of messages that the game processes automatically. They are never shown to players.</summary>
    public const string AUTOMATIC_CATEGORY = "automatic";

    private const string HIGH = "high";

    public string? Category { get; set; }
    public bool Unread { get; set; }
    public bool HighPriority { get; set; }
    public DeletionMode DeleteMode { get; set; }

    /// <summary>In the service's own format.</summary>
    public string? CreateTime { get; set; }

    /// <summary>In Unix milliseconds; 0 if the message never expires.</summary>
    public ulong ExpirationTime { get; set; }

    public int DaysUntilExpiration { get; set; }
    public string? Key { get; set; }

    /// <summary>The id of the sender's handle, or null for a message from the game.</summary>
    public string? Sender { get; set; }

    /// <summary>If there is no sender, this can be "$" followed by the key of a localized text.</summary>
    public string? Subject { get; set; }

    /// <inheritdoc cref="Subject"/>
    public string? Body { get; set; }

    /// <summary>The name of the icon on the message's seal.</summary>
    public string? Icon { get; set; }

    public List<Attachment>? Attachments { get; set; }
    public JObject? Extra { get; set; }

    /// <summary>A push notification that is sent together with the message.</summary>
    public PNContent? PushNotificationContent { get; set; }

    [PublicAPI] public bool IsClientOnly => DeleteMode == DeletionMode.DELETE_BY_CLIENT_REQUIRED;

    public enum DeletionMode { CLIENT_IGNORED_ALL, CLIENT_IGNORED_NONE, DELETE_BY_CLIENT_REQUIRED }

    /// <returns>Null if a value has the wrong type. Attachments that can't be read are left out.</returns>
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

    /// <summary>Returns only the fields that the sender determines.</summary>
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

    /// <summary>Returns all fields, including those that the service adds.</summary>
    [PublicAPI]
    public string GetFullJSON() => ToFullObject().ToString(Formatting.None);

    /// <inheritdoc cref="GetFullJSON"/>
    public JObject ToFullObject()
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

    /// <returns>Empty if there is no push notification.</returns>
    public string GetPushNotificationMessageID(string appID) =>
        PushNotificationContent is { } content ? $"{PNContent.CONTENT_ROOT}{appID}/{content.ContentName}" : "";

    /// <returns>Null if there is no push notification.</returns>
    public string? GetPushNotificationReplacements() => PushNotificationContent is { } content
        ? new JObject(content.ContentReplacements.Select(gap => new JProperty(PNContent.TOKEN_PREFIX + gap.Key, gap.Value))).ToString(Formatting.None)
        : null;

    // A text may be null, but a number must not.
    private static string? Text(JObject json, string key) => json[key] is { Type: not JTokenType.Null } value ? value.ToObject<string>() : null;

    private static T Number<T>(JObject json, string key) where T : struct =>
        json[key] is not { } value ? default : value.Type == JTokenType.Null ? throw new FormatException($"{key} is null") : value.ToObject<T>();
}

/// <summary>A push notification from the "MailboxContent" table.</summary>
/// <param name="ContentName">The name that is sent to the service.</param>
/// <param name="ContentReplacements">The parameters of the text, with their values.</param>
public sealed record PNContent(
    string Name, string ContentName, string ContentTitle, string ContentBody, Dictionary<string, string> ContentReplacements)
{
    public const string CONTENT_ROOT = "/Mobile Client PN/";

    /// <summary>Precedes the name of each parameter that is sent to the service.</summary>
    public const string TOKEN_PREFIX = "";
}
