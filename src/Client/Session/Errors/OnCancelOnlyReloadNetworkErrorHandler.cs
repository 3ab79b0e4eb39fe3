namespace MORV.Client;

/// <summary>Reloads after an error that allows no retry; a player who declines a retry stays where they are.</summary>
public sealed class OnCancelOnlyReloadNetworkErrorHandler(Action? onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : NetworkErrorHandler(onRetry, cancelOnlyErrorCodes)
{
    protected override void DefaultCancelBehavior(bool cancelOnlyError)
    {
        if (cancelOnlyError)
            PlayerDataManager.Instance.ForcePlayerDataReload();
    }
}
