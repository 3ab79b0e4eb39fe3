using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace MORV.Client;

/// <summary>Breaks the lines of a label after a number of characters. Chinese, Japanese and Korean text has its own limit.</summary>
public sealed partial class LimitTMPCharactersPerLine : Component
{
    private const int NONE = -1;

    [FromLayout] private readonly Label? m_text;
    [FromLayout] private readonly bool m_whitespaceCountsAsCharacter;

    /// <summary>Whether line breaks that the text already has are ignored.</summary>
    [FromLayout] private readonly bool m_recreateAllLineBreaks = true;

    [FromLayout] private readonly int m_characterLimitToBreak = 25;
    [FromLayout] private readonly int m_characterLimitToBreakCJK = 5;

    /// <summary>The latest result. It is compared with the label's text, so that the same text isn't broken twice.</summary>
    private string? m_previousTextResult;

    [GeneratedRegex(@"\p{IsCJKUnifiedIdeographs}")]
    private static partial Regex CJKRegex { get; }

    [PublicAPI] public bool IsCJK => CJKRegex.IsMatch(Label?.Text ?? "");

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

    public string ProcessCJK(string text, bool hasTags)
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

    public string ProcessNonCJK(string text, bool hasTags)
    {
        var result = new StringBuilder();
        var lineLength = 0;
        var wordLength = 0;
        var depth = 0;

        // Positions in the result.
        var lastSpace = NONE;
        var lineStart = NONE;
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
                wordLength = 0;
                lastSpace = result.Length;
            }
            else if (!BelongsToLetterBefore(letter) && !CountTag(letter, hasTags, ref depth) && depth < 1)
            {
                if (wordLength == m_characterLimitToBreak)
                {
                    lineStart = lastSpace = result.Length;
                    lineLength = 0;
                    wordLength = 0;
                    result.Append('\n');
                }
                else if (lineStart != lastSpace && lineLength >= m_characterLimitToBreak)
                {
                    if (lastSpace != NONE)
                        result[lastSpace] = '\n';
                    lineStart = lastSpace;
                    lineLength = wordLength;
                }
                lineLength++;
                wordLength++;
            }
            result.Append(letter);
        }
        return $"{result}";
    }

    protected override void OnLateUpdate()
    {
        if (Label is { } label && label.Text != m_previousTextResult)
            label.Text = Process(label.Text) ?? "";
    }

    /// <summary>Whether a character is the second half of an emoji, or an accent. A line break in front of it would split the letter.</summary>
    private static bool BelongsToLetterBefore(char letter) =>
        char.IsLowSurrogate(letter) || char.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;

    /// <returns>False if the character neither begins nor ends a tag.</returns>
    private static bool CountTag(char letter, bool hasTags, ref int depth)
    {
        if (!hasTags || letter is not ('<' or '>'))
            return false;
        depth += letter == '<' ? 1 : -1;
        return true;
    }
}
