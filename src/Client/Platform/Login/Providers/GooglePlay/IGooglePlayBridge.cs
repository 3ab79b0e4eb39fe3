namespace Platform.Login;

/// <summary>The connection to the games service. Each request ends with one call to the listener that was set last, on any thread.</summary>
public interface IGooglePlayBridge
{
    void Setup(GPLoginListener listener);

    void Authenticate(string clientID);

    bool IsLoggedIn();

    /// <summary>Returns the user's id. Empty if nobody is signed in.</summary>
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

/// <param name="RetrievedTimestamp">When the player was last seen, in milliseconds since 1970.</param>
public sealed record GPPlayer(string PlayerId, string DisplayName, long RetrievedTimestamp);

/// <summary>A player's picture. If it couldn't be loaded, only the user's id is set.</summary>
public sealed record GPIcon(string UserID, int Width = 0, int Height = 0, string? Format = null, byte[]? Buffer = null);
