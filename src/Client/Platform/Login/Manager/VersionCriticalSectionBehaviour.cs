namespace Platform.Login;

/// <summary>Attached to a screen that must not be interrupted. While it is open, the message that the game is out of date has to wait.</summary>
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
