namespace MORV.Client;

/// <summary>After any error that the player gives up on, all player data is loaded again.</summary>
public class AlwaysReloadNetworkErrorHandler(Action? onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : NetworkErrorHandler(onRetry, cancelOnlyErrorCodes)
{
    protected override void DefaultCancelBehavior(bool cancelOnlyError) => PlayerDataManager.Instance.ForcePlayerDataReload();
}

/// <summary>Reloads, and then tells the caller.</summary>
public sealed class CancelCallbackNetworkErrorHandler(
    Action? onRetry, Action? onCancel, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : AlwaysReloadNetworkErrorHandler(onRetry, cancelOnlyErrorCodes)
{
    protected override void DefaultCancelBehavior(bool cancelOnlyError)
    {
        base.DefaultCancelBehavior(cancelOnlyError);
        onCancel?.Invoke();
    }
}
