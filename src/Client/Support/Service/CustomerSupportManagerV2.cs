using System.Globalization;
using MORV.Client;

namespace Platform.Support;

/// <summary>Lets the player ask for help, and checks from time to time whether there is an answer.</summary>
public class CustomerSupportManagerV2 : MonoSingleton<CustomerSupportManagerV2>, ICustomerSupportManager, ISupportDesk
{
    /// <summary>In seconds.</summary>
    private const float UPDATE_CHECK_INTERVAL = 3900;

    [FromLayout] private readonly List<CustomFieldDefinition> m_additionalCustomFields = [];
    [FromLayout] private readonly List<string> m_tags = [];

    private Routine? m_updateCheck;

    public event Action<bool>? OnClose;

    /// <summary>Raised when somebody has answered. A new subscriber is called at once if there is an answer already.</summary>
    public event Action? OnTicketUpdated
    {
        add
        {
            if (m_updateCheck is not null && HasTicketUpdates)
                value?.Invoke();
            NotifyTicketUpdateSubscribers += value;
            if (m_updateCheck is null)
                RestartTicketUpdateCheck();
        }
        remove => NotifyTicketUpdateSubscribers -= value;
    }

    private event Action? NotifyTicketUpdateSubscribers;

    /// <summary>The result of the last check.</summary>
    public bool HasTicketUpdates { get; private set; }

    public IReadOnlyList<string> Tags => m_tags;

    public bool CreateSupportTicket()
    {
        Open(CustomerSupport.SupportView.ContactUs, Tags, null);
        return true;
    }

    public void ViewSupportTickets() => Open(CustomerSupport.SupportView.MyTickets, Tags, null);

    /// <summary>Includes the error, so that the player doesn't have to copy it.</summary>
    public void OpenSupportTicket(PlayerDataResponseStatus code, string endpoint, Action onClosed) =>
        Open(CustomerSupport.SupportView.ContactUs, [.. Tags, $"{code} in {endpoint}"], success =>
        {
            if (success)
                onClosed();
            else
                MessageBox.OK("START_NO_SUPPORT", onClosed);
        });

    /// <returns>Null if the desk needs no other information.</returns>
    public Dictionary<long, string>? PopulateCustomFields() =>
        m_additionalCustomFields.Count == 0 ? null
        : m_additionalCustomFields.ToDictionary(field => field.ID, field => GetValueForCustomField(field.Name));

    /// <summary>Can be overridden to send what the game knows about its players.</summary>
    public virtual string GetValueForCustomField(string fieldName) => "";

    public void RestartTicketUpdateCheck()
    {
        if (m_updateCheck is null && NotifyTicketUpdateSubscribers is null)
            return;
        m_updateCheck?.Cancel();
        m_updateCheck = StartRoutine(CheckForTicketUpdates());
    }

    public IEnumerator CheckForTicketUpdates()
    {
        while (true)
        {
            CustomerSupport.Instance.CheckForUpdates(hasUpdates =>
            {
                HasTicketUpdates = hasUpdates;
                if (hasUpdates)
                    NotifyTicketUpdateSubscribers?.Invoke();
            });
            yield return Wait.RealSeconds(UPDATE_CHECK_INTERVAL);
        }
    }

    private static CustomerSupportManagerV2? CreateSingleton() =>
        AssetFactory.Instance.InstantiateAsset(AssetFactory.Instance.FindID("screens/Support/CustomerSupportManager"))
            ?.Get<CustomerSupportManagerV2>();

    private void Open(CustomerSupport.SupportView view, IReadOnlyList<string> tags, Action<bool>? onClosed) =>
        CustomerSupport.Instance.OpenSupport(view, tags, PopulateCustomFields(), success =>
        {
            RestartTicketUpdateCheck();
            OnClose?.Invoke(success);
            onClosed?.Invoke(success);
        });

    /// <summary>Additional information that this game sends to the desk.</summary>
    /// <param name="ID">The desk's own id for it.</param>
    public sealed record CustomFieldDefinition(long ID, string Name)
    {
        /// <summary>Reads the format of layouts: the id and the name, separated by a space.</summary>
        public static CustomFieldDefinition? Parse(string text) =>
            text.Split(' ') is [var number, var name] && long.TryParse(number, CultureInfo.InvariantCulture, out var id) ? new(id, name) : null;
    }
}
