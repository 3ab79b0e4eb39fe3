namespace MORV.Client;

/// <summary>A tab of a <see cref="TabbedUI"/>. A click only asks: it is the screen that turns it on, so it needs no toggle group.</summary>
public class TabPanelTab : Component
{
    private readonly SceneObject? m_off, m_on, m_lockIcon;

    /// <summary>Without one of that name, the one on its own object.</summary>
    private Toggle? m_toggle;

    private bool m_isLocked;

    public event Action<TabPanelTab>? OnTabClicked;

    public virtual bool Visible => true;

    public Toggle? TabToggle => m_toggle ??= Owner.Get<Toggle>();

    public bool IsLocked => m_isLocked;

    public bool IsSelected => TabToggle is { IsOn: true };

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

    /// <summary>For the layout: the event "changed" of its toggle.</summary>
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
