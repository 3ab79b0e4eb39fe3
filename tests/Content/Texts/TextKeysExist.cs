using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>Every text key that a template, a layout or the client's code refers to has a text.</summary>
internal sealed partial class TextKeysExist : IContentRule
{
    /// <summary>
    /// Matches what looks like a text key. In code it counts only where a key is expected, or if its section exists and it isn't the name
    /// of a placeholder.
    /// </summary>
    [GeneratedRegex("""(?<sure>\btext=|\bSetText\(|\bnew LocalizationText\()?(?<!"m_property": |Args?\()"(?!OPERATOR_)(?<key>[A-Z][A-Z0-9]*_[A-Z0-9_]+)"(?!\s*\+)""")]
    private static partial Regex QuotedKey { get; }

    [GeneratedRegex("""\btext="(?![A-Z][A-Z0-9]*_)(?<words>[^"]*\p{L}{2}[^"]*)""")]
    private static partial Regex PlainWords { get; }

    public void Check(ContentLibrary content, ContentReport report)
    {
        var matches = new PatternMatches();
        var client = Path.Combine(Repository.Content, "..", "src", "Client");
        foreach (var file in FilesOf(Repository.Content, "*.json").Concat(FilesOf(Repository.Content, "*.xml"))
            .Concat(FilesOf(client, "*.cs")))
        {
            var name = Path.GetRelativePath(Repository.Content, file);
            var text = File.ReadAllText(file);
            foreach (Match match in QuotedKey.Matches(text))
            {
                matches.Count(match.Groups["sure"].Value);
                var key = new STKey(match.Groups["key"].Value);
                StringTable.Instance.GetString(key, out var found);
                var isKey = match.Groups["sure"].Success || !file.EndsWith(".cs")
                    || StringTable.Instance.GetSection(key.Section) is not null;
                if (isKey && !found)
                    report.Error(name, $"Strings/{key.Section}.txt has no entry {key.Key}");
            }
            if (file.EndsWith(".xml") && PlainWords.Match(text) is { Success: true } words)
                report.Error(name, $"\"{words.Groups["words"]}\" belongs in a string table; write its key here");
        }
        matches.AssertAtLeast(("text=", 600), ("SetText(", 45), ("new LocalizationText(", 4));
    }

    /// <summary>Leaves out the formats of analytics events, whose names only look like text keys.</summary>
    private static IEnumerable<string> FilesOf(string folder, string pattern) =>
        Directory.EnumerateFiles(folder, pattern, SearchOption.AllDirectories).Where(file => !file.EndsWith("AnalyticsFormats.xml"));
}
