namespace MORV.Shared;

/// <summary>How many friends one may have, what they can send each other, and which names nobody may take.</summary>
[CreateETLObjectType("friendsettings")]
public sealed class FriendSettings : TemplateObject
{
    public const string PATH = "settings/friends";

    /// <summary>Friends and the player's own invitations together.</summary>
    public int m_maxFriends;

    /// <summary>How many invitations may wait for one player.</summary>
    public int m_maxIncomingInvitations;

    public int m_maxRecommendations;

    /// <summary>For so long a stranger who was ignored isn't proposed again.</summary>
    public int m_daysIgnored;

    /// <summary>A gift that isn't collected by then is gone.</summary>
    public int m_daysGiftsWait;

    [ReorderableListField] public List<GiftType> m_giftTypes = [];

    /// <summary>No name may hold one of these, in whatever case.</summary>
    public List<string> m_forbiddenWords = [];

    public string m_invitationSubject = "";
    public string m_invitationBody = "";

    public static FriendSettings Of(AssetLoader loader) => loader.Require<FriendSettings>(tid.Of(PATH));

    /// <summary>Each friend can be sent one of each kind a day. It costs the sender nothing.</summary>
    public sealed class GiftType
    {
        public string m_name = "";
        [SKU] public string m_sku = "";
        public int m_quantity;

        /// <summary>What the sender gets of it for the day's first sending. It counts as received.</summary>
        public int m_senderQuantity;

        // In a day; 0: no limit.
        public int m_maxReceivedQuantity;
        public int m_maxSentQuantity;
    }
}
