using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>Every element that a lesson refers to is part of some layout.</summary>
internal sealed partial class LessonsPointAtControls : IContentRule
{
    [GeneratedRegex("""<NamedObject\b[^>]*\bm_objectName="(\w+)" """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex InLayout { get; }

    /// <summary>Matches the fields by which a lesson refers to one or more elements.</summary>
    [GeneratedRegex("""
        "(?<field>m_(?:objectName|objectNames|objectsToHighlight|objectToAttachTo|scrollRectName|scrollToItemName|originName|locationName))":\s*
        (?:"(?<name>[^"]+)"|\[(?:[\s,]*"(?<name>[^"]+)")*)
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Names { get; }

    [GeneratedRegex(@"\{([^}]*)\}")]
    private static partial Regex PathInBraces { get; }

    /// <summary>A die's tile can also be found by its place: the skill, and the number of the slot.</summary>
    [GeneratedRegex(@"^(\{[^}]*\}_)?Slot\d$")]
    private static partial Regex Place { get; }

    public void Check(ContentLibrary content, ContentReport report)
    {
        var matches = new PatternMatches();
        var known = Directory.EnumerateFiles(Repository.Content, "*.xml", SearchOption.AllDirectories)
            .SelectMany(file => InLayout.Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value).ToHashSet();
        foreach (var path in content.Index.TemplatePaths.Where(path => path.StartsWith("tutorials/")))
        {
            var text = content.Index.ReadText(path + ".json")!;
            foreach (Match mention in Names.Matches(text))
                matches.Count(mention.Groups["field"].Value);
            foreach (var name in Names.Matches(text).SelectMany(mention => mention.Groups["name"].Captures).Select(capture => capture.Value).Distinct())
            {
                foreach (Match inBraces in PathInBraces.Matches(name))
                {
                    if (!content.Index.Paths.Contains(inBraces.Groups[1].Value))
                        report.Error($"{path}.json", $"\"{name}\" names a file that doesn't exist");
                }

                // Anything in braces or after an underscore is added to the name of a row.
                var ownName = Regex.Match(name, @"^\w*?(?=_|\{|$)").Value;
                if (!known.Contains(ownName) && !Place.IsMatch(name))
                    report.Error($"{path}.json", $"no layout has a NamedObject \"{ownName}\"");
            }
        }
        matches.AssertAtLeast(("m_objectName", 24), ("m_objectNames", 1), ("m_objectToAttachTo", 4));
    }
}
