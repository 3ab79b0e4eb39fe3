namespace MORV.Client;

/// <summary>Sits on the root of a screen and lets the back key click its button named "m_back", or the one that the layout names.</summary>
public sealed class DeviceBackHandler : Component
{
    [FromLayout] private readonly string m_buttonName = "m_back";

    public bool OnBackPressed()
    {
        // The button is looked up by name instead of being bound, because the screen's own class may have a field for it.
        if (Owner.Find(m_buttonName)?.Get<CoreButton>() is not { IsLive: true, IsInteractable: true } button)
            return false;
        button.Press();
        return true;
    }

    protected override void OnActivated() => DeviceBackHelper.AddBackEvent(this, OnBackPressed);

    protected override void OnDeactivated() => DeviceBackHelper.RemoveBackEvent(this);
}
