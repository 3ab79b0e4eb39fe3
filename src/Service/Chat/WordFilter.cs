using System.Text.RegularExpressions;

namespace MORV.Service;

/// <summary>Finds the words that <see cref="ChatSettings"/> lists, wherever they stand alone, in whatever case.</summary>
internal sealed class WordFilter(ChatSettings settings)
{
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
        text, $@"(?<![\p{{L}}\p{{M}}])(?:{string.Join('|', words.Select(Regex.Escape))})(?![\p{{L}}\p{{M}}])",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);
}
