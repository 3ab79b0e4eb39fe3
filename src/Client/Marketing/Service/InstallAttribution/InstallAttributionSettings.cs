using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Marketing;

/// <summary>The settings for the attribution partner, from <c>content/settings/InstallAttributionSettings.txt</c>.</summary>
/// <remarks>
/// The file is either a JSON object, or has one line each for the key, the sandbox flag, the link id and, optionally, the anonymity flag.
/// </remarks>
public class InstallAttributionSettings : IAppSettings
{
    private const string SETTINGS_FILE = "InstallAttributionSettings";

    private bool m_anonymizeUserData, m_isSandbox, m_useCustomConversionMapping;
    private string m_conversionMappingFilePath = "", m_oneLinkID = "", m_sdkKey = "";

    public static string Prefix => "proj.InstallAttribution";

    public string GroupName => "InstallAttribution";

    public virtual bool IsValid => true;
    public virtual bool AnonymizeUserData => m_anonymizeUserData;
    public virtual bool IsSandbox => m_isSandbox;
    public virtual bool UseCustomConversionMapping => m_useCustomConversionMapping;
    public virtual string ConversionMappingFilePath => m_conversionMappingFilePath;
    public virtual string OneLinkID => m_oneLinkID;
    public virtual string SDKKey => m_sdkKey;

    public virtual string this[string key] => key switch
    {
        nameof(AnonymizeUserData) => $"{AnonymizeUserData}",
        nameof(ConversionMappingFilePath) => ConversionMappingFilePath,
        nameof(OneLinkID) => OneLinkID,
        "Sandbox" => $"{IsSandbox}",
        nameof(SDKKey) => SDKKey,
        nameof(UseCustomConversionMapping) => $"{UseCustomConversionMapping}",
        _ => "",
    };

    public void Load() => Load(Content.Load<string>($"settings/{SETTINGS_FILE}"));

    /// <param name="text">If null or empty, the default values are kept.</param>
    public void Load(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return;
        if (text[0] == '{')
            LoadSettingsFromJson(JObject.Parse(text));
        else
            LoadSettingsFromStream(new StringReader(text));
    }

    public virtual void PopulateDictionary(IDictionary<string, string> table)
    {
        string[] keys =
        [
            nameof(AnonymizeUserData), nameof(ConversionMappingFilePath), nameof(OneLinkID), "Sandbox", nameof(SDKKey),
            nameof(UseCustomConversionMapping),
        ];
        foreach (var key in keys)
            table[$"{Prefix}.{key}"] = this[key];
    }

    protected virtual void LoadSettingsFromJson(JObject settings)
    {
        m_anonymizeUserData = settings.Flag(nameof(m_anonymizeUserData));
        m_isSandbox = settings.Flag(nameof(m_isSandbox));
        m_useCustomConversionMapping = settings.Flag(nameof(m_useCustomConversionMapping));
        m_conversionMappingFilePath = settings.Text(nameof(m_conversionMappingFilePath));
        m_oneLinkID = settings.Text(nameof(m_oneLinkID));
        m_sdkKey = settings.Text(nameof(m_sdkKey));
    }

    protected virtual void LoadSettingsFromStream(TextReader lines)
    {
        m_sdkKey = lines.ReadLine() ?? "";
        m_isSandbox = ReadFlag();
        m_oneLinkID = lines.ReadLine() ?? "";
        m_anonymizeUserData = ReadFlag();
        m_useCustomConversionMapping = false;
        m_conversionMappingFilePath = "";

        bool ReadFlag() => bool.TryParse(lines.ReadLine(), out var flag) && flag;
    }
}
