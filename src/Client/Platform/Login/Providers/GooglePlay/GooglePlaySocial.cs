using MORV.Client;

namespace Platform.Login;

/// <summary>Signs in to the games service, and loads its players. If a request is already running, further callers share its result.</summary>
public sealed class GooglePlaySocial : GPLoginListener, ISocialBackend, ISocialPlatformInvite
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GooglePlaySocial));

    private readonly IGooglePlayBridge m_bridge;
    private readonly GPLocalUser m_localUser = new();
    private readonly Dictionary<string, GPUser> m_users = [];
    private readonly Dictionary<string, Action<GPUser?>> m_userRequests = [];
    private readonly Dictionary<string, Action<bool, Texture?>> m_imageRequests = [];

    /// <summary>Passes the bridge's callbacks from its threads to the main thread.</summary>
    private readonly CallbackQueue m_callbackQueue = new(nameof(GooglePlaySocial));

    private Action<bool>? m_onAuthenticationFinished;

    // Null if no such request is running.
    private Action<List<GPUser>, bool>? m_onLoadFriendsFinished;
    private Action<bool>? m_onInviteFriendsFinished, m_onLoadInvitationsFinished;

    public GooglePlaySocial(IGooglePlayBridge bridge)
    {
        m_bridge = bridge;
        bridge.Setup(this);
    }

    /// <summary>The linked platform. Null if there is none.</summary>
    public static GooglePlaySocial? Instance => Social.Client?.GetInternalPlatform(AuthenProvider.AP_GOOGLE_PLAY) as GooglePlaySocial;

    /// <summary>The local user. If the bridge is already signed in, that sign-in is used.</summary>
    public ISocialLocalUser LocalUser
    {
        get
        {
            if (m_bridge.IsLoggedIn() && !AccountUtility.IsValidAccountID(m_localUser.ID))
                FillLocalUser(m_bridge.GetUserId());
            return m_localUser;
        }
    }

    /// <summary>The bridge, with this object as its listener. A platform that was created later, and then dropped, may have replaced it.</summary>
    private IGooglePlayBridge ListeningBridge
    {
        get
        {
            m_bridge.Setup(this);
            return m_bridge;
        }
    }

    /// <param name="callback">Replaces the callback of a sign-in that is still running.</param>
    public void Authenticate(ISocialLocalUser user, Action<bool>? callback = null)
    {
        var clientID = ApplicationSettings.Instance[$"{GooglePlayServicesSettings.Prefix}.ClientID"];
        if (clientID is null or "" or "0")
        {
            callback?.Invoke(false);
            return;
        }
        m_onAuthenticationFinished = callback;
        ListeningBridge.Authenticate(clientID);
    }

    public void Logoff()
    {
        m_bridge.Logoff();
        m_localUser.Clear();
    }

    public void LoadUsers(IReadOnlyList<string> ids, Action<ISocialProfile[]?>? callback) =>
        new LoadAccountUsersRequest<GPUser>(new(callback, LoadUser, AuthenProvider.AP_GOOGLE_PLAY, m_users, () => true, ids)).Enqueue();

    public void AddFriends(List<GPUser> friends) => AccountUtility.AddFriends(friends, m_users, friend => friend.IsFriend = true);

    /// <summary>Invites friends. The service lets the player choose them, so the filter and the ids are ignored.</summary>
    public void InviteFriends(string message, string title, InviteFilter types, IReadOnlyList<string>? toIDs, Action<bool>? onInvitationsSent)
    {
        if (Join(ref m_onInviteFriendsFinished, onInvitationsSent ?? (_ => { })))
            ListeningBridge.InviteFriends(message, title);
    }

    public void StartLoadingFriends(Action<List<GPUser>, bool> callback)
    {
        if (Join(ref m_onLoadFriendsFinished, callback))
            ListeningBridge.LoadFriends();
    }

    public void StartLoadingInvitations(Action<bool>? callback)
    {
        if (Join(ref m_onLoadInvitationsFinished, callback ?? (_ => { })))
            ListeningBridge.LoadInvitations();
    }

    public void LoadUser(string? userID, Action<GPUser?> callback)
    {
        if (string.IsNullOrEmpty(userID))
            callback(null);
        else if (m_userRequests.TryAdd(userID, callback))
            ListeningBridge.LoadUser(userID);
        else
            m_userRequests[userID] += callback;
    }

    [PublicAPI]
    public void StartImageRequest(string? userID, SocialUser.ImageLoadParams.ImageSize size, Action<bool, Texture?> callback)
    {
        if (string.IsNullOrEmpty(userID))
            callback(false, null);
        else if (m_imageRequests.TryAdd(userID, callback))
            ListeningBridge.LoadUserImage(userID, size);
        else
            m_imageRequests[userID] += callback;
    }

    public override void Authenticated(bool success, AuthErrorType authErrorType, int errorCode) => m_callbackQueue.Enqueue(() =>
    {
        if (success && m_bridge.IsLoggedIn())
            success = OnSignedIn();
        else
            OnNotSignedIn(isCanceled: success, authErrorType, errorCode);
        Take(ref m_onAuthenticationFinished)?.Invoke(success);
    });

    public override void OnFriendsLoaded(IReadOnlyList<GPPlayer?>? friends, bool success)
    {
        GPPlayer?[] players = success ? [.. friends ?? []] : [];
        m_callbackQueue.Enqueue(() =>
            Take(ref m_onLoadFriendsFinished)?.Invoke([.. players.Select(GPUser.CreateFromBridge).OfType<GPUser>()], success));
    }

    public override void OnImageLoaded(bool success, GPIcon icon) => m_callbackQueue.Enqueue(() =>
    {
        if (m_imageRequests.Remove(icon.UserID, out var waiting))
            waiting(success, success ? new ImageData(icon.Width, icon.Height, icon.Format, icon.Buffer).ToTexture2D() : null);
    });

    public override void OnInvitationLoaded(bool success) => m_callbackQueue.Enqueue(() => Take(ref m_onLoadInvitationsFinished)?.Invoke(success));

    public override void OnInvitationsSent(int count, InvitationResultCode errorCode) => m_callbackQueue.Enqueue(() =>
        Take(ref m_onInviteFriendsFinished)?.Invoke(errorCode is InvitationResultCode.RESULT_OK or InvitationResultCode.RESULT_CANCELED));

    public override void OnUserLoaded(string userID, GPPlayer? user, bool success) => m_callbackQueue.Enqueue(() =>
    {
        if (m_userRequests.Remove(userID, out var waiting))
            waiting(success ? GPUser.CreateFromBridge(user) : null);
    });

    /// <returns>True if this is the first caller, so that the request has to be sent.</returns>
    private static bool Join<T>(ref T? waiting, T callback) where T : Delegate
    {
        var isFirst = waiting is null;
        waiting = (T)Delegate.Combine(waiting, callback);
        return isFirst;
    }

    private static T? Take<T>(ref T? waiting) where T : Delegate => Interlocked.Exchange(ref waiting, null);

    /// <returns>False if the service doesn't tell the user's id.</returns>
    private bool OnSignedIn()
    {
        sm_log.Trace("Logged into GooglePlay");
        if (m_bridge.GetUserId() is not { Length: > 0 } id)
        {
            sm_log.Error("Failed to retrieve User ID after login");
            m_localUser.Clear();
            return false;
        }
        FillLocalUser(id);
        sm_log.Status($"GooglePlay Authenticated, UserId = {id}");
        return true;
    }

    private void OnNotSignedIn(bool isCanceled, AuthErrorType authErrorType, int errorCode)
    {
        var level = isCanceled ? LogLevel.Status : LogLevel.Error;
        sm_log.Log(level, isCanceled ? "User canceled GP login" : "Failed to login to GooglePlay");
        m_localUser.Clear();
        sm_log.Log(level, $"ThirdPartyAuthFailure: {authErrorType} ErrorCode={errorCode}");
        LoginAnalytics.ThirdPartyAuthFailure(AuthenProvider.AP_GOOGLE_PLAY, $"{authErrorType}", errorCode);
    }

    private void FillLocalUser(string id)
    {
        if (m_localUser.Initialized && m_localUser.ID != id)
            m_localUser.Clear();
        m_localUser.ID = id;
        m_localUser.UserName = m_bridge.GetUserName();
        m_localUser.State = SocialUserState.Online;
        m_localUser.Authenticated = true;
        m_localUser.Underage = false;
        m_localUser.SetAuthTokens(m_bridge.GetAuthToken(), m_bridge.GetIdToken());
        m_localUser.Initialize();
        if (AccountUtility.IsValidAccountID(id))
            m_users[id] = m_localUser;
        else
            sm_log.Error("Logged-in user has an invalid ID!");
    }
}
