namespace Platform.Login;

/// <summary>A provider's profile with a picture. Only one size is cached, and only one is loaded at a time.</summary>
public abstract class SocialUser : IUserProfileExt
{
    private readonly Queue<LoadImageRequest> m_imageRequests = [];
    private Action<bool>? m_onLoadComplete;

    public Texture? CachedImage { get; protected set; }
    public bool LoadingImage { get; protected set; }
    public ImageLoadParams? CachedImageParams { get; protected set; }

    public virtual void Clear() => ClearImage();

    /// <summary>
    /// Clears the picture. One that is still loading is cleared when it arrives. Waiting requests for another size are dropped without
    /// calling back.
    /// </summary>
    public virtual void ClearImage()
    {
        CachedImage = null;
        if (!LoadingImage)
            return;
        m_imageRequests.Clear();
        m_onLoadComplete += _ => ClearImage();
    }

    public virtual bool IsImageLoaded(SocialImageLoadParams? parameters) =>
        !LoadingImage && CachedImage.Alive() && CachedImageParams == parameters as ImageLoadParams;

    public virtual void LoadImage(SocialImageLoadParams? parameters, Action<bool>? callback)
    {
        if (parameters is not ImageLoadParams wanted)
        {
            callback?.Invoke(false);
        }
        else if (IsImageLoaded(wanted))
        {
            callback?.Invoke(true);
        }
        else if (!LoadingImage)
        {
            CachedImageParams = wanted;
            LoadingImage = true;
            m_onLoadComplete = callback;
            LoadImageFromAccount(wanted, OnImageLoaded);
        }
        else if (wanted == CachedImageParams)
        {
            m_onLoadComplete += callback;
        }
        else
        {
            m_imageRequests.Enqueue(new(callback, wanted));
        }
    }

    protected abstract void LoadImageFromAccount(ImageLoadParams parameters, Action<Texture?> callback);

    private void OnImageLoaded(Texture? image)
    {
        var waiting = m_onLoadComplete;
        CachedImage = image;
        LoadingImage = false;
        m_onLoadComplete = null;
        waiting?.Invoke(IsImageLoaded(CachedImageParams));
        while (!LoadingImage && m_imageRequests.TryDequeue(out var next))
            LoadImage(next.Params, next.OnRequestFinished);
    }

    public sealed record ImageLoadParams(ImageLoadParams.ImageSize Size) : SocialImageLoadParams
    {
        public enum ImageSize { Small, Normal }
    }

    private readonly record struct LoadImageRequest(Action<bool>? OnRequestFinished, ImageLoadParams Params);
}
