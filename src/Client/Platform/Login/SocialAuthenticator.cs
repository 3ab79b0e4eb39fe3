namespace Platform.Login;

/// <summary>A provider of accounts.</summary>
public interface ISocialBackend
{
    bool IsAuthenticated { get; }

    /// <param name="callback">False only for an error: a player who cancels is simply not authenticated afterwards.</param>
    void Authenticate(Action<bool> callback);

    void Logoff();
}

/// <summary>The local player's account with one provider, and how its sign-in went.</summary>
public sealed class SocialAuthenticator(AuthenProvider providerID, ISocialBackend social)
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(SocialAuthenticator));

    public AuthenProvider ProviderID => providerID;
    public ISocialBackend Social => social;
    public LoginResult Status { get; set; }

    public IEnumerator Authenticate()
    {
        Status = LoginResult.LR_CONNECTING;
        social.Authenticate(OnAuthenticated);
        while (Status == LoginResult.LR_CONNECTING)
            yield return null;
    }

    private void OnAuthenticated(bool success)
    {
        Status = !success ? LoginResult.LR_FAIL : social.IsAuthenticated ? LoginResult.LR_OK : LoginResult.LR_CANCELED;
        if (Status == LoginResult.LR_FAIL)
            sm_log.Error($"Social Authenticate failed for {providerID.GetDescription()}");
        if (Status == LoginResult.LR_CANCELED)
            sm_log.Status($"Social Authenticate canceled for {providerID.GetDescription()}");
    }
}
