namespace Platform.Login;

/// <summary>What the platform's other parts ask of the login.</summary>
public interface ILoginClient
{
    /// <summary>An attempt has ended, however it went.</summary>
    event Action<LoginDetails>? OnLogin;

    void ForgetCachedAccountInfo();

    LoginResult GetLoginState();

    /// <summary>With any provider but the anonymous one.</summary>
    bool IsLoggedIn();

    bool IsLoggedIn(AuthenProvider provider);

    /// <summary>With the providers of the last good login.</summary>
    /// <param name="resetCID">The device lets go of its account and gets a new one.</param>
    void Login(bool resetCID);

    void RegisterPushToken(string? token);

    /// <param name="onRequestComplete">Gets null when the service didn't tell.</param>
    void RequestServerTime(Action<ServerTimeArgs?>? onRequestComplete);

    void UnregisterPushToken();
}

/// <summary>The login, for those that needn't know its class.</summary>
public static class LoginClientFactory
{
    public static ILoginClient LoginClient => Login.LoginClient.Instance ?? throw new NullReferenceException("LoginClient.Instance not found");
}
