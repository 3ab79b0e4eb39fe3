using MORV.Client;
using Platform.DynamicMonetization;
using DMClient = Platform.DynamicMonetization.Client;

namespace Platform.Marketing;

// Reports what happens in the game to a service that may respond with an offer. The events are collected and sent at intervals.
public abstract partial class MarketingManager
{
    private const float DEFAULT_DMHI_POSTTRIGGEREVENT_TIMEOUT = 15;

    /// <summary>The events since the last report.</summary>
    private readonly List<string> m_dmTriggerEvents = [];

    private bool m_postingDMTriggers;
    private int m_numPendingDMTriggerResults;

    /// <summary>Raised when there is a new offer, which the catalogue will contain.</summary>
    public static event Action? OnOfferAdded;

    /// <summary>The interval between reports, in seconds.</summary>
    public virtual float PostAllTriggersInterval => 2 * PostTriggerEventTimeOut;

    /// <summary>After how many seconds the next events may be sent, even if responses are still missing.</summary>
    public virtual float PostTriggerEventTimeOut => DEFAULT_DMHI_POSTTRIGGEREVENT_TIMEOUT;

    public void PostDMEvent(string eventName, object[] args) => m_dmTriggerEvents.Add(string.Join('_', [eventName, .. args]));

    public void CheckForDMOffers()
    {
        if (m_postingDMTriggers || m_dmTriggerEvents.Count == 0)
            return;
        List<string> triggers = [.. m_dmTriggerEvents];
        m_dmTriggerEvents.Clear();
        m_postingDMTriggers = true;
        m_numPendingDMTriggerResults = triggers.Count;
        triggers.ForEach(trigger => DMClient.Instance.PostTriggerEvent(trigger, OnPostDMTriggerEvent));
        StartRoutine(CheckForDMTriggerEventTimeout());
    }

    /// <summary>Whether an event of this name may lead to an offer.</summary>
    protected abstract bool IsDMEvent(string eventName);

    private IEnumerator PostAllDMTriggers()
    {
        while (true)
        {
            yield return Wait.RealSeconds(PostAllTriggersInterval);
            CheckForDMOffers();
        }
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
