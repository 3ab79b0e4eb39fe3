namespace Platform.Store;

/// <summary>A record of the catalogue whose picture is loaded from the web.</summary>
public abstract class PicturedRecord
{
    /// <summary>The callbacks that are waiting for each record's picture.</summary>
    private static readonly Dictionary<PicturedRecord, List<Action<Texture?>>> sm_callbacks = [];

    static PicturedRecord() => AppStatics.OnReset(sm_callbacks.Clear);

    /// <summary>The web address of the picture, or empty if there is none.</summary>
    public abstract string ImagePath { get; set; }

    /// <summary>Null until it is loaded.</summary>
    public Texture? Icon { get => field.OrNone(); private set; }

    /// <summary>The name of the picture's copy on the device.</summary>
    protected abstract string ImageName { get; }

    private static ImageCache Cache => Catalog.Instance.ImageCache;

    /// <summary>Called when the cache has dropped all requests. Everyone who is waiting receives null, and may ask again.</summary>
    public static void EndLoading()
    {
        List<Action<Texture?>> waiting = [.. sm_callbacks.Values.SelectMany(callbacks => callbacks)];
        sm_callbacks.Clear();
        waiting.ForEach(callback => callback(null));
    }

    /// <summary>Loads the picture. Calls during a running load share its result.</summary>
    /// <param name="callback">Receives null if there is no picture.</param>
    public void LoadImage(Action<Texture?>? callback = null)
    {
        if (sm_callbacks.TryGetValue(this, out var waiting))
        {
            waiting.AddRange(callback is null ? [] : [callback]);
            return;
        }
        sm_callbacks[this] = callback is null ? [] : [callback];
        Cache.GetImage(ImageName, ImagePath, OnImageLoaded);
    }

    /// <summary>Removes the callback. The picture is still loaded.</summary>
    [PublicAPI]
    public void CancelLoadImage(Action<Texture?> callback) => sm_callbacks.GetValueOrDefault(this)?.Remove(callback);

    /// <summary>Sets the picture, and frees the previous one.</summary>
    public void UpdateImage(Texture? image)
    {
        if (image == Icon)
            return;
        Icon?.Destroy();
        Icon = image;
    }

    public void ClearImage()
    {
        UpdateImage(null);
        Cache.RemoveFromCache(ImagePath);
    }

    private void OnImageLoaded(Texture? image)
    {
        UpdateImage(image);
        if (sm_callbacks.Remove(this, out var waiting))
            waiting.ForEach(callback => callback(image));
    }
}
