namespace MORV.Client;

/// <summary>The one way by which code puts words on a screen.</summary>
public static class Text_Extension
{
    /// <param name="madlibs">Null: a <see cref="LocalizedText"/> keeps the values it has.</param>
    public static void SetText(this Label? label, LocalizationText? caption, MadlibBlock? madlibs = null)
    {
        if (label is LocalizedText localized)
        {
            (localized.LocalizationText, localized.MadLibs) = (caption, madlibs ?? localized.MadLibs);
            localized.RefreshText();
        }
        else
        {
            label?.Text = caption.IsNullOrEmpty() ? "" : caption.GetStringWithFormat(madlibs);
        }
    }

    /// <summary>With its digits in groups, as the player's language writes them.</summary>
    public static void SetNumber(this Label? label, long number) => label?.Text = number.ToString("N0", Locale.Instance.NumberFormat);
}
