using MORV.Client;

namespace Platform.Login;

public interface IUserManager : ICoreManager
{
    void LoadUsers<T>(IReadOnlyList<string>? handleIDs, Action<T[]>? callback) where T : class, ISocialProfile;

    void NotifyFriendRequestAccepted();

    void NotifyTooManyFriends();
}

/// <summary>Loads other players with their names and avatars, sorts them, and makes sure that the local player has a name.</summary>
public abstract partial class UserManager : MonoSingleton<UserManager>, IUserManager
{
    /// <summary>The id under which the loading overlay is shown.</summary>
    public const string LOAD_USER_MANAGER = "USERMANAGER";

    private static bool HasNickName => LocalPlayerHandle.Current is { HasNickName: true };

    /// <summary>
    /// Returns a player's names, at least one of which isn't null. If the player has a nickname in the game, the account's name is only
    /// returned for friends on that provider.
    /// </summary>
    public void GetUserNames(IAuthUser? user, out string? handleName, out string? accountName, AuthenProvider provider)
    {
        handleName = null;
        accountName = user?.GetAccountUserName(provider);
        if (user?.PlayerHandle is { HasNickName: true } handle)
        {
            handleName = InhabitantTranslator.Translate(handle.UserName);
            accountName = user.IsAccountFriend(provider) ? accountName : null;
        }
        else if (string.IsNullOrEmpty(accountName))
        {
            (handleName, accountName) = user?.UserName is { Length: > 0 } own ? (null, own) : (AnonymousUsername.Text, (string?)null);
        }
    }

    public string? GetUserName(IAuthUser? user, AuthenProvider provider = AuthenProvider.AP_UNSUPPORTED)
    {
        GetUserNames(user, out var handleName, out var accountName, provider);
        return string.IsNullOrEmpty(accountName) ? handleName : string.IsNullOrEmpty(handleName) ? accountName : $"{accountName} ({handleName})";
    }

    /// <summary>Compares players. Those who are online come first, and then they are sorted by name.</summary>
    public int CompareUsers(IAuthUser? left, IAuthUser? right)
    {
        if (left is null || right is null)
            return (right is null).CompareTo(left is null);
        return IsOnline(right).CompareTo(IsOnline(left)) is not 0 and var order
            ? order
            : StringComparer.InvariantCulture.Compare(GetUserName(left) ?? "", GetUserName(right) ?? "");

        static bool IsOnline(IAuthUser user) => user.PlayerHandle?.State == SocialUserState.Online;
    }

    [PublicAPI]
    public void SortUsers(IAuthUser[] users) => Array.Sort(users, CompareUsers);

    public void SortUsers(List<IAuthUser> users) => users.Sort(CompareUsers);

    /// <summary>Loads the local player's avatar.</summary>
    [PublicAPI]
    public void LoadImage(Action<Texture> callback) => LoadImage(Social.LocalUser, callback);

    public void LoadImage(IAuthUser? user, Action<Texture> callback) =>
        LoadImage(user, new(SocialUser.ImageLoadParams.ImageSize.Normal), callback);

    /// <summary>
    /// Loads the avatar of the player's handle, otherwise the picture of an account with which they are a friend, otherwise the default
    /// icon.
    /// </summary>
    public void LoadImage(IAuthUser? user, SocialUser.ImageLoadParams parameters, Action<Texture> callback) =>
        LoadAvatarFromPlayerHandle(user, avatar =>
        {
            if (avatar is not null)
                callback(avatar);
            else
                LoadAvatarForFriend(user, parameters, picture => callback(picture ?? DefaultProfileIcon));
        });

    public void LoadAvatarFromPlayerHandle(IAuthUser? user, Action<Texture?> callback)
    {
        if (user?.PlayerHandle is { } handle
            && FirstProvider(slot => handle.GetAvatarStatus(slot) == PlayerHandle.AvatarStatus.Active) is { } provider)
            handle.LoadImage(new PlayerHandle.AvatarImageLoadParams(provider), isLoaded => callback(isLoaded ? handle.Image : null));
        else
            callback(null);
    }

    public void LoadAvatarForFriend(IAuthUser? user, SocialUser.ImageLoadParams parameters, Action<Texture?> callback)
    {
        if (user is not null && FirstProvider(user.IsAccountFriend) is { } provider)
            user.LoadAccountImage(provider, parameters, isLoaded => callback(isLoaded ? user.GetAccountImage(provider) : null));
        else
            callback(null);
    }

    public void LoadUsers<T>(IReadOnlyList<PlayerHandle>? handles, Action<T[]>? callback) where T : class, ISocialProfile =>
        Load(callback, (social, done) => social.LoadUsersByPlayerHandle(handles ?? [], done));

    public virtual void LoadUsers<T>(IReadOnlyList<string>? handleIDs, Action<T[]>? callback) where T : class, ISocialProfile =>
        Load(callback, (social, done) => social.LoadUsersByHandleID(handleIDs ?? [], done));

    public void LoadUsers<T>(AuthenProvider provider, IReadOnlyList<string>? accountIDs, Action<T[]>? callback) where T : class, ISocialProfile =>
        Load(callback, (social, done) => social.LoadUsersByAccountID(provider, accountIDs ?? [], done));

    public void LoadUser<T>(PlayerHandle? handle, Action<T?>? callback) where T : class, ISocialProfile =>
        LoadUsers<T>(handle is null ? [] : [handle], users => callback?.Invoke(users.FirstOrDefault()));

    [PublicAPI]
    public void LoadUser<T>(string? handleID, Action<T?>? callback) where T : class, ISocialProfile =>
        LoadUsers<T>(handleID is null ? [] : [handleID], users => callback?.Invoke(users.FirstOrDefault()));

    [PublicAPI]
    public void LoadUser<T>(AuthenProvider provider, string? accountID, Action<T?>? callback) where T : class, ISocialProfile =>
        LoadUsers<T>(provider, accountID is null ? [] : [accountID], users => callback?.Invoke(users.FirstOrDefault()));

    public virtual void NotifyFriendRequestAccepted()
    {
    }

    public virtual void NotifyTooManyFriends() => MessageBox.OK(MessageFriendRequestErrorTooManyFriends);

    /// <summary>Makes sure that the player has a name, and asks for one if necessary.</summary>
    /// <param name="callback">Receives whether the player has a name in the end.</param>
    /// <returns>Whether the player already has a name.</returns>
    public bool VerifyPlayerHandle(Action<bool>? callback, bool allowCancel)
    {
        if (!HasNickName)
        {
            AttemptOpenPlayerHandleUI(callback, force: false, allowCancel);
            return false;
        }
        callback?.Invoke(true);
        return true;
    }

    /// <summary>Asks for a name, even if the player has one.</summary>
    [PublicAPI]
    public void ShowPlayerHandleUI(Action<bool>? callback, bool allowCancel) => AttemptOpenPlayerHandleUI(callback, force: true, allowCancel);

    public void AttemptOpenPlayerHandleUI(Action<bool>? callback, bool force, bool allowCancel)
    {
        LoadingOverlay.Push(LOAD_USER_MANAGER);
        if (CoreManagers.FindManager<ILoginManager>() is { } login)
            login.PingServer((ping, status) => OnServerPing(ping, status, callback, force, allowCancel));
        else
            OnServerPing(null, Reachability.CurrentStatus, callback, force, allowCancel);
    }

    public void OnServerPing(PingService? ping, ReachabilityStatus status, Action<bool>? callback, bool force, bool allowCancel)
    {
        LoadingOverlay.Pop(LOAD_USER_MANAGER);
        if (status is not (ReachabilityStatus.WiFi_Full or >= ReachabilityStatus.Mobile_Full) || ping is { IsSuccessful: false })
        {
            MessageBox.OK(MessageNetworkUnavailable);
            callback?.Invoke(false);
        }
        else if (!force && HasNickName)
        {
            callback?.Invoke(true);
        }
        else if (!OpenPlayerHandleUI(() => callback?.Invoke(HasNickName), allowCancel))
        {
            callback?.Invoke(false);
        }
    }

    /// <returns>False if no dialog was opened.</returns>
    protected abstract bool OpenPlayerHandleUI(Action onClose, bool allowCancel);

    private static AuthenProvider? FirstProvider(Func<AuthenProvider, bool> fits) =>
        AuthenProviderFactory.AllProviders.Where(fits).Cast<AuthenProvider?>().FirstOrDefault();

    private static void Load<T>(Action<T[]>? callback, Action<IActiveSocial, Action<ISocialProfile[]?>> load)
    {
        if (Social.Active is IActiveSocial social)
            load(social, users => callback?.Invoke([.. users?.OfType<T>() ?? []]));
        else
            callback?.Invoke([]);
    }
}
