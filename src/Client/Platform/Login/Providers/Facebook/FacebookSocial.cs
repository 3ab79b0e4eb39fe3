using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>Logs in to the social network, loads its users, and sends posts and invitations.</summary>
public sealed class FacebookSocial(IFacebookBridge bridge) : ISocialBackend, ISocialPlatformFeed, ISocialPlatformInvite
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(FacebookSocial));

    private readonly FBLocalUser m_localUser = new(bridge);
    private readonly Dictionary<string, FBUser> m_users = [];

    /// <summary>Users who couldn't be loaded, with the network's error code. They aren't requested again.</summary>
    private readonly Dictionary<string, int> m_nonexistentUsers = [];

    private Action<bool>? m_authenticateCallback;
    private bool m_postFeedInProgress;

    public enum FBAuthError { None, Canceled, NoResult, FBInitFailed, FBLoginError, FBLoginErrorResult, InvalidOperation, Unknown }

    public enum AuthErrorType { AUTH_SUCCESS, AUTH_FAILURE }

    /// <summary>The local user. If the bridge is already logged in, that login is used.</summary>
    public ISocialLocalUser LocalUser
    {
        get
        {
            if (bridge.Access is { } access && !AccountUtility.IsValidAccountID(m_localUser.ID))
            {
                FillLocalUser(access);
                m_localUser.UserName = access.UserID;
                EnterLocalUser();
            }
            return m_localUser;
        }
    }

    public void Authenticate(ISocialLocalUser user, Action<bool>? callback = null)
    {
        m_authenticateCallback = callback;
        if (!bridge.IsInitialized)
            bridge.Initialize(OnInitialized, isGameShown => Clock.Scale = isGameShown ? 1 : 0);
        else if (bridge.Access is not null)
            OnFBLogin(null, FBAuthError.InvalidOperation);
        else
            bridge.LogIn(FacebookAppSettings.Instance.DesiredPermissions, result => OnFBLogin(result, FBAuthError.None));

        void OnInitialized()
        {
            if (bridge.IsInitialized)
                Authenticate(user, callback);
            else
                OnFBLogin(null, FBAuthError.FBInitFailed);
        }
    }

    public void Logoff()
    {
        if (!bridge.IsInitialized)
            return;
        bridge.LogOut();
        m_localUser.Clear();
    }

    public void LoadUsers(IReadOnlyList<string> ids, Action<ISocialProfile[]?>? callback) => new LoadAccountUsersRequest<FBUser>(new(
        callback, LoadUser, AuthenProvider.AP_FACEBOOK, m_users, () => bridge is { IsInitialized: true, Access: not null }, ids)).Enqueue();

    public void LoadUser(string id, Action<FBUser?> callback)
    {
        if (m_nonexistentUsers.ContainsKey(id))
        {
            callback(null);
            return;
        }
        bridge.Get($"{Uri.EscapeDataString(id)}?fields=first_name,last_name,id", result =>
        {
            var json = result?.ReadJson();
            if (result is { IsSuccess: false })
                m_nonexistentUsers[id] = (int)((json?["error"] as JObject)?.Number("code") ?? 0);
            callback(result is { IsSuccess: true } && json is not null ? FBUser.Read(bridge, json) : null);
        });
    }

    public void AddFriends(List<FBUser> friends) => AccountUtility.AddFriends(friends, m_users, friend => friend.IsFriend = true);

    /// <summary>Posts to the feed. Fails if another post is still in progress.</summary>
    public void PostFeed(
        string toID, Uri? link, string linkName, string linkCaption, string linkDescription, Uri? imageURL, string mediaSource,
        Action<bool>? callback)
    {
        if (m_postFeedInProgress || !m_localUser.Authenticated)
        {
            callback?.Invoke(false);
            return;
        }
        m_postFeedInProgress = true;
        bridge.ShowFeed(toID, link, linkName, linkCaption, linkDescription, imageURL, mediaSource, result =>
        {
            m_postFeedInProgress = false;
            callback?.Invoke(result is { IsSuccess: true });
        });
    }

    public void InviteFriends(string message, string title, InviteFilter types, IReadOnlyList<string>? toIDs, Action<bool>? onInvitationsSent)
    {
        string[]? filters = types switch
        {
            InviteFilter.NonUsers => ["app_non_users"],
            InviteFilter.Users => ["app_users"],
            _ => null,
        };
        bridge.ShowAppRequest(message, toIDs, filters, data: "", title, result =>
        {
            if (result is { IsSuccess: true } && result.ReadJson()?["to"] is JArray { Count: > 0 } invited)
                Social.Client?.LoadUsersByAccountID(AuthenProvider.AP_FACEBOOK, [.. invited.Select(id => $"{id}")], null);
            onInvitationsSent?.Invoke(result is { IsSuccess: true });
        });
    }

    private void OnFBLogin(FBResult? result, FBAuthError kind)
    {
        if (bridge.Access is { } access)
        {
            RequestExtraData(access);
            return;
        }

        kind = result switch
        {
            null => kind == FBAuthError.None ? FBAuthError.NoResult : kind,
            { IsCanceled: true } => FBAuthError.Canceled,
            { IsSuccess: false } => FBAuthError.FBLoginError,
            { Raw: "" } => kind == FBAuthError.None ? FBAuthError.Unknown : kind,
            _ => FBAuthError.FBLoginErrorResult,
        };
        m_localUser.Clear();
        sm_log.Log(kind == FBAuthError.Canceled ? LogLevel.Status : LogLevel.Error, $"ThirdPartyAuthFailure: ErrorCode={kind}");
        LoginAnalytics.ThirdPartyAuthFailure(AuthenProvider.AP_FACEBOOK, nameof(AuthErrorType.AUTH_FAILURE), (int)kind);
        m_authenticateCallback?.Invoke(kind == FBAuthError.Canceled);
    }

    /// <summary>Loads the user's email and business token. The sign-in succeeds even without them.</summary>
    private void RequestExtraData(FBAccess access)
    {
        FillLocalUser(access);
        bridge.Get("me/?fields=email,token_for_business", result =>
        {
            if (result is { IsSuccess: true } && result.ReadJson() is { } json)
            {
                m_localUser.Email = json.Text("email");
                m_localUser.BusinessToken = json.Text("token_for_business");
            }
            EnterLocalUser();
            m_authenticateCallback?.Invoke(true);
        });
    }

    private void FillLocalUser(FBAccess access)
    {
        if (m_localUser.ID != access.UserID)
            m_localUser.Clear();
        m_localUser.ID = access.UserID;
        m_localUser.State = SocialUserState.Online;
        m_localUser.AuthToken = access.Token;
        m_localUser.Authenticated = true;
        m_localUser.Underage = false;
    }

    private void EnterLocalUser()
    {
        m_localUser.Initialize();
        m_users[m_localUser.ID] = m_localUser;
    }
}
