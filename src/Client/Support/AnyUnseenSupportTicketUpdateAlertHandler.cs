using Platform.Support;

namespace MORV.Client;

/// <summary>Alerts the player when somebody has answered their request for help.</summary>
public sealed class AnyUnseenSupportTicketUpdateAlertHandler : BasicAlertHandler
{
    private bool m_ticketUpdated;

    public override string AlertName => "AnyUnseenSupportTicketUpdateAlert";

    public override void Initialize()
    {
        CustomerSupportManagerV2.Instance.OnTicketUpdated += OnTicketUpdated;
        UpdateState();
    }

    public override void Reset() => UpdateState();

    public void UpdateState() => SetAlertActive(null, m_ticketUpdated);

    public override void MarkViewed(object? optionalData)
    {
        m_ticketUpdated = false;
        base.MarkViewed(optionalData);
    }

    private void OnTicketUpdated()
    {
        m_ticketUpdated = true;
        UpdateState();
    }
}
