using Newtonsoft.Json;

namespace Platform.Marketing;

/// <summary>Where advertisements are shown: <c>content/settings/VideoAdsSettings.txt</c>.</summary>
[JsonObject(MemberSerialization.Fields)]
public sealed class VideoAdsSettings
{
    public const string ASSET_NAME = "VideoAdsSettings";

    private readonly bool m_useInterstitials, m_useRewardedVideos;
    private readonly OSData m_androidSettings = new();

    /// <summary>For another kind of device.</summary>
    private readonly OSData m_iOSSettings = new();

    /// <summary>Between two screens, unasked.</summary>
    public bool UseInterstitials => m_useInterstitials;

    public bool UseRewardedVideos => m_useRewardedVideos;
    public OSData PlatformData => m_androidSettings;
    public string AppID => PlatformData.AppID;
    public IReadOnlyList<string> ZoneIDsInterstitial => PlatformData.ZoneIDsInterstitial;
    public IReadOnlyList<string> ZoneIDsRewardedVideo => PlatformData.ZoneIDsRewardedVideo;

    /// <returns>Null: the game has none.</returns>
    public static VideoAdsSettings? Load() =>
        Content.Load<string>($"settings/{ASSET_NAME}") is { } text ? JsonConvert.DeserializeObject<VideoAdsSettings>(text) : null;

    /// <summary>What the network calls the game and its places on one kind of device.</summary>
    [JsonObject(MemberSerialization.Fields)]
    public sealed class OSData
    {
        private readonly string? m_appID;
        private readonly List<string> m_zoneIdsInterstitial = [], m_zoneIdsRewardedVideo = [];

        public string AppID => m_appID ?? "";
        public IReadOnlyList<string> ZoneIDsInterstitial => m_zoneIdsInterstitial;
        public IReadOnlyList<string> ZoneIDsRewardedVideo => m_zoneIdsRewardedVideo;
    }
}
