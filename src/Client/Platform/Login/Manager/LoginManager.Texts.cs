namespace Platform.Login;

public abstract partial class LoginManager
{
    [FromLayout] private readonly LocalizationText m_messageAuthenticatorInUse = null!;
    [FromLayout] private readonly LocalizationText m_messageCannotOpenCSRTicket = null!;
    [FromLayout] private readonly LocalizationText m_messageCountryBanned = null!;
    [FromLayout] private readonly LocalizationText m_messageInternalError = null!;
    [FromLayout] private readonly LocalizationText m_messageInvalidUserAccount = null!;
    [FromLayout] private readonly LocalizationText m_messageMultipleLoginError = null!;
    [FromLayout] private readonly LocalizationText m_messageNetworkUnavailable = null!;
    [FromLayout] private readonly LocalizationText m_messageOutOfDateClient = null!;
    [FromLayout] private readonly LocalizationText m_messageOutOfDateData = null!;
    [FromLayout] private readonly LocalizationText m_messagePendingData = null!;
    [FromLayout] private readonly LocalizationText m_messagePlayerBanned = null!;
    [FromLayout] private readonly LocalizationText m_messageSignInCanceled = null!;
    [FromLayout] private readonly LocalizationText m_messageSignInDisabled = null!;
    [FromLayout] private readonly LocalizationText m_messageUnableToContactServers = null!;
    [FromLayout] private readonly LocalizationText m_messageLoginUnsuccessful = null!;

    public LocalizationText MessageAuthenticatorInUse => m_messageAuthenticatorInUse;
    public LocalizationText MessageCannotOpenCSRTicket => m_messageCannotOpenCSRTicket;
    public LocalizationText MessageCountryBanned => m_messageCountryBanned;
    public LocalizationText MessageInternalError => m_messageInternalError;
    public LocalizationText MessageInvalidUserAccount => m_messageInvalidUserAccount;
    public LocalizationText MessageMultipleLoginError => m_messageMultipleLoginError;
    public LocalizationText MessageNetworkUnavailable => m_messageNetworkUnavailable;
    public LocalizationText MessageOutOfDateClient => m_messageOutOfDateClient;
    public LocalizationText MessageOutOfDateData => m_messageOutOfDateData;
    public LocalizationText MessagePendingData => m_messagePendingData;
    public LocalizationText MessagePlayerBanned => m_messagePlayerBanned;
    public LocalizationText MessageSignInCanceled => m_messageSignInCanceled;
    public LocalizationText MessageSignInDisabled => m_messageSignInDisabled;
    public LocalizationText MessageUnableToContactServers => m_messageUnableToContactServers;
    public LocalizationText MessageLoginUnsuccessful => m_messageLoginUnsuccessful;
}
