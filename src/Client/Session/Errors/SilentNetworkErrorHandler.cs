namespace MORV.Client;

/// <summary>For calls that the player knows nothing of: errors go to the log alone.</summary>
public sealed class SilentNetworkErrorHandler(string endPointName, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : NetworkErrorHandler(() => { }, endPointName, cancelOnlyErrorCodes)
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
