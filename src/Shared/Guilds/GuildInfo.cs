using Newtonsoft.Json.Linq;

namespace Platform.Guilds;

/// <summary>A guild as the service describes it.</summary>
public sealed class GuildInfo
{
    [JsonProperty("guildId")] public string GuildID { get; set; } = "";
    [JsonProperty("name")] public string Name { get; set; } = "";
    [JsonProperty("description")] public string Description { get; set; } = "";
    [JsonProperty("bannerImageUrl")] public string BannerImageUrl { get; set; } = "";
    [JsonProperty("message")] public string MotD { get; set; } = "";
    [JsonProperty("recruiting")] public GuildRecruitmentStatus Recruiting { get; set; }
    [JsonProperty("memberChatChannel")] public string MemberChatChannel { get; set; } = "";
    [JsonProperty("officerChatChannel")] public string OfficerChatChannel { get; set; } = "";
    [JsonProperty("memberCount")] public int MemberCount { get; set; }
    [JsonProperty("score")] public int Score { get; set; }

    /// <summary>In Unix milliseconds.</summary>
    [JsonProperty("lastActivityTime")] public long LastActivityTime { get; set; }
    [JsonProperty("locale")] public string Locale { get; set; } = "";
    [JsonProperty("publicData")] public JObject? PublicData { get; set; }
    [JsonProperty("publicDataVersion")] public int PublicDataVersion { get; set; }

    /// <summary>Only sent to members.</summary>
    [JsonProperty("privateData")] public JObject? PrivateData { get; set; }
    [JsonProperty("privateDataVersion")] public int PrivateDataVersion { get; set; }

    /// <summary>Sets the score, but never below 0.</summary>
    [PublicAPI]
    public void SetScore(int value) => Score = Math.Max(value, 0);

    /// <exception cref="JsonException">The text isn't a JSON object.</exception>
    [PublicAPI]
    public void SerializePublicData(string json) => PublicData = JObject.Parse(json);

    public void SerializePublicData(object data) => PublicData = (JObject)SerializerBridge.ToToken(data);

    /// <inheritdoc cref="SerializePublicData(string)"/>
    [PublicAPI]
    public void SerializePrivateData(string json) => PrivateData = JObject.Parse(json);

    public void SerializePrivateData(object data) => PrivateData = (JObject)SerializerBridge.ToToken(data);

    /// <returns>Null if there is no data, or it can't be read.</returns>
    public T? DeserializePublicData<T>() where T : class => Deserialize<T>(PublicData);

    /// <inheritdoc cref="DeserializePublicData"/>
    public T? DeserializePrivateData<T>() where T : class => Deserialize<T>(PrivateData);

    /// <summary>For logs.</summary>
    public override string ToString() => string.Join(
        '\n', $"GuildID: {GuildID}", $"Name: {Name}", $"Description: {Description}", $"BannerImageUrl: {BannerImageUrl}",
        $"MessageOfTheDay: {MotD}", $"MemberChatChannel: {MemberChatChannel}", $"OfficerChatChannel: {OfficerChatChannel}", $"Score: {Score}",
        $"LastActivityTime: {LastActivityTime}", $"Locale: {Locale}", $"Recruiting: {Recruiting}", $"MemberCount: {MemberCount}");

    private static T? Deserialize<T>(JObject? data) where T : class =>
        SerializerBridge.TryFromJson(data?.ToString(), out T? read) ? read : null;
}

/// <summary>Who may join.</summary>
public enum GuildRecruitmentStatus { OPEN, INVITE, CLOSED }
