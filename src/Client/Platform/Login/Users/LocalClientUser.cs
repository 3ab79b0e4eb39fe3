using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>The player at this device.</summary>
public class LocalClientUser(LocalPlayerHandle? handle) : ClientUser(handle), IAuthLocalUser
{
    /// <summary>How the last login or link went, or that one is under way. <c>LR_LOGIN_REQUIRED</c> forces the next login.</summary>
    public LoginResult Status { get; set; }

    /// <summary>The service made the account for the last login.</summary>
    public bool FirstLogin { get; set; }

    /// <summary>Null until a login has succeeded.</summary>
    public new LocalPlayerHandle? PlayerHandle => base.PlayerHandle as LocalPlayerHandle;

    public new IEnumerable<LocalUserAccount> Accounts => base.Accounts.OfType<LocalUserAccount>();

    public override bool IsFriend => true;

    public bool Authenticated =>
        Status != LoginResult.LR_LOGIN_REQUIRED && PlayerHandle is not null && Accounts.All(account => account.Authenticated);

    // Each provider has its own answer to these.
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

    public void CollectLoginData()
    {
        foreach (var account in Accounts)
            account.CollectLoginData(FirstLogin);
    }

    public void CollectLoginData(AuthenProvider provider) => GetAccount(provider)?.CollectLoginData(FirstLogin);

    public JObject? CredentialsToJSON(AuthenProvider provider) => GetAccount(provider)?.CredentialsToJSON();

    public void PopulateFormData(AuthenProvider provider, WebForm form) => GetAccount(provider)?.PopulateFormData(form);

    /// <summary>Takes the handle out of an answer of the account service.</summary>
    public void SyncPlayerHandle(JObject? json)
    {
        if (json is null)
            return;

        // The device only fills gaps. Where the profile names an account, a sign-in with another must show as a difference.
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
