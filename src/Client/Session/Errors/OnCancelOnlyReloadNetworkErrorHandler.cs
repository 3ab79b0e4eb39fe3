namespace MORV.Client;

/// <summary>
/// Reloads all player data after an error that allows no retry. Nothing happens after an error in the service's configuration, or if the
/// player declines a retry.
/// </summary>
public sealed class OnCancelOnlyReloadNetworkErrorHandler(Action? onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : NetworkErrorHandler(onRetry, cancelOnlyErrorCodes)
{
    protected override void DefaultCancelBehavior(bool cancelOnlyError)
    {
        if (cancelOnlyError)
            PlayerDataManager.Instance.ForcePlayerDataReload();
    }
}
