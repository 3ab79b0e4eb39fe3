namespace MORV.Shared;

/// <summary>What the currency bar shows for one screen.</summary>
[DataSheetObject(AllFields = true)]
public sealed class ResourcesState : AutoPropertyBase
{
    /// <summary>Which panel of the bar is used: the one over the table, the one for full-screen windows, or none.</summary>
    public enum Style { Off, Default, FullScreen }

    public enum LeftCornerAppearance { Off, PlayerPanel, Title }

    public enum Navigation { Off, Close, Home, CloseAdventure }

    public Style m_uiStyle;
    private LeftCornerAppearance m_leftCorner;
    public LocalizationText m_windowTitle = new();
    public Navigation m_navStyle;

    /// <summary>The SKUs of its counters, from left to right.</summary>
    public List<string> m_displayCurrencies = [];

    /// <summary>Whether the counters can be clicked.</summary>
    private bool m_currenciesInteractable = true;

    private bool m_showVipPanel;

    /// <summary>Whether to show the talent points of the hero that the screen has set.</summary>
    private bool m_showTalentPoints;

    public ResourcesState() { }

    /// <param name="source">The state to copy; null for the default state.</param>
    public ResourcesState(ResourcesState? source)
    {
        if (source is null)
            return;
        m_uiStyle = source.m_uiStyle;
        m_leftCorner = source.m_leftCorner;
        m_windowTitle = source.m_windowTitle;
        m_navStyle = source.m_navStyle;
        m_displayCurrencies = [.. source.m_displayCurrencies];
        m_currenciesInteractable = source.m_currenciesInteractable;
        m_showVipPanel = source.m_showVipPanel;
        m_showTalentPoints = source.m_showTalentPoints;
    }

    public ResourcesState(
        Style uiStyle, LeftCornerAppearance leftCorner, LocalizationText windowTitle, Navigation navStyle,
        IEnumerable<string>? displayCurrencies, bool currenciesInteractable, bool showVipPanel, bool showTalentPoints)
    {
        m_uiStyle = uiStyle;
        m_leftCorner = leftCorner;
        m_windowTitle = windowTitle;
        m_navStyle = navStyle;
        m_displayCurrencies = [.. displayCurrencies ?? []];
        m_currenciesInteractable = currenciesInteractable;
        m_showVipPanel = showVipPanel;
        m_showTalentPoints = showTalentPoints;
    }

    public Style UIStyle => m_uiStyle;
    public LeftCornerAppearance LeftCorner => m_leftCorner;
    public LocalizationText WindowTitle => m_windowTitle;
    public Navigation NavStyle => m_navStyle;
    public IReadOnlyList<string> DisplayCurrencies => m_displayCurrencies;
    public bool CurrenciesInteractable => m_currenciesInteractable;
    public bool ShowVipBadge => m_showVipPanel;
    public bool ShowTalentPoints => m_showTalentPoints;

    /// <returns>Null if there is no such counter.</returns>
    [PublicAPI]
    public string? GetCurrency(int index) => m_displayCurrencies.ElementAtOrDefault(index);
}
