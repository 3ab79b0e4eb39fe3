namespace MORV.Client;

/// <summary>
/// Lets rewards fly to their counters. The player owns a reward at once, but counters leave out what is queued here until
/// its picture has arrived.
/// </summary>
[StartsWithGame(StartOrder.UI)]
public sealed class SKUTravel : MonoSingleton<SKUTravel>
{
    private readonly Dictionary<string, QueuedSKUTravel> m_queue = [];

    /// <summary>With the SKU: less or more of it is held back.</summary>
    public event Action<string>? OnRefreshQueue;

    /// <summary>With the SKU and the counter that a picture has reached.</summary>
    public event Action<string, SceneObject>? OnRefreshCurrency;

    /// <param name="reason">What granted it; whoever presents that starts the flight.</param>
    public static void Queue(string sku, string reason, int amount)
    {
        if (amount != 0 && reason.Length > 0)
            Instance.EntryOf(sku).Queue(reason, amount);
    }

    /// <summary>All that is queued or in the air.</summary>
    public static int GetTotalAmount(string sku) => Instance.m_queue.GetValueOrDefault(sku)?.TotalAmount ?? 0;

    /// <summary>Starts what is queued under a reason. What has no counter to fly to is simply no longer held back.</summary>
    /// <param name="origin">A widget, or an object of the 3D world.</param>
    /// <param name="onArrived">Runs once, when all of it is there.</param>
    public static void StartTravel(string? reason, SceneObject origin, Action? onArrived = null)
    {
        var start = UICanvas.GetUICanvas(SKUTravelEffect.CANVAS)!.PointOf(origin);
        var flights = Instance.m_queue.Values.ToList().Select(entry => entry.StartTravel(reason, start)).OfType<Routine>().ToList();
        Instance.StartRoutine(Await());

        IEnumerator Await()
        {
            while (flights.Exists(flight => !flight.IsDone))
                yield return Wait.Frame;
            onArrived?.Invoke();
        }
    }

    public static void StartAllTravel(SceneObject origin, Action? onArrived = null) => StartTravel(null, origin, onArrived);

    /// <summary>Flights go to the target that was registered last.</summary>
    public static void RegisterTravelTarget(string sku, SceneObject target) => Instance.EntryOf(sku).AddTravelTarget(target);

    public static void UnregisterTravelTarget(string sku, SceneObject target)
    {
        if (HasInstance)
            Instance.EntryOf(sku).RemoveTravelTarget(target);
    }

    protected override void OnCreateInstance()
    {
        GameManager.Session.OnAmountTravels += Queue;
        PlayerDataManager.Instance.OnCachedDataCleared += () => m_queue.Values.ToList().ForEach(entry => entry.Clear());
    }

    internal void RaiseChanged(string sku, SceneObject? reached = null)
    {
        OnRefreshQueue?.Invoke(sku);
        if (reached is not null)
            OnRefreshCurrency?.Invoke(sku, reached);
    }

    private QueuedSKUTravel EntryOf(string sku) => m_queue.TryGetValue(sku, out var entry) ? entry : m_queue[sku] = new(this, sku);
}
