// Asynchronous loading.
public sealed partial class AssetFactory
{
    /// <param name="onLoaded">Called exactly once.</param>
    public IEnumerator AsyncLoadAsset<T>(int id, LoadDelegate? onLoaded) where T : class
    {
        if (FindAssetPath(id) is { } path)
            yield return AsyncLoadAsset<T>(path, onLoaded);
        else
            onLoaded?.Invoke(null);
    }

    /// <inheritdoc cref="AsyncLoadAsset{T}(int, LoadDelegate?)"/>
    public IEnumerator AsyncLoadAsset<T>(string path, LoadDelegate? onLoaded) where T : class
    {
        AssetRequest? finished = null;
        yield return AsyncLoadAssetNoAssetDereference<T>(path, (_, request) => finished = request);
        onLoaded?.Invoke(DereferenceObjectFromAsyncLoad<T>(finished));
    }

    /// <summary>Loads a file, after its bundle if necessary. It only ever yields null, so the caller may also advance it manually.</summary>
    /// <param name="onDone">Receives the path and the finished request, or null if the file's bundle can't be loaded.</param>
    public IEnumerator AsyncLoadAssetNoAssetDereference<T>(string path, Action<string, AssetRequest?>? onDone) where T : class
    {
        var localized = GetLocalizedAssetPath(path);
        var patcher = AssetFactoryPatcher.Instance;
        for (var bundle = patcher.LoadBundleForAsset(localized, addToExistingLoadedBundles: true); bundle is { IsDone: false };)
            yield return null;

        var request = patcher.IsAssetAtHand(localized) ? AsyncLoadAssetNoValidate<T>(localized, localize: false) : null;
        while (request is { IsDone: false })
            yield return null;
        onDone?.Invoke(path, request);
    }

    /// <summary>Starts to read a file. Templates are small, so they are only read by <see cref="DereferenceObjectFromAsyncLoad"/>.</summary>
    public AssetRequest AsyncLoadAssetNoValidate<T>(string path, bool localize) where T : class
    {
        path = localize ? GetLocalizedAssetPath(path) : path;
        return new(path, typeof(T).IsAssignableTo(typeof(TemplateObject)) ? null
            : IsComponent<T>() || typeof(T) == typeof(object) ? Content.LoadAsync<SceneObject>(path)
            : Content.LoadAsync<T>(path));
    }

    /// <summary>Returns the asset of a finished request.</summary>
    public T? DereferenceObjectFromAsyncLoad<T>(AssetRequest? request) where T : class =>
        request is null ? null : LoadAssetNoValidate<T>(request.Path, localize: false);
}

/// <summary>A file that is being read.</summary>
/// <param name="Reading">Null if there is nothing to wait for.</param>
public sealed record AssetRequest(string Path, IWaitable? Reading) : IWaitable
{
    public bool IsDone => Reading is not { IsDone: false };
}
