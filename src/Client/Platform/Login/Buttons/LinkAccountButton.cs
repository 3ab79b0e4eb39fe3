using MORV.Client;

namespace Platform.Login;

/// <summary>
/// Links the provider's account to the current profile. If it already belongs to another profile, the device can switch to that one.
/// </summary>
public class LinkAccountButton : LoginButtonFramework
{
    [FromLayout] private readonly LocalizationText m_captionReplaceAccount = null!;
    [FromLayout] private readonly LocalizationText m_messageConfirmReplaceAccount = null!, m_messageUnlinkChoices = null!;
    [FromLayout] private readonly LogoutBehavior m_logoutBehavior = LogoutBehavior.Logoff;

    /// <summary>What a signed-in player is offered: nothing, a new game, unlinking the account, or both.</summary>
    public enum LogoutBehavior { None, Logoff, Unlink, All }

    public LocalizationText CaptionReplaceAccount => m_captionReplaceAccount;
    public LocalizationText MessageConfirmReplaceAccount => m_messageConfirmReplaceAccount;
    public LocalizationText MessageUnlinkChoices => m_messageUnlinkChoices;

    private bool IsAnotherLinked =>
        Social.LocalUser!.Accounts.Any(account => account.ProviderID != ProviderID && account.ProviderID.IsConcreteAuthenticator());

    protected override void DisplayLogoutChoices()
    {
        switch (m_logoutBehavior)
        {
            case LogoutBehavior.All:
                base.DisplayLogoutChoices();
                break;
            case LogoutBehavior.Unlink when IsAnotherLinked:
                AskConfirmStartLogout();
                break;
            case LogoutBehavior.Unlink:
                AskChooseUnlinkOption();
                break;
            case LogoutBehavior.Logoff:
                AskConfirmStartNewGame();
                break;
            default:
                throw new InvalidOperationException("Invalid Logout Behavior");
        }
    }

    protected override void StartLogin()
    {
        LoginPending = true;
        if (Social.Client!.GetAuthenticator(ProviderID) is null)
            Social.Client.AddAccount(ProviderID, errorIfAlreadyInUse: false, OnAccountChanged);
        else
            LoginClient.Instance.Login(ProviderID, reuseExisting: true, resetCID: false);
    }

    protected override void StartLogout()
    {
        LoginPending = true;
        Social.Client!.RemoveAccount(ProviderID, OnAccountChanged);
    }

    protected override void StartNewGame()
    {
        LoginPending = true;
        LoginClient.Instance.Logoff(resetCID: true);
    }

    protected virtual void StartReplaceAccount()
    {
        LoginPending = true;
        Social.Client!.ReplaceAccount(ProviderID, errorIfAlreadyInUse: false, OnAccountChanged);
    }

    protected virtual void StartTakeoverAccount()
    {
        LoginPending = true;
        LoginClient.Instance.Login(ProviderID, reuseExisting: true, resetCID: false);
    }

    private void AskChooseUnlinkOption() => MessageBox.Custom(
        MessageUnlinkChoices, new ButtonConfig(CaptionStartLogout, AskConfirmStartLogout), new(CaptionReplaceAccount, AskConfirmReplaceAccount));

    private void AskConfirmReplaceAccount() => MessageBox.YesNo(MessageConfirmReplaceAccount, StartReplaceAccount, OnCancel);

    private void OnAccountChanged(LoginResult result)
    {
        LoginPending = false;
        if (result == LoginResult.LR_AUTHENTICATOR_IN_USE)
            StartTakeoverAccount();
        else
            Conclude(ProviderID, result);
    }
}
