using MORV.Client;
using Newtonsoft.Json.Linq;
using static Platform.Login.AuthenProvider;
using static Platform.Login.LoginResult;

namespace Platform.Login;

/// <summary>Logs in through the active social platform, reports the result, and can return to the previous player.</summary>
public sealed partial class LoginClient : MonoSingleton<LoginClient>, ILoginClient
{
    private const string PROVIDERS_KEY = "Social";

    /// <summary>The platform that was active before a forced login. It is restored if that login fails.</summary>
    private ClientSocial? m_socialFallback;

    static LoginClient() => AuthenProviderFactory.AuthVersion = "AuthV2";

    public event Action<LoginDetails>? OnLogin;

    public static string LoginServer => ClientConfig.Instance.GetQuorvaneURL(AUTH_SERVICE);

    public static IReadOnlyList<AuthenProvider> CurrentAuthenProviders =>
        [.. Social.Client?.Authenticators.Select(authenticator => authenticator.ProviderID) ?? []];

    /// <summary>The providers of the last successful login. If there are none, those that sign in automatically.</summary>
    public static IReadOnlyList<AuthenProvider> PreviousAuthenProviders
    {
        get
        {
            var stored = Preferences.GetText(PROVIDERS_KEY).Split(',')
                .Select(name => Enum.TryParse(name, out AuthenProvider provider) ? provider : AP_UNSUPPORTED)
                .Where(CanLogin).Distinct().ToList();
            if (stored.Count == 0)
                stored = [.. AuthenProviderFactory.AllProviders.Where(provider => provider.HasAutoSignIn() && CanLogin(provider))];
            return stored.Count > 0 ? stored : throw new InvalidOperationException("No valid AuthenProvider implementations found");
        }
        set
        {
            Preferences.SetText(PROVIDERS_KEY, string.Join(',', value));
            Preferences.Flush();
        }
    }

    public static bool HasPreviousAuthenProviders => Preferences.Has(PROVIDERS_KEY);

    public bool HasFallback => m_socialFallback is not null;

    public PreviousLoginIDs PreviousIDs { get; } = new();

    /// <summary>While a login is being undone, the account that the service should connect this device to again.</summary>
    public string? ReturningToCID { get; private set; }

    /// <summary>
    /// Whether the last login should have returned to an earlier account, but couldn't, because that account was deleted elsewhere.
    /// </summary>
    public bool IsPreviousAccountLost { get; private set; }

    public static bool CanLogin(AuthenProvider provider) => AuthenProviderFactory.IsValid(provider);

    public static void ForgetAuthenProviders()
    {
        Preferences.Delete(PROVIDERS_KEY);
        Preferences.Flush();
    }

    public void Login(bool resetCID) => Login(forceLogin: true, resetCID, PreviousAuthenProviders);

    /// <param name="reuseExisting">Whether to keep an existing sign-in with the provider.</param>
    public void Login(AuthenProvider providerID, bool reuseExisting, bool resetCID)
    {
        var before = Social.Active;
        if (reuseExisting)
            ClientSocial.CloneActiveSocial(resetCID, providerID);
        Login(forceLogin: Social.Active == before, resetCID, [providerID]);
    }

    /// <param name="forceLogin">If false and the player is already logged in, nothing happens and no event is raised.</param>
    public void Login(bool forceLogin, bool resetCID, IReadOnlyList<AuthenProvider> providers) => CheckConnection(isConnected =>
    {
        if (isConnected)
        {
            StartLogin(providers, forceLogin, resetCID);
            return;
        }
        VerifyActiveSocial(providers, resetCID, LR_NETWORK_UNAVAILABLE);
        NotifyLoginComplete(PrepareLoginDetails(providers, LR_NETWORK_UNAVAILABLE, checkPendingData: false));
    });

    /// <summary>Signs out of all providers, and logs in with the device's own account.</summary>
    public void Logoff(bool resetCID)
    {
        Social.Client?.Logoff();
        Login(forceLogin: true, resetCID, [AP_ANON]);
    }

    public void RevertToPreviousLogin() => RevertTo(PreviousIDs);

    public void UpdatePreviousIDs() => PreviousIDs.Update(LoginIDs.CID, LoginIDs.PID, LoginIDs.SupportID, PreviousAuthenProviders);

    public void ForgetCachedAccountInfo()
    {
        ForgetAuthenProviders();
        PreviousIDs.Forget();
    }

    public LoginResult GetLoginState() => Social.LocalUser?.Status ?? LR_UNKNOWN_ERROR;

    public LoginResult GetLoginState(AuthenProvider provider) => Social.LocalUser?.GetAccount(provider)?.Status ?? LR_UNKNOWN_ERROR;

    public bool IsLoggedIn() => AuthenProviderFactory.AllProviders.Any(provider => provider != AP_ANON && IsLoggedIn(provider));

    public bool IsLoggedIn(AuthenProvider provider) => Social.LocalUser?.GetAccount(provider) is { Authenticated: true };

    /// <summary>
    /// Stores the ids of a response. If they belong to another player, the old ones are first written to disk, because the game may be
    /// killed.
    /// </summary>
    internal void StoreIDs(JObject answer)
    {
        if (LoginIDs.HasValidCID && answer.Text("cid") != LoginIDs.CID)
            PreviousIDs.Backup();
        LoginIDs.SetAll(answer);
    }

    protected override void OnCreateInstance() =>
        ClientSocial.OnAuthenticatorsUpdated += () => PreviousAuthenProviders = CurrentAuthenProviders;

    private void RevertTo(PreviousLoginIDs previous)
    {
        Social.Client?.Logoff();
        RestoreIDs(previous);
        Login(resetCID: false);
    }

    /// <summary>Restores these ids, so that the next login returns to their account.</summary>
    private void RestoreIDs(PreviousLoginIDs previous)
    {
        PreviousAuthenProviders = previous.Retrieve(out var cid, out var pid, out var supportID);
        LoginIDs.SetAll(cid, pid, supportID);
        ReturningToCID = LoginIDs.IsValidCID(cid) ? cid : null;
    }

    private static void VerifyActiveSocial(IReadOnlyList<AuthenProvider> providers, bool resetCID, LoginResult result)
    {
        if (Social.Client is not null)
            return;
        ClientSocial.CreateActiveSocial(providers, resetCID);
        foreach (var account in Social.LocalUser!.Accounts)
            account.Status = result;
    }

    private void StartLogin(IReadOnlyList<AuthenProvider> providers, bool forceLogin, bool resetCID)
    {
        if (forceLogin && Social.Client is { } active)
        {
            active.Logoff();
            m_socialFallback = active;
            Social.Active = null;
        }
        VerifyActiveSocial(providers, resetCID, LR_OK);
        AuthenticateLogin();
    }

    private void AuthenticateLogin()
    {
        if (Social.Client is { LocalUser.Authenticated: false } social)
            social.Authenticate(social.LocalUser, OnAuthenticated);
    }

    private void OnAuthenticated(bool success)
    {
        var providers = CurrentAuthenProviders;
        var status = GetLoginState();
        var fallback = m_socialFallback;
        var details = PrepareLoginDetails(providers, status, checkPendingData: true);
        m_socialFallback = null;
        if (success)
        {
            IsPreviousAccountLost = ReturningToCID is { } former && former != LoginIDs.CID;
            PreviousAuthenProviders = providers;
            ReturningToCID = null;
            ForgetOwnerOnceBack();
        }
        else if (fallback is not null && status is not (LR_OK or LR_LOGIN_REQUIRED or LR_CLIENT_OUT_OF_DATE or LR_DATA_OUT_OF_DATE))
        {
            Social.Active = fallback;
            AuthenticateLogin();
        }
        NotifyLoginComplete(details);
    }

    private LoginDetails? PrepareLoginDetails(IReadOnlyList<AuthenProvider> providers, LoginResult result, bool checkPendingData)
    {
        if (OnLogin is null)
            return null;
        Social.LocalUser?.Status = result;
        var hasPendingData = checkPendingData && LoginData.GetFromCID(LoginIDs.CID) is { PendingData: true };
        return new(providers.ToDictionary(provider => provider, GetLoginState), result, LoginIDs.CID, LoginIDs.PID, hasPendingData);
    }

    private void NotifyLoginComplete(LoginDetails? details)
    {
        if (details is not null)
            OnLogin?.Invoke(details);
    }
}
