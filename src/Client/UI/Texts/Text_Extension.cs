namespace MORV.Client;

/// <summary>The one way by which code puts words on a screen.</summary>
public static class Text_Extension
{
    public static void SetText(this Label? label, LocalizationText? caption, MadlibBlock? madlibs = null) =>
        label?.Text = caption.IsNullOrEmpty() ? "" : caption.GetStringWithFormat(madlibs);

    /// <summary>With its digits in groups, as the player's language writes them.</summary>
    public static void SetNumber(this Label? label, long number) => label?.Text = number.ToString("N0", Locale.Instance.NumberFormat);
}
