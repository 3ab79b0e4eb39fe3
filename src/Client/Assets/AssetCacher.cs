using System.Globalization;

/// <summary>Hands out what was loaded once, until its time to live is counted down. The client's rules get their templates here.</summary>
public sealed partial class AssetCacher : MonoSingleton<AssetCacher>, ITemplateSource
{
    private readonly Dictionary<int, AssetCacherInfo> m_assetCache = [];

    /// <summary>How an entry is let go. A template is always unloaded, unless it is asked for again as never flushed.</summary>
    public enum FlushMethod
    {
        /// <summary>The asset stays in memory until a sweep finds that nobody holds it.</summary>
        Remove,

        Destroy,

        /// <summary>Its file is read again when it is next asked for.</summary>
        Unload,

        NeverFlush,
    }

    /// <summary>For a component class, that of the layout's root. Null: the id 0, or an asset of another kind.</summary>
    /// <param name="ttl">How many count-downs it lives through, from now on.</param>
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
    public SceneObject? CacheAsset(string? tid, int ttl = 1, FlushMethod flushMethod = FlushMethod.Remove) =>
        CacheAsset(Parse(tid), ttl, flushMethod);

    public void CacheAssets(IEnumerable<int> tids, int ttl = 1, FlushMethod flushMethod = FlushMethod.Remove)
    {
        foreach (var id in tids)
            CacheAsset(id, ttl, flushMethod);
    }

    public T? CacheComponent<T>(int id) where T : class => CacheAsset(id)?.Get<T>();

    /// <summary>Also if its object was destroyed meanwhile.</summary>
    public bool IsAssetCached(int tid) => m_assetCache.ContainsKey(tid);

    public bool IsAssetCached(string? tid) => IsAssetCached(Parse(tid));

    public SceneObject? InstantiateGameObject(int tid) => Instantiate(tid, null);

    /// <summary>Null without a parent.</summary>
    public SceneObject? InstantiateGameObject(int tid, SceneObject? parent) => parent.Alive() ? Instantiate(tid, parent) : null;

    /// <summary>Null, and no copy, where the layout's root has no such component.</summary>
    public T? InstantiateComponent<T>(int id) where T : class => CacheComponent<T>(id) is null ? null : InstantiateGameObject(id)?.Get<T>();

    /// <summary>Null without a parent.</summary>
    public T? InstantiateComponent<T>(int id, SceneObject? parent) where T : class =>
        parent.Alive() && CacheComponent<T>(id) is not null ? Instantiate(id, parent)?.Get<T>() : null;

    /// <summary>Files what the caller has loaded under its own id.</summary>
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

    /// <summary>Counts every entry down by one.</summary>
    public void ClearCache(bool reclaimMemory)
    {
        foreach (var entry in m_assetCache.Values.OrderBy(entry => entry.m_flushMethod).ToList())
            ReduceCachedItemTTL(entry.m_tid, 1);
        if (reclaimMemory)
            Content.Sweep();
    }

    /// <summary>The player's segments or the content changed: all is read anew, and what is never flushed at once.</summary>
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

    /// <summary>Ids are written signed or unsigned.</summary>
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
            // The engine must let go of it too, or the next load would find it there.
            Content.Unload(entry.m_object);
            (entry.m_object as EngineObject)?.Destroy();
        }
    }

    private sealed class AssetCacherInfo(int tid, object asset)
    {
        public readonly int m_tid = tid;

        /// <summary>Never a component: its layout.</summary>
        public readonly object m_object = asset;

        public int m_ttl;
        public FlushMethod m_flushMethod;

        public bool IsAlive => m_object is not EngineObject { IsDestroyed: true };
    }
}
