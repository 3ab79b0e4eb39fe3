using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>Handles errors of the activity service, whose answers have an error code of their own or wrap one of the game's.</summary>
/// <param name="gameErrorHandler">Handles the wrapped errors.</param>
public abstract class ActivityNetworkErrorHandler(
    NetworkErrorHandler gameErrorHandler, Action? onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : NetworkErrorHandler(onRetry, [ActivityCancelOnlyError, .. cancelOnlyErrorCodes])
{
    /// <summary>The last error code that was handled here.</summary>
    public ActivityErrorCode ActivityErrorCode { get; set; }

    [PublicAPI]
    public void NetworkError(ActivityErrorCode code) => NetworkError(new ActivityError(code));

    public void NetworkError(ActivityError error)
    {
        if (error.ActivityErrorCode == ActivityErrorCode.GameError)
        {
            gameErrorHandler.EndPointName = EndPointName;
            gameErrorHandler.NetworkError((PlayerDataResponseStatus)error.GameErrorCode);
            return;
        }

        ActivityErrorCode = error.ActivityErrorCode;
        NetworkError(ActivityErrorCode.ToPlayerDataResponseStatus());
    }

    protected override bool IsServerConfigurationError(PlayerDataResponseStatus code) =>
        code == ActivityServerConfigurationError || base.IsServerConfigurationError(code);

    protected override void OnServerConfigurationError(PlayerDataResponseStatus code) => OnServerConfigurationActivityError();

    protected override void OnCancelOnlyError(PlayerDataResponseStatus code) => OnCancelOnlyActivityError();

    protected override void OnRetryableError(PlayerDataResponseStatus code) => OnRetryableActivityError();

    protected abstract void OnServerConfigurationActivityError();

    protected abstract void OnCancelOnlyActivityError();

    protected abstract void OnRetryableActivityError();
}
