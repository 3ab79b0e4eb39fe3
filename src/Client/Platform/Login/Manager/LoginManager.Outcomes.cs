using MORV.Client;
using static Platform.Login.LoginResult;

namespace Platform.Login;

// Tells the player about the result of a login, and about everything that makes it impossible to go on. The latter is reported only once.
public abstract partial class LoginManager
{
    private MessageBox? m_bannedQuitMessage;
    private MessageBox? m_retryMessage;

    /// <summary>Whether the player is banned. Also set after the account was deleted.</summary>
    public virtual bool IsPlayerBanned { get; set; }

    /// <summary>Whether the account has logged in on another device.</summary>
    public bool InvalidTokenState { get; private set; }

    public bool IsCountryBanned { get; private set; }
    public bool IsPlayerInvalid { get; private set; }

    /// <summary>After a failed login, whether the previous player is still logged in or being logged in again.</summary>
    private bool CanPlayOn => HasLoggedIn
        && (Social.LocalUser is { Status: LR_CONNECTING } || (Social.LocalUser is { Authenticated: true } && LoginIDs.CID == CachedCID));

    private void OnLoginComplete(LoginDetails details)
    {
        if (NeedToResetCID(details))
            return;
        m_status = details.Result;
        var providers = string.Join(',', details.Providers.Keys.Select(provider => provider.GetDescription()));
        sm_log.Status($"LoginComplete: Result={details.Result} AuthProviders={providers} CID={details.CID} PID={details.PID}");

        var mayPass = m_status is LR_NETWORK_UNAVAILABLE or LR_LOGIN_REQUIRED or LR_CONNECTING or LR_QUARANTINED or LR_FAIL
            or LR_INTERNAL_ERROR or LR_UNKNOWN_ERROR;
        if (mayPass && !CanPlayOn)
        {
            OfferRetry();
        }
        else if (!details.Providers.Values.Any(Handle) && m_status == LR_OK)
        {
            MessageBox.Close(m_retryMessage);
            m_retryMessage = null;
            ProcessNewLogin(details.PendingData);
            return;
        }
        NotifyAttemptOnlineComplete();
    }

    /// <summary>Offers to retry or quit. The game can't be played without a login, because the player's state is stored by the service.</summary>
    private void OfferRetry()
    {
        if (m_retryMessage is not null || IsPlayerBanned || InvalidTokenState)
            return;
        LoadingOverlay.Pop(LOAD_LOGIN);
        m_retryMessage = MessageBox.NetworkRetryQuit(MessageLoginUnsuccessful, () =>
        {
            m_retryMessage = null;
            StartLogin(m_wantsNewCID);
        });
    }

    /// <returns>False if this provider's result doesn't have to stop the login.</returns>
    private bool Handle(LoginResult result)
    {
        switch (result)
        {
            case LR_CONNECTING or LR_FAIL when HasLoggedIn:
                MessageBox.OK(MessageUnableToContactServers, () => LogoutAutomatic(usePreviousIDs: false, result));
                return true;
            case LR_BANNED:
                OnDeviceBanned();
                return true;
            case LR_DISABLED_CID or LR_INVALID_CID or LR_DISABLED_PROFILE:
                if (!IsPlayerInvalid)
                    MessageBox.Quit(MessageInvalidUserAccount);
                return IsPlayerInvalid = true;
            case LR_BANNED_COUNTRY:
                if (!IsCountryBanned)
                    MessageBox.Quit(MessageCountryBanned);
                return IsCountryBanned = true;
            case LR_CANCELED or LR_AUTHENTICATOR_DISABLED:
                MessageBox.OK(result == LR_CANCELED ? MessageSignInCanceled : MessageSignInDisabled, CancelLoginAttempt);
                return true;
            case LR_INTERNAL_ERROR when IsPlayerBanned || InvalidTokenState:
                return true;
            case LR_INTERNAL_ERROR when HasLoggedIn:
                LogoutAutomatic(usePreviousIDs: false, result);
                return true;
            case LR_CLIENT_OUT_OF_DATE:
                OnClientOutOfDate();
                return true;
            case LR_DATA_OUT_OF_DATE:
                OnDataOutOfDate();
                return true;
            case LR_AUTHENTICATOR_IN_USE:
                MessageBox.OK(MessageAuthenticatorInUse);
                return true;
            default:
                return false;
        }
    }

    /// <summary>After a reinstallation, replaces the old account with a new one if only the device is linked to it and it has never paid.</summary>
    /// <returns>True if another login has been started.</returns>
    private bool NeedToResetCID(LoginDetails details)
    {
        if (details.Providers.GetValueOrDefault(AuthenProvider.AP_ANON, LR_FAIL) != LR_OK || LoginClient.Instance.IsLoggedIn()
            || !FirstLoginAfterInstall)
            return false;
        FirstLoginAfterInstall = false;
        if (!ResetCIDOnUninstall || Social.LocalUser is { FirstLogin: true } || MonetizationData.GetFromCID(details.CID) is { PaidUser: true })
            return false;
        ResetLogin();
        return true;
    }

    private void OnInvalidToken()
    {
        if (InvalidTokenState || IsPlayerBanned)
            return;
        InvalidTokenState = true;
        MessageBox.Quit(MessageMultipleLoginError);
        LogoutAutomatic(usePreviousIDs: false, LR_UNKNOWN_ERROR);
    }

    private void OnDeviceBanned()
    {
        if (IsPlayerBanned)
            return;
        IsPlayerBanned = true;
        NotifyPlayerBanned();
    }

    /// <summary>Tells the player about the ban. This message can be closed, but the one behind it can't.</summary>
    private void NotifyPlayerBanned()
    {
        if (!m_bannedQuitMessage.Alive())
            m_bannedQuitMessage = MessageBox.Quit();
        MessageBox.HelpClose(MessagePlayerBanned, () =>
        {
            if (CoreManagers.FindManager<ISupportDesk>() is { } desk)
                desk.OpenSupportTicket(PlayerDataResponseStatus.None, SUBSYSTEM, NotifyPlayerBanned);
            else
                MessageBox.OK(MessageCannotOpenCSRTicket, NotifyPlayerBanned);
        });
    }
}
