namespace MORV.Client;

/// <summary>How much two words have in common, whatever the order of their letters.</summary>
internal static class TextOverlap
{
    /// <summary>"aab" and "abb" share two letters.</summary>
    public static int Of(string word, string other)
    {
        var letters = word.ToLowerInvariant().ToList();
        return other.ToLowerInvariant().Count(letters.Remove);
    }
}
