using System.Globalization;

namespace MORV.Client;

/// <summary>Finds, closes and removes tags in texts that are revealed step by step. Tags are recognised by how they begin.</summary>
public static class HTMLTagsHelper
{
    public const string BOLD_TAG_START = "<b";
    public const string ITALIC_TAG_START = "<i";
    public const string SIZE_TAG_START = "<size";
    public const string COLOR_TAG_START = "<color";
    public const string DELAY_TAG_START = "<delay=";
    public const string BOLD_TAG_END = "</b>";
    public const string ITALIC_TAG_END = "</i>";
    public const string SIZE_TAG_END = "</size>";
    public const string COLOR_TAG_END = "</color>";
    public const string DELAY_TAG_END = "</delay>";
    public const string TAG_END_OPEN = "</";
    public const string TAG_END_CLOSE = ">";
    public const string TAG_NO_END_CLOSE = "/>";

    private static readonly (string Open, string Close)[] sm_tags =
    [
        (BOLD_TAG_START, BOLD_TAG_END),
        (ITALIC_TAG_START, ITALIC_TAG_END),
        (SIZE_TAG_START, SIZE_TAG_END),
        (COLOR_TAG_START, COLOR_TAG_END),
        (DELAY_TAG_START, DELAY_TAG_END),
    ];

    /// <summary>Returns the length of the tag at this position, or 0 if there is none.</summary>
    public static int GetTagLength(string? text, int start)
    {
        if (text is null || start < 0 || start >= text.Length || text[start] != '<')
            return 0;

        var isTag = StandsAt(text, start, TAG_END_OPEN) || sm_tags.Any(tag => StandsAt(text, start, tag.Open));
        return isTag ? Math.Max(Find(text, TAG_END_CLOSE, start) - start + 1, 0) : 0;
    }

    /// <summary>Returns the position after a tag, any closing tags and at most one delay tag. -1 if there is no text.</summary>
    /// <param name="delay">The seconds in the delay tag, or -1 if there is none.</param>
    public static int GetTagClosePosition(string? text, int start, out float delay, out int lengthOfAllTags)
    {
        delay = -1;
        lengthOfAllTags = 0;
        if (string.IsNullOrEmpty(text))
            return -1;

        var hadDelay = false;
        while (GetTagLength(text, start) is > 0 and var length)
        {
            var isDelay = StandsAt(text, start, DELAY_TAG_START) && !hadDelay;
            if (lengthOfAllTags > 0 && !isDelay && !StandsAt(text, start, TAG_END_OPEN))
                break;
            if (isDelay)
            {
                delay = SecondsOf(text[(start + DELAY_TAG_START.Length)..(start + length - 1)]);
                hadDelay = true;
            }
            lengthOfAllTags += length;
            start += length;
        }
        return start;
    }

    /// <summary>Appends the closing tag if the last opening one isn't closed.</summary>
    public static string CloseTag(string text, string open, string close)
    {
        for (var place = 0; Find(text, open, place) >= 0;)
        {
            if (Find(text, close, place) is >= 0 and var closed)
                place = closed + 1;
            else if (Find(text, TAG_NO_END_CLOSE, place) is >= 0 and var closesItself)
                place = closesItself + TAG_NO_END_CLOSE.Length;
            else
                return text + close;
        }
        return text;
    }

    /// <summary>Closes all open tags. Their order may be wrong, but labels accept that.</summary>
    public static string CloseTags(string text) => sm_tags.Aggregate(text, (closed, tag) => CloseTag(closed, tag.Open, tag.Close));

    public static string RemoveTag(string text, string open, string close)
    {
        while (Find(text, open, 0) is >= 0 and var start)
        {
            var end = Find(text, TAG_END_CLOSE, start);
            if (end < 0)
                return text;
            text = text.Remove(start, end - start + 1);
        }
        return text.Replace(close, "");
    }

    public static string RemoveAllTags(string text) => sm_tags.Aggregate(text, (rest, tag) => RemoveTag(rest, tag.Open, tag.Close));

    /// <summary>Removes the delay tags, which only revealing texts support.</summary>
    public static string RemoveCustomTags(string text) => RemoveTag(text, DELAY_TAG_START, DELAY_TAG_END);

    /// <summary>Parses a number with a decimal point, regardless of the language. Returns 0 if it isn't a number.</summary>
    private static float SecondsOf(string value) =>
        float.TryParse(value.TrimEnd('/', ' ').Trim('"'), NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds)
        && float.IsFinite(seconds) ? seconds : 0;

    private static bool StandsAt(string text, int place, string what) => text.AsSpan(place).StartsWith(what, StringComparison.Ordinal);

    private static int Find(string text, string what, int from) => text.IndexOf(what, from, StringComparison.Ordinal);
}
