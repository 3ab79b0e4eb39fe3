/// <summary>Keeps copies of layouts that are shown and hidden all the time: rows, figures, effects.</summary>
public sealed class GameObjectPool : MonoSingleton<GameObjectPool>
{
    private readonly Dictionary<int, Stack<SceneObject>> m_pools = [];

    /// <summary>Where copies wait. It is switched off, so they never wake here.</summary>
    private SceneObject PoolItemsParent => field ??= new(nameof(GameObjectPool), Owner) { IsActive = false };

    /// <summary>Switched off: the caller switches it on. Null: the id names no layout.</summary>
    public static SceneObject? GetFromPool(int tid, SceneObject? parent = null)
    {
        var copy = ShuttingDown ? null : Instance.Take(tid) ?? Instance.Make(tid);
        copy?.SetParent(parent);
        return copy;
    }

    /// <inheritdoc cref="GetFromPool(int, SceneObject?)"/>
    public static T? GetFromPool<T>(int tid, SceneObject? parent = null) where T : class =>
        GetSourceAssetForPool(tid)?.Get<T>() is null ? null : GetFromPool(tid, parent)?.Get<T>();

    public static SceneObject? GetSourceAssetForPool(int tid) => AssetCacher.Instance.CacheAsset<SceneObject>(tid);

    /// <summary>Does nothing with what no pool handed out, or is back already.</summary>
    public static void ReleaseToPool(SceneObject? copy)
    {
        if (ShuttingDown || !copy.Alive() || !Instance.m_pools.TryGetValue(AssetFactory.GetTIDFromObject(copy), out var pool))
            return;
        copy.IsActive = false;
        // Being switched off may have brought it back.
        if (copy.Parent == Instance.PoolItemsParent)
            return;
        copy.SetParent(Instance.PoolItemsParent);
        pool.Push(copy);
    }

    /// <inheritdoc cref="ReleaseToPool(SceneObject?)"/>
    public static void ReleaseToPool(Component? component) => ReleaseToPool(component?.Owner);

    /// <summary>Makes copies until so many wait.</summary>
    public static void PrefillPool(int tid, int count)
    {
        while ((Instance.m_pools.GetValueOrDefault(tid)?.Count ?? 0) < count && Instance.Make(tid) is { } copy)
            Instance.m_pools[tid].Push(copy);
    }

    /// <summary>Destroys the copies that wait; those that are out still come back.</summary>
    public static void UnloadEmptyPools()
    {
        foreach (var pool in Instance.m_pools.Values)
        {
            while (pool.TryPop(out var copy))
                copy.Destroy();
        }
    }

    private SceneObject? Take(int tid)
    {
        while (m_pools.TryGetValue(tid, out var pool) && pool.TryPop(out var copy))
        {
            if (copy.Alive())
                return copy;
        }
        return null;
    }

    private SceneObject? Make(int tid)
    {
        if (AssetFactory.Instance.InstantiateAsset(tid, PoolItemsParent) is not { } copy)
            return null;
        m_pools.TryAdd(tid, []);
        copy.IsActive = false;
        return copy;
    }
}
