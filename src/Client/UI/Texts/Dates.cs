using System.Globalization;

namespace MORV.Client;

/// <summary>Writes dates in the game's language but in the player's regional format, because the texts have only one kind of English.</summary>
public static class Dates
{
    /// <param name="format">A standard format, such as "d".</param>
    public static string Write(DateTime time, string format) => time.ToString(format, FindCulture() ?? Locale.Instance.CurrentLocale);

    /// <returns>Null if the device specifies no country, or the language isn't known for that country.</returns>
    private static CultureInfo? FindCulture()
    {
        if (Device.Language.Split('-') is not [_, .., var country])
            return null;
        try
        {
            return CultureInfo.GetCultureInfo($"{Locale.Instance.LocIsoCode.LanguageCode}-{country}", predefinedOnly: true);
        }
        catch (CultureNotFoundException)
        {
            return null;
        }
    }
}
