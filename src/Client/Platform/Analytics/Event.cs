using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Platform.Reporting;

/// <summary>Something that has happened in the game, as it is sent and kept.</summary>
/// <param name="SequenceId">Counts the player's events; 0 while nobody is known.</param>
/// <param name="TimeStamp">Milliseconds since 1970; "": now.</param>
internal sealed record Event(string FormatType, JObject? JsonData, int SequenceId, Event.EventSource Source, string TimeStamp)
{
    /// <summary>Made by this run, or kept by an earlier one or while the service was away.</summary>
    public enum EventSource { InitialCreation, BackupFile }

    public string TimeStamp { get; init; } = TimeStamp.Length > 0
        ? TimeStamp
        : new DateTimeOffset(Clock.UtcNow).ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture);

    /// <summary>A value that doesn't fit its field is told as text, and text that is too long is cut.</summary>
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
