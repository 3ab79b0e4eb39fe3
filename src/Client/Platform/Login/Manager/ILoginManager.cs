using MORV.Client;

namespace Platform.Login;

/// <summary>The functions of the login manager that other parts of the platform use.</summary>
public interface ILoginManager : ICoreManager
{
    bool IsPlayerBanned { set; }

    /// <summary>Returns the id under which the login shows the loading overlay.</summary>
    [PublicAPI]
    string GetLoadingScreenID();

    /// <param name="usePreviousIDs">Whether to return to the player from before the last login. Otherwise the device's own account is used.</param>
    [PublicAPI]
    void Logout(bool usePreviousIDs);

    void PingServer(Action<PingService, ReachabilityStatus>? callback);
}
