using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>Every element that a lesson names stands in some layout.</summary>
internal sealed partial class LessonsPointAtControls : IContentRule
{
    [GeneratedRegex("""<NamedObject\b[^>]*\bm_objectName="(\w+)" """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex InLayout { get; }

    [GeneratedRegex("""
        "m_(?:objectName|objectToAttachTo|scrollRectName|scrollToItemName|originName|locationName)":\s*"([^"]+)"
        """)]
    private static partial Regex OneName { get; }

    [GeneratedRegex("""
        "m_(?:objectNames|objectsToHighlight)":\s*\[([^\]]*)\]
        """)]
    private static partial Regex SeveralNames { get; }

    [GeneratedRegex(@"\{([^}]*)\}")]
    private static partial Regex PathInBraces { get; }

    /// <summary>An item's tile is also found by its place: the skill, and which of its dice.</summary>
    [GeneratedRegex(@"^(\{[^}]*\}_)?Slot\d$")]
    private static partial Regex Place { get; }

    public void Check(ContentLibrary content, ContentReport report)
    {
        var known = Directory.EnumerateFiles(Repository.Content, "*.xml", SearchOption.AllDirectories)
            .SelectMany(file => InLayout.Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value).ToHashSet();
        foreach (var path in content.Index.TemplatePaths.Where(path => path.StartsWith("tutorials/")))
        {
            var text = content.Index.ReadText(path + ".json")!;
            var names = OneName.Matches(text).Select(match => match.Groups[1].Value)
                .Concat(SeveralNames.Matches(text).SelectMany(match => match.Groups[1].Value.Split(',')).Select(name => name.Trim(' ', '"', '\n')))
                .Where(name => name != "").Distinct();
            foreach (var name in names)
            {
                foreach (Match inBraces in PathInBraces.Matches(name))
                {
                    if (!content.Index.Paths.Contains(inBraces.Groups[1].Value))
                        report.Error($"{path}.json", $"\"{name}\" names a file that isn't there");
                }

                // What stands in braces, or after a line, is added to the name of a row.
                var ownName = Regex.Match(name, @"^\w*?(?=_|\{|$)").Value;
                if (!known.Contains(ownName) && !Place.IsMatch(name))
                    report.Error($"{path}.json", $"no layout has a NamedObject \"{ownName}\"");
            }
        }
    }
}
