using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>The player on this device.</summary>
public class LocalClientUser(LocalPlayerHandle? handle) : ClientUser(handle), IAuthLocalUser
{
    /// <summary>The result of the last login or link, or that one is in progress. <c>LR_LOGIN_REQUIRED</c> forces the next login.</summary>
    public LoginResult Status { get; set; }

    /// <summary>Whether the service created the account with the last login.</summary>
    public bool FirstLogin { get; set; }

    /// <summary>Null until a login has succeeded.</summary>
    public new LocalPlayerHandle? PlayerHandle => base.PlayerHandle as LocalPlayerHandle;

    public new IEnumerable<LocalUserAccount> Accounts => base.Accounts.OfType<LocalUserAccount>();

    public override bool IsFriend => true;

    public bool Authenticated =>
        Status != LoginResult.LR_LOGIN_REQUIRED && PlayerHandle is not null && Accounts.All(account => account.Authenticated);

    // These differ between providers, so they must be read from the accounts.
    IReadOnlyList<ISocialProfile> ISocialLocalUser.Friends => throw new NotSupportedException();
    bool ISocialLocalUser.Underage => throw new NotSupportedException();
    void ISocialLocalUser.LoadFriends(Action<bool>? callback) => throw new NotSupportedException();

    public new LocalUserAccount? GetAccount(AuthenProvider provider) => base.GetAccount(provider) as LocalUserAccount;

    public IReadOnlyList<ISocialProfile>? GetAccountFriends(AuthenProvider provider) => GetAccount(provider)?.Friends;

    public void LoadAccountFriends(AuthenProvider provider, Action<bool>? callback)
    {
        if (GetAccount(provider) is { } account)
            account.LoadFriends(callback);
        else
            callback?.Invoke(false);
    }

    public void ForEachAccount(Action<LocalUserAccount>? action)
    {
        foreach (var account in Accounts)
            action?.Invoke(account);
    }

    public void CollectLoginData() => ForEachAccount(account => account.CollectLoginData(FirstLogin));

    [PublicAPI]
    public void CollectLoginData(AuthenProvider provider) => GetAccount(provider)?.CollectLoginData(FirstLogin);

    public JObject? CredentialsToJSON(AuthenProvider provider) => GetAccount(provider)?.CredentialsToJSON();

    [PublicAPI]
    public void PopulateFormData(AuthenProvider provider, WebForm form) => GetAccount(provider)?.PopulateFormData(form);

    /// <summary>Creates the handle from a response of the account service.</summary>
    public void SyncPlayerHandle(JObject? json)
    {
        if (json is null)
            return;

        // Account ids from the device are only used where the profile has none. If they differ from the profile's, that must remain visible.
        var withoutID = (json["authenticators"] ?? new JArray()).OfType<JObject>()
            .Where(entry => !AccountUtility.IsValidAccountID(entry.Text("accountId"))).Select(entry => entry.Text("authenticator"));
        var accountIDs = Accounts.Where(account => account.ProviderID == AuthenProvider.AP_ANON || withoutID.Contains($"{account.ProviderID}"))
            .ToDictionary(account => account.ProviderID, account => account.ID);
        ReplacePlayerHandle(LocalPlayerHandle.CreateFromJSON(json, accountIDs));
    }

    protected override void OnPlayerHandleReplaced() => PlayerHandle?.PollNow();

    protected override void VerifyPlayerHandle(PlayerHandle? handle)
    {
        if (handle is not (null or LocalPlayerHandle))
            throw new ArgumentException("LocalClientUser.SetPlayerHandle must set a LocalPlayerHandle");
    }
}
