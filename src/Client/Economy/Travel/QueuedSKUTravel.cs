namespace MORV.Client;

/// <summary>The amounts of one SKU that are held back: queued under a reason, or on the way to a counter.</summary>
internal sealed partial class QueuedSKUTravel(string sku)
{
    /// <summary>The queued amounts by reason, none of which is 0.</summary>
    private readonly Dictionary<string, int> m_queued = [];

    private readonly List<SKUTravelData> m_traveling = [];

    /// <summary>Newest first.</summary>
    private readonly List<SceneObject> m_travelTargets = [], m_parentTargets = [];

    public int TotalAmount => m_queued.Values.Sum() + m_traveling.Sum(travel => travel.TotalAmount);
    public int NumTravelTargets => m_travelTargets.Count;
    public int NumParentTarget => m_parentTargets.Count;
    public IEnumerable<string> Reasons => m_queued.Keys;
    public bool IsTraveling => m_traveling.Count > 0;

    /// <summary>
    /// Whether the currency refills. Its floating text may say that the currency is full, so it is shown below all others. Otherwise it
    /// would look like a part of one of them.
    /// </summary>
    public bool Refills => Session.GetCurrencyTemplate(sku) is RegeneratingCurrencyTemplate;

    /// <summary>Looked up each time, because a counter may be registered before the creators are known.</summary>
    private ITravelableSKU? TravelableSku =>
        GameManager.ShuttingDown ? null : Session.ItemFactory.GetCreator<ITravelableSKU>(sku);

    private bool NotifiesCurrencyActions => TravelableSku?.NotifiesCurrencyActions(Session) ?? false;
    private bool UsesCurrencyTravelTarget => TravelableSku?.UsesCurrencyTravelTarget(Session) ?? false;
    private bool EffectCreatesSubEntry => TravelableSku?.EffectCreatesSubEntry(Session) ?? false;

    public bool IsQueued(string reason) => m_queued.ContainsKey(reason);

    public int GetTotalAmountByReason(string reason) =>
        m_queued.GetValueOrDefault(reason) + m_traveling.Where(travel => travel.Reason == reason).Sum(travel => travel.TotalAmount);

    public int GetQueuedAmount(string? reason) =>
        m_queued.Where(queued => IsMeant(reason, queued.Key)).Sum(queued => queued.Value)
        + m_traveling.Where(travel => IsMeant(reason, travel.Reason)).Sum(travel => travel.QueuedAmount);

    public void Queue(string reason, int amount)
    {
        if (Add(reason, amount) != 0)
            RaiseQueue(reason);
    }

    public void StartTravel(string reason, SceneObject? origin, int amount, Vector2 floatOffset, Action<string, string>? callback)
    {
        if (m_queued.TryGetValue(reason, out var queued))
        {
            var taken = Math.Min(amount, queued);
            Add(reason, -taken);
            if (TryFly(reason, origin, taken, floatOffset, callback))
                return;
            RaiseDropped(reason);
        }
        callback?.Invoke(sku, reason);
    }

    public void AbortTravel(string? reason)
    {
        var hadQueued = m_queued.Keys.Any(key => IsMeant(reason, key));
        foreach (var key in m_queued.Keys.Where(key => IsMeant(reason, key)).ToList())
            m_queued.Remove(key);
        if (Abort(travel => IsMeant(reason, travel.Reason)) || hadQueued)
            RaiseDropped(reason);
    }

    public void LandAll()
    {
        if (Abort(static _ => true))
            RaiseDropped(null);
    }

    public void ClearCallback(string reason, Action<string, string> callback)
    {
        foreach (var travel in m_traveling.Where(travel => travel.Reason == reason))
            travel.CompleteCallback -= callback;
    }

    public void AddTravelTarget(SceneObject target) => m_travelTargets.Insert(0, target);

    public void RemoveTravelTarget(SceneObject target)
    {
        if (m_travelTargets.Remove(target) && Abort(travel => travel.TravelTarget == target))
            RaiseDropped(null);
    }

    public void AddParentTarget(SceneObject target) => m_parentTargets.Insert(0, target);

    public void RemoveParentTarget(SceneObject target) => m_parentTargets.Remove(target);

    private static bool IsMeant(string? wanted, string reason) => string.IsNullOrEmpty(wanted) || wanted == reason;

    /// <returns>The amount that is now queued under the reason.</returns>
    private int Add(string reason, int amount)
    {
        var sum = m_queued[reason] = m_queued.GetValueOrDefault(reason) + amount;
        if (sum == 0)
            m_queued.Remove(reason);
        return sum;
    }

    /// <summary>Removes all matching flights before calling any callback, because a callback may start or abort others.</summary>
    private bool Abort(Predicate<SKUTravelData> isMeant)
    {
        var aborted = m_traveling.FindAll(isMeant);
        m_traveling.RemoveAll(isMeant);
        aborted.Reverse();
        aborted.ForEach(travel => travel.AbortTravel());
        aborted.ForEach(travel => travel.CompleteCallback?.Invoke(sku, travel.Reason));
        return aborted.Count > 0;
    }

    private void RaiseQueue(string? reason)
    {
        if (NotifiesCurrencyActions)
            SKUTravel.RaiseRefreshQueue(sku, reason);
    }

    private void RaiseCurrency(SceneObject? reached)
    {
        if (NotifiesCurrencyActions)
            SKUTravel.RaiseRefreshCurrency(sku, reached);
    }

    private void RaiseDropped(string? reason)
    {
        RaiseQueue(reason);
        RaiseCurrency(null);
    }
}
