// One pool for each layout's id. It is created when it is first needed, and unloaded some time after the last copy was released.
public sealed partial class GameObjectPool
{
    public const float UNLOAD_AFTER_SECS = 300;

    private const string UNLOAD_CR = "UnloadPool", CLONE_SUFFIX = "(Clone)";

    private static readonly Dictionary<int, GameObjectPool> sm_pools = [];
    private static readonly HashSet<int> sm_toUnload = [];

    private static Routine? sm_unload, sm_unloadAssetsCR;
    private static SceneObject? sm_poolItemsParent;

    static GameObjectPool() => AppStatics.OnReset(() =>
    {
        sm_pools.Clear();
        sm_toUnload.Clear();
        sm_unload = null;
        sm_unloadAssetsCR = null;
        sm_poolItemsParent = null;
        OnLoadAsset = null;
        OnPoolUnloaded = null;
    });

    public delegate SceneObject? AssetLoaderMethod(int tid);

    /// <summary>Raised with the layout's id, even if it had no pool.</summary>
    public static event Action<int>? OnPoolUnloaded;

    /// <summary>Loads the layout of a new pool. If null, the asset factory does.</summary>
    public static AssetLoaderMethod? OnLoadAsset { get; set; }

    public static SceneObject PoolItemsParent => sm_poolItemsParent =
        sm_poolItemsParent.OrNone() ?? new(nameof(GameObjectPool)) { IsActive = false, KeepAcrossScenes = true, Flags = DONT_SAVE };

    public static GameObjectPool? GetPool(int tid) => sm_pools.GetValueOrDefault(tid);

    /// <summary>Returns a layout's pool, and cancels its unloading if it was due. Null if the id isn't a layout's.</summary>
    public static GameObjectPool? GetOrCreatePool(int tid)
    {
        if (tid == 0 || AppStatics.ShuttingDown)
            return null;
        if (!sm_pools.TryGetValue(tid, out var pool))
        {
            if ((OnLoadAsset ?? AssetFactory.Instance.LoadAsset<SceneObject>)(tid) is not { } source)
                return null;
            sm_pools[tid] = pool = new(source, PoolItemsParent, tid);
        }
        if (sm_toUnload.Remove(tid) && sm_toUnload.Count == 0)
        {
            Runnable.Cancel(UNLOAD_CR);
            sm_unload = null;
        }
        return pool;
    }

    public static SceneObject? GetSourceAssetForPool(int tid) => GetOrCreatePool(tid)?.SourceAsset;

    public static T? GetSourceAssetForPool<T>(int tid) where T : class => GetSourceAssetForPool(tid)?.Get<T>();

    /// <summary>Returns an inactive copy, which the caller activates. Null if the id isn't a layout's.</summary>
    public static SceneObject? GetFromPool(int tid, SceneObject? parent = null) => GetOrCreatePool(tid)?.Get(parent);

    /// <inheritdoc cref="GetFromPool(int, SceneObject?)"/>
    public static T? GetFromPool<T>(int tid, SceneObject? parent = null) where T : class => GetOrCreatePool(tid)?.Get<T>(parent);

    /// <summary>Returns a copy to its pool. Does nothing if it isn't from a pool, or was already released.</summary>
    public static void ReleaseToPool(SceneObject? copy)
    {
        if (AppStatics.ShuttingDown || !copy.Alive())
            return;
        var id = AssetFactory.GetTIDFromObject(copy);
        id = id != tid.NULL ? id : AssetFactory.Instance.FindIDByObjectName(copy.Name.Replace(CLONE_SUFFIX, ""));
        if (GetPool(id) is not { } pool)
            return;

        pool.Release(copy);
        if (pool.CountActive > 0)
            return;
        sm_toUnload.Add(id);
        sm_unload ??= Runnable.Run(DelayUnloadPool(), UNLOAD_CR);
    }

    /// <inheritdoc cref="ReleaseToPool(SceneObject?)"/>
    public static void ReleaseToPool(Component? component) => ReleaseToPool(component?.Owner);

    /// <summary>
    /// Clears a list of rows and releases them, the last one first. When the list is filled again, each row gets its old place, so that a
    /// press that is under way there still counts.
    /// </summary>
    /// <param name="rows">Scene objects or components.</param>
    public static void ReleaseAllToPool<T>(List<T> rows) where T : class
    {
        while (rows is [.., var last])
        {
            rows.RemoveAt(rows.Count - 1);
            ReleaseToPool(last as SceneObject ?? (last as Component)?.Owner);
        }
    }

    /// <inheritdoc cref="Prefill"/>
    public static void PrefillPool(int tid, int count) => GetOrCreatePool(tid)?.Prefill(count);

    /// <summary>Destroys the pool with all its copies.</summary>
    /// <param name="unloadAssets">Whether to free unused assets, once no more pools are due to be unloaded.</param>
    public static void UnloadPool(int tid, bool unloadAssets)
    {
        sm_toUnload.Remove(tid);
        if (sm_pools.Remove(tid, out var pool))
            pool.Clear();
        OnPoolUnloaded?.Invoke(tid);
        if (unloadAssets && sm_toUnload.Count == 0)
            sm_unloadAssetsCR ??= Runnable.Run(UnloadUnusedAssetsCR(), "UnloadUnusedAssets");
    }

    /// <summary>Unloads all pools without copies in use.</summary>
    /// <param name="exceptionList">Pools to keep, unless they were already due to be unloaded.</param>
    public static void UnloadEmptyPools(bool unloadAssets = false, IReadOnlyCollection<int>? exceptionList = null)
    {
        sm_toUnload.UnionWith(sm_pools.Keys.Where(id => exceptionList?.Contains(id) is not true));

        // A pool may have handed out a copy since it became due, and that copy may be on the screen.
        sm_toUnload.RemoveWhere(id => GetPool(id) is { CountActive: > 0 });
        foreach (var id in sm_toUnload.ToArray())
            UnloadPool(id, unloadAssets);
    }

    /// <summary>Destroys all pooled copies, even those in use.</summary>
    public static void ClearAll()
    {
        foreach (var pool in sm_pools.Values.ToArray())
            pool.Clear();
        sm_pools.Clear();
    }

    /// <summary>Does nothing, because this game needs no such report.</summary>
    [PublicAPI]
    public static void PoolUsageReport()
    {
    }

    public static IEnumerator DelayUnloadPool()
    {
        yield return Wait.Seconds(UNLOAD_AFTER_SECS);
        UnloadEmptyPools(unloadAssets: true);
        sm_unload = null;
    }

    public static IEnumerator UnloadUnusedAssetsCR()
    {
        yield return Content.UnloadUnused();
        sm_unloadAssetsCR = null;
    }
}
