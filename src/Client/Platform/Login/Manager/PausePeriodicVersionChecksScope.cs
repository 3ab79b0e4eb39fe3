namespace Platform.Login;

/// <summary>Pauses the login manager's version checks until it is disposed.</summary>
public sealed class PausePeriodicVersionChecksScope : IDisposable
{
    public PausePeriodicVersionChecksScope() => LoginManager.Instance.PausePeriodicVersionChecks = true;

    public void Dispose()
    {
        if (LoginManager.HasInstance)
            LoginManager.Instance.PausePeriodicVersionChecks = false;
    }
}
