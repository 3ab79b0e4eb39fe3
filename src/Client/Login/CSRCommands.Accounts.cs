using Platform.Privacy;

namespace MORV.Client;

// Commands for the accounts on this device, and for their login providers.
public sealed partial class CSRCommands
{
    private const string AUTH_V2 = "AuthV2";

    [CSRCommand(m_category = "LoginManager",
        m_description = "Resets your CID for next login and quits (only valid for ANONYMOUS logins)")]
    private void ResetCID()
    {
        if (!LoginClient.Instance.IsLoggedIn(AuthenProvider.AP_ANON) || LoginClient.Instance.IsLoggedIn())
        {
            CSR.SubSys.Error("ResetCID is invalid if client is logged in with any non-ANONYMOUS authentication provider");
            return;
        }
        LoginIDs.ResetCID();
        MessageBox.Quit();
    }

    [CSRCommand(m_category = "Login", m_description = "GetLoginIDs: Displays the client CID, PID, and SupportID.")]
    private void GetLoginIDs()
    {
        var (contact, profile, support) = LoginIDs.GetAll();
        CSR.ShowWithoutLogging($"ContactID: {contact}");
        CSR.ShowWithoutLogging($"ProfileID: {profile}");
        CSR.ShowWithoutLogging($"SupportID: {support}");
        CSR.ShowWithoutLogging($"HandleID: {Social.LocalUser?.ID}");
    }

    [CSRCommand(m_category = AUTH_V2, m_description = "Lists all connected authenticators")]
    private void ListAuthenticators() => Social.Client?.ListAccounts(accounts =>
    {
        CSR.SubSys.Status($"Authenticators={string.Join(',', accounts.Keys.Select(provider => provider.GetDescription()))}");
        foreach (var (provider, account) in accounts)
            CSR.ShowWithoutLogging($"{provider.GetDescription()}={account}");
    });

    /// <param name="provider">A member of <see cref="AuthenProvider"/>, by name or number.</param>
    [CSRCommand(m_category = AUTH_V2, m_description = "Removes a concrete authenticator from the current profile")]
    private void RemoveAuthenticator(string provider)
    {
        var named = Enum.TryParse<AuthenProvider>(provider.ToUpperInvariant(), out var known) ? known : AuthenProvider.AP_UNSUPPORTED;
        Social.Client?.RemoveAccount(named, result =>
        {
            if (result == LoginResult.LR_OK)
                CSR.SubSys.Status($"Successfully removed {named.GetDescription()}");
            else
                CSR.SubSys.Error($"Failed to remove {named.GetDescription()}: {result.GetDescription()}");
        });
    }

    [CSRCommand(m_category = "Privacy", m_description = "ClearPrivacySettings: Clears privacy consent from the preferences of this device.")]
    private void ClearPrivacySettings() => PrivacyPolicy.OptOut();
}
