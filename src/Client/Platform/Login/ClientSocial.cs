using System.Globalization;
using MORV.Client;

namespace Platform.Login;

/// <summary>Signs in with each linked provider, and logs in to the account service with the best of them.</summary>
/// <param name="resetCID">The anonymous login asks for a new account, until one has succeeded.</param>
public sealed class ClientSocial(IEnumerable<AuthenProvider> providers, bool resetCID)
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(ClientSocial));

    public IReadOnlyList<SocialAuthenticator> Authenticators { get; } = [.. providers.Order().Select(AuthenProviderFactory.Create)];

    public LocalClientUser LocalUser { get; } = new();

    /// <summary>Leaves the outcome in the local user's status.</summary>
    public IEnumerator AuthenticateAllAccounts()
    {
        LocalUser.Status = LoginResult.LR_CONNECTING;
        foreach (var authenticator in Authenticators.Where(authenticator => !authenticator.Social.IsAuthenticated))
        {
            yield return authenticator.Authenticate();

            // A known player must not slip into another account because one provider failed; a new one takes any that works.
            if (authenticator.Status != LoginResult.LR_OK && LoginIDs.CID.Length > 0)
            {
                LocalUser.Status = authenticator.Status;
                yield break;
            }
        }

        var master = Authenticators.Where(authenticator => authenticator.Social.IsAuthenticated)
            .MinBy(authenticator => authenticator.ProviderID.GetAuthPriority());
        if (master is null)
        {
            LocalUser.Status = LoginResult.LR_UNKNOWN_ERROR;
            yield break;
        }
        sm_log.Status($"AuthenticateAllAccounts logging in with {master.ProviderID.GetDescription()}");
        yield return AuthenticateAccount(master.ProviderID);
        master.Status = LocalUser.Status;
        if (master.Status is LoginResult.LR_BANNED or LoginResult.LR_DISABLED_CID or LoginResult.LR_FAIL)
            master.Social.Logoff();
    }

    public void Logoff()
    {
        foreach (var authenticator in Authenticators)
            authenticator.Social.Logoff();
    }

    public static LoginResult ParseResponse(WWWManager.Request request)
    {
        if (request.Status != WWWManager.Status.Success)
            return request.Status == WWWManager.Status.DeviceBanned ? LoginResult.LR_BANNED : LoginResult.LR_INTERNAL_ERROR;
        if (request.Json is not { } answer)
            return LoginResult.LR_NETWORK_UNAVAILABLE;

        return (answer.Status(), answer.Text("result").ToLowerInvariant()) switch
        {
            (RestStatus.OK, "" or "active") => LoginResult.LR_OK,
            (RestStatus.OK, "banned") or (RestStatus.ACCOUNT_BANNED or RestStatus.DEVICE_BANNED, _) => LoginResult.LR_BANNED,
            (RestStatus.OK, "disabled") or (RestStatus.DISABLED_CID, _) => LoginResult.LR_DISABLED_CID,
            (RestStatus.OK, "quarantined") => LoginResult.LR_QUARANTINED,
            (RestStatus.OK, "fail") or (RestStatus.LOGIN_FAILED, _) => LoginResult.LR_FAIL,
            (RestStatus.INVALID_CID, _) => LoginResult.LR_INVALID_CID,
            (RestStatus.AUTHENTICATOR_IN_USE, _) => LoginResult.LR_AUTHENTICATOR_IN_USE,
            (RestStatus.DISABLED_PROFILE, _) => LoginResult.LR_DISABLED_PROFILE,
            (RestStatus.BANNED_COUNTRY, _) => LoginResult.LR_BANNED_COUNTRY,
            _ => LoginResult.LR_INTERNAL_ERROR,
        };
    }

    private IEnumerator AuthenticateAccount(AuthenProvider provider)
    {
        var version = ClientVersionCheck.Result.NoUpdateAvailable;
        yield return new ClientVersionCheck().RunSilent(result => version = result);
        if (version is ClientVersionCheck.Result.ClientOutOfDate or ClientVersionCheck.Result.DataOutOfDate)
        {
            LocalUser.Status = version == ClientVersionCheck.Result.ClientOutOfDate
                ? LoginResult.LR_CLIENT_OUT_OF_DATE
                : LoginResult.LR_DATA_OUT_OF_DATE;
            yield break;
        }

        using var request = WWWManager.RequestLogin(LoginClient.LoginServer + "loginV2", WebForms.Of([.. GetLoginArgs(provider)]));
        yield return request;
        LocalUser.Status = ParseResponse(request);
        if (LocalUser.Status != LoginResult.LR_OK)
        {
            sm_log.Warning($"Failed to login to {provider.GetDescription()} with result {LocalUser.Status} [CID={LoginIDs.CID}]");
            yield break;
        }
        LoginIDs.SetAll(request.Json!);
        LocalUser.SyncPlayerHandle(request.Json!);
        resetCID = false;
        sm_log.Status($"Successfully authenticated with DRELK using a {provider.GetDescription()} account [CID={LoginIDs.CID}].");
    }

    private IEnumerable<(string, string)> GetLoginArgs(AuthenProvider provider)
    {
        var hours = TimeZoneInfo.Local.GetUtcOffset(Clock.UtcNow).TotalHours;
        yield return ("appId", ClientConfig.Instance.Get(ClientConfig.APP_ID));
        yield return ("version", ClientConfig.Instance.GetContentVersion());
        yield return ("platform", OS.GetStoreName().ToUpperInvariant());
        yield return ("deviceId", OS.GetDeviceId());
        if (provider != AuthenProvider.AP_ANON && LoginIDs.CID.Length > 0)
            yield return ("cid", LoginIDs.CID);
        yield return ("authenticator", provider.GetDescription());
        yield return ("utcOffset", (hours < -12 ? hours + 24 : hours).ToString("0.00", CultureInfo.InvariantCulture));
        if (provider == AuthenProvider.AP_ANON && resetCID)
            yield return ("reset", "true");
        yield return ("locale", Device.Language);
        yield return ("signature", OS.GetDeviceSignature());
        yield return ("screenHeight", $"{(int)Device.ScreenSize.Y}");
        yield return ("screenWidth", $"{(int)Device.ScreenSize.X}");
        yield return ("deviceDPI", $"{(int)Device.Dpi}");
    }
}
