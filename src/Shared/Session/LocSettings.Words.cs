namespace MORV.Shared;

// Words, captions and plain parameters that any screen can use.
public sealed partial class LocSettings
{
    private readonly LocalizationText m_nothing = new();
    private readonly LocalizationText m_comingSoon = new();
    private readonly LocalizationText m_unknownText = new();
    private readonly LocalizationText m_questionMarks = new();
    private readonly LocalizationText m_boolTrueText = new();
    private readonly LocalizationText m_boolFalseText = new();
    private readonly LocalizationText m_now = new();

    // With the parameter AMT. The second text is for "999+".
    private readonly LocalizationText m_amtMadlib = new();
    private readonly LocalizationText m_amtPlusMadlib = new();
    private readonly LocalizationText m_countLimitExceededText = new();

    // With the parameters TEXT and TIME, respectively.
    private readonly LocalizationText m_textMadLib = new();
    private readonly LocalizationText m_timeText = new();

    // Buttons.
    private readonly LocalizationText m_closeButtonLabel = new();
    private readonly LocalizationText m_cancelButtonLabel = new();
    private readonly LocalizationText m_useButtonLabel = new();
    private readonly LocalizationText m_stayButtonLabel = new();
    private readonly LocalizationText m_exitButtonLabel = new();
    private readonly LocalizationText m_deviceSettingsButtonLabel = new();

    // Message boxes.
    private readonly LocalizationText m_exitPrompt = new();
    private readonly LocalizationText m_restartGameToTakeEffect = new();
    private readonly LocalizationText m_verifyNotificationsSettingsText = new();

    public LocalizationText Nothing => m_nothing;
    public LocalizationText ComingSoon => m_comingSoon;
    public LocalizationText UnknownText => m_unknownText;
    public LocalizationText QuestionMarks => m_questionMarks;
    public LocalizationText BoolTrueText => m_boolTrueText;
    public LocalizationText BoolFalseText => m_boolFalseText;
    public LocalizationText Now => m_now;
    public LocalizationText AmtMadlib => m_amtMadlib;
    public LocalizationText AmtPlusMadlib => m_amtPlusMadlib;
    public LocalizationText CountLimitExceededText => m_countLimitExceededText;
    public LocalizationText TextMadLib => m_textMadLib;
    public LocalizationText TimeText => m_timeText;
    public LocalizationText CloseButtonlabel => m_closeButtonLabel;
    public LocalizationText CancelButtonLabel => m_cancelButtonLabel;
    public LocalizationText UseButtonLabel => m_useButtonLabel;
    public LocalizationText StayButtonLabel => m_stayButtonLabel;
    public LocalizationText ExitButtonLabel => m_exitButtonLabel;
    public LocalizationText DeviceSettingsButtonLabel => m_deviceSettingsButtonLabel;
    public LocalizationText ExitPrompt => m_exitPrompt;
    public LocalizationText RestartGameToTakeEffect => m_restartGameToTakeEffect;
    public LocalizationText VerifyNotificationsSettingsText => m_verifyNotificationsSettingsText;
}
