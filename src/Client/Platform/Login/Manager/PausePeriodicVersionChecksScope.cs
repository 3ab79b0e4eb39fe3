namespace Platform.Login;

/// <summary>Until it is disposed, the login manager doesn't look for a newer version.</summary>
public sealed class PausePeriodicVersionChecksScope : IDisposable
{
    public PausePeriodicVersionChecksScope() => LoginManager.Instance.PausePeriodicVersionChecks = true;

    public void Dispose()
    {
        if (LoginManager.HasInstance)
            LoginManager.Instance.PausePeriodicVersionChecks = false;
    }
}
