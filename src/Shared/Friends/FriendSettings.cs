namespace MORV.Shared;

/// <summary>How many friends a player can have, what friends can send each other, and which words names must not contain.</summary>
[CreateETLObjectType("friendsettings")]
public sealed class FriendSettings : TemplateObject
{
    public const string PATH = "settings/friends";

    /// <summary>The limit for friends and the player's own pending invitations together.</summary>
    public int m_maxFriends;

    /// <summary>How many invitations a player can have waiting.</summary>
    public int m_maxIncomingInvitations;

    public int m_maxRecommendations;

    /// <summary>How many days an ignored recommendation isn't shown again.</summary>
    public int m_daysIgnored;

    /// <summary>How many days a gift can be collected before it expires.</summary>
    public int m_daysGiftsWait;

    [ReorderableListField] public List<GiftType> m_giftTypes = [];

    /// <summary>Words that no name may contain, regardless of case.</summary>
    public List<string> m_forbiddenWords = [];

    public string m_invitationSubject = "";
    public string m_invitationBody = "";

    public static FriendSettings Of(AssetLoader loader) => loader.Require<FriendSettings>(tid.Of(PATH));

    /// <summary>A kind of gift. Players can send one of each kind to every friend once a day, at no cost.</summary>
    public sealed class GiftType : AutoPropertyBase
    {
        public string m_name = "";
        [SKU] public string m_sku = "";
        public int m_quantity;

        /// <summary>How much of it the sender gets for the first gift sent each day. This counts towards the amount received.</summary>
        public int m_senderQuantity;

        // Daily limits; 0 for no limit.
        public int m_maxReceivedQuantity;
        public int m_maxSentQuantity;
    }
}
