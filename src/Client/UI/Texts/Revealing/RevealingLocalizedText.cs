using System.Text;

namespace MORV.Client;

/// <summary>
/// Adds the letters one by one, so that a centred line grows in both directions. The font size and line breaks are determined in advance
/// from the whole text.
/// </summary>
public sealed class RevealingLocalizedText : RevealingText
{
    /// <summary>The font size, or 0 to use the label's own or the one that fits.</summary>
    [FromLayout] private readonly int m_forceFontSize;

    /// <summary>The label's original maximum font size, as fitting is switched off during a reveal.</summary>
    private float? m_fittedFrom;

    public override bool IsFinalTextShown => IsEndMarked;

    public string AdjustTextForWordWrap(string words)
    {
        if (m_forceFontSize >= 1)
        {
            BestFit = false;
            FontSize = m_forceFontSize;
            return words;
        }
        if (!IsLive || Owner.Box!.Area is not { Width: > 0 } room)
            return words;

        m_fittedFrom ??= BestFit ? MaxFontSize : null;
        if (m_fittedFrom is { } most)
        {
            BestFit = true;
            MaxFontSize = most;
        }
        var layout = Try(HTMLTagsHelper.RemoveCustomTags(words), new(room.Width, room.Height));
        BestFit = false;
        FontSize = layout.FontSize;

        var starts = layout.Lines.Where(line => line.First > 0 && line.First < layout.Characters.Count);
        return WithBreaks(words, [.. starts.Select(line => layout.Characters[line.First].Source)]);
    }

    protected override string Prepare(string words) => AdjustTextForWordWrap(words);

    protected override void UpdateTextBasedOnRenderPosition() => Show(RenderStringPos == END
        ? HTMLTagsHelper.RemoveCustomTags(RenderString)
        : HTMLTagsHelper.CloseTags(HTMLTagsHelper.RemoveCustomTags(RenderString[..RenderStringPos])));

    protected override void OnDeactivated()
    {
        ResetDisplay();
        base.OnDeactivated();
    }

    /// <param name="lineStarts">The positions of the line breaks in the text without delay tags.</param>
    private static string WithBreaks(string words, HashSet<int> lineStarts)
    {
        var broken = new StringBuilder();
        for (int place = 0, laidOut = 0; place < words.Length;)
        {
            if (lineStarts.Remove(laidOut) && !HTMLTagsHelper.RemoveAllTags(words[..place]).EndsWith('\n'))
                broken.Append('\n');

            var piece = words.Substring(place, Math.Max(HTMLTagsHelper.GetTagLength(words, place), 1));
            broken.Append(piece);
            place += piece.Length;
            laidOut += HTMLTagsHelper.RemoveCustomTags(piece).Length;
        }
        return broken.ToString();
    }
}
