using static LocaleManifest;

// The player's language, and the files that have their own version for it.
public sealed partial class AssetFactory
{
    /// <summary>Null until a language was set.</summary>
    public LocaleManifest? CurrentLocale { get; private set; }

    public static LocaleRegistry GetLocaleChoices() => LocaleRegistry.FromFile(Instance.Shipped.ReadText);

    /// <summary>
    /// Returns the player's choice, otherwise the machine's language. If the game only offers the language for another region, that one is
    /// used: Austria gets the German of Germany. If it doesn't offer the language at all, returns the default.
    /// </summary>
    public static LocIsoCode GetLocalePreference()
    {
        var code = Preferences.GetText(PREFERRED_LOCALE_KEY, Device.Language);
        var choices = GetLocaleChoices();
        if (code.Length == 0)
            return GetDefaultLocale();
        var language = LocIsoCode.FromCultureIsoCode(code).LanguageCode;
        return choices.FindByCultureCode(code) ?? choices.FirstOrDefault(choice => choice.LanguageCode == language) ?? choices.DefaultEntry;
    }

    /// <summary>Returns the machine's language, whatever its region. The game may not offer it.</summary>
    public static LocIsoCode GetDefaultLocale() => LocIsoCode.FromSystemLanguage(Device.Language, GetLocaleChoices().DefaultEntry);

    /// <summary>Changes the language at once, and saves the choice for the next start.</summary>
    /// <param name="code">A culture code, such as "de-DE".</param>
    public void SetLocalePreference(string code)
    {
        var choices = GetLocaleChoices();
        var locale = choices.FindByCultureCode(code);
        if (locale is null)
            SubSys.Error($"SetLocalePreference, given {code} but not valid for this build, defaulting");

        CreateLocaleManifest(locale ?? choices.DefaultEntry);
        Preferences.SetText(PREFERRED_LOCALE_KEY, code);
        Preferences.Flush();
    }

    /// <summary>Changes the language without saving the choice.</summary>
    public void CreateLocaleManifest(LocIsoCode locale)
    {
        var manifest = new LocaleManifest(ReadText, locale);
        manifest.Load();
        CurrentLocale = manifest;
        Locale.Instance.SetLocale(locale);
    }

    /// <summary>Returns the path of the file's version for the player's language, or the path itself if there is none.</summary>
    public string GetLocalizedAssetPath(string path) => CurrentLocale?.GetLocalizedAssetPath(path) ?? path;

    /// <summary>
    /// Creates the string table for this content, in the player's preferred language. On the first start, that is the machine's. It is saved,
    /// so the game keeps it even if the machine's language changes.
    /// </summary>
    public void InitializeTexts()
    {
        StringTable.Instance = new(ReadText, GetLocalizedAssetPath) { StartLoad = App.Current.Post };
        SetLocalePreference(GetLocalePreference().CultureIsoCode);
    }

    private string? ReadText(string file) => Assets.ReadText(file);
}
