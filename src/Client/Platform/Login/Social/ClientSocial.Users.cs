namespace Platform.Login;

// The players that have been loaded. None is ever forgotten.
public sealed partial class ClientSocial
{
    /// <summary>By the id of their handle; the local user among them.</summary>
    private readonly Dictionary<string, ClientUser> m_users = [];

    public override void LoadUsers(IReadOnlyList<string> ids, Action<ISocialProfile[]?>? callback) => LoadUsersByHandleID(ids, callback);

    public void LoadUsersByHandleID(IReadOnlyList<string> handleIDs, Action<ISocialProfile[]?>? callback) =>
        LoadUsersRequest.CreateByHandleID(handleIDs, callback).Enqueue();

    public void LoadUsersByHandleName(IReadOnlyList<string> names, Action<ISocialProfile[]?>? callback) =>
        LoadUsersRequest.CreateByHandleName(names, callback).Enqueue();

    public void LoadUsersByPlayerHandle(IReadOnlyList<PlayerHandle> handles, Action<ISocialProfile[]?>? callback) =>
        LoadUsersRequest.CreateByPlayerHandle(handles, callback).Enqueue();

    public void LoadUsersByAccountID(AuthenProvider provider, IReadOnlyList<string> accountIDs, Action<ISocialProfile[]?>? callback)
    {
        if (GetAuthenticator(provider) is { } authenticator)
            LoadUsersRequest.CreateByAccountID(authenticator, accountIDs, callback).Enqueue();
        else
            callback?.Invoke(null);
    }

    /// <summary>A player who is known already keeps their objects, and takes the news of the handle.</summary>
    public void StoreUsers(IEnumerable<PlayerHandle>? handles)
    {
        foreach (var handle in handles ?? [])
        {
            if (handle is LocalPlayerHandle || handle.ID == LocalUser.ID)
                m_users[handle.ID] = LocalUser;
            if (m_users.TryGetValue(handle.ID, out var user))
                user.UpdatePlayerHandle(handle);
            else
                user = m_users[handle.ID] = new(handle);

            // The local user's accounts are those of the authenticators, also while they are signed out.
            if (user is LocalClientUser)
                continue;
            foreach (var authenticator in Authenticators)
            {
                var provider = authenticator.ProviderID;
                var held = provider == AuthenProvider.AP_ANON ? user.GetAccountID(provider) : null;
                user.SetAccount(provider, authenticator.TryGetUser(AccountUtility.IsValidAccountID(held) ? held : handle.GetAccountID(provider)));
            }
        }
    }

    /// <summary>In the game or with a provider; the player is their own friend too.</summary>
    public bool IsFriend(ClientUser? user) =>
        user is not null && (user.IsFriend || user.Accounts.Any(account => account.IsFriend) || user.ID == LocalUser.ID);

    public ClientUser? TryGetUser(string? handleID) => Users.GetValueOrDefault(handleID ?? "");

    public ClientUser? TryGetUser(AuthenProvider provider, string accountID) =>
        Users.Values.FirstOrDefault(user => user.GetAccount(provider)?.ID == accountID);

    public ClientUser? TryGetUserByName(string name) =>
        Users.Values.FirstOrDefault(user => name.Equals(user.UserName, StringComparison.OrdinalIgnoreCase));

    public void ClearImages()
    {
        foreach (var user in Users.Values)
            user.ClearImage();
    }

    /// <summary>Asking for the local user enters them.</summary>
    private Dictionary<string, ClientUser> Users
    {
        get
        {
            _ = LocalUser;
            return m_users;
        }
    }
}
