using System.Globalization;
using MORV.Client;

namespace Platform.DailyNews;

/// <summary>The layouts of the news, and which articles open by themselves, from <c>content/settings/DailyNewsSettings.txt</c>.</summary>
public sealed class NewsSettings : IAppSettings
{
    private const string SETTINGS_FILE = "DailyNewsSettings";

    private SettingsData? m_data;

    public static string Prefix => "proj.dailynews";

    public static NewsSettings? Instance => ApplicationSettings.Instance.GetSettingInstance<NewsSettings>(Prefix);

    public string GroupName => "DailyNews";

    public int NewsListTID => IdOf(m_data?.NewsListTID);

    public int NewsPreviewEntryTID => IdOf(m_data?.NewsPreviewEntryTID);

    public int NewsTID => IdOf(m_data?.NewsTID);

    public BreakingNewsSettings BreakingNewsCriteria => m_data?.BreakingNewsCriteria ?? new();

    /// <summary>Whether either all three layouts are set, or none of them.</summary>
    public bool IsValid => (NewsListTID != tid.NULL) == (NewsTID != tid.NULL) && (NewsTID != tid.NULL) == (NewsPreviewEntryTID != tid.NULL);

    /// <summary>A mark for whoever changes the settings. The news itself doesn't need it.</summary>
    public bool Dirty { get; set; }

    public string this[string key] => key switch
    {
        nameof(NewsListTID) => Write(NewsListTID),
        nameof(NewsPreviewEntryTID) => Write(NewsPreviewEntryTID),
        nameof(NewsTID) => Write(NewsTID),
        _ => "",
    };

    public void Load() => m_data = SerializerBridge.FromJson<SettingsData>(Content.Load<string>($"settings/{SETTINGS_FILE}") ?? "");

    public void PopulateDictionary(IDictionary<string, string> table)
    {
        foreach (var name in (ReadOnlySpan<string>)[nameof(NewsListTID), nameof(NewsPreviewEntryTID), nameof(NewsTID)])
            table[$"{Prefix}.{name}"] = this[name];
    }

    private static string Write(int id) => id.ToString(CultureInfo.InvariantCulture);

    /// <param name="layout">The layout's path or id.</param>
    private static int IdOf(string? layout) =>
        string.IsNullOrEmpty(layout) ? tid.NULL : int.TryParse(layout, out var id) ? id : AssetFactory.Instance.FindID(layout);

    public sealed class SettingsData
    {
        public string? NewsListTID { get; set; }
        public string? NewsPreviewEntryTID { get; set; }
        public string? NewsTID { get; set; }
        public BreakingNewsSettings? BreakingNewsCriteria { get; set; }
    }

    /// <summary>Decides which articles are breaking news.</summary>
    public sealed class BreakingNewsSettings
    {
        /// <summary>Whether only the newest article of the required rank counts.</summary>
        public bool NewestOnly { get; set; }

        public bool UnreadOnly { get; set; } = true;

        /// <summary>The required rank, or null for any rank.</summary>
        public NewsArticle.Rank? Ranking { get; set; } = NewsArticle.Rank.Major;
    }
}
