using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Platform.Chat;

/// <summary>A chat message.</summary>
public class Message
{
    public const string APPROVED = "Approved";

    /// <summary>The text after the language filter.</summary>
    public string Text { get; set; } = "";

    /// <summary>The text as it was written; empty if the service doesn't provide it.</summary>
    public string UnfilteredText { get; set; } = "";

    /// <summary>Whether the service itself wrote the message.</summary>
    public bool FromSystem { get; set; }

    /// <summary>Whether the service objected to the message.</summary>
    public bool Moderated { get; set; }

    /// <summary>Empty for a private message.</summary>
    public string ChannelName { get; set; } = "";

    /// <summary>The service's time, in UTC.</summary>
    public DateTime CreateTime { get; set; }

    /// <summary>Identifies the message when it is reported. Empty for messages of the service.</summary>
    public string ExternalID { get; set; } = "";

    /// <summary>Whether the author works for the makers of the game.</summary>
    public bool FromCSR { get; set; }

    /// <summary>The id of the author's handle; empty for messages of the service.</summary>
    public string AuthorID { get; set; } = "";

    [PublicAPI] public bool IsTell => ChannelName.Length == 0;

    /// <param name="people">The players described in the message are added to it.</param>
    /// <returns>Null if the message can't be read, for example because a text is a list, or a time is out of range.</returns>
    public static T? FromJSON<T>(JToken record, ICollection<PlayerHandle> people) where T : Message, new()
    {
        try
        {
            var message = new T();
            message.Read((JObject)record, people);
            return message;
        }
        catch (Exception fault) when (fault is ArgumentException or FormatException or InvalidCastException)
        {
            return null;
        }
    }

    protected virtual void Read(JObject record, ICollection<PlayerHandle> people)
    {
        Text = TextOf(record, "message");
        UnfilteredText = TextOf(record, "messageUnfiltered");
        FromSystem = FlagOf(record, "systemMessage");
        Moderated = TextOf(record, "status") != APPROVED;
        ChannelName = TextOf(record, "channelName");
        CreateTime = DateTime.UnixEpoch.AddMilliseconds(
            long.TryParse(TextOf(record, "createTime"), CultureInfo.InvariantCulture, out var milliseconds) ? milliseconds : 0);
        if (FromSystem)
            return;

        ExternalID = TextOf(record, "externalMessageId");
        FromCSR = FlagOf(record, "zlRepresentitive");
        AuthorID = AddHandle(record, people);
    }

    protected static string TextOf(JObject record, string key) => (string?)record[key] ?? "";

    /// <returns>The id of the handle that the record describes; empty if there is none.</returns>
    protected static string AddHandle(JObject? record, ICollection<PlayerHandle> people)
    {
        if (record is null || PlayerHandle.CreateFromJSON(record) is not { } handle)
            return "";
        people.Add(handle);
        return handle.ID;
    }

    private static bool FlagOf(JObject record, string key) => TextOf(record, key).Equals("true", StringComparison.OrdinalIgnoreCase);
}

/// <summary>A private message that the player has written to another player.</summary>
public sealed class Tell : Message
{
    /// <summary>The id of the recipient's handle.</summary>
    public string RecipientID { get; set; } = "";

    protected override void Read(JObject record, ICollection<PlayerHandle> people)
    {
        base.Read(record, people);
        Text = TextOf(record, "messageSent");
        AuthorID = LocalPlayerHandle.Current?.ID ?? "";
        RecipientID = AddHandle(record["recipient"] as JObject, people);
    }
}
