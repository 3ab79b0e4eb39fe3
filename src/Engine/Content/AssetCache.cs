namespace Engine;

/// <summary>The objects loaded from one source. A path always gives the same object until that is unloaded.</summary>
internal sealed class AssetCache(FileSource source)
{
    private readonly Dictionary<(string File, Type Made), Entry> m_entries = [];

    public FileSource Source => source;

    public bool IsClosed { get; private set; }

    /// <summary>Returns the file and a reader for it; null if this source has no such asset.</summary>
    public (string File, AssetReader Reader)? Find(string path, Type type)
    {
        if (IsClosed || !FileSource.IsSafe(path))
            return null;
        foreach (var reader in AssetReader.For(type))
        {
            if (source.Find(path, reader.Extension) is { } file)
                return (file, reader);
        }
        return null;
    }

    /// <summary>Returns the loaded object; null if there is none, or it was destroyed and has to be loaded again.</summary>
    public object? Get(string file, AssetReader reader) =>
        m_entries.TryGetValue((file, reader.Type), out var entry) && entry.Hold() is var made and not EngineObject { IsDestroyed: true }
            ? made
            : null;

    public object? Load(string file, AssetReader reader) => Get(file, reader) ?? Keep(file, reader, Read(file, reader));

    /// <summary>Returns null and logs the reason if the file is damaged.</summary>
    public object? Read(string file, AssetReader reader, Stream? opened = null)
    {
        try
        {
            using var stream = opened ?? source.Open(file);
            return reader.Read(stream, Path.ChangeExtension(file, null));
        }
        catch (Exception fault)
        {
            App.Current.Log(new(true, $"{file}: {fault.Message}", fault));
            return null;
        }
    }

    /// <summary>Stores a loaded object and returns it. If a simultaneous load was faster, its object is returned instead.</summary>
    public object? Keep(string file, AssetReader reader, object? made)
    {
        if (made is null || IsClosed)
            return made;
        if (Get(file, reader) is { } earlier)
            return earlier;
        m_entries[(file, reader.Type)] = new(made);
        return made;
    }

    public bool Unload(object asset)
    {
        foreach (var (key, entry) in m_entries)
        {
            if (entry.Hold() != asset)
                continue;
            m_entries.Remove(key);
            (asset as EngineObject)?.Destroy();
            return true;
        }
        return false;
    }

    /// <summary>Releases all objects, so that the next garbage collection shows which ones are still in use elsewhere.</summary>
    public void ReleaseAll()
    {
        foreach (var entry in m_entries.Values)
            entry.Release();
    }

    public void RemoveCollected()
    {
        foreach (var key in m_entries.Where(pair => pair.Value.Hold() is null).Select(pair => pair.Key).ToList())
            m_entries.Remove(key);
    }

    public void Close(bool withLoadedAssets)
    {
        IsClosed = true;
        if (withLoadedAssets)
        {
            foreach (var entry in m_entries.Values)
                (entry.Hold() as EngineObject)?.Destroy();
        }
        m_entries.Clear();
        source.Dispose();
    }

    private sealed class Entry(object asset)
    {
        private readonly WeakReference m_weak = new(asset);
        private object? m_asset = asset;

        public object? Hold() => m_asset ??= m_weak.Target;

        public void Release()
        {
            if (m_asset is not SceneObject { Flags: var flags } || !flags.HasFlag(ObjectFlags.KeepAssets))
                m_asset = null;
        }
    }
}
