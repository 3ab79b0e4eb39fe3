using System.Text;
using System.Text.RegularExpressions;

namespace MORV.Service;

/// <summary>Finds the words listed in <see cref="ChatSettings"/>, as whole words and ignoring case.</summary>
internal sealed class WordFilter(ChatSettings settings)
{
    private const string LETTER = @"[\p{L}\p{M}]";

    /// <summary>Finds words that names can't contain, because everybody sees them.</summary>
    public IEnumerable<Match> FindFaults(string text) => Find(text, [.. settings.m_refusedWords, .. settings.m_hiddenWords]);

    public bool IsRefused(string text) => Find(text, settings.m_refusedWords).Count > 0;

    /// <summary>Replaces the letters of the words to hide with asterisks.</summary>
    public string Hide(string text)
    {
        var letters = text.ToCharArray();
        foreach (var match in Find(text, settings.m_hiddenWords))
            Array.Fill(letters, '*', match.Index, match.Length);
        return new(letters);
    }

    private static IReadOnlyCollection<Match> Find(string text, List<string> words) => words.Count == 0 ? [] : Regex.Matches(
        text, $"(?<!{LETTER})(?:{string.Join('|', words.SelectMany(Spellings))})(?!{LETTER})", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);

    /// <summary>Returns all Unicode forms of a word, since a letter such as "ö" can also consist of two characters.</summary>
    private static IEnumerable<string> Spellings(string word) => new[] { word, word.Normalize(NormalizationForm.FormD) }.Distinct()
        .Select(spelling => Regex.Escape(spelling).Replace(@"\*", $"{LETTER}*", StringComparison.Ordinal));
}
