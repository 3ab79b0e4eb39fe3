namespace MORV.Client;

/// <summary>For calls that the player knows nothing of: errors go to the log alone.</summary>
public sealed class SilentNetworkErrorHandler(params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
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
