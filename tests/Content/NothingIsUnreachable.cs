using System.Text.RegularExpressions;
using Platform.Reporting;

namespace MORV.Tests;

/// <summary>Every template and layout is used by another file or by code, or has an id that code knows.</summary>
internal sealed partial class NothingIsUnreachable : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        (string Folder, string Files)[] places =
        [
            (Repository.Content, "*.json"), (Repository.Content, "*.xml"), (Repository.Art, "*.xml"),
            (Path.Combine(Repository.Content, "settings"), "*.txt"),
            (Path.Combine(Repository.Root, "src"), "*.cs"),

            // Widgets with a sample picture count as used, because any screen may use them.
            (Path.Combine(Repository.Root, "tests", "Client", "UI", "Shots"), "*.cs"),
        ];
        var named = places
            .SelectMany(place => Directory.EnumerateFiles(place.Folder, place.Files, SearchOption.AllDirectories))
            .SelectMany(file => ContentPath().Matches(File.ReadAllText(file)), (_, match) => match.Value)
            .ToHashSet();
        // The service lists all existing news, and the developer's console offers all states.
        named.UnionWith(content.Index.Paths.Where(path => path.StartsWith("news/") || path.StartsWith("states/")));

        named.UnionWith(EventFormats.GetAllFormatFiles().Select(file => $"analytics/{Path.GetFileNameWithoutExtension(file)}"));

        // A sound bank is named together with one of its sounds, as in "battle/swing".
        named.UnionWith([.. named.Select(path => SpecificSoundGroup.BANKS + path[..path.IndexOf('/')])]);

        // A reference to "world/talk" includes "world/talk.de-DE".
        named.UnionWith([.. content.Index.Paths.Where(path => named.Contains(path.Split(LocaleManifest.MANIFEST_FILE_LOCALE_SEP)[0]))]);
        foreach (var path in content.Index.Paths.Where(path => !named.Contains(path) && content.Index.IdOf(path) == tid.Of(path)))
        {
            if (content.Index.IsTemplate(path))
                report.Error($"{path}.json", "nothing refers to it");
            else if (!path.StartsWith("scenes/") && File.Exists(Path.Combine(Repository.Content, $"{path}.xml")))
                report.Error($"{path}.xml", "nothing refers to it");
        }
    }

    [GeneratedRegex(@"[\w-]+(/[\w-]+)+")]
    private static partial Regex ContentPath();
}
