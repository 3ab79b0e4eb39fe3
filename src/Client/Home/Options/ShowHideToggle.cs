namespace MORV.Client;

/// <summary>A toggle that shows one object while it is on, and another while it is off.</summary>
public sealed class ShowHideToggle : Toggle
{
    [FromLayout] private readonly SceneObject? m_on, m_off;

    public void SetShownObjects(bool isOn)
    {
        m_on?.IsActive = isOn;
        m_off?.IsActive = !isOn;
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        Changed += SetShownObjects;
        SetShownObjects(IsOn);
    }

    protected override void OnDeactivated()
    {
        Changed -= SetShownObjects;
        base.OnDeactivated();
    }
}
