using Platform.Support;

namespace MORV.Client;

/// <summary>The tab with the player's account, help, and the credits.</summary>
public sealed class OptionsDetailsTab : TabPanelContents
{
    [FromLayout] private readonly AlertItem? m_supportAlertItem;
    [FromLayout] private readonly SceneObject m_termsRow = null!;

    private List<MORVLoginButton> m_loginButtons = [];

    public override void Refresh()
    {
        m_loginButtons.ForEach(button => button.CheckIsValid());
        m_termsRow.IsActive = Session.GameSettings.TermsOfServiceURL.Length > 0;
    }

    [FromLayout]
    public void OnCreateTicket()
    {
        m_supportAlertItem?.MarkActiveAlertsViewed();
        if (!CustomerSupportManagerV2.Instance.CreateSupportTicket())
            MessageBox.OK(LoginManager.Instance.MessageCannotOpenCSRTicket);
    }

    [FromLayout]
    public void OnViewTickets()
    {
        m_supportAlertItem?.MarkActiveAlertsViewed();
        CustomerSupportManagerV2.Instance.ViewSupportTickets();
    }

    /// <summary>Opens the credits: a web page if an address is set, otherwise a screen of the game.</summary>
    [FromLayout]
    public void OnCreditsButtonClicked()
    {
        if (Session.GameSettings.CreditsURL is { Length: > 0 } address)
            Device.Open(address);
        else
            CreditsUI.OpenUI();
    }

    [FromLayout]
    public void OnTermsOfServiceButtonClicked() => Device.Open(Session.GameSettings.TermsOfServiceURL);

    protected override void OnCreated() => m_loginButtons = Owner.All<MORVLoginButton>(inactiveToo: true);

    protected override void OnDeactivated() => OptionsHelpers.SendAtOnce();
}
