using System.Diagnostics;

// Prefills pools in the background. A layout is first cached, together with others. Then the copies are created that are needed soon, and
// the rest once the priority is low.
public static partial class PrefillHelper
{
    private const long ASYNC_CACHE_THREAD_TIME_MS = 50, ASYNC_PREFILL_THREAD_TIME_MS = 50, ASYNC_LOW_PRIORITY_PREFILL_THREAD_TIME_MS = 8;

    private static List<int> sm_asyncCacheQueue = [];
    private static PrefillRequests sm_high = new(), sm_low = new();
    private static int sm_asyncCaching;
    private static Priority sm_currentPriority;
    private static bool sm_isPrefilling;

    public enum Priority { High, Low }

    /// <summary>Whether background work is going on or is being delayed. Reference-counted: each true must be followed by a false.</summary>
    public static bool AsyncCaching
    {
        get => sm_asyncCaching > 0 || sm_isPrefilling;
        set
        {
            sm_asyncCaching += value ? 1 : -1;
            CheckAsyncCache();
        }
    }

    public static Priority CurrentPriority
    {
        get => sm_currentPriority;
        set
        {
            sm_currentPriority = value;
            CheckAsyncPrefill();
        }
    }

    private static PrefillRequests Current => CurrentPriority == Priority.Low ? sm_low : sm_high;

    private static long CurrentPrefillThreadTime =>
        CurrentPriority == Priority.Low ? ASYNC_LOW_PRIORITY_PREFILL_THREAD_TIME_MS : ASYNC_PREFILL_THREAD_TIME_MS;

    /// <param name="highPriorityCount">How many copies are created soon.</param>
    /// <param name="lowPriorityCount">How many copies there are in the end, once the priority is low.</param>
    public static void CacheAndPrefillAsync(int tid, int highPriorityCount, int lowPriorityCount)
    {
        if (tid == 0)
            return;
        var isNew = !sm_high.Counts.ContainsKey(tid);
        var high = sm_high.Counts[tid] = Math.Max(highPriorityCount, sm_high.Counts.GetValueOrDefault(tid));
        var low = Math.Max(lowPriorityCount, sm_low.Counts.GetValueOrDefault(tid));
        if (low > high)
            sm_low.Counts[tid] = low;
        else
            sm_low.Counts.Remove(tid);

        if (isNew && AssetCacher.Instance.IsAssetCached(tid))
        {
            PrefillAsync(tid);
        }
        else if (isNew)
        {
            sm_asyncCacheQueue.Add(tid);
            CheckAsyncCache();
        }
    }

    [PublicAPI]
    public static void CacheAndPrefillAsync(IEnumerable<int> tids, int highPriorityCount, int lowPriorityCount)
    {
        foreach (var id in tids)
            CacheAndPrefillAsync(id, highPriorityCount, lowPriorityCount);
    }

    /// <summary>Prefills the pool of a layout that the caller has loaded from the asset factory.</summary>
    [PublicAPI]
    public static void PrefillAsync(SceneObject? layout, int highPriorityCount, int lowPriorityCount, AssetCacher.FlushMethod flushMethod)
    {
        if (AssetFactory.GetTIDFromObject(layout) is not (var id and not tid.NULL))
            return;
        if (!AssetCacher.Instance.IsAssetCached(id))
        {
            AssetCacher.Instance.AddToCache(layout, flushMethod);
            Precache(layout, async: true);
        }
        CacheAndPrefillAsync(id, highPriorityCount, lowPriorityCount);
    }

    public static void PrefillAsync(int tid)
    {
        if (sm_high.Queue.Contains(tid))
            return;
        sm_high.Queue.Add(tid);
        if (sm_low.Counts.ContainsKey(tid) && !sm_low.Queue.Contains(tid))
            sm_low.Queue.Add(tid);
        CheckAsyncPrefill();
    }

    /// <param name="delay">True delays the caching until a matching false.</param>
    [PublicAPI]
    public static void DelayAsyncCacheAndPrefill(bool delay) => AsyncCaching = delay;

    public static void CheckAsyncCache()
    {
        if (sm_asyncCaching > 0 || sm_asyncCacheQueue.Count == 0)
            return;
        AsyncCaching = true;
        var batch = sm_asyncCacheQueue;
        sm_asyncCacheQueue = [];
        AssetCacher.Instance.CacheAssetsAsync(batch, ttl: 1, AsyncCompleteCallback, null, ItemCachedCallback, ASYNC_CACHE_THREAD_TIME_MS);
    }

    public static void CheckAsyncPrefill()
    {
        if (!sm_isPrefilling && (sm_high.Queue.Count > 0 || Current.Queue.Count > 0))
            Runnable.Run(AsyncPrefill(), nameof(AsyncPrefill));
    }

    public static void AsyncCompleteCallback() => AsyncCaching = false;

    public static void ItemCachedCallback(int tid, object? asset, int reported, int total)
    {
        if (!sm_high.Counts.ContainsKey(tid))
            return;
        WhileCaching(() => Precache(asset as SceneObject, async: true));
        PrefillAsync(tid);
    }

    private static IEnumerator AsyncPrefill()
    {
        sm_isPrefilling = true;
        try
        {
            // Start in the next frame. Otherwise each of a hundred requests in this frame would get a time slice of its own.
            do
            {
                yield return null;
                WhileCaching(PrefillForOneFrame);
            }
            while (sm_high.Queue.Count > 0 || Current.Queue.Count > 0);
        }
        finally
        {
            sm_isPrefilling = false;
        }
    }

    private static void PrefillForOneFrame()
    {
        // At low priority, both counts of an id are handled together. Ids that only have a high count follow at the end.
        var slice = Stopwatch.StartNew();
        while ((Current.Queue.Count > 0 ? Current : sm_high).Queue is [.., var id])
        {
            GameObjectPool.PrefillPool(id, Math.Max(Current.Take(id), sm_high.Take(id)));
            if (slice.ElapsedMilliseconds >= CurrentPrefillThreadTime)
                break;
        }
    }

    /// <summary>The requested copies of one priority.</summary>
    private sealed class PrefillRequests
    {
        /// <summary>The ids that are already cached. The last one is processed first.</summary>
        public List<int> Queue { get; } = [];

        public Dictionary<int, int> Counts { get; } = [];

        /// <summary>Removes an id.</summary>
        /// <returns>The id's count, or 0 if it had none.</returns>
        public int Take(int tid)
        {
            Queue.Remove(tid);
            return Counts.Remove(tid, out var count) ? count : 0;
        }
    }
}
