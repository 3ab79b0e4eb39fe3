namespace MORV.Client;

/// <summary>For the developer's commands: shows the error, and never reloads.</summary>
public sealed class CSRNetworkErrorHandler(Action? onRetry, string endPointName, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : NetworkErrorHandler(onRetry, endPointName, cancelOnlyErrorCodes)
{
    protected override void DefaultCancelBehavior(bool cancelOnlyError)
    {
    }
}
