namespace MORV.Shared;

// The messages for failed calls to the service. They can contain the status as the parameter DBG.
public sealed partial class LocSettings
{
    private readonly LocalizationText m_connectionErrorText = new();
    private readonly LocalizationText m_serverConfigurationErrorText = new();
    private readonly LocalizationText m_errorCheckingVersionText = new();
    private readonly LocalizationText m_dataLoadErrorText = new();
    private readonly LocalizationText m_tutorialErrorText = new();
    private readonly LocalizationText m_activityErrorText = new();
    private readonly LocalizationText m_playerHandleCannotBeRenamed = new();

    [ReorderableListField] private readonly List<ServiceErrorLocalizationTextEntry> m_serviceErrorCodes = [];
    [ReorderableListField] private readonly List<GoalErrorLocalizationTextEntry> m_goalErrorCodes = [];
    [ReorderableListField] private readonly List<PlayerHandleErrorLocalizationTextEntry> m_playerHandleErrorCodes = [];

    public LocalizationText ConnectionErrorText => m_connectionErrorText;
    public LocalizationText ServerConfigurationErrorText => m_serverConfigurationErrorText;
    public LocalizationText ErrorCheckingVersionText => m_errorCheckingVersionText;
    public LocalizationText DataLoadErrorText => m_dataLoadErrorText;
    public LocalizationText TutorialErrorText => m_tutorialErrorText;
    public LocalizationText ActivityErrorText => m_activityErrorText;
    public LocalizationText PlayerHandleCannotBeRenamed => m_playerHandleCannotBeRenamed;

    /// <summary>
    /// Returns the text of the first entry with this status. If there is none, returns the fallback text, or null if that is missing, too.
    /// </summary>
    public LocalizationText? GetServiceErrorText(PlayerDataResponseStatus errorCode) =>
        (m_serviceErrorCodes.Find(entry => entry.ResponseMatches(errorCode))
            ?? m_serviceErrorCodes.Find(entry => entry.IsFallback))?.Text;

    public LocalizationText? GetServiceErrorText(GoalServiceErrorCode errorCode) =>
        m_goalErrorCodes.Find(entry => entry.ResponseMatches(errorCode))?.Text;

    public LocalizationText? GetServiceErrorText(PlayerHandleResult errorCode) =>
        m_playerHandleErrorCodes.Find(entry => entry.ResponseMatches(errorCode))?.Text;

    /// <summary>A text that is used for several error codes.</summary>
    public abstract class ErrorLocalizationTextEntry<TCode>
    {
        private readonly List<TCode> m_serviceResponseList = [];
        private readonly LocalizationText m_text = new();

        public LocalizationText Text => m_text;

        public bool ResponseMatches(TCode code) => m_serviceResponseList.Contains(code);
    }

    public sealed class ServiceErrorLocalizationTextEntry : ErrorLocalizationTextEntry<PlayerDataResponseStatus>
    {
        private readonly bool m_isFallback;

        public bool IsFallback => m_isFallback;
    }

    public sealed class GoalErrorLocalizationTextEntry : ErrorLocalizationTextEntry<GoalServiceErrorCode>;

    public sealed class PlayerHandleErrorLocalizationTextEntry : ErrorLocalizationTextEntry<PlayerHandleResult>;
}
