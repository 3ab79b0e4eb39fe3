namespace MORV.Client;

/// <summary>Counts how many letters two words have in common, in any order.</summary>
internal static class TextOverlap
{
    /// <summary>"aab" and "abb" share two letters.</summary>
    public static int Of(string word, string other)
    {
        var letters = word.ToLowerInvariant().ToList();
        return other.ToLowerInvariant().Count(letters.Remove);
    }
}
