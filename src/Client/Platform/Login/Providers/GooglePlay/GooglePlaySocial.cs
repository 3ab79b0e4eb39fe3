using MORV.Client;

namespace Platform.Login;

/// <summary>Signs in to the games service, and loads its players. Who asks for what is being fetched joins that request.</summary>
public sealed class GooglePlaySocial : GPLoginListener, ISocialBackend, ISocialPlatformInvite
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(GooglePlaySocial));

    private readonly IGooglePlayBridge m_bridge;
    private readonly GPLocalUser m_localUser = new();
    private readonly Dictionary<string, GPUser> m_users = [];
    private readonly Dictionary<string, Action<GPUser?>> m_userRequests = [];
    private readonly Dictionary<string, Action<bool, Texture?>> m_imageRequests = [];

    /// <summary>All that the bridge's threads touch.</summary>
    private readonly CallbackQueue m_callbackQueue = new(nameof(GooglePlaySocial));

    private Action<bool>? m_onAuthenticationFinished;

    // Null while no such request is under way.
    private Action<List<GPUser>, bool>? m_onLoadFriendsFinished;
    private Action<bool>? m_onInviteFriendsFinished, m_onLoadInvitationsFinished;

    public GooglePlaySocial(IGooglePlayBridge bridge)
    {
        m_bridge = bridge;
        bridge.Setup(this);
    }

    /// <summary>The one that is linked, if one is.</summary>
    public static GooglePlaySocial? Instance => Social.Client?.GetInternalPlatform(AuthenProvider.AP_GOOGLE_PLAY) as GooglePlaySocial;

    /// <summary>Takes up a sign-in that the bridge holds already.</summary>
    public ISocialLocalUser LocalUser
    {
        get
        {
            if (m_bridge.IsLoggedIn() && !AccountUtility.IsValidAccountID(m_localUser.ID))
                FillLocalUser(m_bridge.GetUserId());
            return m_localUser;
        }
    }

    /// <summary>A later platform may have taken the bridge over, and then have been dropped.</summary>
    private IGooglePlayBridge AnsweringHere
    {
        get
        {
            m_bridge.Setup(this);
            return m_bridge;
        }
    }

    /// <param name="callback">Takes the place of that of a sign-in which is still under way.</param>
    public void Authenticate(ISocialLocalUser user, Action<bool>? callback = null)
    {
        var clientID = ApplicationSettings.Instance[$"{GooglePlayServicesSettings.Prefix}.ClientID"];
        if (clientID is null or "" or "0")
        {
            callback?.Invoke(false);
            return;
        }
        m_onAuthenticationFinished = callback;
        AnsweringHere.Authenticate(clientID);
    }

    public void Logoff()
    {
        m_bridge.Logoff();
        m_localUser.Clear();
    }

    public void LoadUsers(IReadOnlyList<string> ids, Action<ISocialProfile[]?>? callback) =>
        new LoadAccountUsersRequest<GPUser>(new(callback, LoadUser, AuthenProvider.AP_GOOGLE_PLAY, m_users, () => true, ids)).Enqueue();

    public void AddFriends(List<GPUser> friends) => AccountUtility.AddFriends(friends, m_users, friend => friend.IsFriend = true);

    /// <summary>The service chooses whom to invite: filter and ids don't count.</summary>
    public void InviteFriends(string message, string title, InviteFilter types, IReadOnlyList<string>? toIDs, Action<bool>? onInvitationsSent)
    {
        if (Join(ref m_onInviteFriendsFinished, onInvitationsSent ?? (_ => { })))
            AnsweringHere.InviteFriends(message, title);
    }

    public void StartLoadingFriends(Action<List<GPUser>, bool> callback)
    {
        if (Join(ref m_onLoadFriendsFinished, callback))
            AnsweringHere.LoadFriends();
    }

    public void StartLoadingInvitations(Action<bool>? callback)
    {
        if (Join(ref m_onLoadInvitationsFinished, callback ?? (_ => { })))
            AnsweringHere.LoadInvitations();
    }

    public void LoadUser(string? userID, Action<GPUser?> callback)
    {
        if (string.IsNullOrEmpty(userID))
            callback(null);
        else if (m_userRequests.TryAdd(userID, callback))
            AnsweringHere.LoadUser(userID);
        else
            m_userRequests[userID] += callback;
    }

    public void StartImageRequest(string? userID, SocialUser.ImageLoadParams.ImageSize size, Action<bool, Texture?> callback)
    {
        if (string.IsNullOrEmpty(userID))
            callback(false, null);
        else if (m_imageRequests.TryAdd(userID, callback))
            AnsweringHere.LoadUserImage(userID, size);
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

    /// <returns>True: nobody was waiting, so the request has to be made.</returns>
    private static bool Join<T>(ref T? waiting, T callback) where T : Delegate
    {
        var isFirst = waiting is null;
        waiting = (T)Delegate.Combine(waiting, callback);
        return isFirst;
    }

    private static T? Take<T>(ref T? waiting) where T : Delegate => Interlocked.Exchange(ref waiting, null);

    /// <returns>False: the service doesn't say who it is.</returns>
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
        (m_localUser.Authenticated, m_localUser.Underage) = (true, false);
        m_localUser.SetAuthTokens(m_bridge.GetAuthToken(), m_bridge.GetIdToken());
        m_localUser.Initialize();
        if (AccountUtility.IsValidAccountID(id))
            m_users[id] = m_localUser;
        else
            sm_log.Error("Logged-in user has an invalid ID!");
    }
}
