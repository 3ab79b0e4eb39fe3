using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>Every key that a template, a layout or the client's code names has its words.</summary>
internal sealed partial class TextKeysExist : IContentRule
{
    /// <summary>In code, what looks like a key counts only where one is wanted, or if there is such a section and it names no gap.</summary>
    [GeneratedRegex("""(?<sure>\btext=|\bSetText\(|\bnew LocalizationText\()?(?<!"m_property": |Args?\()"(?!OPERATOR_)(?<key>[A-Z][A-Z0-9]*_[A-Z0-9_]+)"(?!\s*\+)""")]
    private static partial Regex QuotedKey { get; }

    [GeneratedRegex("""\btext="(?![A-Z][A-Z0-9]*_)(?<words>[^"]*\p{L}{2}[^"]*)""")]
    private static partial Regex PlainWords { get; }

    public void Check(ContentLibrary content, ContentReport report)
    {
        var sight = new Sight();
        var client = Path.Combine(Repository.Content, "..", "src", "Client");
        foreach (var file in FilesOf(Repository.Content, "*.json").Concat(FilesOf(Repository.Content, "*.xml"))
            .Concat(FilesOf(client, "*.cs")))
        {
            var (name, text) = (Path.GetRelativePath(Repository.Content, file), File.ReadAllText(file));
            foreach (Match match in QuotedKey.Matches(text))
            {
                sight.Found(match.Groups["sure"].Value);
                var key = new STKey(match.Groups["key"].Value);
                StringTable.Instance.GetString(key, out var found);
                var isKey = match.Groups["sure"].Success || !file.EndsWith(".cs")
                    || StringTable.Instance.GetSection(key.Section) is not null;
                if (isKey && !found)
                    report.Error(name, $"Strings/{key.Section}.txt has no entry {key.Key}");
            }
            if (file.EndsWith(".xml") && PlainWords.Match(text) is { Success: true } words)
                report.Error(name, $"\"{words.Groups["words"]}\" belongs into a string table; write its key here");
        }
        sight.MustReach(("text=", 600), ("SetText(", 45), ("new LocalizationText(", 4));
    }

    /// <summary>The names of the statistics' events only look like keys.</summary>
    private static IEnumerable<string> FilesOf(string folder, string pattern) =>
        Directory.EnumerateFiles(folder, pattern, SearchOption.AllDirectories).Where(file => !file.EndsWith("AnalyticsFormats.xml"));
}
