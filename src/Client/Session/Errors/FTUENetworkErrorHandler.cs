namespace MORV.Client;

/// <summary>For the lessons of a new player: the error is shown, and after giving up all player data is loaded again.</summary>
public sealed class FTUENetworkErrorHandler(
    Action? onRetry, TutorialResponseStatus tutorialErrorCode = default, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
    : TutorialNetworkErrorHandler(onRetry, tutorialErrorCode, cancelOnlyErrorCodes)
{
    private static LocalizationText Text => Session.LocSettings.m_tutorialErrorText;

    private MadlibBlock Code => ServiceManager.WithCode(TutorialErrorCode);

    protected override void OnServerConfigurationTutorialError() => MessageBox.OK(Text, () => OnCancel(false), Code);

    protected override void OnCancelOnlyTutorialError() => MessageBox.OK(Text, () => OnCancel(true), Code);

    protected override void OnRetryableTutorialError() => MessageBox.NetworkRetryCancel(Text, OnRetry, () => OnCancel(false), Code);

    protected override void DefaultCancelBehavior(bool cancelOnlyError) => PlayerDataManager.Instance.ForcePlayerDataReload();
}
