using System.Text;
using System.Text.RegularExpressions;

namespace MORV.Service;

/// <summary>Finds the words that <see cref="ChatSettings"/> lists, wherever they stand alone, in whatever case.</summary>
internal sealed class WordFilter(ChatSettings settings)
{
    private const string LETTER = @"[\p{L}\p{M}]";

    /// <summary>What a name may not hold, since everybody reads it.</summary>
    public IEnumerable<Match> FindFaults(string text) => Find(text, [.. settings.m_refusedWords, .. settings.m_hiddenWords]);

    public bool IsRefused(string text) => Find(text, settings.m_refusedWords).Count > 0;

    /// <summary>With stars in place of their letters.</summary>
    public string Hide(string text)
    {
        var letters = text.ToCharArray();
        foreach (var match in Find(text, settings.m_hiddenWords))
            Array.Fill(letters, '*', match.Index, match.Length);
        return new(letters);
    }

    private static IReadOnlyCollection<Match> Find(string text, List<string> words) => words.Count == 0 ? [] : Regex.Matches(
        text, $"(?<!{LETTER})(?:{string.Join('|', words.SelectMany(Spellings))})(?!{LETTER})", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);

    /// <summary>An "ö" may also be written as two characters.</summary>
    private static IEnumerable<string> Spellings(string word) => new[] { word, word.Normalize(NormalizationForm.FormD) }.Distinct()
        .Select(spelling => Regex.Escape(spelling).Replace(@"\*", $"{LETTER}*", StringComparison.Ordinal));
}
