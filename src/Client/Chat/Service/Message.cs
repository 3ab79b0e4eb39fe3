using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Platform.Chat;

/// <summary>A line of chat.</summary>
public class Message
{
    public const string APPROVED = "Approved";

    /// <summary>As everybody may read it.</summary>
    public string Text { get; set; } = "";

    /// <summary>As it was written; empty if the service doesn't tell.</summary>
    public string UnfilteredText { get; set; } = "";

    /// <summary>The service has written it.</summary>
    public bool FromSystem { get; set; }

    /// <summary>The service found fault with it.</summary>
    public bool Moderated { get; set; }

    /// <summary>Empty: it is for one player alone.</summary>
    public string ChannelName { get; set; } = "";

    /// <summary>By the service's clock, in UTC.</summary>
    public DateTime CreateTime { get; set; }

    /// <summary>Names it in a report. Lines of the service have none.</summary>
    public string ExternalID { get; set; } = "";

    /// <summary>Its author works for the makers of the game.</summary>
    public bool FromCSR { get; set; }

    /// <summary>The id of their handle; empty for lines of the service.</summary>
    public string AuthorID { get; set; } = "";

    public bool IsTell => ChannelName.Length == 0;

    /// <param name="record">One that holds a list in place of a text, or a time beyond the calendar, can't be read.</param>
    /// <param name="people">Whoever is described in it is added.</param>
    /// <returns>Null: it can't be read.</returns>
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

/// <summary>A line that the player has written to one other player.</summary>
public sealed class Tell : Message
{
    /// <summary>The id of their handle.</summary>
    public string RecipientID { get; set; } = "";

    protected override void Read(JObject record, ICollection<PlayerHandle> people)
    {
        base.Read(record, people);
        Text = TextOf(record, "messageSent");
        AuthorID = LocalPlayerHandle.Current?.ID ?? "";
        RecipientID = AddHandle(record["recipient"] as JObject, people);
    }
}
