namespace Platform.Login;

/// <summary>On a screen that must not be interrupted: while it is up, the news that the game is out of date waits.</summary>
public sealed class VersionCriticalSectionBehaviour : Component
{
    protected override void OnActivated()
    {
        if (LoginManager.IsUsable)
            LoginManager.Instance.EnterVersionCriticalSection(GetHashCode());
    }

    protected override void OnDeactivated()
    {
        if (LoginManager.IsUsable)
            LoginManager.Instance.ExitVersionCriticalSection(GetHashCode());
    }
}
