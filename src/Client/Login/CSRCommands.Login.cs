using static Platform.Login.LoginResult;

namespace MORV.Client;

// Commands for logging in: accounts of login providers, and codes that link devices.
public sealed partial class CSRCommands
{
    private const string AUTHENTICATION = "Authentication";

    [CSRCommand(m_category = AUTHENTICATION, m_docsURL = DOC_URL, m_description = "<authenticator>")]
    private void LoginToAuthenticator([CSRParameterText] string provider)
    {
        if (!Enum.TryParse(provider, ignoreCase: true, out AuthenProvider found) || found == AuthenProvider.AP_UNSUPPORTED)
        {
            CSR.SubSys.Error($"Unknown authenticator type: {provider}");
            return;
        }
        if (!AuthenProviderFactory.IsValid(found))
        {
            CSR.SubSys.Error($"Authenticator: {found.GetDescription()} cannot be used on this platform");
            return;
        }
        if (Social.Client is not { } social)
            return;
        if (found != AuthenProvider.AP_ANON && social.GetAuthenticator(found) is null)
            social.AddAccount(found, errorIfAlreadyInUse: false, result => OnAccountAdded(found, result));
        else
            LoginTo(found);
    }

    private static void LoginTo(AuthenProvider provider) => LoginClient.Instance.Login(provider, reuseExisting: true, resetCID: false);

    private static void OnAccountAdded(AuthenProvider provider, LoginResult result)
    {
        var texts = MORVLoginManager.Instance!;
        switch (result)
        {
            case LR_OK:
                CSR.SubSys.Status($" Successfully logged into authenticator: {provider.GetDescription()}");
                break;
            case LR_AUTHENTICATOR_IN_USE:
                CSR.SubSys.Error($"Authenticator: {provider.GetDescription()} Already In Use");
                LoginTo(provider);
                break;
            default:
                MessageBox.OK(result switch
                {
                    LR_NETWORK_UNAVAILABLE => texts.MessageNetworkUnavailable,
                    LR_AUTHENTICATOR_DISABLED => texts.MessageSignInDisabled,
                    _ => texts.MessageInternalError,
                });
                break;
        }
    }

    [CSRCommand(m_category = AUTHENTICATION, m_docsURL = DOC_URL, m_description = "Logs out of the current authenticators and starts a new game")]
    private void Logout() => MORVLoginManager.Instance?.Logout(usePreviousIDs: false);

    [CSRCommand(m_category = AUTHENTICATION, m_docsURL = DOC_URL, m_description = "Disconnects this account from all external authenticators")]
    private void RemoveAllAuthenticators()
    {
        if (MORVLoginManager.Instance is { } manager)
            Runnable.Run(
                manager.CSRRemoveAllAuthenticators(() => CSR.SubSys.Status("Finished Removing all authenticators")), nameof(RemoveAllAuthenticators));
    }

    /// <summary>Shows the code without logging it, because anyone who has it can play the account.</summary>
    [CSRCommand(m_category = AUTHENTICATION, m_docsURL = DOC_URL, m_description = "Generates a code to link this account with another device")]
    private void RequestAccountLinkCode() => LoginClient.Instance.RequestAccountLinkCode((code, lifetime) =>
    {
        if (string.IsNullOrEmpty(code))
            CSR.SubSys.Error("Failed to generate link code");
        else
            CSR.ShowWithoutLogging($"Received Code: [{code}] Expires in: {lifetime}");
    });

    [CSRCommand(m_category = AUTHENTICATION, m_docsURL = DOC_URL, m_isPrivate = true,
        m_description = "Use a generated code to link this device to an existing account")]
    private void LinkAccountWithCode([CSRParameterText] string code)
    {
        if (string.IsNullOrEmpty(code))
            CSR.SubSys.Error("Cannot link accounts with empty code");
        else
            LoginClient.Instance.ApplyAccountLinkCode(
                code, status => CSR.SubSys.Error($"Failed to apply link account code.  Error: {status}"));
    }
}
