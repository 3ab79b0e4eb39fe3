namespace MORV.Client;

/// <summary>The tab of one section of a <see cref="TabbedScrollRect"/>.</summary>
public sealed class TabbedScrollRectTab : Toggle
{
    [FromLayout] private readonly Label m_offLabelText = null!, m_onLabelText = null!;

    private TabbedScrollRect.SectionInfo? m_sectionContent;
    private TabbedScrollRect? m_tabbedScrollRect;

    /// <summary>Whether tabs are being switched by code, so that they must not react.</summary>
    public static bool DeactivateValueChanged { get; set; }

    public TabbedScrollRect.SectionInfo? Section => m_sectionContent;

    public void Init(TabbedScrollRect scrollRect, TabbedScrollRect.SectionInfo section)
    {
        m_tabbedScrollRect = scrollRect;
        m_sectionContent = section;
        Group = scrollRect.ToggleGroup;
        Owner.Name = section.ID;
        m_offLabelText.SetText(section.SectionName);
        m_onLabelText.SetText(section.SectionName);
        Changed += OnValueChanged;
    }

    [PublicAPI]
    public bool MatchesID(string id) => m_sectionContent?.ID == id;

    public void OnValueChanged(bool isOn)
    {
        m_onLabelText.Owner.IsActive = isOn;
        m_offLabelText.Owner.IsActive = !isOn;
        if (!isOn || DeactivateValueChanged)
            return;

        AudioManager.PlaySound("tab");
        m_tabbedScrollRect?.OnTabSelected(this, jump: true);
    }
}
