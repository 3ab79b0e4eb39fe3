using Platform.Support;

namespace MORV.Client;

/// <summary>The account, help, and who made the game.</summary>
public sealed class OptionsDetailsTab : TabPanelContents
{
    private List<MORVLoginButton> m_loginButtons = [];
    private readonly AlertItem? m_supportAlertItem;
    private readonly SceneObject m_termsRow = null!;

    public override void Refresh()
    {
        m_loginButtons.ForEach(button => button.CheckIsValid());
        m_termsRow.IsActive = Session.GameSettings.m_termsOfServiceURL.Length > 0;
    }

    protected override void OnCreated() => m_loginButtons = Owner.All<MORVLoginButton>(inactiveToo: true);

    protected override void OnDeactivated() => OptionsHelpers.SendAtOnce();

    private void OnCreateTicket()
    {
        m_supportAlertItem?.MarkActiveAlertsViewed();
        if (!CustomerSupportManagerV2.Instance.CreateSupportTicket())
            MessageBox.OK(LoginManager.Instance.MessageCannotOpenCSRTicket);
    }

    private void OnViewTickets()
    {
        m_supportAlertItem?.MarkActiveAlertsViewed();
        CustomerSupportManagerV2.Instance.ViewSupportTickets();
    }

    /// <summary>Without an address of their own, the credits are a screen of the game.</summary>
    private void OnCreditsButtonClicked()
    {
        if (Session.GameSettings.m_creditsURL is { Length: > 0 } address)
            Device.Open(address);
        else
            CreditsUI.OpenUI();
    }

    private void OnTermsOfServiceButtonClicked() => Device.Open(Session.GameSettings.m_termsOfServiceURL);
}
