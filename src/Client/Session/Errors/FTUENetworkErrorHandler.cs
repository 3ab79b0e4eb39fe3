namespace MORV.Client;

/// <summary>Handles errors in the tutorial for new players. The error is shown, and all player data is reloaded unless the player retries.</summary>
public sealed class FTUENetworkErrorHandler(
    Action? onRetry, TutorialResponseStatus tutorialErrorCode = default, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : TutorialNetworkErrorHandler(onRetry, tutorialErrorCode, cancelOnlyErrorCodes)
{
    private static LocalizationText Text => Session.LocSettings.TutorialErrorText;

    private MadlibBlock Code => ServiceManager.WithCode(TutorialErrorCode);

    protected override void OnServerConfigurationTutorialError() => MessageBox.OK(Text, () => OnCancel(false), Code);

    protected override void OnCancelOnlyTutorialError() => MessageBox.OK(Text, () => OnCancel(true), Code);

    protected override void OnRetryableTutorialError() => MessageBox.NetworkRetryCancel(Text, OnRetry, () => OnCancel(false), Code);

    protected override void DefaultCancelBehavior(bool cancelOnlyError) => PlayerDataManager.Instance.ForcePlayerDataReload();
}
