namespace Platform.Login;

/// <summary>A login manager that uses the <see cref="LoginClient"/>.</summary>
public abstract class LoginManagerV2 : LoginManager
{
    public override void Logout(bool usePreviousIDs) =>
        Logout(usePreviousIDs ? LoginClient.Instance.RevertToPreviousLogin : () => LoginClient.Instance.Logoff(resetCID: false));

    protected override void OnStarted()
    {
        Listen(typeof(ClientSocial), nameof(ClientSocial.OnAuthenticatorsUpdated), OnAuthenticatorsUpdated);
        base.OnStarted();
    }

    protected override void StartLogin(bool resetCID) => LoginClient.Instance.Login(resetCID);

    protected override void ResetLogin() => LoginClient.Instance.Logoff(resetCID: true);

    protected override void CancelLoginAttempt()
    {
        // The previous login may have been restored while the player was reading the message.
        if (HasLoggedIn && (LoginClient.Instance.HasFallback || Social.LocalUser?.PlayerHandle is not null))
            return;
        SuppressConflictWarning();
        ResetLogin();
    }

    protected override void LogoutAutomatic(bool usePreviousIDs, LoginResult error)
    {
    }

    private void OnAuthenticatorsUpdated()
    {
        // If unlinking a provider has led to another account, that login handles the change.
        if (!IsFinishingLogin)
            ProcessNewLogin(hasPendingData: false);
    }
}
