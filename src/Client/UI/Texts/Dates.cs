using System.Globalization;

namespace MORV.Client;

/// <summary>Dates in the game's language, in the order that is usual where the player lives: the texts are in one English, dates aren't.</summary>
public static class Dates
{
    /// <param name="format">One of the standard ones, as "d".</param>
    public static string Write(DateTime time, string format) => time.ToString(format, FindCulture() ?? Locale.Instance.CurrentLocale);

    /// <returns>Null: the machine names no country, or nothing is known of the two together.</returns>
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
