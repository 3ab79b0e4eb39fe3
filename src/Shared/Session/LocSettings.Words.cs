namespace MORV.Shared;

// Words, captions and plain parameters that any screen can use.
public sealed partial class LocSettings
{
    public LocalizationText m_nothing = new();
    public LocalizationText m_comingSoon = new();
    public LocalizationText m_unknownText = new();
    public LocalizationText m_questionMarks = new();
    public LocalizationText m_boolTrueText = new();
    public LocalizationText m_boolFalseText = new();
    public LocalizationText m_now = new();

    // With the parameter AMT. The second text is for "999+".
    public LocalizationText m_amtMadlib = new();
    public LocalizationText m_amtPlusMadlib = new();
    public LocalizationText m_countLimitExceededText = new();

    // With the parameters TEXT and TIME, respectively.
    public LocalizationText m_textMadLib = new();
    public LocalizationText m_timeText = new();

    // Buttons.
    public LocalizationText m_closeButtonLabel = new();
    public LocalizationText m_cancelButtonLabel = new();
    public LocalizationText m_useButtonLabel = new();
    public LocalizationText m_stayButtonLabel = new();
    public LocalizationText m_exitButtonLabel = new();
    public LocalizationText m_deviceSettingsButtonLabel = new();

    // Message boxes.
    public LocalizationText m_exitPrompt = new();
    public LocalizationText m_restartGameToTakeEffect = new();
    public LocalizationText m_verifyNotificationsSettingsText = new();
}
