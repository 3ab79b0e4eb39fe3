using static LocaleManifest;

// The player's language, and which files it has versions of its own for.
public sealed partial class AssetFactory
{
    /// <summary>Null until a language was set.</summary>
    public LocaleManifest? CurrentLocale { get; private set; }

    public static LocaleRegistry GetLocaleChoices() => LocaleRegistry.FromFile(Instance.Shipped.ReadText);

    /// <summary>
    /// The player's choice, else the machine's language. One that is offered only for another region will do: Austria reads the
    /// German of Germany. The registry's first if the game doesn't offer the language at all.
    /// </summary>
    public static LocIsoCode GetLocalePreference()
    {
        var (code, choices) = (Preferences.GetText(PREFERRED_LOCALE_KEY, Device.Language), GetLocaleChoices());
        if (code.Length == 0)
            return GetDefaultLocale();
        var language = LocIsoCode.FromCultureIsoCode(code).LanguageCode;
        return choices.FindByCultureCode(code) ?? choices.FirstOrDefault(choice => choice.LanguageCode == language) ?? choices.DefaultEntry;
    }

    /// <summary>The machine's language, whatever its region. It may be one that the game doesn't offer.</summary>
    public static LocIsoCode GetDefaultLocale() => LocIsoCode.FromSystemLanguage(Device.Language, GetLocaleChoices().DefaultEntry);

    /// <summary>Changes the language at once, and keeps the choice for the next start.</summary>
    /// <param name="code">A culture code, as "de-DE".</param>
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

    /// <summary>Changes the language for this run.</summary>
    public void CreateLocaleManifest(LocIsoCode locale)
    {
        var manifest = new LocaleManifest(ReadText, locale);
        manifest.Load();
        CurrentLocale = manifest;
        Locale.Instance.SetLocale(locale);
    }

    /// <summary>The version of a file for the player's language; the path itself where there is none.</summary>
    public string GetLocalizedAssetPath(string path) => CurrentLocale?.GetLocalizedAssetPath(path) ?? path;

    /// <summary>Gives the texts a table that reads from this content, in the language that the player prefers.</summary>
    public void InitializeTexts()
    {
        StringTable.Instance = new(ReadText, GetLocalizedAssetPath) { StartLoad = App.Current.Post };
        CreateLocaleManifest(GetLocalePreference());
    }

    private string? ReadText(string file) => Assets.ReadText(file);
}
