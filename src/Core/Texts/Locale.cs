using System.Globalization;

/// <summary>The language that texts are read in, and the way it writes numbers.</summary>
public sealed class Locale
{
    public static Locale Instance { get; } = new();

    /// <summary>With the new culture and its internal code; also when it is the one that was current.</summary>
    public event Action<CultureInfo, string>? OnLocaleChanged;

    public LocIsoCode LocIsoCode { get; private set; } = LocIsoCode.English;

    public CultureInfo CurrentLocale { get; private set; } = FindCulture(LocIsoCode.English) ?? CultureInfo.InvariantCulture;

    public string IsoCode => LocIsoCode.InternalIsoCode;

    public string Name => LocIsoCode.CultureIsoCode;

    public NumberFormatInfo NumberFormat => CurrentLocale.NumberFormat;

    public string GroupSeparator => NumberFormat.NumberGroupSeparator;

    /// <returns>False: the machine knows no such culture, and nothing changes.</returns>
    public bool SetLocale(LocIsoCode locale)
    {
        if (FindCulture(locale) is not { } culture)
            return false;

        (CurrentLocale, LocIsoCode) = (culture, locale);

        // Before anybody is told: who looks a text up again must not find the old language.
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
