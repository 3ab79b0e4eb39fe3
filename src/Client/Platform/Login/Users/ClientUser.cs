namespace Platform.Login;

/// <summary>A player as the game knows them: a handle, and the known accounts with login providers.</summary>
public class ClientUser(PlayerHandle? handle) : IAuthUser
{
    private readonly UserAccount?[] m_accounts = new UserAccount?[AuthenProviderFactory.NUM_AUTHENTICATORS];

    public PlayerHandle? PlayerHandle { get; set; } = handle;

    public virtual bool IsFriend => PlayerHandle?.IsFriend ?? false;
    public virtual string ID => PlayerHandle?.ID ?? AccountUtility.NO_ID;
    public virtual string? UserName => PlayerHandle?.UserName;
    public virtual Texture? Image => PlayerHandle?.Image;
    public virtual SocialUserState State => PlayerHandle?.State ?? SocialUserState.Offline;

    /// <summary>The accounts in ascending order of their providers.</summary>
    public IEnumerable<UserAccount> Accounts => m_accounts.OfType<UserAccount>();

    public void ClearImage()
    {
        PlayerHandle?.ClearImage();
        ForEachAccount(account => account.ClearImage());
    }

    public bool IsImageLoaded(SocialImageLoadParams? parameters) => PlayerHandle?.IsImageLoaded(parameters) ?? false;

    public void LoadImage(SocialImageLoadParams? parameters, Action<bool>? callback) => LoadImageOf(PlayerHandle, parameters, callback);

    public UserAccount? GetAccount(AuthenProvider provider) => provider < 0 ? null : m_accounts[(int)provider];

    public string GetAccountID(AuthenProvider provider) => GetAccount(provider)?.ID ?? AccountUtility.NO_ID;

    public Texture? GetAccountImage(AuthenProvider provider) => GetAccount(provider)?.Image;

    public string? GetAccountUserName(AuthenProvider provider) => GetAccount(provider)?.UserName;

    public bool IsAccountFriend(AuthenProvider provider) => GetAccount(provider)?.IsFriend ?? false;

    public void LoadAccountImage(AuthenProvider provider, SocialUser.ImageLoadParams parameters, Action<bool>? callback) =>
        LoadImageOf(GetAccount(provider), parameters, callback);

    [PublicAPI]
    public bool IsAccountImageLoaded(AuthenProvider provider, SocialUser.ImageLoadParams parameters) =>
        GetAccount(provider)?.IsImageLoaded(parameters) ?? false;

    [PublicAPI]
    public void SetAccount(UserAccount? account)
    {
        if (account is not null)
            SetAccount(account.ProviderID, account);
    }

    public void SetAccount(AuthenProvider provider, UserAccount? account) => m_accounts[(int)provider] = account;

    public void ForEachAccount(Action<UserAccount>? action)
    {
        foreach (var account in Accounts)
            action?.Invoke(account);
    }

    /// <summary>Updates the handle. An existing one remains the same object, and copies the new data.</summary>
    public void UpdatePlayerHandle(PlayerHandle? handle) => SetPlayerHandle(handle, replace: false);

    public void ReplacePlayerHandle(PlayerHandle? handle) => SetPlayerHandle(handle, replace: true);

    public void SetPlayerHandle(PlayerHandle? handle, bool replace)
    {
        VerifyPlayerHandle(handle);
        if (replace || handle is null || PlayerHandle is null)
        {
            PlayerHandle = handle;
            OnPlayerHandleReplaced();
            return;
        }
        if (handle != PlayerHandle)
            PlayerHandle.CopyFrom(handle);
        OnPlayerHandleUpdated();
    }

    protected virtual void VerifyPlayerHandle(PlayerHandle? handle)
    {
        if (handle is LocalPlayerHandle)
            throw new ArgumentException("ClientUser.SetPlayerHandle cannot set a LocalPlayerHandle");
    }

    protected virtual void OnPlayerHandleReplaced()
    {
    }

    protected virtual void OnPlayerHandleUpdated()
    {
    }

    private static void LoadImageOf(IUserProfileExt? profile, SocialImageLoadParams? parameters, Action<bool>? callback)
    {
        if (profile is null)
            callback?.Invoke(false);
        else
            profile.LoadImage(parameters, callback);
    }
}
