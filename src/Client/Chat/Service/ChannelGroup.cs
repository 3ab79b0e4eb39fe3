using Newtonsoft.Json.Linq;

namespace Platform.Chat;

/// <summary>The channels that the service offers to the player.</summary>
public sealed class ChannelGroup
{
    public List<PublicChannelSet> PublicChannelSets { get; } = [];
    public List<PrivateChannel> PrivateChannels { get; } = [];
    public List<string> UngroupedChannels { get; } = [];

    /// <returns>Null if any part of it can't be read.</returns>
    public static ChannelGroup? FromJSON(JObject answer)
    {
        try
        {
            var group = new ChannelGroup();
            group.PublicChannelSets.AddRange(Records(answer, "channels").Select(PublicChannelSet.FromJSON));
            group.UngroupedChannels.AddRange(Records(answer, "ungroupedChannels").Select(record => (string?)record["channel"] ?? ""));
            group.PrivateChannels.AddRange(Records(answer, "privateChannels")
                .Select(record => new PrivateChannel((string?)record["channel"] ?? "", (string?)record["guildId"] ?? "")));
            return group;
        }
        catch (Exception fault) when (fault is ArgumentException or FormatException or InvalidCastException or OverflowException)
        {
            return null;
        }
    }

    private static IEnumerable<JObject> Records(JObject answer, string key) => (answer[key] as JArray)?.Cast<JObject>() ?? [];

    /// <summary>Channels of one kind that anybody may join.</summary>
    /// <param name="Channels">The service's number of each channel, by name.</param>
    public sealed record PublicChannelSet(
        string Title, string Description, IReadOnlyList<string> Locales, IReadOnlyDictionary<string, int> Channels)
    {
        internal static PublicChannelSet FromJSON(JObject record) => new(
            (string?)record["title"] ?? "",
            (string?)record["description"] ?? "",
            (record["locale"] as JArray)?.Select(locale => (string?)locale ?? "").ToList() ?? [],
            (record["channels"] as JObject)?.Properties().ToDictionary(channel => channel.Name, channel => (int)channel.Value) ?? []);
    }

    /// <summary>A guild's own channel.</summary>
    public sealed record PrivateChannel(string Channel, string GuildId);
}
