namespace MORV.Shared;

// The messages for failed calls to the service. They can contain the status as the parameter DBG.
public sealed partial class LocSettings
{
    public LocalizationText m_connectionErrorText = new();
    public LocalizationText m_serverConfigurationErrorText = new();
    public LocalizationText m_errorCheckingVersionText = new();
    public LocalizationText m_dataLoadErrorText = new();
    public LocalizationText m_tutorialErrorText = new();
    public LocalizationText m_activityErrorText = new();
    public LocalizationText m_playerHandleCannotBeRenamed = new();

    [ReorderableListField] private readonly List<ServiceErrorLocalizationTextEntry> m_serviceErrorCodes = [];
    [ReorderableListField] private readonly List<GoalErrorLocalizationTextEntry> m_goalErrorCodes = [];
    [ReorderableListField] private readonly List<PlayerHandleErrorLocalizationTextEntry> m_playerHandleErrorCodes = [];

    /// <summary>
    /// Returns the text of the first entry with this status. If there is none, returns the fallback text, or null if that is missing, too.
    /// </summary>
    public LocalizationText? GetServiceErrorText(PlayerDataResponseStatus errorCode) =>
        (m_serviceErrorCodes.Find(entry => entry.ResponseMatches(errorCode))
            ?? m_serviceErrorCodes.Find(entry => entry.m_isFallback))?.m_text;

    public LocalizationText? GetServiceErrorText(GoalServiceErrorCode errorCode) =>
        m_goalErrorCodes.Find(entry => entry.ResponseMatches(errorCode))?.m_text;

    public LocalizationText? GetServiceErrorText(PlayerHandleResult errorCode) =>
        m_playerHandleErrorCodes.Find(entry => entry.ResponseMatches(errorCode))?.m_text;

    /// <summary>A text that is used for several error codes.</summary>
    public abstract class ErrorLocalizationTextEntry<TCode>
    {
        public List<TCode> m_serviceResponseList = [];
        public LocalizationText m_text = new();

        public bool ResponseMatches(TCode code) => m_serviceResponseList.Contains(code);
    }

    public sealed class ServiceErrorLocalizationTextEntry : ErrorLocalizationTextEntry<PlayerDataResponseStatus>
    {
        public bool m_isFallback;
    }

    public sealed class GoalErrorLocalizationTextEntry : ErrorLocalizationTextEntry<GoalServiceErrorCode>;

    public sealed class PlayerHandleErrorLocalizationTextEntry : ErrorLocalizationTextEntry<PlayerHandleResult>;
}
