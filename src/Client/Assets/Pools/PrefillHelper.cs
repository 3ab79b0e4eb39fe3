/// <summary>Loads layouts and fills their pools before the copies are needed, either at once or in time slices.</summary>
public static partial class PrefillHelper
{
    private static int sm_caching;

    static PrefillHelper() => AppStatics.OnReset(() =>
    {
        sm_caching = 0;
        sm_asyncCaching = 0;
        sm_currentPriority = Priority.High;
        sm_isPrefilling = false;
        sm_asyncCacheQueue = [];
        sm_high = new();
        sm_low = new();
    });

    /// <summary>Whether copies are created that nobody sees, so that sounds and effects don't start. Reference-counted.</summary>
    public static bool Caching
    {
        get => sm_caching > 0;
        set => sm_caching += value ? 1 : -1;
    }

    /// <summary>Ensures that the layout's pool has this many copies, or as many as were requested for later.</summary>
    public static void CacheAndPrefill(int tid, int count)
    {
        if (tid == 0)
            return;
        WhileCaching(() =>
        {
            sm_asyncCacheQueue.Remove(tid);
            count = Math.Max(count, Math.Max(sm_high.Take(tid), sm_low.Take(tid)));
            if (!AssetCacher.Instance.IsAssetCached(tid))
                Precache(AssetCacher.Instance.CacheAsset(tid), async: false);
            GameObjectPool.PrefillPool(tid, count);
        });
    }

    [PublicAPI]
    public static void CacheAndPrefill(int tid, int count, bool async)
    {
        if (async)
            CacheAndPrefillAsync(tid, count, lowPriorityCount: 1);
        else
            CacheAndPrefill(tid, count);
    }

    public static void CacheAndPrefill(IEnumerable<int> tids, int count)
    {
        foreach (var id in tids)
            CacheAndPrefill(id, count);
    }

    /// <summary>Lets the components of a layout prepare what they will need, except in parts that are inactive.</summary>
    public static void Precache(SceneObject? layout, bool async)
    {
        foreach (var part in Enumerable.Reverse(layout?.All<IPrecache>(inactiveToo: true) ?? []))
        {
            if (IsOn(((Component)part).Owner))
                part.OnPrecache(async);
        }

        // A loaded layout is never in the scene, so only the flags below its root count.
        bool IsOn(SceneObject it) => it == layout || (it.IsActive && IsOn(it.Parent!));
    }

    /// <summary>Returns how many copies there are, or will be.</summary>
    [PublicAPI]
    public static int GetPrefillCount(int tid) => Math.Max(
        Math.Max(sm_high.Counts.GetValueOrDefault(tid), sm_low.Counts.GetValueOrDefault(tid)), GameObjectPool.GetPool(tid)?.CountAll ?? 0);

    private static void WhileCaching(Action work)
    {
        Caching = true;
        try
        {
            work();
        }
        finally
        {
            Caching = false;
        }
    }
}
