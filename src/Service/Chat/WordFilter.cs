using System.Text;
using System.Text.RegularExpressions;

namespace MORV.Service;

/// <summary>Finds the words listed in <see cref="ChatSettings"/>, as whole words and ignoring case.</summary>
internal sealed class WordFilter(ChatSettings settings)
{
    private const string LETTER = @"[\p{L}\p{M}]";

    // PERF: one filter may check thousands of lines.
    private readonly string m_refused = PatternOf(settings.m_refusedWords);
    private readonly string m_hidden = PatternOf(settings.m_hiddenWords);

    /// <summary>Finds words that names can't contain, because everybody sees them.</summary>
    public IEnumerable<Match> FindFaults(string text) => Find(text, PatternOf([.. settings.m_refusedWords, .. settings.m_hiddenWords]));

    public bool IsRefused(string text) => Find(text, m_refused).Count > 0;

    /// <summary>Replaces the letters of the words to hide with asterisks.</summary>
    public string Hide(string text)
    {
        var letters = text.ToCharArray();
        foreach (var match in Find(text, m_hidden))
            Array.Fill(letters, '*', match.Index, match.Length);
        return new(letters);
    }

    private static IReadOnlyCollection<Match> Find(string text, string pattern) =>
        pattern.Length == 0 ? [] : Regex.Matches(text, pattern, RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);

    private static string PatternOf(List<string> words) =>
        words.Count == 0 ? "" : $"(?<!{LETTER})(?:{string.Join('|', words.SelectMany(Spellings))})(?!{LETTER})";

    /// <summary>Returns all Unicode forms of a word, since a letter such as "ö" can also consist of two characters.</summary>
    private static IEnumerable<string> Spellings(string word) => new[] { word, word.Normalize(NormalizationForm.FormD) }.Distinct()
        .Select(spelling => Regex.Escape(spelling).Replace(@"\*", $"{LETTER}*", StringComparison.Ordinal));
}
