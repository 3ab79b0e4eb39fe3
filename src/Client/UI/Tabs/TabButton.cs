namespace MORV.Client;

/// <summary>A tab of the <see cref="TabGroup"/> above it. If the same object has a toggle, that only provides the appearance.</summary>
public sealed class TabButton : Component, IPointerClick
{
    [FromLayout] private readonly string m_debugName = "";
    [FromLayout] private readonly SceneObject? m_tabActive, m_tabIdle, m_tabLocked;

    private TabGroup? m_tabGroup;
    private bool m_isLocked;

    public event Action? OnTabSelected;
    [PublicAPI] public event Action? OnTabDeselected;

    /// <summary>The name by which the group finds this tab. By default the name of its object.</summary>
    public string DebugName => string.IsNullOrWhiteSpace(m_debugName) ? Owner.Name : m_debugName;

    public bool IsLocked
    {
        get => m_isLocked;
        set
        {
            m_isLocked = value;
            m_tabLocked?.IsActive = value;
            Owner.Get<Toggle>()?.IsInteractable = !value;
        }
    }

    public void Select()
    {
        Show(isSelected: true);
        OnTabSelected?.Invoke();
    }

    public void Deselect()
    {
        Show(isSelected: false);
        OnTabDeselected?.Invoke();
    }

    public void OnPointerClick(PointerEvent e)
    {
        var before = m_tabGroup?.SelectedTab;
        m_tabGroup?.OnTabClicked(this);
        Show(m_tabGroup?.SelectedTab == this);
        if (m_tabGroup?.SelectedTab != before)
            AudioManager.PlaySound("tab");
    }

    protected override void OnCreated()
    {
        Show(isSelected: false);
        IsLocked = m_isLocked;
        m_tabGroup = Owner.GetAbove<TabGroup>();
        m_tabGroup?.Subscribe(this);
    }

    private void Show(bool isSelected)
    {
        m_tabActive?.IsActive = isSelected;
        m_tabIdle?.IsActive = !isSelected;
        Owner.Get<Toggle>()?.SetSilently(isSelected);
    }
}
