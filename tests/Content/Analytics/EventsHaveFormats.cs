using System.Text.RegularExpressions;
using Platform.Reporting;

namespace MORV.Tests;

/// <summary>Every analytics event in the code must have a format in <c>analytics</c>, because events without one are dropped.</summary>
internal sealed partial class EventsHaveFormats : IContentRule
{
    private static readonly string[] sm_projects = ["Client", "Shared"];

    /// <summary>Matches the calls that send events. The first argument is the event's name, or the constant that holds it.</summary>
    [GeneratedRegex("""\b(?<way>LogEvent|LogEventFromAnyThread|Log|Report)\(\s*(?:\w+\.)?("(?<name>[A-Z][A-Z0-9_]+)"|(?<constant>[A-Z][A-Z0-9_]{3,}))\s*[,)]""")]
    private static partial Regex Told { get; }

    [GeneratedRegex("""\b(?<constant>[A-Z][A-Z0-9_]{3,}) = "(?<name>[A-Z][A-Z0-9_]+)"[,;]""")]
    private static partial Regex Constant { get; }

    public void Check(ContentLibrary content, ContentReport report)
    {
        var formats = new EventFormats();
        formats.LoadAllFormats(EventFormats.GetAllFormatFiles());
        foreach (var file in EventFormats.GetAllFormatFiles().Where(file => content.Index.ReadText($"analytics/{file}") is null))
            report.Error($"analytics/{file}", "is missing");

        var sources = sm_projects.Select(project => Path.Combine(Repository.Content, "..", "src", project))
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories))
            .ToDictionary(file => file, File.ReadAllText);
        var constants = sources.Values.SelectMany(text => Constant.Matches(text))
            .ToLookup(match => match.Groups["constant"].Value, match => match.Groups["name"].Value);
        var matches = new PatternMatches();
        foreach (var (file, text) in sources)
        {
            foreach (Match match in Told.Matches(text))
            {
                string[] names = match.Groups["name"].Success ? [match.Groups["name"].Value] : [.. constants[match.Groups["constant"].Value]];
                if (names is [])
                    continue;
                matches.Count(match.Groups["way"].Value);
                if (!names.Any(formats.EventExists))
                    report.Error(Path.GetRelativePath(Repository.Content, file), $"reports the event {names[0]}, which no file in analytics describes");
            }
        }
        matches.AssertAtLeast(("LogEvent", 10), ("LogEventFromAnyThread", 1), ("Log", 12), ("Report", 3));
    }
}
