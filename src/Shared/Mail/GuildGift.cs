using Newtonsoft.Json.Linq;

namespace Platform.Mailbox;

/// <summary>What a member of a guild receives when another has bought something for all.</summary>
public static class GuildGift
{
    public const string ACTION = "GuildGift";

    /// <summary>The only thing that such a letter brings, whatever it names.</summary>
    public const string MEMBER_REWARDS = "ZL-MORV2-CLUBGIFTMEMBERREWARDS";

    private const string FIELD_MEMBERREWARDS = "MemberRewards";

    public static Attachment Wrap(string memberRewards) => new(ACTION, [new JObject { [FIELD_MEMBERREWARDS] = memberRewards }]);

    /// <summary>What the letter names.</summary>
    public static IEnumerable<string> RewardsOf(Message message) => message.Attachments?.FirstOrDefault()?.JSON?
        .SelectMany(data => data.Properties()).Where(property => property.Name == FIELD_MEMBERREWARDS)
        .Select(property => property.Value.ToString()) ?? [];
}
