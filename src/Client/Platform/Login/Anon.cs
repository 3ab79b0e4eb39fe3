namespace Platform.Login;

/// <summary>The account that every device has. Its sign-in asks nobody: the login proves it with the device's id.</summary>
public sealed class Anon : ISocialBackend
{
    public bool IsAuthenticated { get; private set; }

    public void Authenticate(Action<bool> callback)
    {
        IsAuthenticated = true;
        callback(true);
    }

    public void Logoff() => IsAuthenticated = false;
}
