using Newtonsoft.Json.Linq;
using static Platform.Login.AuthenProvider;
using static Platform.Login.LoginResult;

namespace Platform.Login;

// Links accounts of login providers to the profile, replaces and unlinks them. The local user's status shows how the current operation is going.
public sealed partial class ClientSocial
{
    /// <param name="errorIfAlreadyInUse">
    /// If false, an account that belongs to another profile stays signed in, so that it can be used to log in.
    /// </param>
    public void AddAccount(AuthenProvider provider, bool errorIfAlreadyInUse, Action<LoginResult>? onAdded)
    {
        DemandConcrete(provider, "add");
        if (LoginClient.Instance.IsLoggedIn(provider))
            onAdded?.Invoke(LR_INTERNAL_ERROR);
        else
            Runnable.Run(AddAuthenticator(provider, errorIfAlreadyInUse, onAdded), nameof(AddAuthenticator));
    }

    /// <inheritdoc cref="AddAccount"/>
    public void ReplaceAccount(AuthenProvider provider, bool errorIfAlreadyInUse, Action<LoginResult>? onReplaced)
    {
        DemandConcrete(provider, "replace");
        if (LoginClient.Instance.IsLoggedIn(provider))
            Runnable.Run(ReplaceAuthenticator(provider, errorIfAlreadyInUse, onReplaced), nameof(ReplaceAuthenticator));
        else
            onReplaced?.Invoke(LR_INTERNAL_ERROR);
    }

    /// <summary>Unlinks the provider's account. If no provider is left, the device starts a new game.</summary>
    public void RemoveAccount(AuthenProvider provider, Action<LoginResult>? onRemoved)
    {
        DemandConcrete(provider, "remove");
        if (ListedID(provider) is null)
            onRemoved?.Invoke(LR_INTERNAL_ERROR);
        else
            Runnable.Run(RemoveAuthenticator(provider, onRemoved), nameof(RemoveAuthenticator));
    }

    /// <param name="onListingComplete">Receives the account ids of all providers that are linked according to the service.</param>
    public void ListAccounts(Action<Dictionary<AuthenProvider, string>>? onListingComplete) =>
        Runnable.Run(ListAuthenticators(onListingComplete), nameof(ListAuthenticators));

    public void RestorePreviousAuthenticator(AuthenProvider provider, SocialAuthenticator? previous)
    {
        Drop(provider);
        SetAuthenticator(provider, previous);
        previous?.LocalUser.Authenticate();
    }

    private static void DemandConcrete(AuthenProvider provider, string operation)
    {
        if (provider is AP_UNSUPPORTED or AP_ANON)
            throw new ArgumentException($"Attempt to {operation} invalid authenticator");
    }

    private static ISocialCreator DemandCreator(AuthenProvider provider) =>
        AuthenProviderFactory.GetCreator(provider) ?? throw new NotSupportedException($"{provider.GetDescription()} has no SocialCreator");

    private static void Report(LoginResult result, Action<LoginResult>? callback)
    {
        if (result == LR_OK)
            OnAuthenticatorsUpdated?.Invoke();
        callback?.Invoke(result);
    }

    private static IEnumerator WhileConnecting(LocalUserAccount? account)
    {
        while (account?.Status == LR_CONNECTING)
            yield return null;
    }

    private static IEnumerator ListAuthenticators(Action<Dictionary<AuthenProvider, string>>? onListingComplete)
    {
        const string call = "listConnectedAuthenticators";
        using var request = LoginClient.Post(call);
        yield return request;
        Dictionary<AuthenProvider, string> accounts = [];
        if (ParseResponse(request, call, out var json) == LR_OK && json!["authenticators"] is JObject listed)
        {
            foreach (var name in listed.Properties().Select(property => property.Name))
            {
                if (Enum_Extension.TryParse(name, ignoreCase: false, out AuthenProvider provider))
                    accounts[provider] = listed.Text(name);
            }
        }
        onListingComplete?.Invoke(accounts);
    }

    private IEnumerator AddAuthenticator(AuthenProvider provider, bool errorIfAlreadyInUse, Action<LoginResult>? onAdded)
    {
        var creator = DemandCreator(provider);
        while (AuthenticationProcess.Active)
            yield return null;
        using (new AuthenticationProcess())
        {
            yield return CheckConnection();
            if (LocalUser.Status == LR_OK)
            {
                yield return SignInAnew(creator, "adding");
                if (LocalUser.Status == LR_OK)
                    yield return AddSignedIn(provider);
                if (MustBeUndone(errorIfAlreadyInUse))
                    RestorePreviousAuthenticator(provider, null);
            }
        }
        Report(LocalUser.Status, onAdded);
    }

    private IEnumerator AddSignedIn(AuthenProvider provider)
    {
        var account = LocalUser.GetAccount(provider)!;
        if (ListedID(provider) is not { } listed)
        {
            yield return Link("addAuthenticator", provider);
        }
        else if (listed != account.ID)
        {
            sm_log.Warning($"Logging in with {provider.GetDescription()} using a different profile than associated account is unsupported");
            LocalUser.Status = account.Status = LR_FAIL;
        }
    }

    private IEnumerator ReplaceAuthenticator(AuthenProvider provider, bool errorIfAlreadyInUse, Action<LoginResult>? onReplaced)
    {
        var creator = DemandCreator(provider);
        while (AuthenticationProcess.Active)
            yield return null;
        var previous = GetAuthenticator(provider);
        using (new AuthenticationProcess())
        {
            LocalUser.Status = LR_UNKNOWN_ERROR;
            if (previous is not null)
                yield return CheckConnection();
            if (LocalUser.Status == LR_OK)
            {
                previous!.Logoff();
                yield return SignInAnew(creator, "replacing");
                if (LocalUser.Status == LR_OK)
                    yield return Link("replaceAuthenticator", provider);
                if (LocalUser.Status == LR_OK)
                    LocalUser.ClearImage();
                if (MustBeUndone(errorIfAlreadyInUse))
                    RestorePreviousAuthenticator(provider, previous);
            }
        }
        yield return WhileConnecting(previous?.LocalUser);
        Report(LocalUser.Status, onReplaced);
    }

    private IEnumerator RemoveAuthenticator(AuthenProvider provider, Action<LoginResult>? onRemoved)
    {
        const string call = "removeAuthenticator";
        while (AuthenticationProcess.Active)
            yield return null;
        IEnumerator? followUp = null;
        using (new AuthenticationProcess())
        {
            LocalUser.Status = LR_UNKNOWN_ERROR;
            if (ListedID(provider) is not null)
                yield return CheckConnection();
            if (LocalUser.Status == LR_OK)
            {
                LocalUser.Status = LR_CONNECTING;
                using var request = LoginClient.Post(call, ("authenticator", provider.GetDescription()));
                yield return request;
                LocalUser.Status = ParseResponse(request, call, out _);
                followUp = LocalUser.Status == LR_OK ? Unlink(provider) : SignInAgain(LocalUser.GetAccount(provider));
            }
        }
        if (followUp is not null)
            yield return followUp;

        // The active platform is queried, because after a log-off the local user belongs to another one.
        Report(LoginClient.Instance.GetLoginState(), onRemoved);
    }

    private static IEnumerator SignInAgain(LocalUserAccount? account)
    {
        account?.Authenticate();
        return WhileConnecting(account);
    }

    /// <returns>The login that must follow, or null if none is needed.</returns>
    private IEnumerator? Unlink(AuthenProvider provider)
    {
        Drop(provider);
        LocalUser.PlayerHandle!.RemoveAccount(provider);
        var isSignedIn = LoginClient.Instance.IsLoggedIn();
        if (isSignedIn && provider != MasterProviderID)
            return null;

        LocalUser.Status = LR_CONNECTING;
        MasterProviderID = AP_UNSUPPORTED;
        if (!isSignedIn)
            return LogOff();
        LoginIDs.CID = "";
        return AuthenticateAllAccounts(null);

        static IEnumerator LogOff()
        {
            LoginClient.Instance.Logoff(resetCID: true);
            while (Social.LocalUser is not { Status: not LR_CONNECTING })
                yield return null;
        }
    }

    private string? ListedID(AuthenProvider provider) =>
        LocalUser.PlayerHandle?.GetAccountID(provider) is var id && AccountUtility.IsValidAccountID(id) ? id : null;

    private bool MustBeUndone(bool errorIfAlreadyInUse) =>
        LocalUser.Status != LR_OK && (errorIfAlreadyInUse || LocalUser.Status != LR_AUTHENTICATOR_IN_USE);

    private IEnumerator CheckConnection()
    {
        LocalUser.Status = LR_CONNECTING;
        LoginClient.Instance.CheckConnection(isConnected => LocalUser.Status = isConnected ? LR_OK : LR_NETWORK_UNAVAILABLE);
        while (LocalUser.Status == LR_CONNECTING)
            yield return null;
    }

    private IEnumerator SignInAnew(ISocialCreator creator, string purpose)
    {
        var authenticator = (SocialAuthenticator)creator.Create();
        SetAuthenticator(creator.ProviderID, authenticator);
        yield return SignIn(authenticator.LocalUser);
        LocalUser.Status = authenticator.LocalUser.Status;
        if (LocalUser.Status != LR_OK)
            sm_log.Warning($"Unable to authenticate with {creator.ProviderID.GetDescription()} for {purpose}");
    }

    private IEnumerator Link(string call, AuthenProvider provider)
    {
        LocalUser.Status = LR_CONNECTING;
        List<(string, string)> fields = [("authenticator", provider.GetDescription())];
        if (CredentialsOf(provider) is { } credentials)
            fields.Add(("authenticatorCredentials", credentials));
        using var request = LoginClient.Post(call, [.. fields]);
        yield return request;
        LocalUser.Status = ParseResponse(request, call, out var json);
        if (LocalUser.Status != LR_OK)
            yield break;
        LoginIDs.SetAll(json);
        LocalUser.SyncPlayerHandle(json);
        LocalUser.CollectLoginData();
    }
}
