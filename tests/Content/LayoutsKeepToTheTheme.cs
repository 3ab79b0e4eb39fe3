using System.Xml;
using System.Xml.Linq;
using Newtonsoft.Json.Linq;

namespace MORV.Tests;

/// <summary>A screen takes its colours, type styles and layer from the theme, so that a change there reaches all of them.</summary>
internal sealed class LayoutsKeepToTheTheme : IContentRule
{
    /// <summary>Larger texts are exceptions, because they serve as pictures: the game's name, a victory, the sum of a throw.</summary>
    private const float LARGEST_TEXT = 40;

    public void Check(ContentLibrary content, ContentReport report)
    {
        var matches = new PatternMatches();
        var typeStyles = JObject.Parse(File.ReadAllText(Path.Combine(Repository.Content, "theme.json")))["type"]!;
        foreach (var file in Directory.EnumerateFiles(Path.Combine(Repository.Content, "screens"), "*.xml", SearchOption.AllDirectories))
        {
            foreach (var attribute in XDocument.Load(file, LoadOptions.SetLineInfo).Descendants().Attributes())
            {
                matches.Count($"{attribute.Parent!.Name} {attribute.Name}");
                if (RemedyFor(attribute, typeStyles) is { } remedy)
                {
                    report.Error(
                        Path.GetRelativePath(Repository.Content, file), $"line {((IXmlLineInfo)attribute).LineNumber}: {attribute}: {remedy}");
                }
            }
        }
        matches.AssertAtLeast(("Label fontSize", 10), ("Label style", 700), ("UIScreen m_priority", 100));
    }

    private static string? RemedyFor(XAttribute attribute, JToken typeStyles) =>
        (attribute.Parent!.Name.LocalName, attribute.Name.LocalName, attribute.Value) switch
        {
            (_, "fontSize", _) when (float)attribute <= LARGEST_TEXT => "use a type style from theme.json with this size",
            (_, _, ['#', ..] and var text) when Color.TryParse(text, out _) => "use a colour from theme.json, such as \"lamp\" or \"lamp 20%\"",
            ("UIScreen", "m_priority", var layer) when !layer.StartsWith("layer.") => "use a layer from theme.json, such as \"layer.popup\"",
            ("Label", "style", var style) when typeStyles[style] is null => "theme.json has no such type style",
            _ => null,
        };
}
