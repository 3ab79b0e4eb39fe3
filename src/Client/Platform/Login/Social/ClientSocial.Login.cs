using System.Globalization;
using MORV.Client;
using Newtonsoft.Json.Linq;
using static Platform.Login.AuthenProvider;
using static Platform.Login.LoginResult;

namespace Platform.Login;

// Signs in with each linked provider, and then logs in to the account service with the one of the highest priority.
public sealed partial class ClientSocial
{
    private const string LOGIN_CALL = "loginV2";

    /// <param name="user">The local user for the complete login, or the user of one provider to sign in only there.</param>
    public override void Authenticate(ISocialLocalUser user, Action<bool>? callback = null)
    {
        if (user is LocalClientUser)
        {
            if (!Authenticators.Any())
                throw new InvalidOperationException("Attempt to Authenticate with no linked authenticators.");
            Runnable.Run(AuthenticateAllAccounts(callback), nameof(AuthenticateAllAccounts));
            return;
        }

        var authenticator = Authenticators.FirstOrDefault(linked => linked.LocalUser.Internal.GetType() == user.GetType())
            ?? throw new ArgumentException($"Attempt to authenticate invalid user type {user.GetType().Name}");
        if (authenticator.LocalUser.Internal == user)
        {
            authenticator.Authenticate(user, callback);
            return;
        }
        sm_log.Error($"Found {user.GetType().Name} account does not match requested account");
        authenticator.LocalUser.Status = LR_UNKNOWN_ERROR;
        callback?.Invoke(false);
    }

    /// <summary>
    /// Logs in, and stores the result in the local user's status. A player who is already logged in sends no request, unless a login is
    /// required.
    /// </summary>
    public IEnumerator AuthenticateAllAccounts(Action<bool>? onAllAuthenticated)
    {
        while (AuthenticationProcess.Active)
            yield return null;
        using (new AuthenticationProcess())
        {
            var forceLogin = LocalUser.Status == LR_LOGIN_REQUIRED;
            LocalUser.Status = LR_CONNECTING;
            var candidate = AP_UNSUPPORTED;
            yield return SignInToAll(better => candidate = better);
            if (forceLogin && LocalUser.Status == LR_OK)
            {
                candidate = MasterProviderID;
                LocalUser.Status = LR_CONNECTING;
            }

            if (LocalUser.Status == LR_CONNECTING && candidate == AP_UNSUPPORTED)
                LocalUser.Status = LR_UNKNOWN_ERROR;
            if (LocalUser.Status == LR_CONNECTING)
            {
                sm_log.Status($"AuthenticateAllAccounts logging in with {candidate.GetDescription()}");
                yield return Runnable.Run(AuthenticateAccount(candidate), nameof(AuthenticateAccount));
                if (LocalUser.Status is (>= LR_CONNECTING and <= LR_INVALID_CID) or LR_DISABLED_PROFILE or LR_AUTHENTICATOR_DISABLED)
                    LoginAnalytics.AbnormalLoginResult(LocalUser.Status, "DRELKAuth", candidate);
            }
        }
        onAllAuthenticated?.Invoke(LocalUser.Status == LR_OK);
    }

    /// <summary>Logs in to the account service with a provider that is signed in.</summary>
    public IEnumerator AuthenticateAccount(AuthenProvider provider)
    {
        var name = provider.GetDescription();
        var account = LocalUser.GetAccount(provider)
            ?? throw new InvalidOperationException($"LocalUser attempting to authenticate with missing account for {name}");

        yield return new ClientVersionCheck().RunSilent(result => LocalUser.Status = result switch
        {
            ClientVersionCheck.Result.ClientOutOfDate => LR_CLIENT_OUT_OF_DATE,
            ClientVersionCheck.Result.DataOutOfDate => LR_DATA_OUT_OF_DATE,
            _ => LocalUser.Status,
        });
        if (LocalUser.Status == LR_CONNECTING)
            yield return SendLogin(provider);

        account.Status = LocalUser.Status;
        if (account.Status is LR_BANNED or LR_DISABLED_CID or LR_FAIL)
        {
            sm_log.Warning($"Failed to login to {name} with result {account.Status} [CID={LoginIDs.CID}]");
            GetAuthenticator(provider)?.Logoff();
        }
    }

    /// <summary>Returns the arguments for the provider that was used to log in, otherwise for the first one.</summary>
    public IEnumerable<KeyValuePair<string, string>> GetLoginArgs() =>
        (MasterProviderID != AP_UNSUPPORTED ? MasterProviderID : Authenticators.FirstOrDefault()?.ProviderID) is { } provider
            ? GetLoginArgs(provider)
            : [];

    /// <summary>Returns the fields of the login request. They contain credentials, and must never be logged.</summary>
    public IEnumerable<KeyValuePair<string, string>> GetLoginArgs(AuthenProvider provider)
    {
        yield return new("appId", ClientConfig.Instance.Get(ClientConfig.APP_ID));
        yield return new("version", ClientConfig.Instance.GetContentVersion());
        yield return new("platform", OS.GetStoreName().ToUpperInvariant());
        yield return new("deviceId", OS.GetDeviceId(ApplicationSettings.Instance["proj.DeviceIDStrategy"] ?? ""));
        if (provider != AP_ANON && LoginIDs.CID.Length > 0)
            yield return new("cid", LoginIDs.CID);
        yield return new("authenticator", provider.GetDescription());
        yield return new("utcOffset", FormatUtcOffset(TimeZoneInfo.Local.GetUtcOffset(Clock.UtcNow)));
        if (provider == AP_ANON && ResetCID)
            yield return new("reset", "true");
        yield return new("locale", Locale.Instance.IsoCode);
        yield return new("signature", OS.GetDeviceSignature());
        if (CredentialsOf(provider) is { } credentials)
            yield return new("authenticatorCredentials", credentials);
        yield return new("screenHeight", $"{(int)Device.DisplaySize.Y}");
        yield return new("screenWidth", $"{(int)Device.DisplaySize.X}");
        yield return new("deviceDPI", $"{(int)Device.Dpi}");
        if (LoginClient.Instance.ReturningToCID is { } former)
            yield return new("returnToCid", former);
    }

    public static string FormatUtcOffset(TimeSpan offset)
    {
        var hours = (float)offset.TotalHours;
        return (hours < -12 ? hours + 24 : hours > 15 ? hours - 24 : hours).ToString("0.00", CultureInfo.InvariantCulture);
    }

    /// <param name="json">The response, even if the request was rejected.</param>
    public static LoginResult ParseResponse(WWWManager.Request request, string service, out JObject? json)
    {
        json = null;
        if (request.Status != WWWManager.Status.Success)
        {
            sm_log.Warning($"Failed to {service} with status ({(int)request.Status}) {request.Status}");
            return request.Status == WWWManager.Status.DeviceBanned ? LR_BANNED : LR_INTERNAL_ERROR;
        }
        if ((json = request.Json) is null)
            return LR_NETWORK_UNAVAILABLE;

        var status = json.Status();
        var result = json.Text("result").ToLowerInvariant();
        if (status != RestStatus.OK)
            sm_log.Warning($"{service} returned error: ({status}) {json.Text("statusMessage")}");
        else if (result is not ("" or "active"))
            sm_log.Warning($"{service} returned result: {result}");
        return (status, result) switch
        {
            (RestStatus.OK, "" or "active") => LR_OK,
            (RestStatus.OK, "banned") or (RestStatus.ACCOUNT_BANNED or RestStatus.DEVICE_BANNED, _) => LR_BANNED,
            (RestStatus.OK, "disabled") or (RestStatus.DISABLED_CID, _) => LR_DISABLED_CID,
            (RestStatus.OK, "quarantined") => LR_QUARANTINED,
            (RestStatus.OK, "fail") or (RestStatus.LOGIN_FAILED, _) => LR_FAIL,
            (RestStatus.INVALID_CID, _) => LR_INVALID_CID,
            (RestStatus.AUTHENTICATOR_IN_USE, _) => LR_AUTHENTICATOR_IN_USE,
            (RestStatus.DISABLED_PROFILE, _) => LR_DISABLED_PROFILE,
            (RestStatus.BANNED_COUNTRY, _) => LR_BANNED_COUNTRY,
            _ => LR_INTERNAL_ERROR,
        };
    }

    /// <summary>Signs in with the provider, and stores the result in the account's status.</summary>
    private static IEnumerator SignIn(LocalUserAccount account)
    {
        account.Status = LR_CONNECTING;

        // An account that is already signed in calls back at once, and doesn't change its status.
        account.Authenticate(success => account.Status = success ? LR_OK : account.Status);
        while (account.Status == LR_CONNECTING)
            yield return null;
    }

    private string? CredentialsOf(AuthenProvider provider) => LocalUser.CredentialsToJSON(provider)?.ToString(Newtonsoft.Json.Formatting.None);

    private IEnumerator SignInToAll(Action<AuthenProvider> onBetterCandidate)
    {
        var best = ProviderKind.UnknownProvider;
        foreach (var account in Authenticators.Select(authenticator => authenticator.LocalUser).ToList())
        {
            var provider = account.ProviderID;
            if (account.Authenticated && MasterProviderID != AP_UNSUPPORTED)
            {
                LocalUser.Status = LR_OK;
                continue;
            }

            yield return SignIn(account);
            if (account.Status != LR_OK)
            {
                if (account.Status is LR_FAIL or LR_CANCELED or LR_AUTHENTICATOR_DISABLED)
                    LoginAnalytics.AbnormalLoginResult(account.Status, "ThirdPartyAuth", provider);
                sm_log.Warning($"Unable to authenticate with {provider.GetDescription()} ({account.Status})");

                // A known player must not end up in another account because one provider has failed. A new player can use any that works.
                if (LoginIDs.CID.Length > 0)
                {
                    LocalUser.Status = account.Status;
                    yield break;
                }
            }
            else if (provider.GetAuthPriority() < best)
            {
                sm_log.Status($"Setting new MasterProvider to {provider.GetDescription()}");
                best = provider.GetAuthPriority();
                onBetterCandidate(provider);
            }
        }
    }

    private IEnumerator SendLogin(AuthenProvider provider)
    {
        var hadCID = LoginIDs.CID.Length > 0;
        LoginClient.Instance.UpdatePreviousIDs();
        using var request = WWWManager.RequestLogin(LoginClient.LoginServer + LOGIN_CALL, WebForms.Of(GetLoginArgs(provider)));
        yield return request;
        var result = ParseResponse(request, LOGIN_CALL, out var json);
        if (json is not null)
            LoginIDs.SupportID = json.Text("supportId");

        if (result == LR_DISABLED_PROFILE && hadCID)
        {
            LoginIDs.CID = "";
            yield return SendLogin(provider);
            yield break;
        }
        LocalUser.Status = result;
        if (result != LR_OK)
            yield break;

        LoginClient.Instance.StoreIDs(json!);
        LocalUser.FirstLogin = json!.Flag("firstLogin");
        sm_log.Status($"Successfully authenticated with DRELK using a {provider.GetDescription()} account [CID={LoginIDs.CID}].");
        MasterProviderID = provider;
        ResetCID = false;
        LocalUser.SyncPlayerHandle(json);
        PlayerHandle.GetAvatarImages(refresh: false, null);
        foreach (var slot in AuthenProviderFactory.AllProviders)
            yield return MatchProfile(slot);
        if (GetAuthenticator(provider) is null)
            yield return MakeDeviceMaster();
        LocalUser.CollectLoginData();
    }

    /// <summary>Called if the provider's account was unlinked elsewhere, so that the service has logged the device in instead.</summary>
    private IEnumerator MakeDeviceMaster()
    {
        var authenticator = GetAuthenticator(AP_ANON) ?? CreateAuthenticator(AP_ANON)!;
        SetAuthenticator(AP_ANON, authenticator);
        MasterProviderID = AP_ANON;
        return SignIn(authenticator.LocalUser);
    }

    /// <summary>Makes sure that the device is signed in to the provider with the account that the profile lists, or not at all.</summary>
    private IEnumerator MatchProfile(AuthenProvider provider)
    {
        var listed = LocalUser.PlayerHandle!.GetAccountID(provider);
        if (!AccountUtility.IsValidAccountID(listed))
        {
            if (provider.IsConcreteAuthenticator())
                Drop(provider);
            yield break;
        }

        if (LocalUser.GetAccountID(provider) != listed)
            Drop(provider);
        if ((GetAuthenticator(provider) ?? CreateAuthenticator(provider)) is not { } authenticator)
            yield break;
        SetAuthenticator(provider, authenticator);

        var account = authenticator.LocalUser;
        yield return SignIn(account);
        if (account.Status != LR_OK)
        {
            sm_log.Warning($"Unable to authenticate with {provider.GetDescription()} ({account.Status})");
            Drop(provider);
        }
        else if (account.ID != listed)
        {
            account.Status = LR_FAIL;
            sm_log.Warning($"Authenticated with {provider.GetDescription()} account that differs from profile, logging off locally");
            Drop(provider);
        }
    }
}
