namespace Platform.Login;

/// <summary>
/// Wraps a login provider. It converts the result of a sign-in to the status of the local account, and stores the provider's accounts.
/// </summary>
public class SocialAuthenticator : SocialPlatform, ISocialPlatformCached, ISocialPlatformFeed, ISocialPlatformInvite
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(SocialAuthenticator));

    private readonly Dictionary<string, UserAccount> m_users = [];
    private LocalUserAccount? m_localUser;

    public SocialAuthenticator(AuthenProvider providerID, ISocialBackend social)
    {
        if (providerID == AuthenProvider.AP_UNSUPPORTED)
            throw new ArgumentException($"a_providerID cannot be {providerID.GetDescription()}");
        ProviderID = providerID;
        Social = social ?? throw new ArgumentException("a_social cannot be null");
    }

    public AuthenProvider ProviderID { get; }

    /// <summary>The provider's own platform.</summary>
    public ISocialBackend Social { get; }

    public override LocalUserAccount LocalUser
    {
        get
        {
            m_localUser ??= new(ProviderID, Social.LocalUser);
            if (m_localUser.Authenticated && AccountUtility.IsValidAccountID(m_localUser.ID))
                m_users.TryAdd(m_localUser.ID, m_localUser);
            return m_localUser;
        }
    }

    /// <param name="callback">Receives true only if the player is now signed in.</param>
    public override void Authenticate(ISocialLocalUser user, Action<bool>? callback = null)
    {
        if (user != LocalUser.Internal)
            throw new ArgumentException($"Attempt to authenticate invalid user account type {user.GetType().Name}");
        LocalUser.Status = LoginResult.LR_CONNECTING;
        Social.Authenticate(user, success => OnAuthenticated(success, callback));
    }

    public override void LoadUsers(IReadOnlyList<string> ids, Action<ISocialProfile[]?>? callback) =>
        Login.Social.Client!.LoadUsersByAccountID(ProviderID, ids, users => callback?.Invoke(users is null ? null : [.. users]));

    public override void Logoff() => Social.Logoff();

    public override object CreateAchievement() => Social.CreateAchievement();

    public override void LoadAchievementDescriptions(Action<object[]> callback) => Social.LoadAchievementDescriptions(callback);

    public override void LoadAchievements(Action<object[]> callback) => Social.LoadAchievements(callback);

    public override void ReportProgress(string achievementID, double progress, Action<bool>? callback) =>
        Social.ReportProgress(achievementID, progress, callback);

    public override void ShowAchievementsUI() => Social.ShowAchievementsUI();

    public virtual void ClearCachedInfo() => (Social as ISocialPlatformCached)?.ClearCachedInfo();

    public virtual void PostFeed(
        string toID, Uri? link, string linkName, string linkCaption, string linkDescription, Uri? imageURL, string mediaSource,
        Action<bool>? callback)
    {
        if (Social is ISocialPlatformFeed feed)
            feed.PostFeed(toID, link, linkName, linkCaption, linkDescription, imageURL, mediaSource, callback);
        else
            callback?.Invoke(false);
    }

    public virtual void InviteFriends(
        string message, string title, InviteFilter types, IReadOnlyList<string>? toIDs, Action<bool>? onInvitationsSent)
    {
        if (Social is ISocialPlatformInvite invite)
            invite.InviteFriends(message, title, types, toIDs, onInvitationsSent);
        else
            onInvitationsSent?.Invoke(false);
    }

    /// <summary>Stores accounts. Those that are already known aren't changed.</summary>
    public void StoreUsers(IEnumerable<ISocialProfile>? profiles)
    {
        foreach (var profile in profiles ?? [])
        {
            if (TryGetUser(profile.ID) is null)
                m_users[profile.ID] = profile is ISocialLocalUser ? LocalUser : new UserAccount(ProviderID, profile);
        }
    }

    public UserAccount? TryGetUser(string? accountID) => m_users.GetValueOrDefault(accountID ?? "");

    private void OnAuthenticated(bool success, Action<bool>? onComplete)
    {
        var name = ProviderID.GetDescription();
        var status = LocalUser.Status = !success ? LoginResult.LR_FAIL
            : LocalUser.Authenticated ? LoginResult.LR_OK
            : Social is ISocialPlatformManaged { Disabled: true } ? LoginResult.LR_AUTHENTICATOR_DISABLED
            : LoginResult.LR_CANCELED;
        if (status == LoginResult.LR_FAIL)
            sm_log.Error($"Social Authenticate failed for {name}");
        if (status == LoginResult.LR_AUTHENTICATOR_DISABLED)
            sm_log.Status($"{name} authentication provider is disabled");
        if (status == LoginResult.LR_CANCELED)
            sm_log.Status($"Social Authenticate canceled for {name}");
        onComplete?.Invoke(status == LoginResult.LR_OK);
    }
}
