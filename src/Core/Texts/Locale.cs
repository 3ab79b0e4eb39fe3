using System.Globalization;

/// <summary>The language of the texts, and its number format.</summary>
public sealed class Locale
{
    public static Locale Instance { get; } = new();

    /// <summary>Raised with the new culture and its internal code, even if the language is the same as before.</summary>
    public event Action<CultureInfo, string>? OnLocaleChanged;

    public LocIsoCode LocIsoCode { get; private set; } = LocIsoCode.English;

    public CultureInfo CurrentLocale { get; private set; } = FindCulture(LocIsoCode.English) ?? CultureInfo.InvariantCulture;

    public string IsoCode => LocIsoCode.InternalIsoCode;

    [PublicAPI] public string Name => LocIsoCode.CultureIsoCode;

    public NumberFormatInfo NumberFormat => CurrentLocale.NumberFormat;

    [PublicAPI] public string GroupSeparator => NumberFormat.NumberGroupSeparator;

    /// <returns>False if the system doesn't know the culture. Then nothing changes.</returns>
    public bool SetLocale(LocIsoCode locale)
    {
        if (FindCulture(locale) is not { } culture)
            return false;

        CurrentLocale = culture;
        LocIsoCode = locale;

        // This must happen before the event, so that listeners don't get texts in the old language.
        StringTable.Instance.Clear();
        OnLocaleChanged?.Invoke(culture, IsoCode);
        return true;
    }

    private static CultureInfo? FindCulture(LocIsoCode locale)
    {
        try
        {
            return CultureInfo.GetCultureInfo(locale.CultureIsoCode, predefinedOnly: true);
        }
        catch (CultureNotFoundException)
        {
            return null;
        }
    }
}
