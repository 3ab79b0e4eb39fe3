namespace MORV.Client;

/// <summary>
/// Lets rewards fly to their counters. The player owns a reward at once, but its counter leaves it out until its picture has arrived.
/// Rewards are queued under a reason, which names what granted them. The screen that presents it starts the flight.
/// </summary>
public static class SKUTravel
{
    /// <summary>The canvas on which rewards fly.</summary>
    public const string CANVAS = "Travel";

    /// <summary>In seconds.</summary>
    private const float LONGEST_FLIGHT = 4;

    private static readonly OrderedDictionary<string, QueuedSKUTravel> sm_queue = [];

    static SKUTravel() => AppStatics.OnReset(() =>
    {
        sm_queue.Clear();
        OnRefreshQueue = null;
        OnRefreshCurrency = null;
        FallbackItemTravelTarget = null;
        FallbackCurrencyTravelTarget = null;
    });

    /// <summary>Raised when an amount of a currency has been queued, sent off or dropped, with its SKU and reason.</summary>
    public static event Action<string, string?>? OnRefreshQueue;

    /// <summary>Raised when a part of an amount has arrived, with the SKU and the target. Without a target, an amount was dropped.</summary>
    public static event Action<string, SceneObject?>? OnRefreshCurrency;

    /// <summary>Where items fly that have no target of their own.</summary>
    public static SceneObject? FallbackItemTravelTarget { get; set; }

    /// <summary>Where currencies fly that have no counter.</summary>
    public static SceneObject? FallbackCurrencyTravelTarget { get; set; }

    /// <summary>Whether anything is still flying.</summary>
    public static bool IsTraveling => sm_queue.Values.Any(entry => entry.IsTraveling);

    public static void Queue(string sku, string? reason, int amount)
    {
        if (amount != 0 && !string.IsNullOrEmpty(reason))
            EntryOf(sku).Queue(reason, amount);
    }

    /// <summary>Starts everything that is queued under a reason. A reward that has nowhere to fly is added to its counter at once.</summary>
    /// <param name="origin">A widget, or an object in the 3D world.</param>
    /// <param name="stepOffset">The distance between the float texts of one SKU and the next.</param>
    /// <param name="callback">Called with the SKU and the reason when each SKU has arrived. If nothing was queued, called with an empty SKU.</param>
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

    /// <summary>Starts at most the given amount of one SKU. If the SKU was never queued and has no target, the callback isn't called.</summary>
    [PublicAPI]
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

    /// <summary>Waits until everything has arrived, before a screen opens that would be crossed. Gives up after a few seconds.</summary>
    public static IEnumerator WaitForArrival()
    {
        for (var end = Clock.RealNow + LONGEST_FLIGHT; IsTraveling && Clock.RealNow < end;)
            yield return null;
    }

    /// <summary>
    /// Starts everything that is queued, for a screen that presents rewards of any kind. New player levels are left out, because they have
    /// screens of their own.
    /// </summary>
    public static void StartAllTravel(SceneObject origin)
    {
        foreach (var (index, (entry, reason)) in FindAllQueued().Index())
            entry.StartTravel(reason, origin, int.MaxValue, index * MORVUISettings.Instance.FloatTextOffset, null);
    }

    /// <summary>
    /// Drops everything that is queued, when the screens that would have presented it are gone. A new player level is kept, because it
    /// still has its screen.
    /// </summary>
    public static void AbortAllQueued() => FindAllQueued().ForEach(static queued => queued.Entry.AbortTravel(queued.Reason));

    /// <summary>Everything that is queued or flying.</summary>
    public static int GetTotalAmount(string sku) => Find(sku)?.TotalAmount ?? 0;

    /// <summary>The amount that isn't flying yet. An empty reason includes all reasons.</summary>
    public static int GetQueuedAmount(string sku, string? reason) => Find(sku)?.GetQueuedAmount(reason) ?? 0;

    public static int GetTotalAmountByReason(string reason) => sm_queue.Values.Sum(entry => entry.GetTotalAmountByReason(reason));

    /// <summary>Stops holding back the amounts of a reason, and calls their callbacks. An empty reason includes all reasons.</summary>
    [PublicAPI]
    public static void AbortTravel(string sku, string? reason) => Find(sku)?.AbortTravel(reason);

    /// <inheritdoc cref="AbortTravel(string, string?)"/>
    public static void AbortTravel(string? reason) => sm_queue.Values.ToList().ForEach(entry => entry.AbortTravel(reason));

    /// <summary>Lets everything that is flying arrive at once. Amounts that are only queued keep waiting.</summary>
    public static void LandAll() => sm_queue.Values.ToList().ForEach(entry => entry.LandAll());

    [PublicAPI]
    public static void ClearCallback(string sku, string reason, Action<string, string> callback) =>
        Find(sku)?.ClearCallback(reason, callback);

    [PublicAPI]
    public static void ClearCallback(string reason, Action<string, string> callback)
    {
        foreach (var entry in sm_queue.Values)
            entry.ClearCallback(reason, callback);
    }

    /// <summary>If several targets are registered, rewards fly to the latest one.</summary>
    public static void RegisterTravelTarget(string? sku, SceneObject? target)
    {
        if (target is not null && !string.IsNullOrEmpty(sku))
            EntryOf(sku).AddTravelTarget(target);
    }

    /// <summary>Also aborts the flights to the target.</summary>
    public static void UnregisterTravelTarget(string? sku, SceneObject? target)
    {
        if (target is not null)
            Find(sku)?.RemoveTravelTarget(target);
    }

    /// <summary>Rewards that come from the table fly on the canvas of the latest registered parent.</summary>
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

    [PublicAPI]
    public static bool HasTravelTarget(string sku) => Find(sku)?.NumTravelTargets > 0;

    [PublicAPI]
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

    /// <summary>Lets an amount of a product fly, together with everything else that is queued under the reason.</summary>
    /// <param name="callback">Called once, when the product has arrived.</param>
    [PublicAPI]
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

    private static List<(QueuedSKUTravel Entry, string Reason)> FindAllQueued() => [..
        from entry in sm_queue.Values
        from reason in entry.Reasons
        where reason != AccountingHelpers.PLAYER_LEVEL_PROGRESSION || !PlayerPanel.IsLevelDue
        orderby entry.Refills
        select (entry, reason)];

    private static QueuedSKUTravel? Find(string? sku) => sku is not null && sm_queue.TryGetValue(sku, out var entry) ? entry : null;

    private static QueuedSKUTravel EntryOf(string sku) => Find(sku) ?? (sm_queue[sku] = new(sku));
}
