namespace MORV.Client;

/// <summary>Reloads all player data after any error, unless the player retries.</summary>
public class AlwaysReloadNetworkErrorHandler(Action? onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : NetworkErrorHandler(onRetry, cancelOnlyErrorCodes)
{
    protected override void DefaultCancelBehavior(bool cancelOnlyError) => PlayerDataManager.Instance.ForcePlayerDataReload();
}

/// <summary>An <see cref="AlwaysReloadNetworkErrorHandler"/> that calls back as soon as it has started to reload all player data.</summary>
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
