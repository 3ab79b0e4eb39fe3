namespace MORV.Client;

/// <summary>
/// The methods with which code sets texts on screens. Widgets that are null, destroyed or not a label are ignored, and so is
/// <see cref="HyperlinkRichText"/>, whose text isn't in a string table.
/// </summary>
public static partial class MaskableGraphic_Extension
{
    /// <param name="madlibs">The values for the placeholders, shared with the caller. If null, the label keeps its current values.</param>
    public static void SetText(this Graphic? text, LocalizationText? caption, MadlibBlock? madlibs = null)
    {
        if (text.OrNone() is ILocalizedText localized)
        {
            localized.LocalizationText = caption;
            if (madlibs is not null)
                localized.MadLibs = madlibs;
            localized.RefreshText();
        }
        else if (text.OrNone() is Label label and not HyperlinkRichText)
        {
            label.Text = caption is null ? "" : madlibs is null or { Empty: true } ? caption.Text : caption.GetStringWithFormat(madlibs);
        }
    }

    /// <summary>Fills one placeholder in the label's current text, whether that comes from the layout or from <see cref="SetText"/>.</summary>
    /// <param name="value">The value. Anything that a player has written must be passed as a <see cref="Verbatim"/>.</param>
    /// <param name="refresh">False if more values follow, so that only the last call updates the label.</param>
    public static void SetMadlibArgs<T>(this Graphic? text, string arg, T value, bool refresh = true)
    {
        if (text.OrNone() is not ILocalizedText localized)
            return;

        localized.MadLibs.AddArg(arg, value);
        if (refresh)
            localized.RefreshText();
    }

    /// <summary>Fills one placeholder with a text that is composed by code, like <see cref="SetWords"/> does for a whole label.</summary>
    public static void SetMadlibWords(this Graphic? text, string arg, Func<string?> words)
    {
        if (text.OrNone() is not ILocalizedText localized)
            return;
        localized.MadLibs.AddWords(arg, words);
        localized.RefreshText();
    }

    /// <summary>Shows a text that is composed by code. The function is called now, and again when the language changes.</summary>
    public static void SetWords(this Graphic? text, Func<string?> words)
    {
        if (text.OrNone() is LocalizedText localized)
        {
            localized.Words = words;
            localized.RefreshText();
        }
        else if (text.OrNone() is Label label and not HyperlinkRichText)
        {
            label.Text = words() ?? "";
        }
    }

    /// <summary>Shows a number with the digit grouping of the player's language.</summary>
    public static void SetNumber(this Graphic? text, long number) =>
        text.SetWords(() => number.ToString("N0", Locale.Instance.NumberFormat));

    /// <summary>Shows what a player has written. Tags in it have no effect, even if the label supports them.</summary>
    public static void SetVerbatim(this Graphic? text, string? written) => text.SetWords(new Verbatim(written).ToString);
}
