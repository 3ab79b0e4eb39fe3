namespace Platform.Login;

/// <summary>The games service. Each request ends with one call of the listener that was last set up, on any thread.</summary>
public interface IGooglePlayBridge
{
    void Setup(GPLoginListener listener);

    void Authenticate(string clientID);

    bool IsLoggedIn();

    /// <summary>Empty while nobody is signed in.</summary>
    string GetUserId();

    string GetUserName();

    string GetAuthToken();

    string GetIdToken();

    void Logoff();

    void InviteFriends(string message, string title);

    void LoadFriends();

    void LoadInvitations();

    void LoadUser(string userID);

    void LoadUserImage(string userID, SocialUser.ImageLoadParams.ImageSize size);
}

/// <param name="RetrievedTimestamp">When they were last seen, in milliseconds since 1970.</param>
public sealed record GPPlayer(string PlayerId, string DisplayName, long RetrievedTimestamp);

/// <summary>A player's picture. One that couldn't be loaded still says whose it is.</summary>
public sealed record GPIcon(string UserID, int Width = 0, int Height = 0, string? Format = null, byte[]? Buffer = null);
