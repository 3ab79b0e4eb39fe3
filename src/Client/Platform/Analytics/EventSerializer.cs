using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.Reporting;

/// <summary>Converts events to and from the lines of the backup file. Lines written by older versions of the game can still be read.</summary>
internal static class EventSerializer
{
    public const string VERSION_PREFIX = "v";
    public const ushort VERSION = 4;
    public const string FIELD_SEPARATOR = ";";

    public static string ToString(Event it) => string.Join(FIELD_SEPARATOR,
        VERSION_PREFIX + VERSION.ToString(CultureInfo.InvariantCulture), it.TimeStamp, it.FormatType,
        it.SequenceId.ToString(CultureInfo.InvariantCulture), GetJsonDataString(it));

    public static string GetJsonDataString(Event it) => it.JsonData?.ToString(Formatting.None) ?? "{}";

    /// <returns>Null if the line isn't an event, or was written by a newer version of the game.</returns>
    public static Event? FromString(string line)
    {
        try
        {
            return VersionOf(line) switch
            {
                4 => Fields(line, 5) is [_, var time, var type, var number, var data]
                    ? Kept(type, Parse(data), time, int.TryParse(number, CultureInfo.InvariantCulture, out var sequence) ? sequence : 0)
                    : null,
                3 => Fields(line, 4) is [_, var time, var type, var data] ? Kept(type, Parse(data), time) : null,
                2 => Fields(line, 3) is [var time, var type, var data] ? Kept(type, Parse(data)[type] as JObject, time) : null,
                1 => FromObject(Parse(line)),
                _ => null,
            };
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static int VersionOf(string line)
    {
        if (line.Length == 0)
            return 0;
        if (!line.StartsWith(VERSION_PREFIX, StringComparison.Ordinal))
            return line[0] == '{' ? 1 : 2;
        return ushort.TryParse(line.Split(FIELD_SEPARATOR)[0][VERSION_PREFIX.Length..], CultureInfo.InvariantCulture, out var version) ? version : 0;
    }

    /// <summary>Splits a line into its fields. The last one contains the rest of the line, including any separators.</summary>
    private static string[] Fields(string line, int count) => line.Split(FIELD_SEPARATOR, count, StringSplitOptions.RemoveEmptyEntries);

    private static Event? FromObject(JObject data)
    {
        var type = (string?)(data["event_type"] as JValue);
        data.Remove("event_type");
        return type is null ? null : Kept(type, data, "");
    }

    private static Event Kept(string type, JObject? data, string time, int sequence = 0) =>
        new(type, data, sequence, Event.EventSource.BackupFile, time);

    /// <summary>
    /// Parses the event's data. Texts that look like dates aren't converted, because the service recognises repeated events by their exact
    /// data.
    /// </summary>
    private static JObject Parse(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        return JObject.Load(reader);
    }
}
