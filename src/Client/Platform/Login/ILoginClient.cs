namespace Platform.Login;

/// <summary>The login functions that other parts of the platform use.</summary>
public interface ILoginClient
{
    /// <summary>Raised when a login attempt has ended, whether it succeeded or not.</summary>
    event Action<LoginDetails>? OnLogin;

    void ForgetCachedAccountInfo();

    [PublicAPI]
    LoginResult GetLoginState();

    /// <summary>Whether the player is signed in with any provider other than the anonymous one.</summary>
    bool IsLoggedIn();

    bool IsLoggedIn(AuthenProvider provider);

    /// <summary>Logs in with the providers of the last successful login.</summary>
    /// <param name="resetCID">Whether the device leaves its account and gets a new one.</param>
    [PublicAPI]
    void Login(bool resetCID);

    [PublicAPI]
    void RegisterPushToken(string? token);

    /// <param name="onRequestComplete">Receives null if there was no valid response.</param>
    void RequestServerTime(Action<ServerTimeArgs?>? onRequestComplete);

    [PublicAPI]
    void UnregisterPushToken();
}

/// <summary>Gives access to the login client without depending on its class.</summary>
public static class LoginClientFactory
{
    public static ILoginClient LoginClient => Login.LoginClient.Instance ?? throw new NullReferenceException("LoginClient.Instance not found");
}
