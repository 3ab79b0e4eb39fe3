using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace MORV.Client;

/// <summary>Breaks the lines of a label after so many letters. Chinese, Japanese and Korean text has a limit of its own.</summary>
public sealed partial class LimitTMPCharactersPerLine : Component
{
    private const int NONE = -1;

    private readonly Label? m_text;
    private readonly bool m_whitespaceCountsAsCharacter;

    /// <summary>The breaks that the text brings along don't count.</summary>
    private readonly bool m_recreateAllLineBreaks = true;

    private readonly int m_characterLimitToBreak = 25;
    private readonly int m_characterLimitToBreakCJK = 5;

    /// <summary>What the label shows since this has seen it last: it isn't broken a second time.</summary>
    private string? m_previousTextResult;

    [GeneratedRegex(@"\p{IsCJKUnifiedIdeographs}")]
    private static partial Regex CJKRegex { get; }

    public bool IsCJK => CJKRegex.IsMatch(Label?.Text ?? "");

    private Label? Label => m_text ?? Owner.Get<Label>();
    private bool HasTags => Label is { HasTags: true };

    public string? Process(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return text;
        if (m_recreateAllLineBreaks)
            text = text.Replace('\n', ' ');
        return m_previousTextResult = CJKRegex.IsMatch(text) ? ProcessCJK(text, HasTags) : ProcessNonCJK(text, HasTags);
    }

    protected override void OnLateUpdate()
    {
        if (Label is { } label && label.Text != m_previousTextResult)
            label.Text = Process(label.Text) ?? "";
    }

    private string ProcessCJK(string text, bool hasTags)
    {
        var result = new StringBuilder();
        var lineLength = 0;
        var depth = 0;
        foreach (var letter in text)
        {
            if (letter == '\n')
            {
                lineLength = 0;
            }
            else if (!BelongsToLetterBefore(letter) && !CountTag(letter, hasTags, ref depth) && depth < 1)
            {
                if (lineLength == m_characterLimitToBreakCJK)
                {
                    result.Append('\n');
                    lineLength = 0;
                }
                lineLength++;
            }
            result.Append(letter);
        }
        return $"{result}";
    }

    private string ProcessNonCJK(string text, bool hasTags)
    {
        var result = new StringBuilder();
        var lineLength = 0;
        var wordLength = 0;
        var depth = 0;

        // Where in the result they stand.
        var (lastSpace, lineStart) = (NONE, NONE);
        foreach (var letter in text)
        {
            if (letter == '\n' && depth < 1)
            {
                lineStart = result.Length;
                lineLength = 0;
                wordLength = 0;
            }
            else if (letter == ' ' && depth < 1)
            {
                lineLength += m_whitespaceCountsAsCharacter ? 1 : 0;
                (wordLength, lastSpace) = (0, result.Length);
            }
            else if (!BelongsToLetterBefore(letter) && !CountTag(letter, hasTags, ref depth) && depth < 1)
            {
                if (wordLength == m_characterLimitToBreak)
                {
                    lineStart = lastSpace = result.Length;
                    (lineLength, wordLength) = (0, 0);
                    result.Append('\n');
                }
                else if (lineStart != lastSpace && lineLength >= m_characterLimitToBreak)
                {
                    if (lastSpace != NONE)
                        result[lastSpace] = '\n';
                    (lineStart, lineLength) = (lastSpace, wordLength);
                }
                lineLength++;
                wordLength++;
            }
            result.Append(letter);
        }
        return $"{result}";
    }

    /// <summary>Half of a picture, or an accent: a break before it would tear the letter apart.</summary>
    private static bool BelongsToLetterBefore(char letter) =>
        char.IsLowSurrogate(letter) || char.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;

    /// <returns>False: the letter neither begins nor ends a tag.</returns>
    private static bool CountTag(char letter, bool hasTags, ref int depth)
    {
        if (!hasTags || letter is not ('<' or '>'))
            return false;
        depth += letter == '<' ? 1 : -1;
        return true;
    }
}
