namespace MORV.Client;

/// <summary>Tells the player which patron level is required, and leads to the patron levels.</summary>
public sealed class NotEnoughVipUI : Component
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(NotEnoughVipUI));

    [FromLayout] private readonly SceneObject m_goToVipButton = null!;
    [FromLayout] private readonly Label m_vipBadgeText = null!, m_messageText = null!;

    private int m_reqVipLevel;

    /// <param name="messageText">May contain the placeholder AMT for the level.</param>
    /// <returns>Null if there is no message, or the screen couldn't be opened.</returns>
    public static NotEnoughVipUI? OpenUI(int reqVipLevel, LocalizationText? messageText, bool showGoToVipButton)
    {
        if (messageText.IsNullOrEmpty())
        {
            sm_log.Error($"{nameof(messageText)} must be specified");
            return null;
        }
        var screen = UIManager.OpenTracked<NotEnoughVipUI>(MORVUISettings.Instance.NotEnoughVipUITID);
        screen?.Initialize(reqVipLevel, messageText, showGoToVipButton);
        return screen;
    }

    /// <summary>Tells the player which patron level would give them more attempts a day.</summary>
    /// <returns>False if no level would.</returns>
    public static bool OfferMoreAttempts(int reqVipLevel) => reqVipLevel != VipProgressionCostTemplate.NO_LEVEL
        && OpenUI(reqVipLevel, Session.LocSettings.IncreaseVipForAdditionalAttempts, showGoToVipButton: true) is not null;

    public void Initialize(int reqVipLevel, LocalizationText messageText, bool showGoToVipButton)
    {
        m_reqVipLevel = reqVipLevel;
        m_vipBadgeText.SetMadlibArgs("AMT", reqVipLevel);
        m_messageText.SetText(messageText, MadlibBlock.With("AMT", reqVipLevel));
        m_goToVipButton.IsActive = showGoToVipButton;
    }

    [FromLayout]
    public void OnGoToVipButtonClicked()
    {
        VipUI.OpenUI(m_reqVipLevel);
        OnClose();
    }

    [FromLayout]
    public void OnClose() => UIManager.CloseUI(this);
}
