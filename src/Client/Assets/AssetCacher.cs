/// <summary>Hands out what was loaded once. The client's rules get their templates here.</summary>
public sealed class AssetCacher : MonoSingleton<AssetCacher>, ITemplateSource
{
    private readonly Dictionary<(int, Type), object> m_assetCache = [];

    /// <inheritdoc cref="AssetFactory.LoadAsset{T}(int)"/>
    public T? CacheAsset<T>(int tid) where T : class
    {
        if (m_assetCache.TryGetValue((tid, typeof(T)), out var known) && known is not EngineObject { IsDestroyed: true })
            return (T)known;
        var loaded = AssetFactory.Instance.LoadAsset<T>(tid);
        if (loaded is not null)
            m_assetCache[(tid, typeof(T))] = loaded;
        return loaded;
    }

    /// <summary>The player's segments changed: from now on templates are read anew, with the values of the new ones.</summary>
    public void ResetCache()
    {
        m_assetCache.Clear();
        AssetFactory.Instance.Initialize(AssetFactory.Instance.Assets);
    }

    T? ITemplateSource.Find<T>(int tid) where T : class => CacheAsset<T>(tid);
}
