/// <summary>Queues requests for sprite atlases until the asset factory is ready.</summary>
public sealed class SpriteAtlasLoader : Singleton<SpriteAtlasLoader>
{
    private readonly List<AtlasResponseInfo> m_awaitingAtlasResponses = [];

    static SpriteAtlasLoader() => AppStatics.OnReset(() => Requested = null);

    /// <param name="callback">Receives the atlas, or null if there is none of this name.</param>
    public delegate void AtlasHandler(string atlasName, Action<Texture?>? callback);

    /// <summary>Handles requests for atlases: this loader at first, later the asset factory.</summary>
    public static AtlasHandler? Requested { get; set; }

    public void AtlasRequested(string atlasName, Action<Texture?>? callback)
    {
        if (!AssetFactory.HasInstance || !AssetFactory.Instance.Loaded)
            m_awaitingAtlasResponses.Add(new(atlasName, callback));
    }

    /// <summary>Passes the queued requests to the handler, in their order.</summary>
    public void LoadAtlases(AtlasHandler? handler)
    {
        if (handler is null)
            return;
        var waiting = m_awaitingAtlasResponses.ToArray();
        m_awaitingAtlasResponses.Clear();
        foreach (var request in waiting)
            handler(request.AtlasName, request.Callback);
    }

    public void UnregisterForAtlases() => Requested -= AtlasRequested;

    protected override void OnCreateInstance() => Requested += AtlasRequested;

    private sealed record AtlasResponseInfo(string AtlasName, Action<Texture?>? Callback);
}
