/// <summary>A language with its region, such as en_US, and the various notations for it.</summary>
public sealed class LocIsoCode(string isoCode) : IEquatable<LocIsoCode>
{
    public const char ISO_LIST_DELIM = ',';
    public const char ALT_ISO_CODE_DELIM = '|';
    public const char INTERNAL_LANG_CODE_DELIM = '_';
    public const char CULTURE_LANG_CODE_DELIM = '-';

    public static readonly LocIsoCode English = new("en_US");

    /// <summary>All languages that the game can distinguish. Only those in the <see cref="LocaleManifest.LocaleRegistry"/> are offered.</summary>
    public static readonly IReadOnlyList<string> SupportedLocales =
        ["en_US", "es_ES", "pt_BR", "zh_CN", "zh_TW", "de_DE", "fr_FR", "ja_JP", "ko_KR", "ru_RU", "it_IT"];

    public string InternalIsoCode { get; } = isoCode.Replace(" ", "");

    /// <summary>The name of the .NET culture, such as "de-DE". Also used in the names of localised files.</summary>
    public string CultureIsoCode => field ??= InternalIsoCode == "zh_CN" ? "zh-HK" : WithHyphens;

    /// <summary>The language code without region, except for the two Chinese scripts.</summary>
    [PublicAPI] public string GoogleIsoCode => InternalIsoCode is "zh_CN" or "zh_TW" ? WithHyphens : LanguageCode;

    public string LanguageCode => InternalIsoCode.Split(INTERNAL_LANG_CODE_DELIM)[0];

    private string WithHyphens => InternalIsoCode.Replace(INTERNAL_LANG_CODE_DELIM, CULTURE_LANG_CODE_DELIM);

    public static LocIsoCode FromInternalIsoCode(string code) => new(code);

    [PublicAPI]
    public static LocIsoCode[] FromInternalIsoCodeList(string list) => FromInternalIsoCodeList(list.Split(ISO_LIST_DELIM));

    public static LocIsoCode[] FromInternalIsoCodeList(IEnumerable<string> codes) => [.. codes.Select(FromInternalIsoCode)];

    /// <summary>Parses a culture name such as "fr-FR", or "zh-HK|zh_CN" if the internal code is different.</summary>
    public static LocIsoCode FromCultureIsoCode(string code) => new(
        code.Split(ALT_ISO_CODE_DELIM) is [_, var internalCode, ..]
            ? internalCode
            : code.Replace(CULTURE_LANG_CODE_DELIM, INTERNAL_LANG_CODE_DELIM));

    public static LocIsoCode[] FromCultureIsoCodeList(string list) => [.. list.Split(ISO_LIST_DELIM).Select(FromCultureIsoCode)];

    /// <param name="language">The system's language, such as "de" or "de-AT". The region is ignored.</param>
    /// <param name="otherwise">The result for English and for unsupported languages. If null, <see cref="English"/>.</param>
    public static LocIsoCode FromSystemLanguage(string language, LocIsoCode? otherwise = null)
    {
        var wanted = FromCultureIsoCode(language).LanguageCode;
        return FromInternalIsoCodeList(SupportedLocales).FirstOrDefault(one => one.LanguageCode == wanted && !one.Equals(English))
            ?? otherwise
            ?? English;
    }

    public bool Equals(LocIsoCode? other) => InternalIsoCode == other?.InternalIsoCode;

    /// <summary>Whether both are the same language. Also accepts the internal code as text.</summary>
    public override bool Equals(object? other) => other is LocIsoCode code ? Equals(code) : InternalIsoCode.Equals(other);

    public override int GetHashCode() => InternalIsoCode.GetHashCode();

    public override string ToString() => InternalIsoCode;
}
