using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Platform.Reporting;

/// <summary>An analytics event, in the form in which it is sent and stored.</summary>
/// <param name="SequenceId">The number of the event for this player. 0 while no player is known.</param>
/// <param name="TimeStamp">In milliseconds since 1970. If empty, the current time is used.</param>
internal sealed record Event(string FormatType, JObject? JsonData, int SequenceId, Event.EventSource Source, string TimeStamp)
{
    /// <summary>Whether the event was created just now, or read from the backup file.</summary>
    public enum EventSource { InitialCreation, BackupFile }

    public string TimeStamp { get; init; } = TimeStamp.Length > 0
        ? TimeStamp
        : new DateTimeOffset(Clock.UtcNow).ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture);

    /// <summary>Creates an event. Values that don't fit their field are converted to text, and texts that are too long are cut off.</summary>
    public static Event Create(string type, int sequenceID, IReadOnlyList<EventFormats.FieldDef> fields, object[] values)
    {
        var data = new JObject();
        foreach (var (field, value) in fields.Zip(values))
            data.Add(field.Name, JToken.FromObject(Convert(field, value)));
        return new(type, data, sequenceID, EventSource.InitialCreation, "");
    }

    public override string ToString() => EventSerializer.ToString(this);

    private static object Convert(EventFormats.FieldDef field, object value)
    {
        object told;
        try
        {
            told = System.Convert.ChangeType(value, field.Type, CultureInfo.InvariantCulture);
        }
        catch (Exception fault) when (fault is InvalidCastException or OverflowException or FormatException)
        {
            told = System.Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
        }
        return told is string text && field.ByteLimit > 0 ? text.ExtractWithByteLimit(field.ByteLimit) : told;
    }
}
