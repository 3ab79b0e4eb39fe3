namespace MORV.Client;

/// <summary>Sits on the root of a <see cref="MessageBox"/> and lets the back key give the last available answer that costs nothing.</summary>
public sealed class MessageBoxBackHandler : Component
{
    /// <summary>The buttons from left to right, so the main answer comes last.</summary>
    private List<CoreButton> m_buttons = [];

    /// <returns>Whether it pressed a button.</returns>
    public bool OnBackPressed() => m_buttons.Exists(button => !button.Owner.Get<MessageBoxButton>()!.IsCostly && OnBackPressed(button));

    /// <inheritdoc cref="OnBackPressed()"/>
    public static bool OnBackPressed(CoreButton? button)
    {
        if (button is not { IsLive: true, IsInteractable: true })
            return false;

        button.Press();
        return true;
    }

    protected override void OnCreated() =>
        m_buttons = Owner.All<MessageBoxButton>(inactiveToo: true).ConvertAll(answer => answer.Owner.Get<CoreButton>()!);

    protected override void OnActivated() => DeviceBackHelper.AddBackEvent(this, OnBackPressed);

    protected override void OnDeactivated() => DeviceBackHelper.RemoveBackEvent(this);
}
