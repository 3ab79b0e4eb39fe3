namespace MORV.Client;

/// <summary>Tells the player which patron level is required, and leads to the patron levels.</summary>
public sealed class NotEnoughVipUI : Component
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(NotEnoughVipUI));

    private readonly SceneObject m_goToVipButton = null!;
    private readonly Label m_vipBadgeText = null!, m_messageText = null!;

    private int m_reqVipLevel;

    /// <param name="messageText">May contain the placeholder AMT for the level.</param>
    /// <param name="title">Null to show the level.</param>
    /// <returns>Null if there is no message, or the screen couldn't be opened.</returns>
    public static NotEnoughVipUI? OpenUI(
        int reqVipLevel, LocalizationText? messageText, bool showGoToVipButton, LocalizationText? title = null)
    {
        if (messageText.IsNullOrEmpty())
        {
            sm_log.Error($"{nameof(messageText)} must be specified");
            return null;
        }
        var screen = UIManager.OpenTracked<NotEnoughVipUI>(MORVUISettings.Instance.m_notEnoughVipUITID);
        screen?.Initialize(reqVipLevel, messageText, showGoToVipButton, title);
        return screen;
    }

    /// <summary>Tells the player which patron level would give them more attempts a day, and whether they have any left today.</summary>
    /// <returns>False if no level would.</returns>
    public static bool OfferMoreAttempts(int reqVipLevel, int triesLeft) => reqVipLevel != VipProgressionCostTemplate.NO_LEVEL
        && (triesLeft > 0
            ? OpenUI(reqVipLevel, Session.LocSettings.m_increaseVipForAdditionalAttempts, showGoToVipButton: true)
            : OpenUI(reqVipLevel, "PATRON_FOR_TRIES_TOMORROW", showGoToVipButton: true, "PATRON_NO_TRIES")) is not null;

    public void Initialize(int reqVipLevel, LocalizationText messageText, bool showGoToVipButton, LocalizationText? title)
    {
        m_reqVipLevel = reqVipLevel;
        m_vipBadgeText.SetText(title ?? "PATRON_LEVEL", MadlibBlock.With("AMT", reqVipLevel));
        m_messageText.SetText(messageText, MadlibBlock.With("AMT", reqVipLevel));
        m_goToVipButton.IsActive = showGoToVipButton;
    }

    private void OnGoToVipButtonClicked()
    {
        VipUI.OpenUI(m_reqVipLevel);
        OnClose();
    }

    private void OnClose() => UIManager.CloseUI(this);
}
