namespace Platform.Login;

// Stores the players that have been loaded. They are never removed.
public sealed partial class ClientSocial
{
    /// <summary>The players by the id of their handle, including the local user.</summary>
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

    /// <summary>Stores players. If a player is already known, the existing object is updated with the new handle.</summary>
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

            // The local user's accounts are those of the authenticators, even while they are signed out.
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

    /// <summary>Whether the player is a friend in the game or with any provider. The local user counts as a friend too.</summary>
    [PublicAPI]
    public bool IsFriend(ClientUser? user) =>
        user is not null && (user.IsFriend || user.Accounts.Any(account => account.IsFriend) || user.ID == LocalUser.ID);

    public ClientUser? TryGetUser(string? handleID) => Users.GetValueOrDefault(handleID ?? "");

    public ClientUser? TryGetUser(AuthenProvider provider, string accountID) =>
        Users.Values.FirstOrDefault(user => user.GetAccount(provider)?.ID == accountID);

    public ClientUser? TryGetUserByName(string name) =>
        Users.Values.FirstOrDefault(user => name.Equals(user.UserName, StringComparison.OrdinalIgnoreCase));

    [PublicAPI]
    public void ClearImages()
    {
        foreach (var user in Users.Values)
            user.ClearImage();
    }

    /// <summary>The players, including the local user, who is added by the access to <see cref="LocalUser"/>.</summary>
    private Dictionary<string, ClientUser> Users
    {
        get
        {
            _ = LocalUser;
            return m_users;
        }
    }
}
