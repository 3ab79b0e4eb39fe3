using System.Globalization;

namespace MORV.Client;

/// <summary>
/// The layouts that are needed before any template is loaded, from <c>content/settings/UIConfigSettings.txt</c>. The file contains a
/// number, that many "key=value" lines, and one line each for the modal overlay, the non-modal overlay, the message box and the loading
/// screens. Layouts are given as a path or an id.
/// </summary>
public sealed class UISettings : Singleton<UISettings>, IAppSettings
{
    public const string SETTINGS_FILE = "UIConfigSettings";

    // The old format: the same contents in two files, without the number.
    private const string OLD_PROPERTIES_FILE = "UISettings", OLD_IDS_FILE = "UI";
    private const int OLD_PROPERTY_COUNT = 2;

    private readonly Dictionary<string, string> m_defaults = [];
    private readonly List<int> m_loadingScreenTIDs = [];

    public static string Prefix => "ui";

    public string GroupName => "UI";

    public bool IsValid { get; private set; }

    public int LoadingOverlayModalTID { get; private set; }

    public int LoadingOverlayNonModalTID { get; private set; }

    public int MessageBoxTID { get; private set; }

    public IReadOnlyList<int> LoadingScreenTIDs => m_loadingScreenTIDs;

    public string this[string key] => key switch
    {
        nameof(LoadingOverlayModalTID) => LoadingOverlayModalTID.ToString(CultureInfo.InvariantCulture),
        nameof(LoadingOverlayNonModalTID) => LoadingOverlayNonModalTID.ToString(CultureInfo.InvariantCulture),
        nameof(MessageBoxTID) => MessageBoxTID.ToString(CultureInfo.InvariantCulture),
        _ => m_defaults.GetValueOrDefault(key, ""),
    };

    /// <exception cref="FormatException">The number is invalid, or a layout doesn't exist. Everything read before that is kept.</exception>
    public void Load() => Load(name => Content.Load<string>($"settings/{name}"));

    public void PopulateDictionary(IDictionary<string, string> table)
    {
        string[] ids = [nameof(LoadingOverlayModalTID), nameof(LoadingOverlayNonModalTID), nameof(MessageBoxTID)];
        foreach (var key in m_defaults.Keys.Concat(ids))
            table[$"{Prefix}.{key}"] = this[key];
    }

    /// <param name="read">Returns the text of a file, or null if it doesn't exist.</param>
    internal void Load(Func<string, string?> read)
    {
        IsValid = false;
        if (read(SETTINGS_FILE) is { } text)
        {
            var lines = new StringReader(text);
            ReadProperties(lines, int.Parse(lines.ReadLine() ?? "", CultureInfo.InvariantCulture));
            ReadTemplateIDs(lines);
        }
        else
        {
            ReadProperties(new(read(OLD_PROPERTIES_FILE) ?? ""), OLD_PROPERTY_COUNT);
            if (read(OLD_IDS_FILE) is { } ids)
                ReadTemplateIDs(new(ids));
        }
        IsValid = true;
    }

    protected override void OnCreateInstance() => Load();

    private static int ParseID(string? written)
    {
        written = written?.Trim() ?? "";
        if (int.TryParse(written, CultureInfo.InvariantCulture, out var number))
            return number;
        var id = AssetFactory.Instance.FindID(written);
        return id != tid.NULL ? id : throw new FormatException($"{SETTINGS_FILE}: \"{written}\" is neither an id nor the path of a layout");
    }

    private void ReadProperties(StringReader lines, int count)
    {
        for (var i = 0; i < count && lines.ReadLine() is { } line; i++)
        {
            if (string.IsNullOrWhiteSpace(line))
                continue;

            var parts = line.Split('=', 2, StringSplitOptions.TrimEntries);
            var key = parts[0].StartsWith($"{Prefix}.", StringComparison.Ordinal) ? parts[0][(Prefix.Length + 1)..] : parts[0];
            m_defaults[key] = parts.ElementAtOrDefault(1) ?? "";
        }
    }

    private void ReadTemplateIDs(StringReader lines)
    {
        LoadingOverlayModalTID = ParseID(lines.ReadLine());
        LoadingOverlayNonModalTID = ParseID(lines.ReadLine());
        MessageBoxTID = ParseID(lines.ReadLine());

        var screens = (lines.ReadLine() ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        m_loadingScreenTIDs.Clear();
        m_loadingScreenTIDs.AddRange(screens.Select(ParseID).Where(id => id != tid.NULL));
    }
}
