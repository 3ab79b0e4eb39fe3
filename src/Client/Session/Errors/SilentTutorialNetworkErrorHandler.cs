namespace MORV.Client;

/// <summary>Handles errors of tutorial calls in the background, which the player doesn't know about. They are only logged.</summary>
public sealed class SilentTutorialNetworkErrorHandler(
    TutorialResponseStatus tutorialErrorCode = default, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : TutorialNetworkErrorHandler(() => { }, tutorialErrorCode, cancelOnlyErrorCodes)
{
    protected override void OnServerConfigurationTutorialError() => Log("TUTORIAL Server Configuration Error");

    protected override void OnCancelOnlyTutorialError() => Log("TUTORIAL Cancel-only Error");

    protected override void OnRetryableTutorialError() => Log("TUTORAIL Retryable Error");

    protected override void DefaultCancelBehavior(bool cancelOnlyError)
    {
    }

    private void Log(string error) => ServiceManager.LogError(TutorialErrorCode, error, EndPointName);
}
