using Newtonsoft.Json.Linq;

namespace Platform.Mailbox;

/// <summary>The gift that guild members receive when another member has bought something for the whole guild.</summary>
public static class GuildGift
{
    public const string ACTION = "GuildGift";

    /// <summary>The only SKU that a message with this gift can grant, no matter what the message contains.</summary>
    public const string MEMBER_REWARDS = "ZL-MORV2-CLUBGIFTMEMBERREWARDS";

    private const string FIELD_MEMBERREWARDS = "MemberRewards";

    public static Attachment Wrap(string memberRewards) => new(ACTION, [new JObject { [FIELD_MEMBERREWARDS] = memberRewards }]);

    /// <summary>Returns the SKUs that the message contains.</summary>
    public static IEnumerable<string> RewardsOf(Message message) => message.Attachments?.FirstOrDefault()?.JSON?
        .SelectMany(data => data.Properties()).Where(property => property.Name == FIELD_MEMBERREWARDS)
        .Select(property => property.Value.ToString()) ?? [];
}
