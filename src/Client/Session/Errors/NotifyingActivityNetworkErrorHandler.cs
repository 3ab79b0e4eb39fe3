namespace MORV.Client;

/// <summary>Shows an activity's error in a box, with its code.</summary>
public abstract class NotifyingActivityNetworkErrorHandler(
    NetworkErrorHandler gameErrorHandler, Action? onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : ActivityNetworkErrorHandler(gameErrorHandler, onRetry, cancelOnlyErrorCodes)
{
    /// <summary>If only the answer was lost, the request may have succeeded, so the text must not say that it failed.</summary>
    private LocalizationText Text => ActivityErrorCode is ActivityErrorCode.ServerResponseNull or ActivityErrorCode.ServerResponseCorrupt
        ? "ERROR_NO_ANSWER"
        : Session.LocSettings.ActivityErrorText;

    private MadlibBlock Code => ServiceManager.WithCode(ActivityErrorCode);

    protected override void OnServerConfigurationActivityError() => MessageBox.OK(Text, () => OnCancel(false), Code);

    protected override void OnCancelOnlyActivityError() => MessageBox.OK(Text, () => OnCancel(true), Code);

    protected override void OnRetryableActivityError() => MessageBox.NetworkRetryCancel(Text, OnRetry, () => OnCancel(false), Code);
}

/// <summary>Reloads all player data after any error, unless the player retries.</summary>
public sealed class ActivityAlwaysReloadNetworkErrorHandler(Action? onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : NotifyingActivityNetworkErrorHandler(
        new AlwaysReloadNetworkErrorHandler(onRetry, cancelOnlyErrorCodes), onRetry, cancelOnlyErrorCodes)
{
    protected override void DefaultCancelBehavior(bool cancelOnlyError) => PlayerDataManager.Instance.ForcePlayerDataReload();
}

/// <summary>Handles errors of the developers' commands. Nothing is reloaded.</summary>
public sealed class CSRActivityNetworkErrorHandler(Action? onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : NotifyingActivityNetworkErrorHandler(new CSRNetworkErrorHandler(onRetry, cancelOnlyErrorCodes), onRetry, cancelOnlyErrorCodes)
{
    protected override void DefaultCancelBehavior(bool cancelOnlyError)
    {
    }
}
