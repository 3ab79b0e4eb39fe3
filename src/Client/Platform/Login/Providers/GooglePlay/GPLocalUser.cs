using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>The player who is signed in to the games service, with their tokens and friends.</summary>
public sealed class GPLocalUser : GPUser, ISocialLocalUser, ILocalUserExt
{
    private readonly LocalUserFramework m_framework;
    private List<GPUser> m_friends = [];

    public GPLocalUser() => m_framework = new(this);

    public bool Authenticated { get; set; }
    public bool Underage { get; set; }
    public string AuthToken { get; private set; } = "";
    public string IDToken { get; private set; } = "";

    public override bool IsFriend => true;

    public IReadOnlyList<ISocialProfile> Friends => m_friends;

    public bool Initialized => m_framework.Initialized;

    public IEnumerable<KeyValuePair<string, string>> Credentials => [new("accountId", AuthToken), new("idToken", IDToken)];

    public void SetAuthTokens(string authToken, string idToken)
    {
        AuthToken = authToken;
        IDToken = idToken;
    }

    public void Initialize() => m_framework.Initialize();

    public void LoadFriends(Action<bool>? callback) => m_framework.LoadFriends(callback);

    public JObject CredentialsToJSON() => m_framework.CredentialsToJSON();

    public void PopulateFormData(WebForm form) => m_framework.PopulateFormData(form);

    public void CollectLoginData(bool firstLogin)
    {
    }

    public IEnumerator InitializeInternal()
    {
        yield return Wait.Until(() => Authenticated);
        LoadFriends(null);
        LoadInvitations();
    }

    public void LoadInvitations() => GooglePlaySocial.Instance?.StartLoadingInvitations(null);

    public void LoadFriendsFromAccount(Action<bool> callback)
    {
        if (GooglePlaySocial.Instance is not { } platform)
        {
            callback(false);
            return;
        }
        platform.StartLoadingFriends((friends, success) =>
        {
            if (success)
                platform.AddFriends(m_friends = friends);
            callback(success);
        });
    }

    public override void Clear()
    {
        base.Clear();
        m_framework.Clear();
        Authenticated = false;
        Underage = false;
        AuthToken = "";
        IDToken = "";
    }

    public void ClearFriends()
    {
        m_friends.ForEach(friend => friend.IsFriend = false);
        m_friends = [];
    }
}
