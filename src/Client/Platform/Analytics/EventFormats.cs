using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using static BasicReflectionTypes;

namespace Platform.Reporting;

/// <summary>The fields of each event, with their names and types, from the files in <c>content/analytics</c>.</summary>
public sealed partial class EventFormats
{
    public const string ACCOUNTING_ANALYTICS_FORMATS_FILE = "AccountingAnalyticsFormats.xml";
    public const string ACTIVITY_ANALYTICS_FORMATS_FILE = "ActivityAnalyticsFormats.xml";
    public const string ANALYTICS_FORMATS_FILE = "AnalyticsFormats.xml";
    public const string FACEBOOK_ANALYTICS_FORMATS_FILE = "FacebookAnalyticsFormats.xml";
    public const string LOGINMANAGER_ANALYTICS_FORMATS_FILE = "LoginManagerAnalyticsFormats.xml";
    public const string DAILY_REWARD_ANALYTICS_FORMATS_FILE = "DailyRewardAnalyticsFormats.xml";
    public const string DYNAMIC_MONETIZATION_ANALYTICS_FORMATS_FILE = "DynamicMonetizationAnalyticsFormats.xml";
    public const string GOAL_ANALYTICS_FORMATS_FILE = "GoalAnalyticsFormats.xml";
    public const string LOGIN_ANALYTICS_FORMATS_FILE = "LoginAnalyticsFormats.xml";
    public const string INSTALLATTRIBUTION_ANALYTICS_FORMATS_FILE = "InstallAttributionAnalyticsFormats.xml";
    public const string MARKETING_ANALYTICS_FORMATS_FILE = "MarketingAnalyticsFormats.xml";
    public const string PATCHER_ANALYTICS_FORMATS_FILE = "PatcherAnalyticsFormats.xml";
    public const string PERSISTCLIENT_ANALYTICS_FORMATS_FILE = "PersistClientAnalyticsFormats.xml";
    public const string SEGMENTATION_ANALYTICS_FORMATS_FILE = "SegmentationAnalyticsFormats.xml";
    public const string VADIVEDA_ANALYTICS_FORMATS_FILE = "VadivEdaAnalyticsFormats.xml";
    public const string GAME_ANALYTICS_FORMATS_FILE = "GameAnalyticsFormats.xml";
    public const string GUILD_ANALYTICS_FORMATS_FILE = "GuildsAnalyticsFormats.xml";
    public const string TUTORIAL_ANALYTICS_FORMATS_FILE = "TutorialAnalyticsFormats.xml";

    private static readonly string[] sm_allFormatFiles =
    [
        ACCOUNTING_ANALYTICS_FORMATS_FILE, ACTIVITY_ANALYTICS_FORMATS_FILE, ANALYTICS_FORMATS_FILE, FACEBOOK_ANALYTICS_FORMATS_FILE,
        LOGINMANAGER_ANALYTICS_FORMATS_FILE, DAILY_REWARD_ANALYTICS_FORMATS_FILE, DYNAMIC_MONETIZATION_ANALYTICS_FORMATS_FILE,
        GOAL_ANALYTICS_FORMATS_FILE, LOGIN_ANALYTICS_FORMATS_FILE, INSTALLATTRIBUTION_ANALYTICS_FORMATS_FILE,
        MARKETING_ANALYTICS_FORMATS_FILE, PATCHER_ANALYTICS_FORMATS_FILE, PERSISTCLIENT_ANALYTICS_FORMATS_FILE,
        SEGMENTATION_ANALYTICS_FORMATS_FILE, VADIVEDA_ANALYTICS_FORMATS_FILE, GAME_ANALYTICS_FORMATS_FILE,
        GUILD_ANALYTICS_FORMATS_FILE, TUTORIAL_ANALYTICS_FORMATS_FILE,
    ];

    private readonly Dictionary<string, EventDef> m_eventTypes = [];
    private readonly HashSet<string> m_loaded = [];

    /// <summary>The priority of an event. Those of high priority are sent at once.</summary>
    public enum EventPriority { Low = 0, High = 1, Default = Low }

    [PublicAPI] public int Count => m_eventTypes.Count;

    /// <summary>Null if there is no format for the event.</summary>
    public EventDef? this[string? type] => type is null ? null : m_eventTypes.GetValueOrDefault(type);

    public static IReadOnlyList<string> GetAllFormatFiles() => sm_allFormatFiles;

    /// <summary>Returns the type for a type name in a format file.</summary>
    /// <returns>The type, and the maximum length of a text in bytes. 0 for no limit.</returns>
    /// <exception cref="ArgumentException">The type name is unknown.</exception>
    public static (Type Type, int ByteLimit) GetType(string typeName) => typeName.ToUpperInvariant() switch
    {
        "INTEGER" => (IntType, 0),
        "UNSIGNED" => (UIntType, 0),
        "BIGINT" => (ULongType, 0),
        "FLOAT" => (FloatType, 0),
        "VARCHAR" => (StringType, 0),
        "DATETIME" or "DATE" => (typeof(DateTime), 0),
        var other when LimitedText().Match(other) is { Success: true } match =>
            (StringType, int.TryParse(match.Groups[1].Value, CultureInfo.InvariantCulture, out var limit) ? limit : 0),
        _ => throw new ArgumentException("Unknown data_type", nameof(typeName)),
    };

    [PublicAPI]
    public bool EventExists(string? type) => this[type] is not null;

    public void LoadAllFormats(IEnumerable<string> fileNames)
    {
        foreach (var name in fileNames)
            LoadFormats(name);
    }

    /// <summary>Loads a format file, unless it is already loaded. Events that are already defined aren't changed.</summary>
    public void LoadFormats(string fileName)
    {
        if (m_loaded.Contains(fileName) || LoadFormatFile(fileName) is not { } text
            || XDocument.Parse(text).Element("Configurations") is not { } formats)
            return;
        foreach (var format in formats.Elements())
        {
            if (format.Attribute("event_type")?.Value is { } type && !m_eventTypes.ContainsKey(type))
                m_eventTypes[type] = new(PriorityOf(format), [.. format.Elements().Select(ReadField).OfType<FieldDef>()]);
        }
        m_loaded.Add(fileName);
    }

    /// <summary>Converts each value to the type of its field, in place.</summary>
    /// <returns>False if the values don't fit the event.</returns>
    public bool VerifyEvent(string type, object[]? values)
    {
        var count = values?.Length ?? 0;
        if (this[type] is not { } format || format.Fields.Count != count)
        {
            Analytics.SubSys.Error($"The event {type} with {count} values is dropped: no format describes it.");
            return false;
        }
        for (var index = 0; index < count; index++)
        {
            var field = format.Fields[index];
            try
            {
                values![index] = Convert.ChangeType(values[index], field.Type, CultureInfo.InvariantCulture) ?? "";
            }
            catch (OverflowException)
            {
                Analytics.SubSys.Error(
                    $"Failed to fit parameter to numeric range with type {field.Type} for event {type} field {field.Name}");
                return false;
            }
            catch (Exception fault) when (fault is InvalidCastException or FormatException)
            {
                Analytics.SubSys.Error($"Failed to convert parameter to {field.Type} for event {type} field {field.Name}");
                return false;
            }
        }
        return true;
    }

    public static string? LoadFormatFile(string fileName) =>
        Content.Load<string>($"analytics/{Path.GetFileNameWithoutExtension(fileName)}");

    private static EventPriority PriorityOf(XElement format) =>
        Enum.TryParse<EventPriority>(format.Attribute("priority")?.Value, out var priority) ? priority : EventPriority.Default;

    private static FieldDef? ReadField(XElement field) =>
        field.Attribute("name")?.Value is { } name && field.Attribute("data_type")?.Value is { } typeName && GetType(typeName) is var (type, limit)
            ? new(name, type, limit)
            : null;

    [GeneratedRegex(@"VARCHAR\(([0-9]+)\)")]
    private static partial Regex LimitedText();

    public sealed record EventDef(EventPriority Priority, IReadOnlyList<FieldDef> Fields);

    /// <param name="ByteLimit">0 for no limit.</param>
    public sealed record FieldDef(string Name, Type Type, int ByteLimit);
}
