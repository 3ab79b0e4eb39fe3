using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>Handles errors of the tutorial service. The status that is shown or logged is the tutorial's own.</summary>
public abstract class TutorialNetworkErrorHandler(
    Action? onRetry, TutorialResponseStatus tutorialErrorCode, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : NetworkErrorHandler(onRetry, [TutorialCancelOnlyError, .. cancelOnlyErrorCodes])
{
    public TutorialResponseStatus TutorialErrorCode { get; set; } = tutorialErrorCode;

    protected override bool IsServerConfigurationError(PlayerDataResponseStatus code) =>
        code == TutorialServerConfigurationError || base.IsServerConfigurationError(code);

    protected override void OnServerConfigurationError(PlayerDataResponseStatus code) => OnServerConfigurationTutorialError();

    protected override void OnCancelOnlyError(PlayerDataResponseStatus code) => OnCancelOnlyTutorialError();

    protected override void OnRetryableError(PlayerDataResponseStatus code) => OnRetryableTutorialError();

    protected abstract void OnServerConfigurationTutorialError();

    protected abstract void OnCancelOnlyTutorialError();

    protected abstract void OnRetryableTutorialError();
}
