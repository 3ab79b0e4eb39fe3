namespace MORV.Client;

/// <summary>The one way by which code puts words on a screen. A widget that is missing, destroyed or no label is left alone.</summary>
public static partial class MaskableGraphic_Extension
{
    /// <param name="madlibs">The label shares it with the caller. Null: the label keeps the values it has.</param>
    public static void SetText(this Graphic? text, LocalizationText? caption, MadlibBlock? madlibs = null)
    {
        if (text.OrNone() is ILocalizedText localized)
        {
            localized.LocalizationText = caption;
            if (madlibs is not null)
                localized.MadLibs = madlibs;
            localized.RefreshText();
        }
        else if (text is Label label)
        {
            label.Text = caption is null ? "" : madlibs is null or { Empty: true } ? caption.Text : caption.GetStringWithFormat(madlibs);
        }
    }

    /// <summary>Fills one gap of the text that the label has, from its layout or from <see cref="SetText"/>.</summary>
    /// <param name="value">What a player wrote is passed as a <see cref="Verbatim"/>.</param>
    /// <param name="refresh">False: more values follow, and the last one shows them all.</param>
    public static void SetMadlibArgs<T>(this Graphic? text, string arg, T value, bool refresh = true)
    {
        if (text.OrNone() is not ILocalizedText localized)
            return;

        localized.MadLibs.AddArg(arg, value);
        if (refresh)
            localized.RefreshText();
    }

    /// <summary>Fills one gap with words that code puts together, as <see cref="SetWords"/> does it for a whole label.</summary>
    public static void SetMadlibWords(this Graphic? text, string arg, Func<string?> words)
    {
        if (text.OrNone() is not ILocalizedText localized)
            return;
        localized.MadLibs.AddWords(arg, words);
        localized.RefreshText();
    }

    /// <summary>For words that code puts together. They are asked for now, and again when the language has changed.</summary>
    public static void SetWords(this Graphic? text, Func<string?> words)
    {
        if (text.OrNone() is LocalizedText localized)
        {
            localized.Words = words;
            localized.RefreshText();
        }
        else if (text is Label label)
        {
            label.Text = words() ?? "";
        }
    }

    /// <summary>With its digits in groups, as the player's language writes them.</summary>
    public static void SetNumber(this Graphic? text, long number) =>
        text.SetWords(() => number.ToString("N0", Locale.Instance.NumberFormat));

    /// <summary>For what a player wrote: it is shown as written, also in a label that reads tags.</summary>
    public static void SetVerbatim(this Graphic? text, string? written) => text.SetWords(new Verbatim(written).ToString);
}
