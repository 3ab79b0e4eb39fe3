namespace MORV.Client;

/// <summary>On the root of a screen: the back key clicks its button named "m_back", or the one that the layout names.</summary>
public sealed class DeviceBackHandler : Component
{
    private readonly string m_buttonName = "m_back";

    /// <summary>The button leads nowhere back, but opens a menu.</summary>
    private readonly bool m_opensMenu;

    protected override void OnActivated() => DeviceBackHelper.AddBackEvent(this, OnBackPressed);

    protected override void OnDeactivated() => DeviceBackHelper.RemoveBackEvent(this);

    private bool OnBackPressed()
    {
        // Looked up by name, not bound: the screen's own class may have a field for the same button.
        if (Owner.Find(m_buttonName)?.Get<CoreButton>() is not { IsLive: true, IsInteractable: true } button)
            return GameManager.IsUsable && GameManager.Instance.CurrentGamePhase?.OnUnhandledBack() == true;

        if (!m_opensMenu || !DeviceBackHelper.IsDoublePress)
            button.Press();
        return true;
    }
}
