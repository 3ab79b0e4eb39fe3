using MORV.Client;

namespace Platform.Login;

/// <summary>Logs the device in to the account service and tells how it went; also asks that service for the time.</summary>
public sealed class LoginClient : MonoSingleton<LoginClient>
{
    private const string PROVIDERS_KEY = "Social";

    public event Action<LoginDetails>? OnLogin;

    public static string LoginServer => ClientConfig.Instance.GetQuorvaneURL(AUTH_SERVICE);

    /// <summary>Those of the last good login; else those that sign in by themselves.</summary>
    public static IReadOnlyList<AuthenProvider> PreviousAuthenProviders
    {
        get
        {
            var stored = Preferences.GetText(PROVIDERS_KEY).Split(',')
                .Select(name => Enum.TryParse(name, out AuthenProvider provider) ? provider : AuthenProvider.AP_UNSUPPORTED)
                .Where(AuthenProviderFactory.IsValid).Distinct().ToList();
            var automatic = Enum.GetValues<AuthenProvider>().Where(provider => provider.HasAutoSignIn());
            return stored.Count > 0 ? stored : [.. automatic.Where(AuthenProviderFactory.IsValid)];
        }
        private set => Preferences.SetText(PROVIDERS_KEY, string.Join(',', value));
    }

    /// <summary>Null before the first attempt to log in.</summary>
    public ClientSocial? ActiveSocial { get; private set; }

    public LocalClientUser? LocalUser => ActiveSocial?.LocalUser;

    /// <param name="resetCID">The device lets go of its account and gets a new one.</param>
    public void Login(bool resetCID) => StartRoutine(StartLogin(PreviousAuthenProviders, resetCID));

    /// <param name="onRequestComplete">Gets null when the service didn't tell.</param>
    public void RequestServerTime(Action<ServerTimeArgs?> onRequestComplete) => StartRoutine(WaitForServerTime(onRequestComplete));

    private IEnumerator StartLogin(IReadOnlyList<AuthenProvider> providers, bool resetCID)
    {
        ActiveSocial?.Logoff();
        WWWManager.ResetToken();
        var social = ActiveSocial = new(providers, resetCID);
        social.LocalUser.Status = LoginResult.LR_CONNECTING;

        if (!Reachability.IsConnected)
            yield return Reachability.Check();
        var ping = new PingService().Ping();
        yield return ping;
        if (ping.IsSuccessful)
        {
            yield return social.AuthenticateAllAccounts();
        }
        else
        {
            social.LocalUser.Status = LoginResult.LR_NETWORK_UNAVAILABLE;
            foreach (var authenticator in social.Authenticators)
                authenticator.Status = LoginResult.LR_NETWORK_UNAVAILABLE;
        }

        if (social.LocalUser.Status == LoginResult.LR_OK)
            PreviousAuthenProviders = providers;
        var results = social.Authenticators.ToDictionary(
            authenticator => authenticator.ProviderID, authenticator => authenticator.Status);
        var hasPendingData = LoginData.GetFromCID(LoginIDs.CID)?.PendingData ?? false;
        OnLogin?.Invoke(new(results, social.LocalUser.Status, LoginIDs.CID, LoginIDs.PID, hasPendingData));
    }

    private static IEnumerator WaitForServerTime(Action<ServerTimeArgs?> onRequestComplete)
    {
        while (!ClientConfig.Instance.IsInitialized)
            yield return null;
        using var request = WWWManager.RequestContents(LoginServer + "getTime");
        yield return request;
        onRequestComplete(request.Json is { } answer && answer.Status() == RestStatus.OK ? new(answer.Number("result")) : null);
    }
}
