using Platform.Support;

namespace MORV.Client;

/// <summary>Lists the player's earlier requests, and says where their files are.</summary>
public sealed class SupportTicketsUI : Component
{
    private const string LAYOUT = "screens/Support/SupportTicketsUI";

    [FromLayout] private readonly EntryListElement m_tickets = null!;
    [FromLayout] private readonly SceneObject m_empty = null!;
    [FromLayout] private readonly Label m_folder = null!;
    [FromLayout] private readonly int m_entryTID;

    private Action<bool>? m_onClose;

    /// <param name="onClose">Called once, however the screen is closed.</param>
    public static SupportTicketsUI? OpenUI(IReadOnlyList<SupportTicket> tickets, Action<bool>? onClose)
    {
        var screen = UIManager.Instance.OpenUI<SupportTicketsUI>(AssetFactory.Instance.FindID(LAYOUT));
        screen?.Initialize(tickets, onClose);
        return screen;
    }

    protected override void OnDeactivated()
    {
        var onClose = m_onClose;
        m_onClose = null;
        onClose?.Invoke(true);
    }

    private void Initialize(IReadOnlyList<SupportTicket> tickets, Action<bool>? onClose)
    {
        m_onClose = onClose;
        m_tickets.ClearEntries();
        foreach (var ticket in tickets)
            m_tickets.AddEntry<SupportTicketEntry>(m_entryTID)!.Initialize(ticket);
        m_empty.IsActive = tickets.Count == 0;
        m_folder.Owner.IsActive = tickets.Count > 0;
        m_folder.SetMadlibArgs("TEXT", new Verbatim(SupportTicket.Folder));
    }

    [FromLayout]
    private void OnClose() => UIManager.CloseUI(this);
}

/// <summary>One request for help.</summary>
public sealed class SupportTicketEntry : Component
{
    [FromLayout] private readonly Label m_date = null!, m_text = null!;

    public void Initialize(SupportTicket ticket)
    {
        m_date.SetWords(() => Dates.Write(ticket.Written, "g"));
        m_text.SetVerbatim(ticket.Text.ReplaceLineEndings(" "));
    }
}
