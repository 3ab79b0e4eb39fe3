namespace MORV.Client;

/// <summary>
/// Lets rewards fly to their counters. The player owns a reward at once, but counters leave out what is queued here until
/// its picture has arrived. A reason names what granted it; whoever presents that starts the flight.
/// </summary>
public static class SKUTravel
{
    /// <summary>The sheet that they fly on.</summary>
    public const string CANVAS = "Travel";

    /// <summary>Seconds.</summary>
    private const float LONGEST_FLIGHT = 4;

    private static readonly OrderedDictionary<string, QueuedSKUTravel> sm_queue = [];

    static SKUTravel() => AppStatics.OnReset(() =>
    {
        sm_queue.Clear();
        OnRefreshQueue = null;
        OnRefreshCurrency = null;
        OnArrived = null;
        FallbackItemTravelTarget = null;
        FallbackCurrencyTravelTarget = null;
    });

    /// <summary>With SKU and reason: an amount of a currency was queued, has set off, or was dropped.</summary>
    public static event Action<string, string?>? OnRefreshQueue;

    /// <summary>With the SKU and the target that a share has reached; without a target, an amount was dropped.</summary>
    public static event Action<string, SceneObject?>? OnRefreshCurrency;

    /// <summary>With the SKU and its target, once all that set off together has reached it. What is dropped never arrives.</summary>
    public static event Action<string, SceneObject?>? OnArrived;

    /// <summary>Where an item flies that has no target of its own.</summary>
    public static SceneObject? FallbackItemTravelTarget { get; set; }

    /// <summary>Where a currency flies that has no counter.</summary>
    public static SceneObject? FallbackCurrencyTravelTarget { get; set; }

    /// <summary>Something has started, and hasn't arrived.</summary>
    public static bool IsTraveling => sm_queue.Values.Any(entry => entry.IsTraveling);

    public static void Queue(string sku, string? reason, int amount)
    {
        if (amount != 0 && !string.IsNullOrEmpty(reason))
            EntryOf(sku).Queue(reason, amount);
    }

    /// <summary>Starts all that is queued under a reason. What has nowhere to fly is simply no longer held back.</summary>
    /// <param name="origin">A widget, or an object of the 3D world.</param>
    /// <param name="stepOffset">From the float text of one SKU to that of the next.</param>
    /// <param name="callback">With SKU and reason, for each SKU when it is there; with an empty SKU when none was queued.</param>
    /// <returns>Whether anything was queued.</returns>
    public static bool StartTravel(
        string? reason, SceneObject? origin, Vector2 stepOffset = default, Vector2 initialOffset = default,
        Action<string, string>? callback = null)
    {
        if (string.IsNullOrEmpty(reason))
            return false;

        var queued = sm_queue.Values.Where(entry => entry.IsQueued(reason)).OrderBy(static entry => entry.Refills).ToList();
        foreach (var (index, entry) in queued.Index())
            entry.StartTravel(reason, origin, int.MaxValue, initialOffset + index * stepOffset, callback);
        if (queued.Count == 0)
            callback?.Invoke("", reason);
        return queued.Count > 0;
    }

    /// <summary>Starts at most so much of one SKU. For one that was never queued and has no target, nobody is called back.</summary>
    public static void StartTravel(
        string sku, string? reason, SceneObject? origin, Vector2 offset, int amount, Action<string, string>? callback = null)
    {
        if (string.IsNullOrEmpty(reason))
            return;
        if (amount == 0)
            callback?.Invoke(sku, reason);
        else
            Find(sku)?.StartTravel(reason, origin, amount, offset, callback);
    }

    /// <summary>Before a screen opens that they would cross. It doesn't wait for what never arrives.</summary>
    public static IEnumerator WaitForArrival()
    {
        for (var end = Clock.RealNow + LONGEST_FLIGHT; IsTraveling && Clock.RealNow < end;)
            yield return null;
    }

    /// <summary>
    /// For a screen that presents whatever was won, under any reason. A new Keeper level and a board's quest have screens of their own.
    /// </summary>
    public static void StartAllTravel(SceneObject origin)
    {
        foreach (var (index, (entry, reason)) in FindAllQueued().Where(queued => !PlayerDataManager.Instance.IsKeptForQuestCard(queued.Reason)).Index())
            entry.StartTravel(reason, origin, int.MaxValue, index * MORVUISettings.Instance.m_floatTextOffset, null);
    }

    /// <summary>For when those are gone that would have presented it. A new Keeper level still has its screen.</summary>
    /// <param name="except">The reason of what will still be presented.</param>
    public static void AbortAllQueued(string? except = null) =>
        FindAllQueued().FindAll(queued => queued.Reason != except).ForEach(static queued => queued.Entry.AbortTravel(queued.Reason));

    /// <summary>All that is queued or in the air.</summary>
    public static int GetTotalAmount(string sku) => Find(sku)?.TotalAmount ?? 0;

    /// <summary>What isn't in the air yet. An empty reason stands for all.</summary>
    public static int GetQueuedAmount(string sku, string? reason) => Find(sku)?.GetQueuedAmount(reason) ?? 0;

    public static int GetTotalAmountByReason(string reason) => sm_queue.Values.Sum(entry => entry.GetTotalAmountByReason(reason));

    /// <summary>Nothing of the reason is held back any more, and those who wait are called back. An empty one stands for all.</summary>
    public static void AbortTravel(string sku, string? reason) => Find(sku)?.AbortTravel(reason);

    /// <inheritdoc cref="AbortTravel(string, string?)"/>
    public static void AbortTravel(string? reason) => sm_queue.Values.ToList().ForEach(entry => entry.AbortTravel(reason));

    /// <summary>All that is in the air is there at once. What is only queued waits on.</summary>
    public static void LandAll() => sm_queue.Values.ToList().ForEach(entry => entry.LandAll());

    public static void ClearCallback(string sku, string reason, Action<string, string> callback) =>
        Find(sku)?.ClearCallback(reason, callback);

    public static void ClearCallback(string reason, Action<string, string> callback)
    {
        foreach (var entry in sm_queue.Values)
            entry.ClearCallback(reason, callback);
    }

    /// <summary>Flights go to the target that was registered last.</summary>
    public static void RegisterTravelTarget(string? sku, SceneObject? target)
    {
        if (target is not null && !string.IsNullOrEmpty(sku))
            EntryOf(sku).AddTravelTarget(target);
    }

    /// <summary>The flights to it are aborted.</summary>
    public static void UnregisterTravelTarget(string? sku, SceneObject? target)
    {
        if (target is not null)
            Find(sku)?.RemoveTravelTarget(target);
    }

    /// <summary>What comes from the table flies on the canvas of the one that was registered last.</summary>
    public static void RegisterParentTarget(string? sku, SceneObject? target)
    {
        if (target is not null && !string.IsNullOrEmpty(sku))
            EntryOf(sku).AddParentTarget(target);
    }

    public static void UnregisterParentTarget(string? sku, SceneObject? target)
    {
        if (target is not null)
            Find(sku)?.RemoveParentTarget(target);
    }

    public static bool HasTravelTarget(string sku) => Find(sku)?.NumTravelTargets > 0;

    public static bool HasParentTarget(string sku) => Find(sku)?.NumParentTarget > 0;

    public static void RegisterFallbackCurrencyTravelTarget(SceneObject? target) =>
        FallbackCurrencyTravelTarget = target ?? FallbackCurrencyTravelTarget;

    public static void UnregisterFallbackCurrencyTravelTarget(SceneObject? target)
    {
        if (FallbackCurrencyTravelTarget == target)
            FallbackCurrencyTravelTarget = null;
    }

    public static void RegisterFallbackItemTravelTarget(SceneObject? target) =>
        FallbackItemTravelTarget = target ?? FallbackItemTravelTarget;

    public static void UnregisterFallbackItemTravelTarget(SceneObject? target)
    {
        if (FallbackItemTravelTarget == target)
            FallbackItemTravelTarget = null;
    }

    /// <summary>Lets an amount of a product fly, together with whatever else is queued under the reason.</summary>
    /// <param name="callback">Runs once, when this product is there.</param>
    public static void StartTravelEffect(
        this MORVItemDefinitionTemplate product, string reason, SceneObject? origin, int amount, Action? callback = null)
    {
        Queue(product.ProductID, reason, amount);
        var isQueued = Find(product.ProductID)?.IsQueued(reason) == true;
        StartTravel(reason, origin, callback: (sku, _) =>
        {
            if (isQueued && sku == product.ProductID)
                callback?.Invoke();
        });
        if (!isQueued)
            callback?.Invoke();
    }

    internal static void RaiseRefreshQueue(string sku, string? reason) => OnRefreshQueue?.Invoke(sku, reason);

    internal static void RaiseRefreshCurrency(string sku, SceneObject? reached) => OnRefreshCurrency?.Invoke(sku, reached);

    internal static void RaiseArrived(string sku, SceneObject? target) => OnArrived?.Invoke(sku, target);

    private static List<(QueuedSKUTravel Entry, string Reason)> FindAllQueued() => [..
        from entry in sm_queue.Values
        from reason in entry.Reasons
        where reason != AccountingHelpers.PLAYER_LEVEL_PROGRESSION || !PlayerPanel.IsLevelDue
        orderby entry.Refills
        select (entry, reason)];

    private static QueuedSKUTravel? Find(string? sku) => sku is not null && sm_queue.TryGetValue(sku, out var entry) ? entry : null;

    private static QueuedSKUTravel EntryOf(string sku) => Find(sku) ?? (sm_queue[sku] = new(sku));
}
