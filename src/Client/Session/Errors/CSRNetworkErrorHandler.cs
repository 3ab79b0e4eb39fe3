namespace MORV.Client;

/// <summary>Handles errors of the developers' commands. The error is shown, and nothing is reloaded.</summary>
public sealed class CSRNetworkErrorHandler(Action? onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : NetworkErrorHandler(onRetry, cancelOnlyErrorCodes)
{
    protected override void DefaultCancelBehavior(bool cancelOnlyError)
    {
    }
}
