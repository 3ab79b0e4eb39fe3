namespace MORV.Client;

/// <summary>For calls that the player knows nothing of: errors go to the log alone.</summary>
public class SilentNetworkErrorHandler(params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : NetworkErrorHandler(() => { }, cancelOnlyErrorCodes)
{
    protected override void OnServerConfigurationError(PlayerDataResponseStatus code) =>
        ServiceManager.LogError(code, "Server Configuration Error", EndPointName);

    protected override void OnCancelOnlyError(PlayerDataResponseStatus code) =>
        ServiceManager.LogError(code, "Cancel Error", EndPointName);

    protected override void OnRetryableError(PlayerDataResponseStatus code) =>
        ServiceManager.LogError(code, "Other Error", EndPointName);

    protected override void DefaultCancelBehavior(bool cancelOnlyError)
    {
    }
}

/// <summary>
/// For those of them that bring the player something. If only the answer got lost, it is the player's already, and comes with their data.
/// </summary>
public sealed class SilentGiftNetworkErrorHandler : SilentNetworkErrorHandler
{
    protected override void OnCancelOnlyError(PlayerDataResponseStatus code)
    {
        if (code == PlayerDataResponseStatus.ServerResponseNull)
            ServiceManager.ShowErrorMessage(code, EndPointName, PlayerDataManager.Instance.ForcePlayerDataReload);
        else
            base.OnCancelOnlyError(code);
    }
}
