using System.Text.RegularExpressions;
using static MORV.Shared.PlayerHandleResult;

namespace MORV.Service;

/// <summary>Which names a player may take. Commas join lists of names, and brackets mean something in texts: neither is allowed.</summary>
internal static partial class NameFilter
{
    [GeneratedRegex(@"[^\p{L}\p{M}\p{Nd} _.'’-]+|([ _'])\1+")]
    private static partial Regex Unusable { get; }

    /// <summary>Trimmed, and each letter in its one usual form. U+FFFE has none, and is left for <see cref="Check"/> to refuse.</summary>
    public static string Tidy(string name) => name.Contains('\uFFFE') ? name.Trim() : name.Trim().Normalize();

    /// <exception cref="RestRefusal">It says which of its letters are at fault, where some are.</exception>
    public static void Check(string name, int longest, AssetLoader loader)
    {
        if (name.Length > longest)
            throw new RestRefusal((int)TooLong, "the name is too long");
        RefuseAny(Unusable.Matches(name), "characters");
        if (!name.Any(char.IsLetterOrDigit))
            throw new RestRefusal((int)RequiresNonSpecialCharacter, "the name has neither a letter nor a digit");
        RefuseAny(FindWords(name, loader), "words");
    }

    /// <summary>The same but for its length, where nobody is told what is wrong with it.</summary>
    public static bool Allows(string name, AssetLoader loader) =>
        name.Any(char.IsLetterOrDigit) && !Unusable.IsMatch(name) && !FindWords(name, loader).Any();

    /// <summary>Those that nobody may pass for, also within other words, and the rude ones.</summary>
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
