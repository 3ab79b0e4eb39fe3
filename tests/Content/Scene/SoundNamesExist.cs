using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>
/// Every sound and playlist that code, a layout or a template refers to exists, in the bank that is named with it. Otherwise nobody would
/// notice a misspelt name: there would only be silence. With the wrong bank, the sound would lose its settings.
/// </summary>
internal sealed partial class SoundNamesExist : IContentRule
{
    /// <summary>Matches the first argument of a call, or the value of a field or attribute whose name ends accordingly.</summary>
    [GeneratedRegex("""
        (?:\bPlay(?<sound>Sound)|\bStartMusic)\((?<names>[^,;]*)
        | \bm_\w*(?:(?<sound>[sS]ounds?(?:ToPlay)?)|[pP]laylists?|[mM]usic)"?\s*[=:]\s*(?<names>"[^"]*"|\[[^\]{]*\])
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Mention { get; }

    /// <summary>
    /// Matches a name in quotes, or one in a layout's list. The sound's bank may come first: "battle/swing". "music/hub" is a piece of
    /// music, not a playlist.
    /// </summary>
    [GeneratedRegex("""(?<=[";] ?)(?:(?!music/)(?<bank>[\w-]+)/)?(?<name>[\w-]+)(?=[";])""")]
    private static partial Regex Name { get; }

    public void Check(ContentLibrary content, ContentReport report)
    {
        var matches = new PatternMatches();
        var banks = content.All<SoundBank>("audio/banks").ToList();
        var playlists = banks.SelectMany(bank => bank.m_playlists.Keys).ToHashSet();
        (string Folder, string Files)[] places =
            [(Repository.Content, "*.json"), (Repository.Content, "*.xml"), (Path.Combine(Repository.Root, "src", "Client"), "*.cs")];
        foreach (var file in places.SelectMany(place => Directory.EnumerateFiles(place.Folder, place.Files, SearchOption.AllDirectories)))
        {
            foreach (Match mention in Mention.Matches(File.ReadAllText(file)))
            {
                var isSound = mention.Groups["sound"].Success;
                foreach (Match match in Name.Matches(mention.Groups["names"].Value))
                {
                    var name = match.Groups["name"].Value;
                    matches.Count($"a {(isSound ? "sound" : "playlist")} in a {(mention.Value.StartsWith("m_") ? "field" : "call")}");
                    if (isSound ? !content.Index.Has($"sounds/{name}") : !playlists.Contains(name))
                        report.Error(Path.GetRelativePath(Repository.Content, file), $"there is no {(isSound ? "sound" : "playlist")} \"{name}\"");

                    var bank = banks.Find(one => one.m_groups.ContainsKey(name))?.name ?? "global";
                    if (isSound && bank != (match.Groups["bank"] is { Success: true, Value: var named } ? named : "global"))
                        report.Error(Path.GetRelativePath(Repository.Content, file), $"\"{name}\" is in the sound bank \"{bank}\"");
                }
            }
        }
        matches.AssertAtLeast(("a sound in a call", 50), ("a sound in a field", 80), ("a playlist in a call", 3), ("a playlist in a field", 2));
    }
}
