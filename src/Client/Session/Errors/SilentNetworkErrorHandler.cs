namespace MORV.Client;

/// <summary>Handles errors of calls in the background, which the player doesn't know about. They are only logged.</summary>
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
/// For background calls that give the player something. If only the answer was lost, the player already owns it, and sees it once their
/// data is reloaded.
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
