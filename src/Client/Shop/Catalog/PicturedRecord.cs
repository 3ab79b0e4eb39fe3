namespace Platform.Store;

/// <summary>A record of the catalogue whose picture comes from the web.</summary>
public abstract class PicturedRecord
{
    /// <summary>Who waits for which picture.</summary>
    private static readonly Dictionary<PicturedRecord, List<Action<Texture?>>> sm_callbacks = [];

    static PicturedRecord() => AppStatics.OnReset(sm_callbacks.Clear);

    /// <summary>Its web address; empty: it has no picture.</summary>
    public abstract string ImagePath { get; set; }

    /// <summary>Null until it is loaded.</summary>
    public Texture? Icon { get => field.OrNone(); private set; }

    /// <summary>Names the copy on the device.</summary>
    protected abstract string ImageName { get; }

    private static ImageCache Cache => Catalog.Instance.ImageCache;

    /// <summary>The cache has dropped all wishes: whoever waits gets none, and may ask again.</summary>
    public static void EndLoading()
    {
        List<Action<Texture?>> waiting = [.. sm_callbacks.Values.SelectMany(callbacks => callbacks)];
        sm_callbacks.Clear();
        waiting.ForEach(callback => callback(null));
    }

    /// <summary>Who asks while it is being loaded shares the request.</summary>
    /// <param name="callback">Gets null where there is no picture.</param>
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

    /// <summary>The picture is loaded nevertheless.</summary>
    public void CancelLoadImage(Action<Texture?> callback) => sm_callbacks.GetValueOrDefault(this)?.Remove(callback);

    /// <summary>The one before it is freed.</summary>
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
