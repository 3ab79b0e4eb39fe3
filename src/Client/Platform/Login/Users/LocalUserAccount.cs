using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>The local player's account with one provider: the status of its sign-in, and the friends who also play the game.</summary>
public class LocalUserAccount(AuthenProvider providerID, ISocialLocalUser user) : UserAccount(providerID, user), ISocialLocalUser
{
    private List<ClientUser> m_friends = [];
    private Action<bool>? m_onFriendsLoadComplete;

    public LoginResult Status { get; set; }

    /// <summary>Whether friends have been loaded. Also true if that has failed.</summary>
    public bool FriendsLoaded { get; private set; }

    public bool LoadingFriends { get; private set; }

    public new ISocialLocalUser Internal => (ISocialLocalUser)base.Internal;

    public override bool IsFriend => true;
    public virtual bool Authenticated => Internal.Authenticated;
    public virtual bool Underage => Internal.Underage;
    public virtual IReadOnlyList<ISocialProfile> Friends => [.. m_friends];

    [PublicAPI] public string? AuthToken => Ext?.AuthToken;

    private ILocalUserExt? Ext => Internal as ILocalUserExt;

    public virtual void Authenticate(Action<bool>? callback = null)
    {
        if (Authenticated)
            callback?.Invoke(true);
        else
            Internal.Authenticate(callback);
    }

    public virtual void LoadFriends(Action<bool>? callback)
    {
        if (FriendsLoaded)
        {
            callback?.Invoke(true);
            return;
        }

        m_onFriendsLoadComplete += callback;
        if (LoadingFriends)
            return;
        LoadingFriends = true;
        Internal.LoadFriends(OnProviderFriendsLoaded);
    }

    public void CollectLoginData(bool firstLogin) => Ext?.CollectLoginData(firstLogin);

    public JObject? CredentialsToJSON() => Ext?.CredentialsToJSON();

    public void PopulateFormData(WebForm form) => Ext?.PopulateFormData(form);

    private void OnProviderFriendsLoaded(bool success)
    {
        if (!success || Internal.Friends is not { Count: > 0 } friends)
        {
            CompleteFriends(success);
            return;
        }
        Social.Client!.LoadUsersByAccountID(ProviderID, [.. friends.Select(friend => friend.ID)], users =>
        {
            m_friends = [.. users?.OfType<ClientUser>() ?? []];
            CompleteFriends(true);
        });
    }

    private void CompleteFriends(bool success)
    {
        var waiting = m_onFriendsLoadComplete;
        FriendsLoaded = true;
        LoadingFriends = false;
        m_onFriendsLoadComplete = null;
        waiting?.Invoke(success);
    }
}
