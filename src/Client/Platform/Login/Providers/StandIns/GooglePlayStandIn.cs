using static Platform.Login.GPLoginListener;

namespace Platform.Login;

/// <summary>Simulates the games service with <see cref="TestAccounts"/>.</summary>
public sealed class GooglePlayStandIn : IGooglePlayBridge
{
    private readonly TestAccounts m_accounts = new(AuthenProvider.AP_GOOGLE_PLAY);
    private GPLoginListener? m_listener;

    public void Setup(GPLoginListener listener) => m_listener = listener;

    public void Authenticate(string clientID) => m_accounts.SignIn(success =>
    {
        var error = !success ? AuthErrorType.AUTH_FAILURE_SIGNIN : IsLoggedIn() ? AuthErrorType.AUTH_SUCCESS : AuthErrorType.AUTH_CANCEL;
        Answer(listener => listener.Authenticated(success, error, errorCode: 0));
    });

    public bool IsLoggedIn() => m_accounts.SignedIn is not null;

    public string GetUserId() => m_accounts.SignedIn?.ID ?? "";

    public string GetUserName() => m_accounts.SignedIn?.Name ?? "";

    public string GetAuthToken() => m_accounts.AccessToken;

    public string GetIdToken() => m_accounts.SecondToken;

    public void Logoff() => m_accounts.SignOut();

    public void InviteFriends(string message, string title) => Answer(listener => listener.OnInvitationsSent(0, InvitationResultCode.RESULT_OK));

    public void LoadFriends()
    {
        var friends = m_accounts.Friends.Select(AsPlayer).ToList();
        Answer(listener => listener.OnFriendsLoaded(friends, success: true));
    }

    public void LoadInvitations() => Answer(listener => listener.OnInvitationLoaded(success: true));

    public void LoadUser(string userID)
    {
        var player = AsPlayer(m_accounts.Find(userID));
        Answer(listener => listener.OnUserLoaded(userID, player, success: player is not null));
    }

    /// <summary>Always fails, because test accounts have no pictures.</summary>
    public void LoadUserImage(string userID, SocialUser.ImageLoadParams.ImageSize size) =>
        Answer(listener => listener.OnImageLoaded(success: false, new(userID)));

    private static GPPlayer? AsPlayer(TestAccount? account) => account is null ? null : new(account.ID, account.Name, Clock.UtcNow.ToUnixMS());

    /// <summary>Calls the listener on another thread, as a real bridge does. Waits for that thread, so that tests are deterministic.</summary>
    private void Answer(Action<GPLoginListener> tell)
    {
        var thread = new Thread(() => tell(m_listener!));
        thread.Start();
        thread.Join();
    }
}
