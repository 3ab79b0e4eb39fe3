namespace Platform.Login;

// Set by the layout.
public abstract partial class UserManager
{
    private readonly int m_dlgSelectPlayerHandle;
    private readonly Sprite m_defaultProfileIcon = null!;
    private readonly LocalizationText m_anonymousUsername = null!;
    private readonly LocalizationText m_messageNetworkUnavailable = null!;
    private readonly LocalizationText m_messageCancelRequestError = null!;
    private readonly LocalizationText m_messageFriendRequestError = null!;
    private readonly LocalizationText m_messageFriendRequestErrorAccept = null!;
    private readonly LocalizationText m_messageFriendRequestErrorDecline = null!;
    private readonly LocalizationText m_messageFriendRequestErrorFriendLimit = null!;
    private readonly LocalizationText m_messageFriendRequestErrorTooManyFriends = null!;
    private readonly LocalizationText m_messageFriendRequestSentSuccess = null!;
    private readonly LocalizationText m_messageIgnoreRecommendationError = null!;
    private readonly LocalizationText m_messageBlockError = null!;
    private readonly LocalizationText m_messageBlockSuccess = null!;
    private readonly LocalizationText m_messageUnblockError = null!;
    private readonly LocalizationText m_messageUnfriendError = null!;
    private readonly LocalizationText m_messageCollectGiftsError = null!;

    public int SelectPlayerHandleTID => m_dlgSelectPlayerHandle;
    public Texture DefaultProfileIcon => m_defaultProfileIcon.Texture!;
    public LocalizationText AnonymousUsername => m_anonymousUsername;
    public LocalizationText MessageNetworkUnavailable => m_messageNetworkUnavailable;
    public LocalizationText MessageCancelRequestError => m_messageCancelRequestError;
    public LocalizationText MessageFriendRequestError => m_messageFriendRequestError;
    public LocalizationText MessageFriendRequestErrorAccept => m_messageFriendRequestErrorAccept;
    public LocalizationText MessageFriendRequestErrorDecline => m_messageFriendRequestErrorDecline;
    public LocalizationText MessageFriendRequestErrorFriendLimit => m_messageFriendRequestErrorFriendLimit;
    public LocalizationText MessageFriendRequestErrorTooManyFriends => m_messageFriendRequestErrorTooManyFriends;
    public LocalizationText MessageFriendRequestSentSuccess => m_messageFriendRequestSentSuccess;
    public LocalizationText MessageIgnoreRecommendationError => m_messageIgnoreRecommendationError;
    public LocalizationText MessageBlockError => m_messageBlockError;
    public LocalizationText MessageBlockSuccess => m_messageBlockSuccess;
    public LocalizationText MessageUnblockError => m_messageUnblockError;
    public LocalizationText MessageUnfriendError => m_messageUnfriendError;
    public LocalizationText MessageCollectGiftsError => m_messageCollectGiftsError;
}
