using Newtonsoft.Json;

namespace Platform.Marketing;

/// <summary>The settings for advertisements, from <c>content/settings/VideoAdsSettings.txt</c>.</summary>
[JsonObject(MemberSerialization.Fields)]
public sealed class VideoAdsSettings
{
    public const string ASSET_NAME = "VideoAdsSettings";

    private readonly bool m_useInterstitials, m_useRewardedVideos;
    private readonly OSData m_androidSettings = new();

    /// <summary>The data for another platform.</summary>
    private readonly OSData m_iOSSettings = new();

    /// <summary>Whether advertisements are shown between screens, without being asked for.</summary>
    public bool UseInterstitials => m_useInterstitials;

    public bool UseRewardedVideos => m_useRewardedVideos;
    public OSData PlatformData => m_androidSettings;
    public string AppID => PlatformData.AppID;
    public IReadOnlyList<string> ZoneIDsInterstitial => PlatformData.ZoneIDsInterstitial;
    public IReadOnlyList<string> ZoneIDsRewardedVideo => PlatformData.ZoneIDsRewardedVideo;

    /// <returns>Null if the game has no such settings.</returns>
    public static VideoAdsSettings? Load() =>
        Content.Load<string>($"settings/{ASSET_NAME}") is { } text ? JsonConvert.DeserializeObject<VideoAdsSettings>(text) : null;

    /// <summary>The network's ids for the game and its zones on one platform.</summary>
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
