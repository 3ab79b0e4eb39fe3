using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>
/// Every sound and playlist that code, a layout or a template refers to exists. Otherwise nobody would notice a misspelt name: there would
/// only be silence.
/// </summary>
internal sealed partial class SoundNamesExist : IContentRule
{
    /// <summary>Matches the first argument of a call, or the value of a field or attribute whose name ends accordingly.</summary>
    [GeneratedRegex("""
        (?:\bPlay(?<sound>Sound)|\bStartMusic)\((?<names>[^,;]*)
        | \bm_\w*(?:(?<sound>[sS]ounds?)|[pP]laylists?|[mM]usic)"?\s*[=:]\s*(?<names>"[^"]*"|\[[^\]{]*\])
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Mention { get; }

    /// <summary>
    /// Matches a name in quotes, or one in a layout's list. The sound's bank may come first: "battle/swing". "music/hub" is a piece of
    /// music, not a playlist.
    /// </summary>
    [GeneratedRegex("""(?<=[";] ?)(?:(?!music/)[\w-]+/)?(?<name>[\w-]+)(?=[";])""")]
    private static partial Regex Name { get; }

    public void Check(ContentLibrary content, ContentReport report)
    {
        var matches = new PatternMatches();
        var playlists = content.All<SoundBank>("audio/banks").SelectMany(bank => bank.m_playlists.Keys).ToHashSet();
        (string Folder, string Files)[] places =
            [(Repository.Content, "*.json"), (Repository.Content, "*.xml"), (Path.Combine(Repository.Root, "src", "Client"), "*.cs")];
        foreach (var file in places.SelectMany(place => Directory.EnumerateFiles(place.Folder, place.Files, SearchOption.AllDirectories)))
        {
            foreach (Match mention in Mention.Matches(File.ReadAllText(file)))
            {
                var isSound = mention.Groups["sound"].Success;
                foreach (var name in Name.Matches(mention.Groups["names"].Value).Select(match => match.Groups["name"].Value))
                {
                    matches.Count($"a {(isSound ? "sound" : "playlist")} in a {(mention.Value.StartsWith("m_") ? "field" : "call")}");
                    if (isSound ? !content.Index.Has($"sounds/{name}") : !playlists.Contains(name))
                        report.Error(Path.GetRelativePath(Repository.Content, file), $"there is no {(isSound ? "sound" : "playlist")} \"{name}\"");
                }
            }
        }
        matches.AssertAtLeast(("a sound in a call", 50), ("a sound in a field", 80), ("a playlist in a call", 3), ("a playlist in a field", 2));
    }
}
