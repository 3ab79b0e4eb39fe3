namespace MORV.Client;

/// <summary>For the developer's commands: an error is shown, and nothing is reloaded.</summary>
public sealed class CSRNetworkErrorHandler(Action? onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : NetworkErrorHandler(onRetry, cancelOnlyErrorCodes)
{
    protected override void DefaultCancelBehavior(bool cancelOnlyError)
    {
    }
}
