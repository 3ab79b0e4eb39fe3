namespace MORV.Client;

/// <summary>Defines what the currency bar shows while this screen is open. Belongs on the screen's root. It can also handle the back key.</summary>
public sealed class ResourcesUIState : Component
{
    [FromLayout] private readonly ResourcesState.Style m_uiStyle;
    [FromLayout] private readonly ResourcesState.LeftCornerAppearance m_leftCorner;
    [FromLayout] private readonly LocalizationText m_windowTitle = new();
    [FromLayout] private readonly ResourcesState.Navigation m_navStyle;
    [FromLayout] private readonly List<string> m_displayCurrencies = [];
    [FromLayout] private readonly bool m_currenciesInteractable = true, m_showVipPanel, m_showTalentPoints;

    private ResourcesState? m_state;

    /// <summary>Raised by the back key and the bar's close button. Without a listener, others get the key.</summary>
    [PublicAPI("for layouts")] public event Action? BackEvent;

    private ResourcesState State => m_state ??= new(
        m_uiStyle, m_leftCorner, m_windowTitle, m_navStyle, m_displayCurrencies, m_currenciesInteractable, m_showVipPanel,
        m_showTalentPoints);

    public ResourcesState CopyResourcesState() => new(State);

    public int GetEventListenerCount() => BackEvent?.GetInvocationList().Length ?? 0;

    /// <summary>While a request is pending, the key is ignored, but others don't get it either.</summary>
    public bool OnBackPressed()
    {
        if (GetEventListenerCount() == 0)
            return false;
        if (!ServiceManager.Instance.BlockingNetworkCommunicationsActive)
            BackEvent?.Invoke();
        return true;
    }

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, State);
        if (GetEventListenerCount() > 0)
            DeviceBackHelper.AddBackEvent(this, OnBackPressed);
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        if (GetEventListenerCount() > 0)
            DeviceBackHelper.RemoveBackEvent(this);
    }
}
