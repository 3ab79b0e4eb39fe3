using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>Simulates the social network with <see cref="TestAccounts"/>. It grants every permission, and posts nothing.</summary>
public sealed class FacebookStandIn : IFacebookBridge
{
    private readonly TestAccounts m_accounts = new(AuthenProvider.AP_FACEBOOK);
    private IReadOnlyList<string> m_permissions = [];

    public bool IsInitialized { get; private set; }

    public FBAccess? Access => m_accounts.SignedIn is { } account ? new(m_accounts.AccessToken, account.ID, m_permissions) : null;

    public void Initialize(Action onComplete, Action<bool> onGameShown)
    {
        IsInitialized = true;
        onComplete();
    }

    public void LogIn(IReadOnlyList<string> permissions, Action<FBResult?> callback)
    {
        m_permissions = permissions;
        m_accounts.SignIn(success => callback(success ? new(IsCanceled: Access is null) : new(Error: "the service offers no test accounts")));
    }

    public void LogOut() => m_accounts.SignOut();

    public void Get(string path, Action<FBResult?> callback)
    {
        var found = path.Split('?')[0].TrimEnd('/') switch
        {
            "me" when m_accounts.SignedIn is { } account => Profile(account, m_accounts.SecondToken),
            "me/friends" => new JObject { ["data"] = new JArray(m_accounts.Friends.Select(friend => Profile(friend))) },
            "me/apprequests" => new JObject { ["data"] = new JArray() },
            var id => m_accounts.Find(id) is { } account ? Profile(account) : null,
        };
        callback(found is null ? new(Error: "not found") : new($"{found}"));
    }

    public void Delete(string path, Action<FBResult?> callback) => callback(new());

    public void ShowAppRequest(
        string message, IReadOnlyList<string>? recipients, IReadOnlyList<string>? filters, string data, string title, Action<FBResult?> callback) =>
        callback(new($"{new JObject { ["to"] = new JArray(recipients ?? []) }}"));

    public void ShowFeed(
        string toID, Uri? link, string linkName, string caption, string description, Uri? picture, string mediaSource,
        Action<FBResult?> callback) => callback(new());

    private static JObject Profile(TestAccount account, string? businessToken = null) =>
        new() { ["id"] = account.ID, ["first_name"] = account.Name, ["last_name"] = "Test", ["token_for_business"] = businessToken };
}
