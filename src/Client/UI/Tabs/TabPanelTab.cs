namespace MORV.Client;

/// <summary>A tab of a <see cref="TabbedUI"/>. It needs no toggle group, because the screen itself selects the clicked tab.</summary>
public class TabPanelTab : Component
{
    [FromLayout] private readonly SceneObject? m_off, m_on, m_lockIcon;

    /// <summary>The layout's element of the same name, or else the toggle on this object.</summary>
    private Toggle? m_toggle;

    private bool m_isLocked;

    public event Action<TabPanelTab>? OnTabClicked;

    public virtual bool Visible => true;

    public Toggle? TabToggle => m_toggle ??= Owner.Get<Toggle>();

    public bool IsLocked => m_isLocked;

    [PublicAPI] public bool IsSelected => TabToggle is { IsOn: true };

    public virtual void Initialize()
    {
        m_off?.IsActive = true;
        m_on?.IsActive = false;
        Owner.IsActive = Visible;
    }

    public void SetLockedStatus(bool locked)
    {
        m_isLocked = locked;
        m_lockIcon?.IsActive = locked;
        TabToggle?.IsInteractable = !locked;
    }

    public virtual void SetSelected(bool selected)
    {
        TabToggle?.SetSilently(selected);
        m_on?.IsActive = selected;
        m_off?.IsActive = !selected;
    }

    public void HandleTabClicked()
    {
        if (!m_isLocked)
            OnTabClicked?.Invoke(this);
    }

    /// <summary>Handles the toggle's event "changed".</summary>
    [FromLayout]
    protected void OnToggled(bool isOn)
    {
        if (TabToggle is { Group: null } alone)
            alone.SetSilently(!isOn);
        if (!isOn)
            return;

        AudioManager.PlaySound("tab");
        HandleTabClicked();
    }
}
