namespace Platform.Login;

public abstract partial class UserManager
{
    [FromLayout] private readonly int m_dlgSelectPlayerHandle;
    [FromLayout] private readonly Sprite m_defaultProfileIcon = null!;
    [FromLayout] private readonly LocalizationText m_anonymousUsername = null!;
    [FromLayout] private readonly LocalizationText m_messageNetworkUnavailable = null!;
    [FromLayout] private readonly LocalizationText m_messageCancelRequestError = null!;
    [FromLayout] private readonly LocalizationText m_messageFriendRequestError = null!;
    [FromLayout] private readonly LocalizationText m_messageFriendRequestErrorAccept = null!;
    [FromLayout] private readonly LocalizationText m_messageFriendRequestErrorDecline = null!;
    [FromLayout] private readonly LocalizationText m_messageFriendRequestErrorFriendLimit = null!;
    [FromLayout] private readonly LocalizationText m_messageFriendRequestErrorTooManyFriends = null!;
    [FromLayout] private readonly LocalizationText m_messageFriendRequestSentSuccess = null!;
    [FromLayout] private readonly LocalizationText m_messageIgnoreRecommendationError = null!;
    [FromLayout] private readonly LocalizationText m_messageBlockError = null!;
    [FromLayout] private readonly LocalizationText m_messageBlockSuccess = null!;
    [FromLayout] private readonly LocalizationText m_messageUnblockError = null!;
    [FromLayout] private readonly LocalizationText m_messageUnfriendError = null!;
    [FromLayout] private readonly LocalizationText m_messageCollectGiftsError = null!;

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
