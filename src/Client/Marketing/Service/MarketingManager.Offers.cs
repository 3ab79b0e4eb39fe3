using MORV.Client;
using Platform.DynamicMonetization;
using DMClient = Platform.DynamicMonetization.Client;

namespace Platform.Marketing;

// What happens to the player may bring them an offer. The service that decides it is asked from time to time.
public abstract partial class MarketingManager
{
    private const float DEFAULT_DMHI_POSTTRIGGEREVENT_TIMEOUT = 15;

    /// <summary>What has happened since the service was last asked.</summary>
    private readonly List<string> m_dmTriggerEvents = [];

    private bool m_postingDMTriggers;
    private int m_numPendingDMTriggerResults;

    /// <summary>The catalogue will have something new.</summary>
    public static event Action? OnOfferAdded;

    /// <summary>In seconds.</summary>
    public virtual float PostAllTriggersInterval => 2 * PostTriggerEventTimeOut;

    /// <summary>So many seconds later the next ones may be sent, whether all answers have come or not.</summary>
    public virtual float PostTriggerEventTimeOut => DEFAULT_DMHI_POSTTRIGGEREVENT_TIMEOUT;

    /// <summary>Whether such an event may bring an offer.</summary>
    protected abstract bool IsDMEvent(string eventName);

    private void PostDMEvent(string eventName, object[] args) => m_dmTriggerEvents.Add(string.Join('_', [eventName, .. args]));

    private IEnumerator PostAllDMTriggers()
    {
        while (true)
        {
            yield return Wait.RealSeconds(PostAllTriggersInterval);
            CheckForDMOffers();
        }
    }

    private void CheckForDMOffers()
    {
        if (m_postingDMTriggers || m_dmTriggerEvents.Count == 0)
            return;
        List<string> triggers = [.. m_dmTriggerEvents];
        m_dmTriggerEvents.Clear();
        (m_postingDMTriggers, m_numPendingDMTriggerResults) = (true, triggers.Count);
        triggers.ForEach(trigger => DMClient.Instance.PostTriggerEvent(trigger, OnPostDMTriggerEvent));
        StartRoutine(CheckForDMTriggerEventTimeout());
    }

    private void OnPostDMTriggerEvent(bool success, Offer? offer)
    {
        if (success && offer is not null)
        {
            CoreManagers.FindManager<ICatalogManager>()?.UpdateLastRequestTime();
            OnOfferAdded?.Invoke();
        }
        if (m_numPendingDMTriggerResults-- == 1)
            m_postingDMTriggers = false;
    }

    private IEnumerator CheckForDMTriggerEventTimeout()
    {
        var start = Clock.UtcNow;
        while (m_postingDMTriggers && (Clock.UtcNow - start).TotalSeconds < PostTriggerEventTimeOut)
            yield return null;
        m_postingDMTriggers = false;
    }
}
