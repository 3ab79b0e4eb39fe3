using System.Text.RegularExpressions;
using static MORV.Shared.PlayerHandleResult;

namespace MORV.Service;

/// <summary>Decides which names players can choose. Commas and brackets aren't allowed: lists of names and texts use them.</summary>
internal static partial class NameFilter
{
    [GeneratedRegex(@"[^\p{L}\p{M}\p{Nd} _.'’-]+|([ _'])\1+")]
    private static partial Regex Unusable { get; }

    /// <summary>Trims the name, and normalises its letters. U+FFFE can't be normalised, and is left for <see cref="Check"/> to refuse.</summary>
    public static string Tidy(string name) => name.Contains('\uFFFE') ? name.Trim() : name.Trim().Normalize();

    /// <exception cref="RestRefusal">The name isn't allowed. If certain characters are at fault, the exception lists them.</exception>
    public static void Check(string name, int longest, AssetLoader loader)
    {
        if (name.Length > longest)
            throw new RestRefusal((int)TooLong, "the name is too long");
        RefuseAny(Unusable.Matches(name), "characters");
        if (!name.Any(char.IsLetterOrDigit))
            throw new RestRefusal((int)RequiresNonSpecialCharacter, "the name has neither a letter nor a digit");
        RefuseAny(FindWords(name, loader), "words");
    }

    /// <summary>Checks a name, but not its length, for callers that needn't know what is wrong with it.</summary>
    public static bool Allows(string name, AssetLoader loader) =>
        name.Any(char.IsLetterOrDigit) && !Unusable.IsMatch(name) && !FindWords(name, loader).Any();

    /// <summary>Finds words by which players could pretend to be somebody official, even inside other words, and rude words.</summary>
    private static IEnumerable<Match> FindWords(string name, AssetLoader loader) =>
        FriendSettings.Of(loader).m_forbiddenWords.SelectMany(word => Regex.Matches(name, Regex.Escape(word), RegexOptions.IgnoreCase))
            .Concat(new WordFilter(ChatSettings.Of(loader)).FindFaults(name));

    private static void RefuseAny(IEnumerable<Match> faults, string reason)
    {
        var ranges = string.Join(',', faults.OrderBy(fault => fault.Index)
            .Select(fault => fault.Length == 1 ? $"{fault.Index}" : $"{fault.Index}-{fault.Index + fault.Length - 1}"));
        if (ranges.Length > 0)
            throw new RestRefusal((int)PlayerHandleInvalid, "the name isn't allowed")
            {
                Details = { ["reason"] = reason, ["badIndexes"] = $"[{ranges}]" },
            };
    }
}
