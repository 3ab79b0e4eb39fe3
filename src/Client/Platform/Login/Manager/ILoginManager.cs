using MORV.Client;

namespace Platform.Login;

/// <summary>What the platform's other parts ask of the login manager.</summary>
public interface ILoginManager : ICoreManager
{
    bool IsPlayerBanned { set; }

    /// <summary>Under which the login holds the loading overlay.</summary>
    string GetLoadingScreenID();

    /// <param name="usePreviousIDs">Back to who played before the last login; else to the device's own account.</param>
    void Logout(bool usePreviousIDs);

    void PingServer(Action<PingService, ReachabilityStatus>? callback);
}
