using System.Globalization;

/// <summary>Caches loaded assets until their time to live has run out. The client's rules get their templates here.</summary>
public sealed partial class AssetCacher : MonoSingleton<AssetCacher>, ITemplateSource
{
    private readonly Dictionary<int, AssetCacherInfo> m_assetCache = [];

    /// <summary>What happens to an asset when its entry is removed. Templates are always unloaded, unless they are never flushed.</summary>
    public enum FlushMethod
    {
        /// <summary>The asset stays in memory until a sweep finds that nobody uses it.</summary>
        Remove,

        Destroy,

        /// <summary>The file is read again the next time the asset is requested.</summary>
        Unload,

        NeverFlush,
    }

    /// <summary>Returns an asset, or for a component type the component of its root. Null if the id is 0 or the type is wrong.</summary>
    /// <param name="ttl">After how many calls of <see cref="ClearCache"/> the entry is removed.</param>
    public T? CacheAsset<T>(int tid, int ttl = 1, FlushMethod flushMethod = FlushMethod.Remove) where T : class
    {
        if (m_assetCache.TryGetValue(tid, out var entry) && entry.IsAlive)
        {
            entry.m_ttl = ttl;
            if (flushMethod == FlushMethod.NeverFlush)
                entry.m_flushMethod = flushMethod;
        }
        else if (AssetFactory.Instance.LoadAsset<T>(tid) is { } loaded)
        {
            entry = Enter(tid, loaded, ttl, flushMethod);
        }
        return entry is { IsAlive: true } ? AssetFactory.ConvertToType<T>(entry.m_object) : null;
    }

    public SceneObject? CacheAsset(int tid, int ttl = 1, FlushMethod flushMethod = FlushMethod.Remove) =>
        CacheAsset<SceneObject>(tid, ttl, flushMethod);

    /// <param name="tid">A number, with or without "TID:" in front.</param>
    [PublicAPI]
    public SceneObject? CacheAsset(string? tid, int ttl = 1, FlushMethod flushMethod = FlushMethod.Remove) =>
        CacheAsset(Parse(tid), ttl, flushMethod);

    [PublicAPI]
    public void CacheAssets(IEnumerable<int> tids, int ttl = 1, FlushMethod flushMethod = FlushMethod.Remove)
    {
        foreach (var id in tids)
            CacheAsset(id, ttl, flushMethod);
    }

    public T? CacheComponent<T>(int id) where T : class => CacheAsset(id)?.Get<T>();

    /// <summary>Returns true even if the asset was destroyed meanwhile.</summary>
    public bool IsAssetCached(int tid) => m_assetCache.ContainsKey(tid);

    [PublicAPI]
    public bool IsAssetCached(string? tid) => IsAssetCached(Parse(tid));

    public SceneObject? InstantiateGameObject(int tid) => Instantiate(tid, null);

    /// <summary>Returns null if there is no parent.</summary>
    [PublicAPI]
    public SceneObject? InstantiateGameObject(int tid, SceneObject? parent) => parent.Alive() ? Instantiate(tid, parent) : null;

    /// <summary>If the layout's root has no such component, returns null and creates no copy.</summary>
    public T? InstantiateComponent<T>(int id) where T : class => CacheComponent<T>(id) is null ? null : InstantiateGameObject(id)?.Get<T>();

    /// <summary>Returns null if there is no parent.</summary>
    public T? InstantiateComponent<T>(int id, SceneObject? parent) where T : class =>
        parent.Alive() && CacheComponent<T>(id) is not null ? Instantiate(id, parent)?.Get<T>() : null;

    /// <summary>Adds an asset that the caller has loaded, under the asset's own id.</summary>
    public void AddToCache(object? asset, FlushMethod flushMethod = FlushMethod.Remove)
    {
        if (AssetFactory.GetTIDFromObject(asset) is var id and not tid.NULL)
            Enter(id, asset!, ttl: 1, flushMethod);
    }

    public void ReduceCachedItemTTL(int tid, int amount)
    {
        if (m_assetCache.TryGetValue(tid, out var entry) && (entry.m_ttl -= amount) <= 0 && entry.m_flushMethod != FlushMethod.NeverFlush)
            Flush(entry);
    }

    /// <summary>Reduces the time to live of all entries by one.</summary>
    public void ClearCache(bool reclaimMemory)
    {
        foreach (var entry in m_assetCache.Values.OrderBy(entry => entry.m_flushMethod).ToList())
            ReduceCachedItemTTL(entry.m_tid, 1);
        if (reclaimMemory)
            Content.UnloadUnused();
    }

    /// <summary>Forgets all assets, because the segments or the content have changed. Those that are never flushed are reloaded.</summary>
    public void ResetCache()
    {
        var kept = m_assetCache.Values.Where(entry => entry.m_flushMethod == FlushMethod.NeverFlush).ToList();
        foreach (var entry in m_assetCache.Values.Except(kept).ToList())
            Flush(entry);
        m_assetCache.Clear();
        AssetFactory.Instance.ForceReload();

        foreach (var entry in kept)
        {
            if (AssetFactory.Instance.LoadAsset<object>(entry.m_tid) is { } fresh)
                Enter(entry.m_tid, fresh, ttl: 1, FlushMethod.NeverFlush).m_flushMethod = FlushMethod.NeverFlush;
        }
    }

    T? ITemplateSource.Find<T>(int tid) where T : class => CacheAsset<T>(tid);

    /// <summary>Parses an id, which may be written signed or unsigned.</summary>
    private static int Parse(string? text) =>
        long.TryParse(text?.Replace(tid.PREFIX, ""), CultureInfo.InvariantCulture, out var id) && id is >= int.MinValue and <= uint.MaxValue
            ? (int)id
            : tid.NULL;

    private SceneObject? Instantiate(int tid, SceneObject? parent) =>
        CacheAsset(tid) is { } source ? AssetFactory.Instance.Instantiate(source, tid, parent) : null;

    private AssetCacherInfo Enter(int tid, object asset, int ttl, FlushMethod flushMethod) =>
        m_assetCache[tid] = new(tid, asset is Component component ? component.Owner : asset)
        {
            m_ttl = ttl,
            m_flushMethod = asset is TemplateObject ? FlushMethod.Unload : flushMethod,
        };

    private void Flush(AssetCacherInfo entry)
    {
        m_assetCache.Remove(entry.m_tid);
        if (entry.m_object is TemplateObject template)
        {
            AssetFactory.Instance.Unload(template);
        }
        else if (entry is { IsAlive: true, m_flushMethod: FlushMethod.Destroy or FlushMethod.Unload })
        {
            // Remove it from the engine too, otherwise the next load would find it there.
            Content.Unload(entry.m_object);
            (entry.m_object as EngineObject)?.Destroy();
        }
    }

    private sealed class AssetCacherInfo(int tid, object asset)
    {
        public readonly int m_tid = tid;

        /// <summary>The asset. For a component, its layout is stored instead.</summary>
        public readonly object m_object = asset;

        public int m_ttl;
        public FlushMethod m_flushMethod;

        public bool IsAlive => m_object is not EngineObject { IsDestroyed: true };
    }
}
