namespace Platform.Login;

/// <summary>A login manager that works with the <see cref="LoginClient"/>.</summary>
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
        // By the time the player has read the news, the login of before may be back already.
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
        // An unlink that has led to another account is being taken up with that login.
        if (!IsFinishingLogin)
            ProcessNewLogin(hasPendingData: false);
    }
}
